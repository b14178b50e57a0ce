import { HarvesterEnv } from '@/framework/config/FrameworkEnums';
import { Mutator, type MutatorParts } from '@/framework/config/Mutator';
import type { MutatorManager } from '@/framework/config/MutatorManager';
import { baseConfig } from './config';
import { setting } from './settings';

const releaserIds = (android: number, ios: number) => () => ({
  native: { android: { releaserAppId: android }, ios: { releaserAppId: ios } },
});
/** The same on every stage. */
const gatewayApp = (name: 'opinion' | 'korvoAnalytics') => () => ({
  gateway: { apps: { [name]: baseConfig.gateway.apps[name] } },
});
const harvesterEnv = (env: HarvesterEnv) => () => ({ harvester: { env } });

/** What another stage than production changes in the configuration. Addresses are the settings of that stage. */
export const MUTATORS: Record<string, MutatorParts> = {
  QuendrixAppStageMutator: {
    default: ({ stage }) => ({
      baseUrl: setting('SHOP_WEB_URL', stage),
      api: { url: setting('SHOP_API_URL', stage) },
      legacyApi: { route: setting('SHOP_ROUTE_URL', stage) },
      payments: { baseUrl: setting('SHOP_WEB_URL', stage), baseMobileUrl: setting('SHOP_MOBILE_WEB_URL', stage) },
      websocket: { baseUrl: setting('SHOP_BLIK_SOCKET_URL', stage) },
      p24CardPayment: {
        scripts: {
          verify: setting('SHOP_P24_VERIFY_SCRIPT', stage),
          tokenization: setting('SHOP_P24_TOKENIZATION_SCRIPT', stage),
        },
      },
    }),
    rc: releaserIds(3, 4),
    pre: releaserIds(5, 6),
  },
  QuendrixOmnibusMutator: {
    default: ({ stage }) => ({
      gateway: { apps: { omnibus: { params: { token: setting('SHOP_OMNIBUS_TOKEN', stage) } } } },
    }),
  },
  QuendrixOrderStatusMutator: {
    default: ({ stage }) => ({ mercure: { orderStatus: { baseUrl: setting('SHOP_MERCURE_URL', stage) } } }),
  },
  QuendrixWishListMutator: {
    default: ({ stage }) => ({ mercure: { wishList: { baseUrl: setting('SHOP_WISH_LIST_MERCURE_URL', stage) } } }),
  },
  QuendrixOpinionMutator: { default: gatewayApp('opinion') },
  QuendrixAnalyticsMutator: { default: gatewayApp('korvoAnalytics') },
  QuendrixGatewayMutator: {
    default: ({ stage }) => ({ gateway: { baseUrl: setting('SHOP_GATEWAY_URL', stage) } }),
  },
  QuendrixLoyaltyProgramMutator: {
    default: ({ stage }) => ({ mercure: { loyaltyProgram: { baseUrl: setting('SHOP_MERCURE_URL', stage) } } }),
  },
  HarvesterMutator: {
    default: harvesterEnv(HarvesterEnv.DEFAULT),
    prod: harvesterEnv(HarvesterEnv.PROD),
    hotfix: harvesterEnv(HarvesterEnv.HOTFIX),
    rc: harvesterEnv(HarvesterEnv.RC),
    pre: harvesterEnv(HarvesterEnv.PRE),
    env: harvesterEnv(HarvesterEnv.RCB),
  },
};

export function registerMutators(manager: MutatorManager): void {
  for (const [name, parts] of Object.entries(MUTATORS)) manager.register(new Mutator(name, parts));
}
