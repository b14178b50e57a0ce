import type { Offer } from '@/services/product/records';

/** Where the lists are kept; the control panel chooses. */
export const WishListKind = { LEGACY: 'LEGACY', MICROAPP: 'MICROAPP', MICROAPP_MERCURE: 'MICROAPP_MERCURE' } as const;

export const ETypes = { PRODUCT: 'product', CATEGORY: 'category' } as const;
export type WishListType = (typeof ETypes)[keyof typeof ETypes];

export const EIntegrationType = { ONDREL: 'ondrel', MICROAPP: 'microapp', SIMPLE: 'simple' } as const;

export const WishListStorageKeys = {
  /** Names the list on the platform, until the wish-list app has taken it over. */
  LEGACY_TOKEN: 'tkz_wish_list_token',
  /** What the wish-list app knows this phone by. */
  APP_TOKEN: 'microAppToken',
  DID_SET_LEGACY_TOKEN: 'DID_SET_WISHLIST_LEGACY_TOKEN',
} as const;

/** Servers send identifiers as numbers or as texts; compare them with `isSameId`. */
export type WishListId = string | number;

export interface WishListRecord {
  id: WishListId;
  name: string;
  /** The products' identifiers. */
  items: WishListId[];
  itemsCount: number;
  type: WishListType;
  default: boolean;
}

export interface WishListCollection {
  wishLists: { type: WishListType; list: WishListRecord[] }[];
}

export type WishListParams = Pick<WishListRecord, 'id' | 'type'>;

export interface WishListAddress {
  wishListId: string;
  type: WishListType;
}

export interface WishListItemAddress extends WishListAddress {
  productId: Offer['product_id'];
}

/** `Changed` is what a write answers with: the list, or nothing where the hub brings it. */
export interface WishListRepository<Changed = WishListRecord | void> {
  getWishLists(): Promise<WishListCollection>;
  getWishList(params: WishListParams): Promise<WishListRecord>;
  add(item: WishListItemAddress): Promise<Changed>;
  remove(item: WishListItemAddress): Promise<Changed>;
  clear(list: WishListAddress): Promise<void>;
  getLegacyToken(): Promise<{ token?: string }>;
}

/** Where on a screen the offer stood, for analytics. */
export type WishListContext = Record<string, unknown>;

/** Of a list that the server hasn't stored yet. */
export const PLACEHOLDER_ID = '0';

export function createPlaceholder(): WishListRecord {
  return { id: PLACEHOLDER_ID, name: '', items: [], itemsCount: 0, type: ETypes.PRODUCT, default: true };
}

export function isSameId(one: WishListId, other: WishListId): boolean {
  return String(one) === String(other);
}

export function matchesParams(record: WishListRecord, params: Partial<WishListRecord>): boolean {
  return Object.entries(params).every(([field, value]) => record[field as keyof WishListRecord] === value);
}
