/** The shop's own list, for a customer whom the recommendation script has nothing for yet. */
export const RECOMMENDED_LIST = 'taki-sobie-urlek';
