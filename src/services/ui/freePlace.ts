/** Sides of something on the screen, in pixels from its top. */
export interface Span {
  readonly top: number;
  readonly bottom: number;
}

/** The lower end of the lowest free room of a height between two lines; null where there is none. */
export function lowestFreePlace(height: number, { top, bottom }: Span, taken: readonly Span[]): number | null {
  let end = bottom;
  // From the lowest on, so that one look at each is enough.
  for (const span of [...taken].sort((a, b) => b.bottom - a.bottom)) {
    if (span.top < end && span.bottom > end - height) end = span.top;
  }
  return end - height >= top ? end : null;
}
