/**
 * What a build needs to talk to the sandbox beyond its defaults: the second stage, the code that opens the
 * developer toolbar, which no other build accepts, the application's number in Apple's store, and AppsFlyer's key.
 */
export const SANDBOX_SETTINGS = {
  SHOP_API_URL_PRE: '{origin}/_pre/api',
  SHOP_ROUTE_URL_PRE: '{origin}/_pre/_route',
  /** The SHA-256 digest of "2468". */
  SHOP_DEVELOPER_CODE_DIGEST: 'a1fb4e703a9ef1fa4936801721ff285a97ac85330856674412e054892afe6972',
  /** For the requests that the switch "captcha_routes" protects, of which there are none at first. */
  SHOP_RECAPTCHA_KEY: 'sandbox',
  SHOP_IOS_APP_ID: 'id1234567890',
  SHOP_APPSFLYER_KEY: 'sandbox',
};
