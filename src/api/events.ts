import type { RequestOptions, TokenAnswer } from './records';

/** New tokens are stored, after a login or a renewal; requests that waited for the first token go on. */
export class AuthenticatedEvent {
  accessToken!: string;
  /** Seconds. */
  expiresIn!: number;
  refreshToken?: string;
  deviceCookie?: string;
}

export function tokensOf(answer: TokenAnswer): AuthenticatedEvent {
  const { access_token, expires_in, refresh_token, device_cookie } = answer;
  return { accessToken: access_token, expiresIn: expires_in, refreshToken: refresh_token, deviceCookie: device_cookie };
}

/** The tokens are ones that the application asked for by itself: a guest's, or a renewal's. */
export class ReAuthenticatedEvent extends AuthenticatedEvent {}

/** The older shop around a hybrid application has opened the session that both share. */
export class PretouchDoneEvent {
  data: unknown;
}

/**
 * The platform refuses to renew the customer's session. Comes before the guest token is requested,
 * so that whoever holds the profile drops it before anybody hears of `SessionLostEvent`.
 */
export class SessionRefusedEvent {}

/** The customer's session is over and a guest's has begun: clear customer data as after a logout. */
export class SessionLostEvent {}

/** Before each request; handlers may set and delete headers, and the request waits for them. */
export class BeforeRequestEvent {
  requestId!: string;
  context!: RequestOptions;
  requestData!: {
    headers: Headers;
    method: string;
    url: string;
    baseUrl?: string;
    description?: string;
    payload?: unknown;
    cache?: boolean;
  };
}

/** After each answer. */
export class AfterRequestEvent {
  requestId!: string;
  responseData!: {
    headers: Headers;
    url: string;
    status: number;
    body: unknown;
    size: number;
    /** Where the request was made. */
    responseError: Error;
    fromInternalCache?: boolean;
  };
}

export class RequestTimingEvent {
  type = 'api';
  /** Milliseconds. */
  time!: number;
}

/** The network in front of the platform wants to know that a person is asking. */
export class CloudflareChallengeStartEvent {}

export class CloudflareChallengeSolvedEvent {}

/** Holds the request and its answer as they are, secrets too: mask them before they go to a log or to analytics. */
export class ApiPerformanceEvent {
  method!: string;
  url!: string;
  /** Milliseconds. */
  responseTime!: number;
  status!: number;
  response!: string;
  payload?: string;
  trackWithHarvester?: boolean;
}

/** Asks for a new Socket.IO connection in place of the former one. */
export class ConnectSocketEvent {
  url!: string;
}

/** The Socket.IO connection was opened, for the first time or after it was lost. */
export class SocketConnectedEvent {}

/** The customer begins a new complaint: the platform keeps its draft under a new token. */
export class StartComplaintProcessEvent {}
