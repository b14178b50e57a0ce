/** Objects have an identifier of their own; texts and the like go by their place. */
export const keyOfEntry = (entry: unknown, index: number) =>
  (typeof entry === 'object' && entry && (entry as { customId?: string }).customId) || index;
