import type { Mutator } from '@/framework/config/ConfigMutatorService';
import { setting } from './settings';

const HARVESTER_ENVS = {
  prod: 'production',
  hotfix: 'hotfix',
  rc: 'rc',
  pre: 'pre',
  loc: '',
  custom: '',
  env: 'rcb',
} as const;

/** What another stage than production changes in the configuration. */
export const mutators: readonly Mutator[] = [
  {
    name: 'QuendrixAppStageMutator',
    partFor: (stage) => ({
      baseUrl: setting('SHOP_WEB_URL', stage),
      api: { url: setting('SHOP_API_URL', stage) },
      legacyApi: { route: setting('SHOP_ROUTE_URL', stage) },
      payments: { baseUrl: setting('SHOP_WEB_URL', stage) },
      websocket: { baseUrl: setting('SHOP_BLIK_SOCKET_URL', stage) },
      p24CardPayment: {
        scripts: {
          verify: setting('SHOP_P24_VERIFY_SCRIPT', stage),
          tokenization: setting('SHOP_P24_TOKENIZATION_SCRIPT', stage),
        },
      },
    }),
  },
  {
    name: 'QuendrixOmnibusMutator',
    partFor: (stage) => ({
      gateway: { apps: { omnibus: { params: { token: setting('SHOP_OMNIBUS_TOKEN', stage) } } } },
    }),
  },
  {
    name: 'QuendrixOrderStatusMutator',
    partFor: (stage) => ({ mercure: { orderStatus: { baseUrl: setting('SHOP_MERCURE_URL', stage) } } }),
  },
  {
    name: 'QuendrixWishListMutator',
    partFor: (stage) => ({ mercure: { wishList: { baseUrl: setting('SHOP_WISH_LIST_MERCURE_URL', stage) } } }),
  },
  {
    name: 'QuendrixGatewayMutator',
    partFor: (stage) => ({ gateway: { baseUrl: setting('SHOP_GATEWAY_URL', stage) } }),
  },
  {
    name: 'QuendrixLoyaltyProgramMutator',
    partFor: (stage) => ({ mercure: { loyaltyProgram: { baseUrl: setting('SHOP_MERCURE_URL', stage) } } }),
  },
  { name: 'HarvesterMutator', partFor: (stage) => ({ harvester: { env: HARVESTER_ENVS[stage] } }) },
];
