// The kinds of technical events, an area and a name each, and the places that some of them name.

/** The events that the web shop has too. */
export const HarvesterCoreEvents = {
  PAGELOADED: 'Common:PageLoaded',
  PERF_USER_TIMING: 'Perf:UserTiming',
  INTERNAL_JSERROR: 'Internal:JSError',
  INTERNAL_API_REQUEST: 'Internal:ApiRequest',
  INTERNAL_API_STALL: 'Internal:ApiStall',
  ANALYTICS_PAGE_VIEW: 'Analytics:PageView',
  WEB_VITALS: 'Perf:WebVitals',
  CLOUDFLARE_REQUEST_ERROR: 'Cloudflare:RequestError',
  SEARCH: 'Common:Search',
  DEEP_LINK_ERROR: 'DeepLink:Error',
  INSTALLMENTS_MPS_MISSING_PAYMENT_LINK: 'InstallmentsMPS:MissingPaymentLink',
} as const;

export const HarvesterLocations = { ORDER_CONFIRMATION: 'Koszyk - przekierowanie do płatności' } as const;

export const HarvesterSources = { FRONT: 'front', SSR: 'ssr' } as const;
