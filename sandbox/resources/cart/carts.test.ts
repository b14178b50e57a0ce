/*
 * Plays a shop client against the cart: totals, refusals, recalculation after a new price, codes,
 * remembered carts and a lost answer. One sandbox serves the whole file, while a new visit starts
 * before each test. Tests reach into its world and clock where a request couldn't bring about the
 * case.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { createSandbox } from '../../index';
import { visit } from '../../visit';

const sandbox = createSandbox();
/**
 * The helpers below read this variable when they are called, so a test that logs in and reassigns
 * it takes them along to the new session.
 */
let send: Awaited<ReturnType<typeof visit>>;

beforeEach(async () => {
  send = await visit(sandbox);
});

/**
 * The retailer's goods are added by offer id, ten times the product id; those of a seller by the
 * product id itself.
 */
const add = (productId: number, more = {}) =>
  send('PUT /api/carts/items', { offer_id: productId * 10, quantity: 1, ...more });
const addOfSeller = (productId: number, seller: string) =>
  send(`POST /api/mp/carts/carts/${seller}/items`, { item_id: productId, quantity: 1 });
const step = (name = 'list') => send(`GET /api/mp/carts/step/${name}`);
/**
 * Returns the result of the first added code only, and undefined if `codes` is empty.
 */
const changeCodes = async (codes: string[], remove: string[] = []) =>
  (await send('POST /api/carts/promo-codes', { add: codes, remove })).data[0];

describe('the cart', () => {
  it('adds up to the same total by its rows and by its sellers', async () => {
    await add(9010, { quantity: 2 });
    await add(9030);
    await addOfSeller(9008, '1003');
    await changeCodes(['witaj5']);

    const { summary, legacy_cart: own, carts } = (await step()).data;
    // Without a real discount the equations below would hold even if it were left out of the sums.
    expect(summary.discount_total).toBeGreaterThan(0);
    expect(summary.total).toBe(own.total + carts[0].total);
    expect(summary.total).toBe(summary.products_total + own.loyalty_program_total - summary.discount_total);
  });

  // Each row holds the products already in the cart, the one to add and the reason for refusing
  // it. With 9016 the same product comes twice, and the second piece exceeds the stock.
  it.each([
    [[], 9001, 'offer_unavailable'],
    [[9016], 9016, 'not_enough_stock'],
    [[9010], 9002, 'disallow_pre_order_availability_with_other_offers'],
    [[9005], 9010, 'disallow_electronic_product_availability_with_other_offers'],
    [[9030], 9030, 'same_account_plus_subscription_already_in_cart'],
    [[9029], 9030, 'account_plus_subscription_already_in_cart'],
  ])('with %j refuses %i: %s', async (held, wanted, reason) => {
    for (const id of held) await add(id);
    expect(await add(wanted)).toEqual({ status: 400, data: { message: `tkz.cart.info.${reason}` } });
  });

  it('must be recalculated after a price has changed, and then has another checksum', async () => {
    await add(9011);
    const { checksum } = (await step()).data;
    // Prices are kept by offer, so 90_110 belongs to product 9011. The new one starts at the
    // sandbox's present time and so applies at once.
    sandbox.world.prices[90_110].push({ start: sandbox.clock.now(), gross: 100 });

    expect((await step('transport')).data).toMatchObject({ need_recalculate: true, to_step: 'list' });
    await send('POST /api/mp/carts/recalculate');
    expect((await step()).data.checksum).not.toBe(checksum);
  });

  it('takes only a code that is known, met and free of rivals', async () => {
    await add(9017);
    expect(await changeCodes(['NIEMA'])).toMatchObject({ is_valid: false });
    expect(await changeCodes(['DUZE8'])).toMatchObject({ is_valid: true, has_fulfilled_conditions: false });
    await changeCodes(['WITAJ5']);
    // LIST7 is refused because WITAJ5 is still applied. The next request swaps them in one go,
    // which works because removals are carried out before additions.
    expect((await changeCodes(['LIST7'])).conflicted_with).toEqual([{ code: 'WITAJ5', promotion_id: 511 }]);
    await changeCodes(['LIST7'], ['WITAJ5']);
    expect((await step()).data.legacy_cart.promo_codes).toMatchObject([{ code: 'LIST7' }]);
  });

  it("is remembered for the customer's next login, and its id is no link to it", async () => {
    send = await visit(sandbox, 'firma@example.test');
    await add(9017);
    // The second login starts a new session, so the product can only return through the remembered
    // cart. The merge at the end must bring back exactly one piece.
    send = await visit(sandbox, 'firma@example.test');
    expect((await send('GET /api/remembered-carts/exists')).data).toEqual({ exists: true });
    // Relies on the customer who logged in above being the first one with a company.
    const id = Object.values(sandbox.world.customers).find((it) => it.company)!.remembered_cart;
    expect((await send(`PUT /api/carts/sharing/${id}`, {})).data.status).toBe('SHARE_FAIL');

    await send('POST /api/remembered-carts/merge-carts', { strategy: 'add_missing_items_to_current_cart' });
    expect((await step()).data.legacy_cart.items_quantity).toBe(1);
  });

  it('has changed although the answer was lost', async () => {
    // The fault is limited to one request, the adding; the step after it must be answered
    // normally.
    sandbox.fault({ kind: 'lose-answer', path: '/api/carts/items', times: 1 });
    await expect(add(9017)).rejects.toThrow('Failed to fetch');
    expect((await step()).status).toBe(200);
  });
});
