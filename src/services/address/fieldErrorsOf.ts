import { ApiError } from '@/api/ApiError';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import type { FieldErrors } from './contract/records';

/** What the platform said when it refused a form; null for any other failure. */
export function fieldErrorsOf(error: unknown): FieldErrors | null {
  if (!(error instanceof ApiError) || Number(error.code) >= 500) return null;
  const said = error.data ?? safeJsonParse(error.message);
  return typeof said === 'object' ? (said as FieldErrors | null) : null;
}
