/** An avenue, a square and the like say themselves what they are. */
const NAMED = /^(ul|al|pl|os)\.|^(ulica|aleja|aleje|plac|osiedle|rondo) /i;

/** The street with "ul." before it, as it stands in an address. */
export function streetText(street: string): string {
  return !street || NAMED.test(street) ? street : `ul. ${street}`;
}
