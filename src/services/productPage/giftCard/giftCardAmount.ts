/** In whole złoty; 0 is a limit that isn't known. */
export interface AmountLimits {
  minimum: number;
  maximum: number;
}

/** A limit as the platform writes it. */
export function limitOf(value: string | number | null | undefined): number {
  return Number.parseInt(String(value), 10) || 0;
}

/** What stays of the typed text: whole złoty, and not nothing. */
export function cleanAmount(text: string, { minimum }: AmountLimits): string {
  const digits = text.replace(/\D/g, '');
  if (digits === '' || Number(digits) > 0) return digits;
  return minimum ? String(minimum) : '';
}

/** A limit that isn't known changes nothing: the cart has the last word on the amount. */
export function correctAmount(text: string, { minimum, maximum }: AmountLimits): string {
  return text && String(Math.min(Math.max(Number(text), minimum), maximum || Infinity));
}
