/*
 * Runs the shop with the coupons chunk and checks how the promotions service sorts, fails and
 * treats guests. Requests and faults go through the shop's sandbox, while `voucherOf` is tested
 * directly as a plain function.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Coupons } from './identifiers';
import { voucherOf } from './voucherOf';

const open = async (customer?: string) => {
  const shop = await startShop({ chunks: ['Coupons'], customer });
  return { ...shop, coupons: shop.container.get(Coupons.CustomerPromotionsService) };
};

it('sorts the codes for everybody by the chosen option, and by none that is unknown', async () => {
  const { coupons, requests } = await open('anna@example.test');
  const load = async (option: string) => {
    coupons.setPromoCodesSortOption(option);
    await coupons.loadPromoCodes(coupons.getPromoCodesQuery());
    return coupons.state.promoCodes.map(({ coupon }) => coupon);
  };
  // The two orders are compared with each other, so the test needs just one fixed code, the first
  // to expire.
  const soonest = await load('valid_date');
  expect(soonest[0]).toBe('WEEKEND3');
  // Copied first, because `reverse` would turn `soonest` itself around.
  expect(await load('-valid_date')).toEqual([...soonest].reverse());
  await load('unknown');
  // The `$` proves that no query follows the path: the unknown value cleared the choice made
  // before.
  expect(requests.at(-1)).toMatch(/promotion-codes$/);
  // The repository froze the list in depth, so even a field of a single code refuses the change.
  expect(() => Object.assign(coupons.state.promoCodes[0], { coupon: '' })).toThrow('read only');
});

it("keeps the codes for everybody when the customer's own can't be had", async () => {
  const { coupons, sandbox } = await open('anna@example.test');
  await Promise.all([coupons.loadPromoCodes(), coupons.loadAssignedCoupons()]);
  expect(coupons.state).toMatchObject({ isError: false, assignedCoupons: { length: 4 } });
  sandbox.fault({ kind: 'status', status: 500, path: '/api/coupon-assignments/*' });
  await coupons.loadAssignedCoupons();
  expect(coupons.state).toMatchObject({
    isError: true,
    assignedCoupons: [],
    failed: { promoCodes: false, assignedCoupons: true },
  });
  // `isError` is shared by both lists, so only the marks in `failed` show that these codes are
  // still good.
  expect(coupons.state.promoCodes.length).toBeGreaterThan(10);
});

it('asks for nothing of a guest', async () => {
  const { coupons, requests } = await open();
  const earlier = requests.length;
  await coupons.loadAssignedCoupons();
  expect([coupons.state.assignedCoupons, requests.length]).toEqual([[], earlier]);
});

// The first link that is a string wins, in the order address, terms page, PDF. An empty string
// counts as a string and ends the search, while null and a missing field are passed over.
it.each([
  [{ campaign_terms_pdf: '/a.pdf', campaign_terms_url: '/a' }, '/a'],
  [{ campaign_address: '', campaign_terms_url: '/a' }, ''],
  [{ campaign_address: null, campaign_terms_pdf: '/a.pdf' }, '/a.pdf'],
  [{}, ''],
])('a coupon with %o leads to "%s"', (links, expected) => {
  const voucher = voucherOf({ action_name: 'Kupon', coupon_code: 'A1', ...links }, 'Ważny do');
  expect(voucher).toEqual({ title: 'Kupon', voucherCode: 'A1', date: '', lplink: expected });
});
