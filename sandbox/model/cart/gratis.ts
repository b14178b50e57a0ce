/*
 * Finds the gifts that a cart line's promotions allow, prices them and records what the customer
 * picks. giftActionsOf turns the running gift promotions of the line's offer into actions,
 * chooseGifts checks choices against one action and stores them on the line, and giftsOf reads
 * them back. Stored choices hold only an index and a quantity, so an action must list its products
 * in the same order each time, and prices are worked out anew on each read.
 */
import { fail } from '../../http';
import type { CartLine, GiftChoice, GiftRule, Grosze, Offer, Promotion, World } from '../../world';
import { catalogueOf } from '../catalogue/catalogue';
import { priceOf } from '../catalogue/price';
import { piecesAt } from '../catalogue/stock';
import type { Viewer } from '../customers/viewer';

export interface GiftAction {
  promotion: Promotion;
  rule: GiftRule;
  /** An offer's place here is the index by which it is chosen. */
  offers: Offer[];
}

/** Something chosen for a line. */
export interface Gift {
  promotion: Promotion;
  offer: Offer;
  /**
   * For the whole line: chooseGifts compares the sum with rule.count and doesn't look at how many
   * pieces the line has.
   */
  quantity: number;
  /** Of one piece; 0 for a present. */
  price: Grosze;
}

/** What the buyer of a line may choose from now. */
export function giftActionsOf(world: World, line: CartLine, { now }: Viewer): GiftAction[] {
  return world.offers[line.offer].promotions
    .map((id) => world.promotions[id])
    .filter(({ kind, start, end }) => kind === 'gift' && start <= now && now < end)
    .map((promotion) => {
      // A promotion without a rule of its own acts as one that gives a single piece of its one
      // product, so the rest of the code handles just one form.
      const rule = promotion.gift_rule ?? { products: [promotion.gift!], count: 1, automatic: true };
      return { promotion, rule, offers: rule.products.map((id) => catalogueOf(world).mainOffer(id)!) };
    });
}

/**
 * Rounds to whole zlotys, in grosze: 12999 at 50% off is 64.995, rounded to 65, so 6500. Without
 * percent_off the full 100 is taken off and the price is 0.
 */
export function giftPrice(world: World, { percent_off: off = 100 }: GiftRule, offer: Offer, viewer: Viewer): Grosze {
  return Math.round((priceOf(world, offer, viewer).gross * (100 - off)) / 10_000) * 100;
}

export function giftsOf(world: World, line: CartLine, viewer: Viewer): Gift[] {
  return giftActionsOf(world, line, viewer).flatMap(({ promotion, rule, offers }) =>
    (line.gifts?.[promotion.action_id] ?? []).map(({ index, quantity }) => ({
      promotion,
      offer: offers[index],
      quantity,
      price: giftPrice(world, rule, offers[index], viewer),
    })),
  );
}

/** No choices at all is the resignation. */
export function chooseGifts(world: World, line: CartLine, action: GiftAction, choices: GiftChoice[]): void {
  const { promotion, rule, offers } = action;
  const count = choices.reduce((total, { quantity }) => total + quantity, 0);
  if (count > 0 && count !== rule.count) fail(400, `W tej promocji wybierasz ${rule.count} szt.`);
  for (const { index, quantity } of choices) {
    if (!offers[index]) fail(400, 'Ten produkt nie bierze udziału w promocji.');
    if (rule.unique && quantity > 1) fail(400, 'Każdy produkt możesz wybrać tylko raz.');
    if (piecesAt(world, offers[index], 'central') < quantity) fail(400, 'Wybrany produkt właśnie się wyprzedał.');
  }
  // Written after the checks, so a refused choice keeps the former one. It replaces this
  // promotion's choices and leaves those of others; an empty list stays stored, though giftsOf
  // reads it like a missing one.
  (line.gifts ??= {})[promotion.action_id] = choices;
}
