/*
 * Runs the comparison services against a shop started by `startShop`, with faults injected through
 * its `sandbox`. Most cases begin with `start`, which fills the customer's list through
 * `CompareProductsService`, then check what the groups and the saved comparisons make of it. The
 * cases at the end need no shop: they build offers by hand and check how specifications are lined
 * up and compared.
 */
import { expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Login } from '@/services/login/identifiers';
import { CompareErrorCode } from '@/services/product/offer/offerValues';
import type { Offer } from '@/services/product/records';
import { UI } from '@/services/ui/identifiers';
import { Comparison } from './identifiers';
import { SharedCompareGroups } from './SharedCompareGroups';
import { attributeValues, checkDifferences, getAttributeGroups } from './specification';

/**
 * Five of one group, one more than `MOST_IN_GROUP` allows.
 */
const WASHERS = [100_001, 100_002, 100_003, 100_004, 100_005];
const PHONE = 9018;
/**
 * Carries the two identifiers alone, hence the cast. Product 9018 gets offer 90180, so mixing up
 * the two kinds of identifier would show.
 */
const offer = (productId: number) => ({ id: productId * 10, product_id: productId }) as Offer;
const idsOf = (offers: readonly Offer[]) => offers.map(({ product_id }) => product_id);

/**
 * Adds the products one after the other, so the groups come in the order given. A refused product
 * doesn't reject here: with all of `WASHERS` the loop still ends, and the refusal stands in
 * `errorMessage`.
 */
async function start(productIds: number[]) {
  const shop = await startShop({ chunks: ['Comparison', 'Login'], customer: 'anna@example.test' });
  const { container } = shop;
  const products = container.get(Comparison.CompareProductsService);
  for (const id of productIds) await products.addProduct(offer(id));
  const groups = container.get(Comparison.CompareGroupsService);
  return { ...shop, products, groups, saved: container.get(Comparison.CustomerCompareService) };
}

// The first snackbar ends with (4/4) after all five were tried, so the count stops at the limit
// and the fifth isn't in the list.
it('counts up to four in a group, and says why a fifth is refused', async () => {
  const { container, products, sandbox } = await start(WASHERS);
  expect(container.get(UI.SnackbarService).state.snackbars[0].props.message).toMatch(/ \(4\/4\)$/);
  expect(products.state.errorMessage).toBe(CompareErrorCode.TOO_MANY_OFFERS);
  expect(products.isProductOnUserComparelist(offer(WASHERS[4]))).toBe(false);

  // Two drops, so that a request sent once more is lost as well. The failed toggle must also clear
  // the refusal left by the fifth washer and leave `isBusy` false.
  sandbox.fault({ kind: 'drop', method: 'PUT', times: 2 });
  await expect(products.toggleProduct(offer(PHONE))).rejects.toMatchObject({ code: 'NO_ANSWER' });
  expect(products.state).toMatchObject({ errorMessage: '', isBusy: false });
});

it("loads a group's offers again after an add, not after a removal", async () => {
  const { products, groups } = await start(WASHERS.slice(0, 2));
  groups.setActiveCategory('Pralki');
  await groups.loadProductsWithGQL('Pralki');

  // After the removal `activeOffers` is right without another load. After the add below the offers
  // are asked for again, and the second and third washer remain.
  await products.toggleProduct(offer(WASHERS[0]));
  expect(idsOf(groups.activeOffers)).toEqual([WASHERS[1]]);

  await products.toggleProduct(offer(WASHERS[2]));
  await groups.loadProductsWithGQL('Pralki');
  expect(idsOf(groups.activeOffers)).toEqual(WASHERS.slice(1, 3));
});

it('moves only the chosen group to the account, and only once it is saved', async () => {
  const { products, groups, saved, sandbox } = await start([PHONE, ...WASHERS.slice(0, 2)]);
  // The group to save and the active group differ on purpose: the save must follow the former.
  saved.setGroupToSave(groups.groups[1]);
  groups.setActiveCategoryBasedOnGroup(groups.groups[0]);

  sandbox.fault({ kind: 'status', method: 'POST', times: 1 });
  await expect(saved.saveTheComparison('Pralki')).rejects.toMatchObject({ code: '500' });
  // The failed save has taken nothing out of the customer's list.
  expect(groups.groups).toHaveLength(2);

  await saved.saveTheComparison('Pralki');
  await saved.loadUserComparisons();
  expect(saved.state.comparisons).toMatchObject([{ title: 'Pralki', items: { length: 2 } }]);
  // The products may leave the list a little after the save has resolved, hence the wait.
  await vi.waitFor(() => expect(idsOf(products.state.products)).toEqual([PHONE]));
});

