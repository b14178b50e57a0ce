import { isEqual } from '@/framework/utils/objects/isEqual';
import { getUnassignedAttribute } from '@/services/product/offer/OfferHelpers';
import { type AvailabilityName, OfferAvailabilityType } from '@/services/product/offer/offerValues';
import type { Offer } from '@/services/product/records';
import { CartItemType, CartServiceType } from './constants';
import type {
  CartElement,
  CartSeller,
  CartServiceRow,
  CartSubItem,
  CartSummaryData,
  SellerCart,
  SetItem,
  SetWarranty,
} from './records';

type MaybeCart = CartSummaryData | null | undefined;

/** Availabilities of what a supplier has to send first. */
const AWAITED = ['Dostawa 2-4 dni', 'Dostawa 2-5 dni', 'Dostawa 5-7 dni', 'Dostawa 7-14 dni', 'Dostawa 14-21 dni'];

export function elementsOf(cart: MaybeCart): CartElement[] {
  return cart?._embedded?.items?.elements ?? [];
}

/** The line of a product that has gone from the catalogue can still be seen and removed: it tells what it is itself. */
export function withWholeLines(cart: CartSummaryData): CartSummaryData {
  const elements = elementsOf(cart)
    .filter((line) => line?.cart_item)
    .map((line) => {
      const { cart_item: item } = line;
      if (item._embedded?.offer) return line;
      const { id = 0, product_id, name, price_gross } = item;
      const offer: Offer = { id, product_id, name, price_gross };
      return { ...line, cart_item: { ...item, _embedded: { ...item._embedded, offer } } };
    });
  return { ...cart, _embedded: { ...cart._embedded, items: { elements } } };
}

export function servicesOf(cart: MaybeCart): CartServiceRow[] {
  return cart?._embedded?.services ?? [];
}

export function offerOf({ cart_item: item }: CartElement): Offer {
  return item._embedded.offer;
}

/** Not a line that only carries the price of a delivery or of a service. */
export function isVisibleElement(element: CartElement): boolean {
  return !['TRANSPORT', 'STANDALONE'].includes(offerOf(element).service_type ?? '');
}

export function isDigital(element: CartElement): boolean {
  return offerOf(element).switches?.isDigitalDistribution === true;
}

/** The line is the subscription of the plus programme. */
export function isAccountPlus(element: CartElement): boolean {
  return getUnassignedAttribute(offerOf(element), 'konto_korzysci') === 'TAK';
}

/** What a subscription shows in place of a quantity, which can't be changed. */
export function periodOf(element: CartElement): string {
  return getUnassignedAttribute(offerOf(element), 'okres') ?? '';
}

export function isAwaited(availabilityName: string | undefined): boolean {
  return AWAITED.includes(availabilityName ?? '');
}

export function isWarranty({ type }: CartServiceRow): boolean {
  return type.toLowerCase() === CartServiceType.WARRANTY;
}

export function setItemsOf(elements: CartElement[]): SetItem[] {
  return elements.flatMap((element) => element.product_set_items_separated?.elements ?? []);
}

/** The services that belong to a product of a set, each with that product. */
export function withSetItems(services: CartServiceRow[], setItems: SetItem[]): SetWarranty[] {
  return services.flatMap((service) => {
    const item = setItems.find(({ hash }) => hash === service.parentHash);
    return item ? { ...service, offer_id: item.offer_id, product_name: item.product_name } : [];
  });
}

/** The new lines, with the old record for each that hasn't changed: what draws that one then has nothing to do. */
export function keepUnchanged(before: CartElement[], lines: CartElement[]): CartElement[] {
  const known = new Map(before.map((line) => [line.cart_item.hash, line]));
  return lines.map((line) => {
    const old = known.get(line.cart_item.hash);
    return old && isEqual(old, line) ? old : line;
  });
}

export function gratisItemsOf(element: CartElement): CartSubItem[] {
  return (element.sub_items ?? []).filter(({ type }) => type === CartItemType.GRATIS);
}

interface SellersTexts {
  /** Of a product whose offer hasn't come. */
  nameOf(productId: number): string;
  sendingIn(days?: number | null): string | null;
}

/**
 * A seller's items as lines. What is charged is shown: an item whose offer hasn't come has a line too, under a name
 * that is made of the product's number.
 */
export function toCartElements(
  cart: SellerCart,
  offers: Record<number, Offer | undefined>,
  texts: SellersTexts,
): CartElement[] {
  return cart.items.map(({ item_id, item_key: hash, quantity, price }) => {
    const product_id = Number(item_id);
    const product = offers[product_id] ?? { id: 0, product_id, name: texts.nameOf(product_id) };
    const offer = sellersOfferOf(product, cart.seller, price, texts.sendingIn(cart.lead_time_to_ship));
    return {
      type: 'item',
      index: hash,
      quantity,
      cart_index: cart.cart_index,
      sub_items: [],
      cart_item: { product_id, price_gross: price, name: offer.name, hash, _embedded: { offer } },
    };
  });
}

/**
 * What a seller sells. Offers are kept by product, so the known one may be another seller's: it tells what the product
 * is, and nothing that it promises belongs here.
 */
export function sellersOfferOf(
  product: Offer,
  seller: Pick<CartSeller, 'id' | 'identifier' | 'website_route'> & { name?: string },
  price?: number,
  sending?: string | null,
): Offer {
  const { product_id, name, link, type, is_product_set, gallery, categories } = product;
  const { system_attributes, grouped_identifiers } = product;
  return {
    id: 0,
    product_id,
    name,
    link,
    type,
    is_product_set,
    gallery,
    categories,
    system_attributes,
    grouped_identifiers,
    price_gross: price,
    switches: { marketplace: true, showAvailabilityNameInCart: true },
    marketplace_sellers: [
      {
        identifier: String(seller.identifier ?? seller.id ?? ''),
        name: seller.name ?? '',
        isDefault: true,
        link: seller.website_route ?? '',
      },
    ],
    availability: sending
      ? {
          name: `Marketplace - ${sending}` as AvailabilityName,
          display_name: sending,
          type: OfferAvailabilityType.AVAILABLE,
        }
      : undefined,
  };
}
