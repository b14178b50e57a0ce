import type { AppMode, AuthMode, DeployType, HarvesterEnv, NavigationMode } from './FrameworkEnums';

/** What depends on the deployment: addresses, keys, list sizes, the shop's identity. */
export interface AppConfig {
  /** The application's code, under which the platform knows it. */
  name: string;
  /** The retailer's web shop. */
  baseUrl: string;
  appMode: AppMode;
  deployType: DeployType;
  front: { navigationMode: NavigationMode };
  websiteId: number;
  websiteFallbackCurrency: string;
  loginType: string;
  /** How the e-mail addresses of the staff end. */
  staffEmailSuffix: string;
  translations: { defaultLang: string; supportedLangs: string[] };
  api: {
    url: string;
    adminUrl: string;
    authMode: AuthMode;
    clientId: string;
    clientCode: string;
    country: string;
    countryCode: string;
    source: string;
    /** The platform's name for the application, told with requests whose answer depends on who asks. */
    elementDestination: string;
  };
  legacyApi: { route: string; routeInternal: string | null; routeCustomHeaders: Record<string, string> };
  apiTransformer: { isEnabled: boolean };
  /** Optional features that the deployment switches on, by names such as "__USE_NEW_COMPLAINT__". */
  features: string[];
  links: {
    /** The landing page of the loyalty programme, as a path of the shop. */
    loyaltyPage: string;
    /** Its offers for members, and its regulations. */
    loyaltyDealsPage: string;
    loyaltyRegulationsPage: string;
    /** Signs a customer in with another service's account where neither a phone nor Firebase does it. */
    webSignInUrl: string;
    /** Whose windows may open the shop's pages, and hear which one is shown. */
    openerOrigin: string;
    /** The site of the rewards game. */
    gameUrl: string;
    /** Hosts whose pages open in the in-app browser, whatever leads to them. */
    browserHosts: string[];
  };
  /** The path under which the shop serves resized pictures. */
  baseMediaUrl: string;
  itemsPerPage: number[];
  defaultItemPerPage: number;
  filters: { parentSeparator: string; childSeparator: string; slag: string; customFiltersWhiteList: string[] };
  seoRoutesWhiteList: string[];
  /** The shop's applications with the services that customers can sign in with, and its own pages there. */
  socialMedia: Record<'facebook' | 'google', { appId: string; location: string; redirectUrl: string }>;
  socialMediaLinks: string[];
  googleMaps: {
    apiKey: string;
    clusterConfig: { minimumClusterSize: number; averageCenter: boolean; imagePath: string };
  };
  hereMaps: { apiKey: string };
  openStreetMaps: { urlTemplate: string };
  /** The video service's hosts; the second one sets no cookies. */
  video: { embedUrl: string; noCookieEmbedUrl: string; stillsUrl: string };
  /** The leasing partner's rate calculator, and the site that it expects to be asked from. */
  leaseLink: { calculatorUrl: string; referrer: string };
  /** The library that scripts of the editors' content may call, and the digest of its file. */
  jQuery: { url: string; integrity: string };
  seller: { name: string; website_route: string; id: string };
  payments: { baseUrl: string; baseMobileUrl: string };
  /** The BLIK payment channel. */
  websocket: { baseUrl: string };
  /** The domain is the card operator's, from which its frames may send messages. */
  p24CardPayment: { domain: string; scripts: { verify: string; tokenization: string } };
  inpostPay: { script: string };
  /** The vendor's script that draws the chat, and where its frame sends messages from. */
  chat: { script: string; frameOrigin: string };
  customerServicePhone: string;
  captcha: {
    version: string;
    google: {
      apiKey: string;
      whiteList: string[];
      useBypass: boolean;
      /** Sent in place of an answer while the bypass is on; without it there is no bypass. */
      supportToken: string;
      maxAttempts: number;
      /** The control-panel value that holds the key when the configuration has none. */
      controlPanelApiKey?: string;
    };
  };
  gateway: {
    baseUrl: string;
    prefix: string;
    apps: {
      harvester: GatewayApp;
      korvoAnalytics: GatewayApp;
      omnibus: GatewayApp & { params: { token: string } };
      opinion: GatewayApp;
      wishList: GatewayApp;
    };
  };
  /** Live channels of server-sent events. */
  mercure: Record<'orderStatus' | 'loyaltyProgram' | 'wishList', { baseUrl: string }>;
  harvester: { env: HarvesterEnv };
  /** For developers: the digest of the code that opens their toolbar, and the API of the tool for editing pages. */
  toolbar: { codeDigest: string; editorUrl: string };
  /** Services of others that the host page does without, such as "analytics.gtm". */
  excludedComponents?: string[];
  /** The consent vendor's host, and its name for the shop. */
  cookieBanner: { url: string; domainScript: string };
  analytics: {
    siteName: string;
    gtmId: string;
    uaId: string;
    clarityProjectId: string;
    /** Where the staff of the application's maker and of the retailer have their e-mail addresses. */
    makerEmailDomain: string;
    retailerEmailDomains: string[];
    syneriseTrackerKey: string;
    syneriseApiKey: string;
    syneriseApiSalt: string;
    syneriseJsUrl: string;
    trackingDomain: string;
    metricsUrl: string;
    firebase: {
      apiKey: string;
      authDomain: string;
      projectId: string;
      storageBucket: string;
      messagingSenderId: string;
      appId: string;
      measurementId: string;
    };
  };
  native: {
    packageName: string;
    /** A releaser's id names the application of a stage in the tool that publishes builds. */
    android: { releaserAppId: number; firebase: { appId: string } };
    ios: { appId: string; releaserAppId: number; applePay: { countryCode: string; currencyCode: string } };
    appsFlyer: { id: string };
  };
}

interface GatewayApp {
  gatewayPath: string;
  /** Used instead of the gateway's address. */
  customBaseUrl?: string;
}
