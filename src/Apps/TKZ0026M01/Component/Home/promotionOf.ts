import type { AdServerEntry } from '@/services/content/records';

/** What analytics is told of a banner. */
export function promotionOf({ id, name, gtm_name, gtm_position }: AdServerEntry) {
  return { id, name: gtm_name || name, position: gtm_position };
}
