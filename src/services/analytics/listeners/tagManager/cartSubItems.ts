import type { CartElement, CartServiceRow, CartSubItem } from '@/services/cart/contract/records';
import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { formatPrice, nameWith, SERVICE, WARRANTY } from './itemValues';

/** What hangs under a line of the cart, as it is told beside the line's item. */
export interface SubItemEntry {
  name: string;
  id?: string | number;
  brand: string;
  price: string;
  category: string;
  list: string;
  quantity: number;
}

/** A free warranty comes with every product, and is told nowhere. */
export function isStandardWarranty({ price_gross: price, _embedded: embedded }: CartSubItem): boolean {
  return isWarrantyOrder(embedded?.offer) && price === 0;
}

export function isWarrantyOrder(offer?: Offer | null): boolean {
  return offer?.type === 'SERVICE' && offer.service_type === 'WARRANTY';
}

export function isServiceOrder(offer?: Offer | null): boolean {
  return offer?.type === 'SERVICE' && (offer.service_type as string) === 'CHECKBOX';
}

/** The code that the platform gave a service or a warranty in the cart. */
export function getServiceCode(item: object): string | null {
  const { system_data: data } = item as { system_data?: { elements?: { serviceCode?: { data?: unknown } } } };
  const code = data?.elements?.serviceCode?.data;
  return code && typeof code === 'string' ? code : null;
}

/** Without a code of the platform's, one that is made of its kind and its months. */
export function getWarrantyCode(warranty: Pick<CartSubItem, 'name' | '_embedded'>): string {
  const months = getOfferAttribute(warranty._embedded?.offer, 'Ilość miesięcy');
  const kind = warranty.name === 'Gwarancja Plus Pełna Ochrona' ? 'GN' : 'PG';
  return getServiceCode(warranty) ?? (months ? kind + months : 'SN');
}

export function getSubItemsDetails({ sub_items }: CartElement, quantity: number, offer: Offer): SubItemEntry[] {
  return (sub_items ?? []).map((item) => {
    const isWarranty = item._embedded?.offer?.service_type === 'WARRANTY';
    const kind = isWarranty ? WARRANTY : SERVICE;
    return {
      name: nameWith(item.name, offer),
      id: isWarranty ? getWarrantyCode(item) : item._embedded?.offer?.id,
      brand: kind,
      price: formatPrice(item.price_gross),
      category: kind,
      list: 'Koszyk',
      quantity,
    };
  });
}

export function getServicesDetails(
  services: readonly CartServiceRow[],
  quantity: number,
  offer: Offer,
): SubItemEntry[] {
  return services.map(({ name, serviceId, priceGross }) => ({
    name: nameWith(name, offer),
    id: serviceId,
    brand: SERVICE,
    price: formatPrice(priceGross),
    category: SERVICE,
    list: 'Koszyk',
    quantity,
  }));
}
