// What scripts put into zones is read with care: nobody has checked it.
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ErpId, SDKProductItem } from '@/services/sdk/records';

/** What a tile with its rating, or an offer's whole box, needs beyond the zones' own scope. */
export const TILE_BLOCKS: OfferBlocks = ['OPINIONS', 'MENU_ITEM_ATTRIBUTES'];
export const BOX_BLOCKS: OfferBlocks = [...TILE_BLOCKS, 'AVAILABILITY'];

export function listOf<Entry>(data: Entry[] | null | undefined): Entry[] {
  return Array.isArray(data) ? data : [];
}

/** Of a list of items or of bare indexes, also one that stands under `products`. */
export function itemsOf(data: unknown): SDKProductItem[] {
  const list = Array.isArray(data) ? data : (data as { products?: unknown } | null)?.products;
  return listOf(list as (SDKProductItem | ErpId)[]).map((item) => (typeof item === 'object' ? item : { erpId: item }));
}

/** A path of the shop, or a whole address of its origin. */
export function isSafeLink(link: unknown, baseUrl: string): link is string {
  if (typeof link !== 'string' || !/^(\/|https?:)/.test(link.trim())) return false;
  try {
    return new URL(link, baseUrl).origin === new URL(baseUrl).origin;
  } catch {
    return false;
  }
}
