/*
 * Exercises the warranty services in a shop started by `startShop`, with answers that come through
 * its sandbox or from mocks. `loaded` does the common setup and returns the shop with one offer's
 * warranties already fetched. The group and option ids expected below depend on the sandbox's data
 * and have to change with it.
 */
import { expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import type { Offer } from '@/services/product/records';
import { UI } from '@/services/ui/identifiers';
import { Warranties } from './identifiers';
import { testGroupsV1 } from './testGroupsV1';
import { termsOf, termsPathOf } from './warrantyChoice';

/**
 * The offer's id is ten times the product's, so mixing them up shows: requests go by `product_id`,
 * choices by `id`.
 */
const offerOf = (id: number) => ({ id: id * 10, product_id: id, name: 'Produkt' }) as Offer;
const [PHONE, SET] = [offerOf(9018), offerOf(9004)];

async function loaded(offer: Offer, customer?: string) {
  const shop = await startShop({ chunks: ['Warranties'], customer });
  // Set before the service is fetched and loads, so that the whole test runs as on a phone.
  vi.spyOn(shop.container.get(UI.ClientService), 'isMobile', 'get').mockReturnValue(true);
  const warranties = shop.container.get(Warranties.WarrantiesService);
  warranties.setCurrentOffer(offer);
  await warranties.loadWarrantiesData();
  return { ...shop, warranties };
}

it('lists the groups for the kind of customer, the widest first, and starts with the commoner payment', async () => {
  const { warranties } = await loaded(PHONE);
  const ids = () => warranties.allAvailablePayments(PHONE.id).map(({ id }) => id);
  expect(ids()).toEqual([42, 41, 43]);
  // Three groups offer a single payment and two a monthly one, so the single payment wins; a tie
  // would have given the monthly one.
  expect(warranties.findWarranty(PHONE.id)).toMatchObject({
    installmentWarrantiesLength: 2,
    oneTimeWarrantiesLength: 3,
    selectedPaymentType: 'one_time',
  });
  warranties.setClientType('company');
  expect(ids()).toEqual([44, 41]);
  // The next product is a private customer's again.
  warranties.resetAllWarranties();
  await warranties.loadWarrantiesData();
  expect(ids()).toEqual([42, 41, 43]);
});

it("keeps a choice over a reload, and its length over a change of payment; a set's items choose apart", async () => {
  const { warranties } = await loaded(SET);
  const [first, second] = warranties.getIdsProductsWithWarranty();
  warranties.setSelectedServiceByIds(42, 42_241, second);
  await warranties.loadWarrantiesData();
  expect([warranties.selectedWarranty(first), warranties.selectedWarranty(second)?.id]).toEqual([null, 42_241]);

  // The new payment type needs another option, and the one with the same 24 months has to be
  // found.
  warranties.selectPaymentMethod('one_time', second);
  expect(termsOf(warranties.selectedWarranty(second)!)).toMatchObject({
    payment_type: 'one_time',
    warranty_duration_in_month: 24,
  });
});

it('has them for everybody who waits, when two screens ask for the same product', async () => {
  const { warranties } = await loaded(PHONE);
  const answer = await warranties.gWarrantiesV2Repository.getProductWarrantiesGroups(PHONE.product_id, 'v3');
  warranties.resetAllWarranties();
  const request = vi.spyOn(warranties.gWarrantiesV2Repository, 'getProductWarrantiesGroups');
  // The first request is answered and the second never settles. Awaiting the first load thus
  // proves that its answer is kept even though a later load for the same product is still waiting.
  request.mockResolvedValueOnce(answer as never).mockReturnValue(new Promise<never>(() => undefined));
  const first = warranties.loadWarrantiesData();
  void warranties.loadWarrantiesData();
  await first;
  expect(warranties.holdsWarrantiesOf(PHONE)).toBe(true);
});

it('holds the product asked for last, and after a failure only what was there of it', async () => {
  const { warranties, sandbox } = await loaded(PHONE);
  // Delays the set's answer, so that it arrives after the phone's although it was asked for first;
  // it must not replace the phone's.
  sandbox.fault({ kind: 'slow', seconds: 0.03, path: '/api/product-offers/9004/warranties' });
  const loads = [SET, PHONE].map((offer) => {
    warranties.setCurrentOffer(offer);
    return warranties.loadWarrantiesData();
  });
  await Promise.all(loads);
  expect([warranties.holdsWarrantiesOf(PHONE), warranties.isSet]).toEqual([true, false]);

  warranties.setSelectedServiceByIds(42, 42_241, PHONE.id);
  // From here on requests fail. A reload of the same product keeps its choice, while a move to the
  // set must leave no data, because what was held belonged to the phone.
  sandbox.fault({ kind: 'status', status: 500, path: '/api/product-offers/*' });
  await warranties.loadWarrantiesData();
  expect(warranties.selectedWarranty(PHONE.id)?.id).toBe(42_241);
  warranties.setCurrentOffer(SET);
  await warranties.loadWarrantiesData();
  expect(warranties.state).toMatchObject({ warrantiesData: null, isLoading: false });
  expect(warranties.holdsWarrantiesOf(PHONE)).toBe(false);
});

it('chooses for a single offer by the same rules', async () => {
  const { container } = await loaded(PHONE);
  const single = container.get(Warranties.WarrantiesV2Service);
  single.setCurrentOffer(PHONE);
  await single.loadWarrantiesGroups();
  const monthly = single.findWarrantyInStructureById(41_361)!;
  expect(single.toggleWarranty(monthly, 41)).toBe('Ochrona została dodana');
  // After this reload the payment has to stay monthly because of the choice, though more groups
  // offer a single payment. Group 43 is missing from the list as it has no monthly option.
  await single.loadWarrantiesGroups();
  expect([single.isInstallmentType, single.structure.map(({ id }) => id)]).toEqual([true, [42, 41]]);
  expect(single.toggleWarranty(monthly, 41)).toBe('Ochrona została usunięta');
  expect(single.isSelectedWarranty).toBe(false);
});

it("turns the first generation's groups into periods and payment methods", async () => {
  const { container } = await loaded(PHONE);
  const groups = container.get(Warranties.WarrantiesGroupsService);
  vi.spyOn(groups.gWarrantiesGroupsRepository, 'getProductWarrantiesGroups').mockResolvedValue(testGroupsV1);
  groups.setCurrentOffer(PHONE);
  await groups.loadWarrantiesGroups();
  groups.loadInitialDate();
  // Only group 1 can be paid monthly, and groups 1 and 2 at once; the group without protection
  // doesn't count.
  expect(groups.state.paymentMethods.map((method) => method.availabilityGroupCounter)).toEqual([1, 2]);
  expect(groups.warrantiesGroups.map(({ group_id }) => group_id)).toEqual([1, 2]);

  // Offer 131 is group 1 for 3 years, paid monthly, which leaves only that group. The change of
  // payment then has to find 130, the same period paid at once.
  groups.selectWarrantyBasedOnId(131);
  expect(groups.warrantiesGroups.map(({ group_id }) => group_id)).toEqual([1]);
  groups.findAndSelectWarrantyForNewPayment();
  expect(groups.state).toMatchObject({ selectedWarranty: { offer_id: 130 }, isWarrantyReSelected: true });
});

// A path that begins with `files/`, in upper or lower case, and a number belongs under
// `/products`; another gets just a leading slash.
it.each([
  ['/Files/12/owu.pdf', '/products/Files/12/owu.pdf'],
  ['ochrona-sprzetu', '/ochrona-sprzetu'],
  [null, ''],
])('finds the terms of %s', (document, path) => expect(termsPathOf(document)).toBe(path));
