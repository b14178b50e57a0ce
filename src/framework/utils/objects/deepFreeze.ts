/** Makes the object and everything in it read-only; `__isFrozen` tells so to whoever asks. */
export function deepFreeze<T extends object>(object: T): Readonly<T> {
  if (Object.isFrozen(object)) return object;
  Object.freeze(Object.defineProperty(object, '__isFrozen', { value: true }));
  for (const value of Object.values(object) as unknown[]) {
    if ((typeof value === 'object' && value !== null) || typeof value === 'function') deepFreeze(value);
  }
  return object;
}
