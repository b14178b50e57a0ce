/** The text's first characters, with the suffix when there were more. */
export function truncate(text: string, length: number, suffix = '...'): string {
  return text.length > length ? text.slice(0, length) + suffix : text;
}
