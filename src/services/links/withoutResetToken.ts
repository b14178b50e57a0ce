const RESET_LINK = /((?:\/|%2F)reset(?:\/|%2F)).+/i;

/**
 * The address as storage and analytics may have it: whoever knows the token of a
 * reset-password link can set a new password. Finds it in an address within an address too.
 */
export function withoutResetToken(address: string): string {
  return address.replace(RESET_LINK, '$1***');
}

/** The token in the path of a reset-password link; nothing for any other path. */
export function resetTokenOf(pathname: string): string | undefined {
  return /^\/reset\/(?:.*\/)?([^/]+)\/*$/.exec(pathname)?.[1];
}
