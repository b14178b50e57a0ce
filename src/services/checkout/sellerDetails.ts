import type { CartSummaryData } from '@/services/cart/contract/records';
import { frontParameter } from '@/services/payment/contract/frontParameters';
import type { PointOfSale } from '@/services/points/contract/records';
import type { MarketplaceSeller } from '@/services/sellers/records';

/** Who the customer makes the contract with. What isn't known is empty. */
export type LegalData = Record<'company' | 'address' | 'nip' | 'krs' | 'bdo' | 'phone' | 'email', string>;

/** The retailer's store that stands for the retailer as a whole. */
export const CENTRAL_WAREHOUSE = 1;

export function legalDataOfSeller({ companyName, address, contact, attributes }: MarketplaceSeller): LegalData {
  const attribute = (name: string) => attributes?.find((it) => it.name === name)?.value ?? '';
  return {
    company: companyName ?? '',
    address: address ? addressText([address.street1, address.street2], address.zipCode, address.city) : '',
    nip: attribute('tax-number'),
    krs: attribute('krs'),
    bdo: validBdo(attribute('bdo')),
    phone: contact?.phone ?? '',
    email: contact?.email ?? '',
  };
}

export function legalDataOfStore(store: PointOfSale): LegalData {
  const number = [store.house_number, store.apartment_number].filter(Boolean).join('/');
  return {
    company: store.company ?? '',
    address: addressText([store.street, number], store.postcode, store.city),
    nip: store.nip ?? '',
    krs: store.krs ?? '',
    bdo: store.id === CENTRAL_WAREHOUSE ? '' : validBdo(store.bdo),
    phone: store.phone?.replace(/\s/g, '') ?? '',
    email: store.email ?? '',
  };
}

/** The store that sells the retailer's cart in its own name, if the transport says to name it. */
export function fulfillingStoreOf(cart: CartSummaryData | null): PointOfSale | null {
  const { transport, realizePos: store } = cart?._embedded ?? {};
  return frontParameter(transport, 'show_realize_pos') === 'true' && (store?.nip || store?.krs) ? store : null;
}

function addressText(street: (string | null | undefined)[], postcode?: string | null, city?: string | null): string {
  return `${street.filter(Boolean).join(' ')}, ${postcode ?? ''} ${city ?? ''}`.trim();
}

function validBdo(bdo = ''): string {
  return /^\d+$/.test(bdo) ? bdo : '';
}
