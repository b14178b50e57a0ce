/*
 * Applies promotion codes, lets the customer pick among the running promotions, and records which
 * gifts a line gets. Routes that name a promotion by its action id share one helper, which finds
 * it among the running ones, runs the change and touches the basket. Gift routes share another,
 * which first finds the line by its hash and then the gift action on it. The code route edits the
 * basket itself and touches it once, after the last code.
 */
import { fail } from '../../http';
import type { Call, Routes } from '../../http';
import { type Basket, basketOf } from '../../model/cart/basket';
import { lineByKey, touch } from '../../model/cart/cart';
import {
  addCode,
  appliedCodes,
  offersUnder,
  overwriteWith,
  removeCode,
  rivalsOf,
  runningCodes,
} from '../../model/cart/cartCodes';
import { chooseGifts, type GiftAction, giftActionsOf } from '../../model/cart/gratis';
import { flag, list, number, object, text, whole } from '../../shapes';
import type { GiftChoice, Promotion } from '../../world';

/** Codes, promotions to choose and gifts. */
export function cartPromotions({ get, post }: Routes): void {
  post('carts/promo-codes', (call) => {
    const { add, remove } = call.body({ add: list(text), remove: list(text) });
    const basket = basketOf(call);
    // Removal goes first so that a code can take the place of its rival in one request: with
    // WITAJ5 in the cart, adding LIST7 and removing WITAJ5 works. The results follow the order of
    // `add`.
    for (const code of remove) removeCode(basket, code);
    const results = add.map((code) => addCode(basket, code));
    touch(basket);
    return results;
  });

  get('promotion/actions/choices', (call) => {
    const basket = basketOf(call);
    // Only listed promotions may be chosen here. An applied code outside this list is left out of
    // `chosen`; `includes` compares by reference, so both functions must hand out the same
    // promotion objects.
    const available = runningCodes(call.world, call.viewer).filter((it) => it.whole_cart?.is_listed);
    return {
      available: available.map((promotion) => promotionRow(basket, promotion)),
      chosen: appliedCodes(basket).flatMap((it) => (available.includes(it) ? it.action_id : [])),
    };
  });
  post('promotion/actions/choose', (call) =>
    withPromotion(call, call.body({ action_id: number }).action_id, (basket, promotion) => {
      // With a rival in the cart the code isn't added, and the answer carries the kind of
      // exclusivity instead. A `priority_type` of 'none' therefore means that there was no rival
      // and the code was tried.
      if (rivalsOf(basket, promotion).length > 0) return { priority_type: promotion.exclusive };
      addCode(basket, promotion.code!);
      return { priority_type: 'none' };
    }),
  );
  post('promotion/actions/unset', (call) =>
    withPromotion(call, call.body({ action_id: number }).action_id, (basket, { code }) => removeCode(basket, code!)),
  );
  // Changes the basket although it is a GET. The pattern admits digits only, so the id is always a
  // number.
  get('promotion/actions/overwrite/:id{\\d+}', (call) => withPromotion(call, Number(call.params.id), overwriteWith));

  // The threshold is kept in hundredths: a `from` of 20000 reads as 200 zł, and a missing one as 0
  // zł.
  get('promotion/actions/action-to-propose', ({ world, viewer }) =>
    runningCodes(world, viewer)
      .filter((promotion) => promotion.proposed_for)
      .map(({ action_id: id, name, code, whole_cart: wholeCart, discount }) => ({
        id,
        proposed_action_name: name,
        img: null,
        description: `<p>Zrób większe zakupy i zapłać o <strong>${discount?.value}% mniej</strong> za produkty Quendrix.</p>`,
        steps: [
          { description: `Dodaj do koszyka produkty za co najmniej ${(wholeCart?.from ?? 0) / 100} zł.` },
          { description: null },
          { description: 'Wpisz w koszyku kod [[PROMOTION_CODE]].' },
        ],
        code,
        link: 'hity-cenowe',
      })),
  );

  post('promotions/gratis/choose', (call) => {
    const { hash, benefitId, isResigned, selectedItems } = call.body({
      hash: text,
      benefitId: number,
      isResigned: flag,
      selectedItems: list(object({ itemIdentifier: object({ index: whole(0) }), quantity: whole(1) })),
    });
    const choices = selectedItems.map(({ itemIdentifier: { index }, quantity }) => ({ index, quantity }));
    // Resigning wins over any items sent along: an empty list of choices stands for giving up the
    // gift.
    choose(call, hash, benefitId, () => (isResigned ? [] : choices));
  });
  post('promotion/actions/benefit/:benefit/:hash/choose-gratis/:offer', (call) => {
    const { benefit, hash, offer } = call.params;
    // The path names an offer by its id while a choice holds its position: with offers 70 and 71,
    // a request for 71 becomes index 1.
    choose(call, hash, Number(benefit), ({ offers }) =>
      offer === 'none' ? [] : [{ index: offers.findIndex(({ id }) => id === Number(offer)), quantity: 1 }],
    );
  });
}

/**
 * A promotion that has ended is not among the running ones, so it gets the same 404 as an unknown
 * id, before `change` has run.
 */
function withPromotion<T>(call: Call, id: number, change: (basket: Basket, promotion: Promotion) => T): T {
  const promotion = runningCodes(call.world, call.viewer).find(({ action_id }) => action_id === id);
  const basket = basketOf(call);
  const result = change(basket, promotion ?? fail(404, 'There is no such promotion'));
  touch(basket);
  return result;
}

/**
 * `choices` is a function because an offer's index can't be worked out until the gift action has
 * been found on the line.
 */
function choose(call: Call, hash: string, benefit: number, choices: (action: GiftAction) => GiftChoice[]): void {
  const basket = basketOf(call);
  const { line } = lineByKey(basket, hash);
  const actions = giftActionsOf(call.world, line, call.viewer);
  const action = actions.find(({ promotion }) => promotion.action_id === benefit);
  if (!action) fail(400, 'Ta promocja już się zakończyła.');
  chooseGifts(call.world, line, action, choices(action));
  touch(basket);
}

/**
 * A promotion stays in the list when no line falls under it, but is marked as disabled.
 */
function promotionRow({ lines }: Basket, promotion: Promotion) {
  const { action_id: id, name } = promotion;
  return {
    id,
    name,
    description: name,
    front_description: '',
    disabled: offersUnder(promotion, lines).length === 0,
    page_details: { displayName: name, headline: '', imageUrl: '', url: '/hity-cenowe' },
  };
}
