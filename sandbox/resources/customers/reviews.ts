/*
 * Splits the products of a customer's realized orders by whether that customer has written an
 * opinion on them, and answers one page of either part. The two routes differ only in the flag
 * they pass. Orders are first reduced to one entry per product, then matched with the opinions by
 * ERP id, and only then paged, so the totals cover the whole list.
 */
import type { Call, Routes } from '../../http';
import { ordersOf } from '../../model/orders/customerOrders';
import { productOf, statusOf } from '../../model/orders/orders';
import { OrderStatus } from '../../model/orders/statuses';
import { isoTime } from '../../model/time';
import { list, optional, text } from '../../shapes';
import type { Customer, World } from '../../world';

/** What customers have bought, with and without an opinion of theirs. */
export function reviews({ get }: Routes): void {
  get('product-opinions/customers/with-opinions', (call) => pageOf(call, true));
  get('product-opinions/customers/without-opinions', (call) => pageOf(call, false));
}

function pageOf(call: Call, isReviewed: boolean) {
  const { world, owner } = call;
  const { order_numbers: numbers } = call.filter({ order_numbers: optional(list(text)) });
  const written = Object.values(world.opinions).filter(({ customer }) => customer === owner.id);
  const products = purchasesOf(world, owner, numbers).filter(
    ({ erpId }) => written.some(({ object_id }) => object_id === erpId) === isReviewed,
  );
  // A missing, zero or non-numeric header puts the whole list on one page, and the final 1 avoids
  // 0 / 0 for an empty list. So 45 products with a limit of 20 make 3 pages, and no products make
  // 0.
  const limit = Number(call.header('pagination-limit')) || products.length || 1;
  return {
    pages: Math.ceil(products.length / limit),
    total_count: products.length,
    valid_opinion_count: written.filter(({ status }) => status !== 'disapproved').length,
    items: call.page(products).map(({ id, at }) => ({ product_id: id, order_date: isoTime(at) })),
  };
}

/** Each product once, with its last purchase that has arrived. */
function purchasesOf(world: World, owner: Customer, numbers?: string[]) {
  const bought = ordersOf(world, owner)
    .filter((order) => statusOf(order) === OrderStatus.REALIZED && (numbers?.includes(order.number) ?? true))
    .flatMap((order) => order.lines.map((line) => ({ ...productOf(world, line), at: order.created })));
  // A later entry for the same key overwrites the earlier one in a Map, so after the reversal the
  // order that ordersOf lists first wins. That is the latest purchase only while ordersOf runs
  // from newest to oldest.
  const last = new Map(bought.reverse().map(({ product_id: id, erp_id: erpId, at }) => [id, { id, erpId, at }]));
  return [...last.values()].sort((a, b) => b.at - a.at);
}
