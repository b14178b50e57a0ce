import type { Sandbox } from '../../index';
import type { Grosze, Order, Return, World } from '../../world';
import { sum } from '../cart/basket';

/** Gives back what was paid for an order or a part of it: money first, then what gift cards have paid. */
export function repay(
  { world, clock }: Pick<Sandbox, 'world' | 'clock'>,
  order: Order,
  { isPaid, amount = order.total, filed }: { isPaid: boolean; amount?: Grosze; filed?: Return },
): void {
  const earlier = world.repayments.filter((it) => it.order === order.id);
  const moneyLeft = (isPaid ? order.total - order.credit : 0) - sum(earlier, ({ money }) => money);
  const creditLeft = order.credit - sum(earlier, (it) => it.to_gift_cards);
  const money = Math.min(amount, moneyLeft);
  const to_gift_cards = refill(world, order, Math.min(amount - money, creditLeft), clock.now());
  if (money + to_gift_cards === 0) return;
  world.repayments.push({ order: order.id, return: filed?.hash, money, to_gift_cards, at: clock.now() });
}

/** A teacher's voucher is spent for good, so this may be less than was asked. */
function refill(world: World, { group }: Order, wanted: Grosze, at: number): Grosze {
  let rest = wanted;
  for (const spent of world.orderGroups[group].gift_cards ?? []) {
    const part = Math.min(spent.amount, rest);
    if (part === 0) continue;
    const card = world.gift_cards[spent.number];
    spent.amount -= part;
    card.balance += part;
    card.history.unshift({ at, type: 'Zwrot', amount: part, balance: card.balance });
    rest -= part;
  }
  return wanted - rest;
}
