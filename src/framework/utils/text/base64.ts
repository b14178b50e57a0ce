/** Base64 of the text's UTF-8 bytes. */
export function encodeBase64Unicode(text: string): string {
  return btoa(Array.from(new TextEncoder().encode(text), (byte) => String.fromCharCode(byte)).join(''));
}

/** The text behind `encodeBase64Unicode`; fails for anything else. */
export function decodeBase64Unicode(base64: string): string {
  const bytes = Uint8Array.from(atob(base64), (character) => character.charCodeAt(0));
  return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
}
