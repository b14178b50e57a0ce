import { decodeBase64Unicode } from './base64';

/** The claims that a JSON web token carries, unchecked; null for a text that is no token. */
export function decodeJwtPayload<Claims = Record<string, unknown>>(token: string): Claims | null {
  const payload = token.split('.')[1];
  if (!payload) return null;
  try {
    return JSON.parse(decodeBase64Unicode(payload.replaceAll('-', '+').replaceAll('_', '/'))) as Claims;
  } catch {
    return null;
  }
}
