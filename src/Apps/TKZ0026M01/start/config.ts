/*
 * Gathers the application's whole configuration in one object, mixing fixed values with those read
 * by name through setting. The settings are read while this module is first evaluated, so a later
 * change to one doesn't reach the object. Lists come as text split at commas, with empty entries
 * dropped: an empty text gives an empty list, not a list with one empty entry. Entries aren't
 * trimmed, so the commas must stand without spaces. Where a path is appended or an origin
 * compared, one slash at the end is removed first.
 */
import type { AppConfig } from '@/framework/config/AppConfig';
import { Country, CountryCode, DeployType } from '@/framework/config/FrameworkEnums';
import { setting } from './settings';

/**
 * Vite's development mode is LOCAL whatever the setting says. Otherwise the setting must equal one
 * of the enum's values exactly, including case. With no match, find gives undefined and the type
 * becomes OFFICIAL, so an empty or misspelt setting behaves as production and raises no error. A
 * new deploy type needs just a new enum value, as the values are looked through here.
 */
const DEPLOY_TYPE = import.meta.env.DEV
  ? DeployType.LOCAL
  : (Object.values(DeployType).find((type) => type === setting('SHOP_DEPLOY_TYPE')) ?? DeployType.OFFICIAL);

/** As browsers write an origin, with which it is compared. */
const originOf = (name: Parameters<typeof setting>[0]) => setting(name).replace(/\/$/, '');

/** The configuration for production. */
export const baseConfig: AppConfig = {
  name: 'TKZ0026M01',
  baseUrl: setting('SHOP_WEB_URL'),
  appMode: 'mobile',
  deployType: DEPLOY_TYPE,
  front: { navigationMode: 'classic' },
  websiteId: 4,
  websiteFallbackCurrency: 'PLN',
  loginType: 'cart',
  staffEmailSuffix: setting('SHOP_STAFF_EMAIL_SUFFIX'),
  translations: { defaultLang: 'pl', supportedLangs: ['pl'] },
  api: {
    url: setting('SHOP_API_URL'),
    adminUrl: '',
    authMode: 'standalone',
    clientId: setting('SHOP_API_CLIENT_ID'),
    clientCode: setting('SHOP_API_CLIENT_SECRET'),
    country: Country.POLAND,
    countryCode: CountryCode.POLAND,
    source: 'cart',
    elementDestination: setting('SHOP_ELEMENT_DESTINATION'),
  },
  legacyApi: { route: setting('SHOP_ROUTE_URL'), routeInternal: null, routeCustomHeaders: {} },
  apiTransformer: { isEnabled: true },
  features: setting('SHOP_FEATURES').split(',').filter(Boolean),
  links: {
    loyaltyPage: setting('SHOP_LOYALTY_PAGE'),
    loyaltyDealsPage: setting('SHOP_LOYALTY_DEALS_PAGE'),
    loyaltyRegulationsPage: setting('SHOP_LOYALTY_REGULATIONS_PAGE'),
    openerOrigin: setting('SHOP_OPENER_ORIGIN'),
    webSignInUrl: setting('SHOP_WEB_SIGN_IN_URL'),
    gameUrl: originOf('SHOP_GAME_URL'),
    browserHosts: setting('SHOP_BROWSER_HOSTS').split(',').filter(Boolean),
  },
  baseMediaUrl: '/media/cache/resolve/',
  itemsPerPage: [5, 10, 15, 20, 30, 50],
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
  seoRoutesWhiteList: ['Search:Results'],
  socialMedia: {
    facebook: { appId: setting('SHOP_FACEBOOK_APP_ID'), location: '', redirectUrl: '' },
    google: { appId: setting('SHOP_GOOGLE_CLIENT_ID'), location: '', redirectUrl: '' },
  },
  socialMediaLinks: [],
  googleMaps: {
    apiKey: setting('SHOP_GOOGLE_MAPS_KEY'),
    clusterConfig: { minimumClusterSize: 4, averageCenter: true, imagePath: '' },
  },
  hereMaps: { apiKey: '' },
  openStreetMaps: { urlTemplate: setting('SHOP_TILES_URL') },
  video: {
    embedUrl: setting('SHOP_VIDEO_URL'),
    noCookieEmbedUrl: setting('SHOP_VIDEO_NO_COOKIE_URL'),
    stillsUrl: setting('SHOP_VIDEO_STILLS_URL'),
  },
  leaseLink: { calculatorUrl: setting('SHOP_LEASELINK_URL'), referrer: setting('SHOP_LEASELINK_REFERRER') },
  jQuery: { url: setting('SHOP_JQUERY_URL'), integrity: setting('SHOP_JQUERY_INTEGRITY') },
  seller: { name: 'Quendrix', website_route: '', id: '' },
  payments: { baseUrl: setting('SHOP_WEB_URL'), baseMobileUrl: setting('SHOP_MOBILE_WEB_URL') },
  websocket: { baseUrl: setting('SHOP_BLIK_SOCKET_URL') },
  p24CardPayment: {
    domain: setting('SHOP_P24_DOMAIN'),
    scripts: {
      verify: setting('SHOP_P24_VERIFY_SCRIPT'),
      tokenization: setting('SHOP_P24_TOKENIZATION_SCRIPT'),
    },
  },
  inpostPay: { script: setting('SHOP_INPOST_PAY_SCRIPT') },
  chat: { script: setting('SHOP_CHAT_SCRIPT'), frameOrigin: originOf('SHOP_CHAT_FRAME_ORIGIN') },
  customerServicePhone: setting('SHOP_SERVICE_PHONE'),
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
      korvoAnalytics: { gatewayPath: '/korvo-data' },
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
  toolbar: { codeDigest: setting('SHOP_DEVELOPER_CODE_DIGEST'), editorUrl: setting('SHOP_EDITOR_URL') },
  cookieBanner: { url: setting('SHOP_ONETRUST_URL'), domainScript: setting('SHOP_ONETRUST_DOMAIN_SCRIPT') },
  analytics: {
    siteName: setting('SHOP_SITE_NAME'),
    gtmId: '',
    uaId: '',
    clarityProjectId: setting('SHOP_CLARITY_PROJECT_ID'),
    makerEmailDomain: setting('SHOP_MAKER_EMAIL_DOMAIN'),
    retailerEmailDomains: setting('SHOP_RETAILER_EMAIL_DOMAINS').split(',').filter(Boolean),
    syneriseTrackerKey: setting('SHOP_SYNERISE_TRACKER_KEY'),
    syneriseApiKey: setting('SHOP_SYNERISE_API_KEY'),
    syneriseApiSalt: setting('SHOP_SYNERISE_API_SALT'),
    syneriseJsUrl: setting('SHOP_SYNERISE_SCRIPT'),
    trackingDomain: setting('SHOP_SYNERISE_DOMAIN'),
    metricsUrl: `${setting('SHOP_GATEWAY_URL').replace(/\/$/, '')}/korvo-harvester/api/events`,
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
    packageName: setting('SHOP_ANDROID_APP_ID'),
    android: { releaserAppId: 1, firebase: { appId: setting('SHOP_FIREBASE_ANDROID_APP_ID') } },
    ios: { appId: setting('SHOP_IOS_APP_ID'), releaserAppId: 2, applePay: { countryCode: 'PL', currencyCode: 'PLN' } },
    appsFlyer: { id: setting('SHOP_APPSFLYER_KEY') },
  },
};
