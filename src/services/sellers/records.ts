/** The groups of fields in which a seller is asked for. */
export type MarketplaceSellerBlock = 'SELLER' | 'SELLER_RETURN_DETAILS' | 'SELLER_COMPLAINT_DETAILS' | 'ATTRIBUTES';

export interface SellerAddress {
  street1: string;
  street2?: string | null;
  zipCode: string;
  city: string;
  state?: string | null;
  countryIsoCode?: string;
}

/** A seller of the marketplace, in their own words. Which members are there depends on the blocks asked for. */
export interface MarketplaceSeller {
  sellerId: number;
  name: string;
  companyName?: string;
  slug?: string;
  /** In days. */
  returnWindow?: number;
  contact?: { phone?: string; phoneSecondary?: string | null; email?: string; website?: string | null };
  address?: SellerAddress;
  returnAddress?: SellerAddress | null;
  returnData?: { policy?: string; cost?: string };
  complaintAddress?: SellerAddress | null;
  /** The policy is HTML. */
  complaintData?: { policy?: string };
  attributes?: { name: string; value: string }[];
}

/** How offers, carts and orders name a seller. */
export type SellerReference = { id: number | string } | { identifier: number | string };

export function sellerIdOf(seller: SellerReference): number {
  return Number('id' in seller ? seller.id : seller.identifier);
}
