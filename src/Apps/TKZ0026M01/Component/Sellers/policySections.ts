import type { SellerAddress } from '@/services/sellers/records';

/** One heading of a seller's policy with what stands under it. */
export interface PolicySection {
  /** A text key. */
  title: string;
  text?: string;
  /** In place of the text; the seller's own, so it is sanitised. */
  html?: string;
}

/** Empty without an address. */
export function addressLines(address?: SellerAddress | null): string {
  if (!address) return '';
  return `${[address.street1, address.street2].filter(Boolean).join(' ')}\n${address.zipCode} ${address.city}`;
}
