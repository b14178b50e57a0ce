/*
 * Tests promo codes and gifts from a started shop with a cart, through the services the container
 * hands out. Each test builds its own shop with one of two helpers, acts on a service, then
 * compares the cart, the service state and the message shown. Simulated faults separate a request
 * that failed from one that took effect though its answer was lost. Product and offer numbers
 * select prepared cases in the sandbox data, so changing one changes what is tested.
 */
import { describe, expect, it, vi } from 'vitest';
import { offerById, startCart } from '@/Apps/TKZ0026M01/start/testing/startCart';
import { gratisItemsOf } from '@/services/cart/contract/cartLines';
import { CartAdditionalAlertEvent } from '@/services/cart/contract/events';
import { PromotionChangedEvent } from './events';
import { gratisTypeOf, unusedCollectionsOf } from './gratisRules';
import { Promotions } from './identifiers';

async function withCodes(...applied: string[]) {
  const shop = await startCart([90_170]);
  const codes = shop.container.get(Promotions.CheckoutPromoCodesService);
  // The codes go in one after another, because a later code is judged against those already in the
  // cart.
  for (const code of applied) await codes.addCode(code);
  return { ...shop, codes, conflict: shop.container.get(Promotions.AvailablePromoService) };
}

async function withGifts(productId: number) {
  // The sandbox offer of a product has ten times its number: product 9031 is put into the cart as
  // offer 90310.
  const shop = await startCart([productId * 10]);
  const gratis = shop.container.get(Promotions.CartGratisV3Service);
  // A function rather than a list, so that each call reads the cart as it is after the latest
  // change.
  return { ...shop, gratis, gifts: () => gratisItemsOf(shop.cart.items[0]).map((item) => item.product_id) };
}

describe('a code', () => {
  it.each([
    ['witaj5', 'success', ['WITAJ5']],
    ['NIEMA', 'error', []],
    ['DUZE8', 'info', []],
  ])('%s ends with a word of %s', async (code, theme, inCart) => {
    const { codes, carts, snackbar } = await withCodes();
    // WITAJ5 is typed in lower case and ends up in the cart in upper case. DUZE8 gets only an info
    // message and stays out of the cart, unlike NIEMA, which is an error.
    await codes.switchOfferedCode(code, true);
    expect([snackbar()?.theme, carts.promoCodes]).toEqual([theme, inCart]);
  });

  it('that nobody could check is not called wrong', async () => {
    const { codes, sandbox, snackbar } = await withCodes();
    sandbox.fault({ kind: 'status', path: '/api/carts/promo-codes' });
    await codes.switchOfferedCode('WITAJ5', true);
    expect(snackbar()?.props.message).toBe('Nie udało się dodać kodu. Spróbuj ponownie za chwilę.');
  });

  it('that could not be removed is not reported removed', async () => {
    const { codes, sandbox, snackbar } = await withCodes('WITAJ5');
    // The fault is set after the helper has added the code; set earlier, it would hit the
    // preparation instead of the removal.
    sandbox.fault({ kind: 'status', path: '/api/carts/promo-codes' });
    await codes.switchOfferedCode('WITAJ5', false);
    expect(snackbar()?.props.message).toContain('Nie udało się');
  });

  it('is in the cart, or out of it, also when the answer was lost', async () => {
    const { codes, carts, sandbox, snackbar } = await withCodes();
    // Both passes share one shop: the second removes the code that the first has put in. The fault
    // is set anew for each because it lasts for one request.
    for (const [isOn, inCart] of [[true, ['WITAJ5']] as const, [false, []] as const]) {
      sandbox.fault({ kind: 'lose-answer', path: '/api/carts/promo-codes', times: 1 });
      await codes.switchOfferedCode('WITAJ5', isOn);
      expect([snackbar()?.theme, carts.promoCodes]).toEqual(['success', inCart]);
    }
  });

  it.each([
    ['LIST7', 'setNewPromo', 'LIST7'],
    ['LIST7', 'stayInLastPromo', 'WITAJ5'],
    ['VIP12', 'setNewPromo', 'VIP12'],
    ['VIP12', 'stayInLastPromo', 'WITAJ5'],
  ] as const)('%s in conflict is settled by %s', async (code, decision, kept) => {
    const { codes, conflict, carts, snackbar } = await withCodes('WITAJ5', code);
    codes.validateAndNotifyPromoCode(code);
    // The conflict opens its own dialog, so no snackbar may appear along with it.
    expect([conflict.isOpenConflictModal, snackbar()]).toEqual([true, undefined]);
    await conflict[decision]();
    // Exactly one code survives: the new one after setNewPromo, WITAJ5 after stayInLastPromo.
    expect([conflict.isOpenConflictModal, carts.promoCodes]).toEqual([false, [kept]]);
  });

  it('is switched on as a promotion, which waits when it meets another', async () => {
    const { container, carts } = await withCodes('LIST7');
    const promotions = container.get(Promotions.PromotionsToChooseService);
    // Promotion 511 belongs to the code WITAJ5. Setting it while LIST7 is in force only records
    // the conflict; the cart changes after the overwrite.
    await promotions.setPromotion(511);
    expect([promotions.state.isPriorityConflict, carts.promoCodes]).toEqual([true, ['LIST7']]);
    await promotions.overwritePromotions(511);
    expect([promotions.state.promotionsActive, carts.promoCodes]).toEqual([[511], ['WITAJ5']]);
  });
});

