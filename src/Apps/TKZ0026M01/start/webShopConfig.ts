import type { AppConfig } from '@/framework/config/AppConfig';
import { Stage } from '@/framework/config/FrameworkEnums';
import { Mutator, type MutatorParts } from '@/framework/config/Mutator';
import type { MutatorManager } from '@/framework/config/MutatorManager';
import { baseConfig as appConfig } from './config';
import { MUTATORS as APP_MUTATORS } from './mutators';
import { readSetting, setting } from './settings';

/** What only the web shop has. Without a value the feature is off there. */
const ofWebShop = (name: string, stage: Stage = Stage.PROD) => readSetting(name, stage) ?? '';

/** These the web shop gets from its stage, or has no use for. */
const { appMode, websiteFallbackCurrency, payments, websocket, p24CardPayment, gateway, mercure, ...shared } =
  appConfig;
const { firebase, clarityProjectId, ...analytics } = appConfig.analytics;

/** The web shop's configuration for production, before its mutators. The application only ever reads addresses of it. */
export const baseConfig = {
  ...shared,
  name: 'TKZ0026A01',
  defaultSort: 'default',
  socialMedia: {
    ...shared.socialMedia,
    facebook: { ...shared.socialMedia.facebook, appId: ofWebShop('SHOP_WEB_FACEBOOK_APP_ID') },
  },
  socialMediaLinks: ofWebShop('SHOP_SOCIAL_LINKS').split(',').filter(Boolean),
  filters: {
    parentSeparator: '_',
    childSeparator: '.',
    slag: '-',
    customFiltersWhiteList: [
      'ECATALOG_SALES_PRIORITY',
      'ECATALOG_AVAILABILITY',
      'ECATALOG_NEWEST',
      'availability_name',
      'OPINIONS_AVG_STARS',
      'promotions',
      'instalments',
      'stock_in_pos',
      'marketplace_sellers',
    ],
  },
  captcha: {
    ...shared.captcha,
    google: { apiKey: setting('SHOP_RECAPTCHA_KEY'), useBypass: false, maxAttempts: 3 },
  },
  googleMaps: {
    apiKey: ofWebShop('SHOP_WEB_GOOGLE_MAPS_KEY'),
    clusterConfig: { ...shared.googleMaps.clusterConfig, imagePath: ofWebShop('SHOP_MAP_CLUSTER_IMAGES') },
  },
  hereMaps: { apiKey: ofWebShop('SHOP_HERE_MAPS_KEY') },
  analytics: {
    ...analytics,
    gtmId: ofWebShop('SHOP_GTM_ID'),
    uaId: ofWebShop('SHOP_UA_ID'),
    wphId: ofWebShop('SHOP_WPH_ID'),
    facebookPixelId: Number(ofWebShop('SHOP_FACEBOOK_PIXEL_ID')),
    pinterestPixelId: Number(ofWebShop('SHOP_PINTEREST_PIXEL_ID')),
  },
  cloudflare: { sitekey: ofWebShop('SHOP_CLOUDFLARE_KEY') },
  native: { ios: { appId: shared.native.ios.appId.replace(/^id/, '') }, android: { appId: shared.native.packageName } },
  googlePayMerchantName: 'Quendrix',
  googlePayCurrencyCode: 'PLN',
  googlePayCountryCode: 'PL',
  googlePayTotalPriceStatus: 'FINAL',
} as unknown as AppConfig;

type WebShopParts = Partial<Record<'default' | Stage, (mutator: Mutator) => object>>;

const onStages = (stages: Stage[], part: (mutator: Mutator) => object): WebShopParts =>
  Object.fromEntries(stages.map((stage) => [stage, part]));

const PRODUCTION: Stage[] = [Stage.PROD, Stage.HOTFIX, Stage.RC];
const TESTED: Stage[] = [Stage.PRE, Stage.LOCAL];

const cardPayment = (stage: Stage) => ({
  domain: setting('SHOP_P24_DOMAIN', stage),
  scripts: {
    verify: setting('SHOP_P24_VERIFY_SCRIPT', stage),
    tokenization: setting('SHOP_P24_TOKENIZATION_SCRIPT', stage),
  },
});

const addresses = ({ stage }: Mutator) => ({
  baseUrl: setting('SHOP_WEB_URL', stage),
  api: { url: setting('SHOP_API_URL', stage) },
  legacyApi: { route: setting('SHOP_ROUTE_URL', stage) },
  payments: { baseUrl: setting('SHOP_WEB_URL', stage), baseMobileUrl: setting('SHOP_MOBILE_WEB_URL', stage) },
  websocket: { baseUrl: setting('SHOP_BLIK_SOCKET_URL', stage) },
  analytics: { syneriseTrackerKey: setting('SHOP_SYNERISE_TRACKER_KEY', stage) },
});

/** What an official build has beside its addresses. */
const officials = ({ isOfficial, stage }: Mutator) =>
  isOfficial && {
    hereMaps: { apiKey: ofWebShop('SHOP_HERE_MAPS_OFFICIAL_KEY', stage) },
    ...(PRODUCTION.includes(stage) && { assetsUrl: ofWebShop('SHOP_ASSETS_URL', stage) }),
  };

const stageParts = (googleEnvironment: string) => (mutator: Mutator) => ({
  ...addresses(mutator),
  p24CardPayment: cardPayment(mutator.stage),
  googleEnvironment,
  ...(mutator.stage !== Stage.LOCAL && officials(mutator)),
});

const mpsHub = ({ stage }: Mutator) => ({ mercure: { mps: { baseUrl: ofWebShop('SHOP_MPS_MERCURE_URL', stage) } } });

const MUTATORS: Record<string, WebShopParts | MutatorParts> = {
  QuendrixStageMutator: {
    ...onStages(PRODUCTION, stageParts('PRODUCTION')),
    ...onStages(TESTED, stageParts('TEST')),
    env: (mutator) => ({ ...addresses(mutator), ...officials(mutator) }),
  },
  QuendrixWishListMutator: APP_MUTATORS.QuendrixWishListMutator,
  QuendrixOmnibusMutator: APP_MUTATORS.QuendrixOmnibusMutator,
  KorvoOverlayMutator: {
    default: () => ({ showKorvoOverlay: true }),
    ...onStages([...PRODUCTION, Stage.PRE, Stage.ENV], () => ({ showKorvoOverlay: false })),
  },
  HarvesterMutator: APP_MUTATORS.HarvesterMutator,
  QuendrixMpsMutator: {
    default: () => ({
      gateway: { apps: { mps: { gatewayPath: '/mps-api' } } },
      ...mpsHub({ stage: Stage.PRE } as Mutator),
    }),
    ...onStages([...PRODUCTION, Stage.PRE], mpsHub),
    loc: (mutator) => ({ gateway: { apps: { mps: { gatewayPath: '/mps' } } }, ...mpsHub(mutator) }),
  },
  QuendrixEmblemsMutator: {
    default: () => ({ gateway: { apps: { emblems: { gatewayPath: '/emblem-bff/api' } } } }),
  },
  QuendrixDictionaryMutator: {
    default: () => ({ gateway: { apps: { dictionary: { gatewayPath: '/cms-bff/api' } } } }),
  },
  QuendrixGatewayMutator: {
    default: ({ stage }) => ({
      gateway: { ...gateway, baseUrl: setting('SHOP_GATEWAY_URL', stage) },
    }),
  },
};

export function registerMutators(manager: MutatorManager): void {
  for (const [name, parts] of Object.entries(MUTATORS)) manager.register(new Mutator(name, parts as MutatorParts));
}
