/** Makes a text one part of a request's path, whatever was typed. */
export function pathSegment(value: string | number): string {
  const segment = encodeURIComponent(value);
  // An address reads "." and ".." as steps, also when they are encoded once.
  return /^\.{1,2}$/.test(segment) ? segment.replaceAll('.', '%252E') : segment;
}