describe('a gift', () => {
  it.each([
    [9031, ['RADIO', 'DEFAULT']],
    [9032, ['CHECKBOX']],
    [9033, ['SELECT']],
  ])('of %i is picked as %j', async (productId, types) => {
    // Product 9031 has two promotions, so it yields two types, in the order of its collections.
    expect((await withGifts(productId)).gratis.gratisCollections.map(gratisTypeOf)).toEqual(types);
  });

  it('offers itself until it was seen, and is not called sold out while its products load', async () => {
    const { gratis } = await withGifts(9031);
    gratis.showAvaliableGratis();
    // Checked before the offers have loaded: an empty list of loaded products must not be taken
    // for a sold-out gift.
    expect([gratis.isModalVisible, gratis.isEveryGratisUnavailable]).toEqual([true, false]);
    await vi.waitFor(() => expect(gratis.state.offers).toHaveLength(3));
    expect(gratis.isEveryGratisUnavailable).toBe(false);

    for (const isOffered of [true, false]) {
      if (!isOffered) gratis.markAsSeen();
      // Closes the dialog left open by the previous step, so that the check below sees only what
      // the next call does.
      gratis.setGratisToChange({ gratis: null });
      gratis.showAvaliableGratis();
      expect(gratis.isModalVisible).toBe(isOffered);
    }
  });

  it("isn't offered with a promotion of the whole cart, nor again once it is sold out", async () => {
    const { cart, container, events, gratis } = await withGifts(9032);
    await cart.requestAddToCart({ offer: offerById(90_340) });
    await cart.refresh();
    // WITAJ5 applies to the whole cart and not to a line with a gift, so the gift dialog has to
    // stay closed.
    await container.get(Promotions.CheckoutPromoCodesService).addCode('WITAJ5', [], false);
    expect(gratis.isModalVisible).toBe(false);

    // The last collection is the sold-out one, so the loop expects the dialog for the others and
    // then sees it closed.
    const soldOut = gratis.gratisCollections.at(-1)!;
    for (const { action_id: actionId } of gratis.gratisCollections) {
      events.publish(PromotionChangedEvent, { addOrOverride: true, actionId });
      expect(gratis.isModalVisible).toBe(actionId !== soldOut.action_id);
    }
  });

  it('is chosen with one reload, given up and got back, beside a second promotion', async () => {
    const { cart, gratis, gifts, snackbar, countOf } = await withGifts(9031);
    const [present, cheaper] = gratis.gratisCollections;
    const { index, product_id: productId } = present.available_offers[1];
    gratis.setGratisToChange({ gratis: present });
    // The pick is first stored in the service; the call below passes no selection of its own and
    // so uses this one.
    gratis.addSelectedOffer(index, 1, productId);
    await gratis.chooseGratisV3(present.main_item_hash, present.benefit_id);
    // One matching request in total: choosing a gift must not reload the cart twice.
    expect([gifts(), countOf(/carts\/step/)]).toEqual([[productId], 1]);
    // The first promotion has given its gift, so only the second still counts as unused.
    expect(unusedCollectionsOf(cart.items[0])).toMatchObject([{ action_id: cheaper.action_id }]);

    // The collection is read anew, because the one taken before the choice doesn't hold the
    // decision.
    await gratis.resignFromGratisV3(gratis.gratisCollections[0]);
    expect(gifts()).toEqual([]);
    snackbar()?.props.linkAction?.();
    // The link in the snackbar starts the restoring without handing back a promise to wait for, so
    // the check is repeated until the gift returns.
    await vi.waitFor(() => expect(gifts()).toEqual([productId]));
  });

  it('is on its line also when the answer was lost', async () => {
    const { gratis, gifts, sandbox, snackbar, events } = await withGifts(9031);
    const [{ main_item_hash: hash, benefit_id: benefit, available_offers: offers }] = gratis.gratisCollections;
    const path = '/api/promotions/gratis/choose';
    const choose = () => gratis.chooseGratisV3(hash, benefit, [{ ...offers[1], quantity: 1 }]);
    // Waiting starts before the choice, otherwise the alert could be published before anybody
    // listens.
    const alert = events.waitFor(CartAdditionalAlertEvent);
    sandbox.fault({ kind: 'drop', path, times: 1 });
    await choose();
    // A dropped request leaves the outcome unknown to the customer, so the text sends them to the
    // cart.
    expect((await alert).message).toContain('Sprawdź w koszyku');

    sandbox.fault({ kind: 'lose-answer', path, times: 1 });
    await choose();
    // Here the choice did take effect, and the gift found on the line turns the lost answer into a
    // success.
    expect([gifts(), snackbar()?.theme]).toEqual([[offers[1].product_id], 'success']);
  });

  it("that is refused brings the platform's reason", async () => {
    const { gratis, events } = await withGifts(9034);
    const [{ main_item_hash: hash, benefit_id: benefit }] = gratis.gratisCollections;
    const alert = events.waitFor(CartAdditionalAlertEvent);
    await gratis.chooseGratisV3(hash, benefit, [{ index: 0, quantity: 1, product_id: 9001 }]);
    // The text must carry the reason for the refusal, here that the gift has sold out.
    expect((await alert).message).toContain('wyprzedał');
  });

  it('of the first generation is asked for until there is an answer', async () => {
    const { container, gifts, sandbox, snackbar } = await withGifts(9035);
    const first = container.get(Promotions.CartGratisService);
    expect(first.state.isModalVisible).toBe(true);
    const [entry] = first.getPossibleGratis;
    sandbox.fault({ kind: 'lose-answer', path: '/api/promotion/actions/*', times: 1 });
    await first.chooseGratis(entry.benefit_id, entry.offer_id!, entry.parent_hash);
    // Dialog and cart are checked together and repeatedly, because they may settle after the call
    // has returned. The lost answer must leave no message behind.
    await vi.waitFor(() => expect([first.state.isModalVisible, gifts()]).toEqual([false, [entry.product_id]]));
    expect(snackbar()).toBeUndefined();
  });
});
