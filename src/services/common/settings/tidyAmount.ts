/** Thousands that are set off by the one sign, before the grosze behind the other. */
const GROUPS = /^\d{1,3}((\.\d{3})+(?=,)|(,\d{3})+(?=\.))/;

/** What somebody typed or pasted, with one comma and no more than two digits after it: "1.234,50 zł" is "1234,50". */
export function tidyAmount(text: string): string {
  const amount = text.replace(/[^\d,.]/g, '').replace(GROUPS, (thousands) => thousands.replace(/\D/g, ''));
  const [whole, fraction] = amount.split(/[,.]/);
  return fraction === undefined ? whole : `${whole || '0'},${fraction.slice(0, 2)}`;
}
