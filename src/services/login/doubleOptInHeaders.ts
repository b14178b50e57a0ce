/** Tells the platform whether an address has to be confirmed before its owner may log in. */
export function doubleOptInHeaders(isDoubleOptIn: boolean): Record<string, string> {
  return { 'x-tkz-doi': isDoubleOptIn ? '1' : '0' };
}
