/** Where tokens come from, and how to ask. */
export class OndrelApiAuthStrategy {
  readonly authUrl = '/customers/authentication';
  readonly authContext = { skipAuthToken: true };
  readonly loginUrl = '/customers/login';
  readonly loginContext = { skipAuthToken: true };
  readonly refreshUrl = '/customers/session-refresh';
}
