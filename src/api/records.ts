/** Values that are no text go out as their JSON. */
export type ApiQuery = Record<string, unknown>;

/** A resource below the API's address, with or without its leading "/". */
export type ApiPath = string | { url: string; query?: ApiQuery };

export type ApiMethod = 'get' | 'post' | 'put' | 'delete';

/** No resource that the application uses needs the last one; developers send it by hand. */
export type AnyApiMethod = ApiMethod | 'patch';

/** Options that the handlers of the request events read, whichever client sends the request. */
export interface RequestOptions {
  /** Tells the platform about the device and the application's version. */
  addDeviceInfo?: boolean;
  description?: string;
  cache?: boolean;
  /** Set for requests to other services than the platform. */
  isRestClient?: boolean;
}

/** The options of one request; each adds the header of its name unless told otherwise. */
export interface ApiRequestContext extends RequestOptions {
  /** Of the answer's format: "v1" (the default), "v2", "v3". */
  version?: string;
  paginationShow?: unknown;
  paginationLimit?: number;
  paginationPage?: number;
  /** The device's identifier. */
  uuid?: string;
  /** Index 0 is never sent. */
  cartIndex?: number;
  cartReadOnly?: boolean;
  simpleOfferGalleryLink?: boolean;
  noCache?: boolean;
  legacyOffersMode?: boolean;
  internalUsage?: boolean;
  stateless?: boolean;
  headers?: Record<string, unknown>;
  cookies?: Record<string, string>;

  skipContentType?: boolean;
  skipAuthToken?: boolean;
  /** Hands back a 401 instead of renewing the session. */
  skipReauth?: boolean;
  /** Used instead of the API's address. */
  forceBaseUrl?: string;
  /** Ends the request, which then fails. */
  signal?: AbortSignal;

  /** Tells the caches in front of the platform to forget their answer. */
  purge?: boolean;
  /** Passed on in `ApiPerformanceEvent`. */
  trackWithHarvester?: boolean;
}

/** Any answer, also a refusal: only a request without an answer fails. */
export interface ApiResponse<T = unknown> {
  isOk: boolean;
  status: number;
  /** The body as JSON; null when it is none. */
  data: T;
  rawData: string;
  headers: Headers;
}

export interface ApiBlobResponse {
  isOk: boolean;
  status: number;
  filename: string;
  blob: Blob;
}

/** What the platform answers to every request for tokens. */
export interface TokenAnswer {
  access_token: string;
  /** Seconds. */
  expires_in: number;
  /** Only a customer has one. */
  refresh_token?: string;
  /** Names this installation in the customer's list of devices. */
  device_cookie?: string;
}