it('keeps the group of a save that found the session lost, for after the login', async () => {
  const { groups, saved, sandbox } = await start(WASHERS.slice(0, 2));
  saved.setGroupToSave(groups.groups[0]);
  sandbox.fault({ kind: 'session-lost', times: 1 });
  await expect(saved.saveTheComparison('Pralki')).rejects.toBeDefined();
  // The session is lost during the save, yet both products are still there to be saved.
  expect(saved.getProductsToSave()).toEqual(WASHERS.slice(0, 2));
});

it('never shows the comparison opened before in place of one that fails to load, and none after a logout', async () => {
  const { container, products, groups, saved, sandbox } = await start([PHONE, WASHERS[0], 9003]);
  // `slice` copies the list, so the loop still meets both groups when a save takes one away.
  for (const group of groups.groups.slice(0, 2)) {
    saved.setGroupToSave(group);
    await saved.saveTheComparison('Moje');
  }
  await saved.loadUserComparisons();
  const [first, second] = saved.state.comparisons;
  await saved.showUserComparison(first.id);
  expect(saved.state.showComparison.offers).toHaveLength(1);

  sandbox.fault({ kind: 'status', path: '/api/graphql/*', times: 1 });
  await saved.showUserComparison(second.id);
  // The failed load shows the second comparison without offers, not the one offer of the first.
  expect(saved.state.showComparison).toEqual({ id: second.id, offers: [] });

  // As on another phone.
  await saved.gCustomerCompareRepository.removeCustomerComparison(second);
  // The platform no longer has this comparison, and the service must still drop it from its list.
  await saved.removeCustomerComparison(second);
  expect(saved.state.comparisons).toEqual([first]);

  await container.get(Login.LoginService).customerLogout();
  // The lists are compared once loading has ended, since the logout may have them read again.
  await vi.waitFor(() => expect(products.state.isLoading).toBe(false));
  expect([products.state.products, groups.groups, saved.state.comparisons]).toEqual([[], [], []]);
});

it("opens a shared link of any length beside the customer's own groups", async () => {
  const { container, groups } = await start([PHONE]);
  const shared = container.resolve(SharedCompareGroups);

  // The text becomes 100001 to 100005, then x, an empty part and -1. As numbers the last three are
  // NaN, 0 and -1, and all are passed over. Five products remain in one group, beyond the limit
  // that holds for the customer's own.
  await shared.loadGroupsFromSharedLink(`${WASHERS},x,,-1`);

  expect(shared.groups.map((group) => shared.getProductIds(group))).toEqual([String(WASHERS)]);
  expect(groups.groups.map((group) => groups.getProductIds(group))).toEqual([String(PHONE)]);
});

/**
 * Turns { X: { a: ['1'] } } into an offer whose group X has the attribute a with the value 1.
 */
const specified = (groups: Record<string, Record<string, string[]>>) =>
  ({
    specification: Object.entries(groups).map(([name, attributes]) => ({
      name,
      attributes: Object.entries(attributes).map(([attribute, values]) => ({ name: attribute, values })),
    })),
  }) as Offer;

// Y is in both offers and keeps the first one's attribute a, not b. The second offer has no a, so
// its text is empty.
it('lines up the groups of all offers, each as its first offer has it', () => {
  const offers = [specified({ X: {}, Y: { a: ['1', '2'] } }), specified({ Y: { b: [] }, Z: {} })];
  expect(getAttributeGroups(offers)).toMatchObject([{ name: 'X' }, { attributes: [{ name: 'a' }] }, { name: 'Z' }]);
  expect(offers.map((each) => attributeValues(each, 'a'))).toEqual(['1, 2', '']);
});

// A single offer can't differ from itself. `null` stands for an offer without the attribute, which
// counts as a difference even where the others agree.
it.each([
  [[['1'], ['1'], ['1']], false],
  [[['1']], false],
  [[['1'], ['1', '2']], true],
  [[['1'], null, ['1']], true],
])('finds a difference in %j: %s', (values, differs) => {
  expect(
    checkDifferences(
      values.map((a) => specified({ X: a ? { a } : {} })),
      'a',
    ),
  ).toBe(differs);
});
