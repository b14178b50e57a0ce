import type { CartElement } from '@/services/cart/contract/records';
import type { PkoLeasingItem } from '@/services/instalments/records';
import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';

/** The cart as the lessor wants it: each line's services and then its product, all under the line's number. */
export function leasingItemsOf(elements: readonly CartElement[]): PkoLeasingItem[] {
  return elements.flatMap(({ cart_item: item, quantity, sub_items: services }, index) => {
    const shared = { id: index + 1, vatRate: getOfferAttribute(item._embedded.offer, 'vat') ?? '' };
    return [
      ...(services ?? []).map(({ name = '', price_net = 0 }) => ({
        ...shared,
        name,
        quantity: 1,
        netPrice: price_net,
        category: 'Service' as const,
      })),
      { ...shared, name: item.name, quantity, netPrice: item.price_net ?? 0, productId: item.product_id },
    ];
  });
}
