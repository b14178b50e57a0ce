/** The whole address of a shared cart. Messengers end a link at a brace, which its query may hold. */
export function sharedCartAddress(link: string, baseUrl: string): string {
  const url = new URL(link, baseUrl);
  url.search = url.search.replaceAll('{', '%7B').replaceAll('}', '%7D');
  return url.href;
}
