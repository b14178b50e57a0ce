import type { AppConfig } from '@/framework/config/AppConfig';
import { setting } from './settings';

/** The configuration for production. */
export const baseConfig: AppConfig = {
  name: 'TKZ0026M01',
  baseUrl: setting('SHOP_WEB_URL'),
  websiteId: 4,
  loginType: 'cart',
  translations: { defaultLang: 'pl', supportedLangs: ['pl'] },
  api: {
    url: setting('SHOP_API_URL'),
    clientId: setting('SHOP_API_CLIENT_ID'),
    clientCode: setting('SHOP_API_CLIENT_SECRET'),
    country: 'poland',
    countryCode: 'pl',
    source: 'cart',
    elementDestination: setting('SHOP_ELEMENT_DESTINATION'),
  },
  legacyApi: { route: setting('SHOP_ROUTE_URL') },
  apiTransformer: { isEnabled: true },
  features: setting('SHOP_FEATURES').split(',').filter(Boolean),
  links: {
    loyaltyPage: setting('SHOP_LOYALTY_PAGE'),
    gameUrl: setting('SHOP_GAME_URL'),
    browserHosts: setting('SHOP_BROWSER_HOSTS').split(',').filter(Boolean),
  },
  baseMediaUrl: '/media/cache/resolve/',
  defaultItemPerPage: 30,
  filters: {
    parentSeparator: '',
    childSeparator: '',
    slag: '',
    customFiltersWhiteList: [
      'availability_name',
      'OPINIONS_AVG_STARS',
      'marketplace_sellers',
      'promotions',
      'instalments',
    ],
  },
  openStreetMaps: { urlTemplate: setting('SHOP_TILES_URL') },
  video: { embedUrl: setting('SHOP_VIDEO_URL'), noCookieEmbedUrl: setting('SHOP_VIDEO_NO_COOKIE_URL') },
  jQuery: { url: setting('SHOP_JQUERY_URL'), integrity: setting('SHOP_JQUERY_INTEGRITY') },
  seller: { name: 'Quendrix', website_route: '', id: '' },
  payments: { baseUrl: setting('SHOP_WEB_URL') },
  websocket: { baseUrl: setting('SHOP_BLIK_SOCKET_URL') },
  p24CardPayment: {
    domain: setting('SHOP_P24_DOMAIN'),
    scripts: {
      verify: setting('SHOP_P24_VERIFY_SCRIPT'),
      tokenization: setting('SHOP_P24_TOKENIZATION_SCRIPT'),
    },
  },
  captcha: {
    version: 'GoogleV3',
    google: {
      apiKey: setting('SHOP_RECAPTCHA_KEY'),
      whiteList: ['localhost', setting('SHOP_ANDROID_APP_ID')].filter(Boolean),
      useBypass: false,
      supportToken: setting('SHOP_RECAPTCHA_SUPPORT_TOKEN'),
      maxAttempts: 3,
    },
  },
  gateway: {
    baseUrl: setting('SHOP_GATEWAY_URL'),
    prefix: '/_app',
    apps: {
      harvester: { gatewayPath: '/korvo-harvester' },
      omnibus: { gatewayPath: '/omnibus', params: { token: setting('SHOP_OMNIBUS_TOKEN') } },
      opinion: { gatewayPath: '/opinion' },
      wishList: { gatewayPath: '/wishlist/api' },
    },
  },
  mercure: {
    orderStatus: { baseUrl: setting('SHOP_MERCURE_URL') },
    loyaltyProgram: { baseUrl: setting('SHOP_MERCURE_URL') },
    wishList: { baseUrl: setting('SHOP_WISH_LIST_MERCURE_URL') },
  },
  harvester: { env: 'production' },
  analytics: {
    gtmId: '',
    uaId: '',
    clarityProjectId: setting('SHOP_CLARITY_PROJECT_ID'),
    syneriseTrackerKey: setting('SHOP_SYNERISE_TRACKER_KEY'),
    syneriseApiKey: setting('SHOP_SYNERISE_API_KEY'),
    syneriseApiSalt: setting('SHOP_SYNERISE_API_SALT'),
    syneriseJsUrl: setting('SHOP_SYNERISE_SCRIPT'),
    trackingDomain: setting('SHOP_SYNERISE_DOMAIN'),
    firebase: {
      apiKey: setting('SHOP_FIREBASE_API_KEY'),
      authDomain: setting('SHOP_FIREBASE_AUTH_DOMAIN'),
      projectId: setting('SHOP_FIREBASE_PROJECT_ID'),
      storageBucket: setting('SHOP_FIREBASE_STORAGE_BUCKET'),
      messagingSenderId: setting('SHOP_FIREBASE_SENDER_ID'),
      appId: setting('SHOP_FIREBASE_APP_ID'),
      measurementId: setting('SHOP_FIREBASE_MEASUREMENT_ID'),
    },
  },
  native: {
    ios: { appId: setting('SHOP_IOS_APP_ID'), applePay: { countryCode: 'PL', currencyCode: 'PLN' } },
    appsFlyer: { id: setting('SHOP_APPSFLYER_KEY') },
  },
};
