import type { CartElement } from '@/services/cart/contract/records';
import type { SplitOrder } from '../contract/records';

const NO_PRODUCTS = ['TRANSPORT', 'STANDALONE'];

/**
 * The lines of the retailer's cart, order by order. Every product stands in exactly one group: what the
 * platform's grouping doesn't name, or all when there is no grouping, makes a group of its own.
 */
export function groupOwnLines(elements: CartElement[], orders: SplitOrder[] | null): CartElement[][] {
  const products = elements.filter(
    ({ cart_item }) => !NO_PRODUCTS.includes(cart_item._embedded?.offer?.service_type ?? ''),
  );
  const known = orders ?? [];
  const groups = [...known, null].map((): CartElement[] => []);
  for (const product of products) {
    const index = known.findIndex(({ items }) => items.some((item) => item.cart_item.hash === product.cart_item.hash));
    groups.at(index)!.push(product);
  }
  return groups.filter((group) => group.length > 0);
}
