import { loadOnline } from '@/framework/utils/requests/loadOnline';
import type { InputMask } from './inputMasks';
import type { Field } from './maskField';

/** The `detail` of an "input" event that tells of a text which the application has set; that of typing is 0. */
export const SET_TEXT = 1;

const wanted = new WeakMap<Field, InputMask | null>();
/** What takes a field's mask off. */
export const releases = new WeakMap<Field, () => void>();

/**
 * Shapes what comes into the field, by whatever way. To the application the field's `value` is then
 * the text without empty positions and, with `autoUnmask`, without the fixed characters; it may be
 * read and written as that of any field, and "input" events tell of each change. A text that is written
 * is announced by a "beforemask" event, as its `detail`.
 *
 * Another call replaces the mask, and null takes it off. The library behind it loads with the first
 * mask.
 */
export async function applyMask(field: Field, mask: InputMask | null): Promise<void> {
  if (!mask && !wanted.has(field)) return;
  wanted.set(field, mask);
  // A text that comes together with another mask, such as a foreign number, isn't shaped by the former one.
  releaseMask(field);
  const { maskField } = await loadOnline(() => import('./maskField'));
  if (wanted.get(field) === mask) maskField(field, mask);
}

export function releaseMask(field: Field): void {
  releases.get(field)?.();
  releases.delete(field);
}
