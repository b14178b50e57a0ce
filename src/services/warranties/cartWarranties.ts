import { setItemsOf } from '@/services/cart/contract/cartLines';
import { CartServiceType } from '@/services/cart/contract/constants';
import type { CartElement, CartServiceRow, CartSubItem, SetItem } from '@/services/cart/contract/records';
import { OfferServiceType } from '@/services/product/offer/offerValues';
import type { LineWarranty, WarrantyOptionV2 } from './contract/records';

export function isWarrantyRow({ type }: CartServiceRow): boolean {
  return type.toLowerCase() === CartServiceType.WARRANTY;
}

export function warrantiesOfItem(rows: CartServiceRow[], { cart_item }: CartElement): LineWarranty[] {
  const { id, name } = cart_item._embedded.offer;
  return rows
    .filter((row) => isWarrantyRow(row) && row.parentHash === cart_item.hash)
    .map((row) => ({ ...row, offer_id: id, product_name: name }));
}

/** Of every type. */
export function servicesOfSetItems(rows: CartServiceRow[], items: SetItem[]): LineWarranty[] {
  return rows.flatMap((row) =>
    items
      .filter(({ hash }) => hash === row.parentHash)
      .map(({ offer_id, product_name }) => ({ ...row, offer_id: Number(offer_id), product_name })),
  );
}

/** The line's own warranty, or those of the items of its set, in their order. */
export function warrantiesOfLine(rows: CartServiceRow[], line: CartElement): LineWarranty[] {
  const ofItems = setItemsOf([line]).flatMap((item) => servicesOfSetItems(rows, [item]).filter(isWarrantyRow));
  return [...warrantiesOfItem(rows, line), ...ofItems];
}

/** The first generation's warranty is a sub-item of its line. */
export function warrantyV1Of(line: CartElement | undefined): CartSubItem | undefined {
  return line?.sub_items?.find(({ _embedded }) => {
    const offer = _embedded?.offer;
    return offer?.type === OfferServiceType.SERVICE && offer.service_type === OfferServiceType.WARRANTY;
  });
}

/** What a warranty for the offer hangs on: the item of the line's set, else the line. */
export function parentHashOf(line: CartElement, offerId: number | undefined): string {
  return setItemsOf([line]).find(({ offer_id }) => Number(offer_id) === offerId)?.hash ?? line.cart_item.hash;
}

/** A warranty in the cart in the form in which it was offered, for analytics. */
export function asOption(warranty: LineWarranty): WarrantyOptionV2 | null {
  const terms = warranty.frontParameters?.warranty;
  if (!terms) return null;
  return {
    id: warranty.serviceId,
    price: warranty.priceGross ?? 0,
    relation: warranty.offer_id,
    erp_index: warranty.erp_id ?? '',
    type: warranty.type,
    data: { warranty: { ...terms, external_code: terms.external_code ?? '' } },
  };
}
