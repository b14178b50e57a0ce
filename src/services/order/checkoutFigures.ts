import type { CartSummaryData } from '@/services/cart/contract/records';

/** What only the cart knows of an order, kept until analytics have heard of it. Amounts are whole grosze. */
export interface CheckoutFigures {
  /** What loyalty plus has taken off, and what its member would pay for services and delivery. */
  discount: number;
  services: number;
  delivery: number;
  shipmentDate?: string | null;
}

export function checkoutFiguresOf(cart: CartSummaryData | null): CheckoutFigures {
  const elements = cart?._embedded?.items?.elements ?? [];
  const services = elements.flatMap(({ sub_items: items }) => (items ?? []).map(({ price_gross: price }) => price));
  const delivery = elements.find(({ cart_item: item }) => String(item._embedded.offer.service_type) === 'TRANSPORT');
  return {
    discount: cart?.loyalty_program_discount_total ?? 0,
    services: services.reduce((sum, price) => sum + price, 0) || (cart?.services_total ?? 0),
    delivery: delivery?.cart_item.price_gross ?? cart?.transport_total ?? 0,
    shipmentDate: cart?._embedded?.shipmentDate,
  };
}
