import { isSecret, MASK, maskText } from '@/framework/logging/maskSecrets';
import { isRecord } from '@/framework/utils/objects/records';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';

/**
 * A member as developers see it: whole, unlike in a log, but without a secret. What an object holds is left to
 * whoever opens it.
 */
export function maskMember(name: string, value: unknown): unknown {
  if (isSecret(name, value)) return MASK;
  return typeof value === 'string' ? maskText(value, Infinity) : value;
}

/** A copy of plain data that holds no secret, however deep it lies. */
export function maskData(value: unknown, name = ''): unknown {
  const masked = maskMember(name, value);
  if (Array.isArray(masked)) return masked.map((item) => maskData(item));
  if (!isRecord(masked)) return masked;
  // Such a code logs in without a password. Elsewhere a "code" is nothing special.
  const isLogin = masked.grant_type === 'authorization_code';
  return Object.fromEntries(
    Object.entries(masked).map(([key, member]) => [key, isLogin && key === 'code' ? MASK : maskData(member, key)]),
  );
}

/** The same for a body, whose names only count once it is read. One without secrets stays as it was written. */
export function maskBody(text: string): string {
  const data = safeJsonParse(text);
  if (typeof data !== 'object' || data === null) return maskText(text, Infinity);
  const masked = JSON.stringify(maskData(data));
  return masked === JSON.stringify(data) ? text : masked;
}
