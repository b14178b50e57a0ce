import type { UserStorage } from '@/framework/storage/UserStorage';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CartElement, CartIndex } from '@/services/cart/contract/records';
import { CartStorageKey } from '@/services/cart/contract/storageKeys';
import type { Offer } from '@/services/product/records';

export interface CartLine {
  offer: Offer;
  quantity: number;
  /** The line of the retailer's cart. */
  element?: CartElement;
  tiers: CheckoutTiers;
}

/** How an item is delivered and paid. */
interface CheckoutTiers {
  shipping_tier_item: string;
  payment_type_tier_item: string;
}

/** The cart as it was when something happened. */
interface CartSnapshot {
  lines: CartLine[];
  total: number;
  shipping: string;
  payment: string;
}

/** The retailer's lines and those of the sellers. */
export function readCart(cart: MarketPlaceCartService | null): CartSnapshot {
  if (!cart) return { lines: [], total: 0, shipping: '', payment: '' };
  const ownLines = cart.legacyCartElements.map((element) => {
    const { offer } = element.cart_item._embedded;
    return { offer, quantity: element.quantity, element, tiers: tiersOf(cart) };
  });
  const sellersLines = cart.marketplaceCartsItems.map((offer) => ({
    offer,
    quantity: offer.quantity,
    tiers: tiersOf(cart, offer.cart_index),
  }));
  return {
    lines: [...ownLines, ...sellersLines],
    total: cart.state.summary?.total ?? 0,
    shipping: listOf(cart.transportNames) + (cart.isQXBox ? ' - QX Box' : ''),
    payment: listOf(cart.paymentNames),
  };
}

/** Without a seller's cart those of the retailer's. */
export function tiersOf(cart: MarketPlaceCartService | null, cartIndex?: CartIndex): CheckoutTiers {
  const own = cart?.summary?._embedded;
  return {
    shipping_tier_item:
      (cartIndex ? cart?.getCartByIndex(cartIndex)?.transport?.name : own?.transport?.display_name) ?? '',
    payment_type_tier_item: (cartIndex ? cart?.state.payment?.name : own?.payment?.display_name) ?? '',
  };
}

/** Delivery and payment of each seller, the retailer first. Once the order has emptied the cart, those it was placed with. */
export function readOptions(
  cart: MarketPlaceCartService | null,
  storage: UserStorage,
): { sellers: string[]; options: string[] } {
  const stored = (key: string) => [storage.get<string | string[]>(key) ?? []].flat().map(String);
  const inCart = [...(cart?.legacyCart ? ['0'] : []), ...(cart?.extractMarketplaceSellers ?? []).map(String)];
  const sellers = inCart.length > 0 ? inCart : stored(CartStorageKey.SELLER_IDS);
  const transports = cart?.transportIds ?? stored(CartStorageKey.DELIVERY_IDS);
  const payments = cart?.paymentIds ?? stored(CartStorageKey.PAYMENT_IDS);
  const options = sellers.map(
    (_, at) => `${transports[at] ?? transports[0] ?? ''}|${payments[at] ?? payments[0] ?? ''}`,
  );
  return { sellers, options: options.length > 0 ? options : ['|'] };
}

function listOf(names: readonly string[] | null | undefined): string {
  return [...new Set(names ?? [])].join(', ');
}
