/*
 * Turns the seed table of store purchases into records with ids, lines and totals, and picks out
 * those of one customer. Ids go by position in the table, 3001 for the first, so a row put in
 * before others shifts theirs.
 */
import { SHOP_PURCHASES } from '../../seed/shopPurchases';
import type { Customer, Moment, ShopPurchase, World } from '../../world';
import { RETAILER, sum } from '../cart/basket';
import { grossPriceOf } from '../catalogue/price';
import { offerOf } from '../orders/past';
import { DAY } from '../time';

/** What people have bought in the stores, the newest first. */
export function seedShopPurchases(world: World, now: Moment): ShopPurchase[] {
  return SHOP_PURCHASES.map(({ number, customer, daysAgo, products }, index) => {
    const at = now - daysAgo * DAY;
    const lines = products.map((family) => {
      const offer = offerOf(world, RETAILER, family);
      // The price is asked for as of the purchase, not as of now.
      const { gross: price } = grossPriceOf(world, offer, at);
      return { offer: offer.id, name: world.products[offer.product_id].name, price };
    });
    return { id: 3001 + index, number, customer, at, total: sum(lines, ({ price }) => price), lines };
  });
}

export function shopPurchasesOf(world: World, customer: Customer): ShopPurchase[] {
  return world.shopPurchases.filter((purchase) => purchase.customer === customer.id);
}
