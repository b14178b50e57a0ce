import type { HeaderPair } from '@/services/toolbar/api/records';

/** By name, so that secrets are told by theirs. */
export const headersOf = (pairs: HeaderPair[]) => Object.fromEntries(pairs.map(({ name, value }) => [name, value]));
