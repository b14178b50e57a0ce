import type { Stage } from '@/framework/config/FrameworkEnums';

const { origin, hostname } = window.location;
const environment = import.meta.env as Record<string, string | undefined>;

/**
 * What a deployment sets, with the local sandbox's values as defaults. The values are read from
 * environment variables of these names when the application is built.
 */
const DEFAULTS = {
  /** The retailer's web shop. */
  SHOP_WEB_URL: origin,
  /** Its host for phones' browsers. */
  SHOP_MOBILE_WEB_URL: '',
  /** "revApp" for a build that is made to be reviewed, which logs everything. */
  SHOP_DEPLOY_TYPE: 'official',
  /** The platform API. */
  SHOP_API_URL: `${origin}/api`,
  /** The landing page of the loyalty programme, as a path of the shop. */
  SHOP_LOYALTY_PAGE: '/konto-plus',
  /** Its offers for members, and its regulations. */
  SHOP_LOYALTY_DEALS_PAGE: '/konto-plus/okazje',
  SHOP_LOYALTY_REGULATIONS_PAGE: '/konto-plus/regulamin',
  /** The page that stands in for the sign-in with Google, Facebook or Apple in a browser without Firebase's settings. */
  SHOP_WEB_SIGN_IN_URL: `${origin}/_sandbox/sign-in`,
  /** How the e-mail addresses of the staff end, with the "@". */
  SHOP_STAFF_EMAIL_SUFFIX: '',
  /** Analytics tells customers from the staff of the application's maker, and of the retailer, by these domains. */
  SHOP_MAKER_EMAIL_DOMAIN: '',
  SHOP_RETAILER_EMAIL_DOMAINS: '',
  /** Whose windows may open the shop's pages, and hear which one is shown. */
  SHOP_OPENER_ORIGIN: origin,
  /** The origin of the rewards game. */
  SHOP_GAME_URL: '',
  /** Hosts of partners, with commas between them, whose pages always open in the in-app browser. */
  SHOP_BROWSER_HOSTS: '',
  /** Optional features to switch on, with commas between them. */
  SHOP_FEATURES: '',
  /** Tells what an address of the web shop shows. */
  SHOP_ROUTE_URL: `${origin}/_route`,
  /** The gateway to reviews, wish lists, lowest prices and metrics. */
  SHOP_GATEWAY_URL: `${origin}/_app/`,
  /** The tool in which editors write pages, for the preview in the developer toolbar. */
  SHOP_EDITOR_URL: `${origin}/_app/editor/`,
  /** The SHA-256 digest of the code that opens the developer toolbar, as 64 hexadecimal digits; without it none does. */
  SHOP_DEVELOPER_CODE_DIGEST: '',
  /** The hub for changes of orders and of the loyalty programme. */
  SHOP_MERCURE_URL: `${origin}/.well-known/mercure`,
  /** The hub for changes of wish lists. */
  SHOP_WISH_LIST_MERCURE_URL: `${origin}/.well-known/mercure`,
  /** The host that tells how a BLIK payment went. */
  SHOP_BLIK_SOCKET_URL: origin,
  /** Map tiles. */
  SHOP_TILES_URL: `${origin}/tiles/{z}/{x}/{y}.png`,
  /** The video service, and its host that sets no cookies. */
  SHOP_VIDEO_URL: origin,
  SHOP_VIDEO_NO_COOKIE_URL: origin,
  /** The host of the films' still pictures. */
  SHOP_VIDEO_STILLS_URL: origin,
  /** The leasing partner's rate calculator, and the root of its own site. */
  SHOP_LEASELINK_URL: `${origin}/_sandbox/leasing`,
  SHOP_LEASELINK_REFERRER: `${origin}/`,

  /** jQuery 3.6.0 for the editors' scripts: its minified file, and that file's SHA-512 digest for `integrity`. */
  SHOP_JQUERY_URL: '',
  SHOP_JQUERY_INTEGRITY: '',
  /** The platform's OAuth client. */
  SHOP_API_CLIENT_ID: '1_sandbox',
  SHOP_API_CLIENT_SECRET: 'sandbox',
  /** The platform's name for this application: ten lower-case letters and digits. */
  SHOP_ELEMENT_DESTINATION: 'sandboxapp',
  /** The bearer token of the lowest-price service. */
  SHOP_OMNIBUS_TOKEN: 'sandbox',

  /** The card operator's domain, and its two scripts for card payments. */
  SHOP_P24_DOMAIN: hostname,
  SHOP_P24_VERIFY_SCRIPT: `${origin}/payment/card/verify.js`,
  SHOP_P24_TOKENIZATION_SCRIPT: `${origin}/payment/card/tokenization.js`,
  /** Apple's script for paying in a browser, with "{version}" where its path names that. */
  SHOP_APPLE_PAY_SCRIPT: '',
  /** InPost's script that draws its button under the cart. */
  SHOP_INPOST_PAY_SCRIPT: `${origin}/payment/inpost/widget.js`,
  /** The chat vendor's script, and the origin of the frame that it draws. */
  SHOP_CHAT_SCRIPT: `${origin}/_app/chat/widget.js`,
  SHOP_CHAT_FRAME_ORIGIN: origin,
  /** Whom a customer calls when a payment keeps failing. */
  SHOP_SERVICE_PHONE: '+48223001000',
  /** The cookie banner's host, and its name for the shop. */
  SHOP_ONETRUST_URL: `${origin}/_app/consent`,
  SHOP_ONETRUST_DOMAIN_SCRIPT: 'sandbox',
  /** The recommendation service's script, and what the shop is called in the tags that it reads. */
  SHOP_SYNERISE_SCRIPT: `${origin}/_app/recommendations/script.js`,
  SHOP_SITE_NAME: 'Quendrix',

  // Services of others. Without its keys a service isn't used.
  SHOP_RECAPTCHA_KEY: '',
  SHOP_RECAPTCHA_SUPPORT_TOKEN: '',
  SHOP_FIREBASE_API_KEY: '',
  SHOP_FIREBASE_AUTH_DOMAIN: '',
  SHOP_FIREBASE_PROJECT_ID: '',
  SHOP_FIREBASE_STORAGE_BUCKET: '',
  SHOP_FIREBASE_SENDER_ID: '',
  SHOP_FIREBASE_APP_ID: '',
  SHOP_FIREBASE_ANDROID_APP_ID: '',
  SHOP_FIREBASE_MEASUREMENT_ID: '',
  SHOP_SYNERISE_TRACKER_KEY: '',
  SHOP_SYNERISE_API_KEY: '',
  SHOP_SYNERISE_API_SALT: '',
  SHOP_SYNERISE_DOMAIN: '',
  SHOP_FACEBOOK_APP_ID: '',
  SHOP_GOOGLE_CLIENT_ID: '',
  SHOP_GOOGLE_MAPS_KEY: '',
  SHOP_CLARITY_PROJECT_ID: '',
  SHOP_APPSFLYER_KEY: '',
  /** The store's identifiers of the application. */
  SHOP_ANDROID_APP_ID: '',
  SHOP_IOS_APP_ID: '',
};

/**
 * The value for production, or for another stage where one is set under the name with the stage
 * behind it, such as SHOP_API_URL_PRE. In either "{origin}" is the application's own host.
 */
export function setting(name: keyof typeof DEFAULTS, stage: Stage = 'prod'): string {
  return (readSetting(name, stage) || DEFAULTS[name]).replace('{origin}', origin);
}

/** As the build has it, with no default. */
export const readSetting = (name: string, stage: Stage) => settingOfStage(name, stage) || environment[name];

/** Whether the build has a value of its own for the stage. */
export const settingOfStage = (name: string, stage: Stage) => environment[`${name}_${stage.toUpperCase()}`];
