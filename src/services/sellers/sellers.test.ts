/*
 * Runs the seller services inside a started shop against its sandbox, checking how many requests
 * go out and what the state holds after success and failure.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Sellers } from './identifiers';

async function open() {
  const shop = await startShop({ chunks: ['Sellers'] });
  // Drops id 0, which stands for the shop itself and is tested separately.
  const [first, second] = Object.keys(shop.sandbox.world.sellers).map(Number).filter(Boolean);
  return { ...shop, first, second, sellers: shop.container.get(Sellers.MarketplaceSellerService) };
}

it('asks once who a seller is, again for a policy, and knows the shop itself', async () => {
  const { sellers, first, requests } = await open();
  await sellers.loadSeller(first);
  await sellers.loadSeller(first);
  await sellers.loadSeller(first, ['SELLER_RETURN_DETAILS']);
  // Three loads make two requests: the second finds the seller in state, while the third asks for
  // a block and must go out.
  expect(requests.filter((request) => request.includes('marketplace/query'))).toHaveLength(2);
  expect(sellers.getSeller(first)).toMatchObject({
    address: { zipCode: expect.any(String) },
    returnData: { cost: expect.any(String) },
  });

  expect([await sellers.loadSeller(0), await sellers.loadSeller(987_654)]).toEqual([true, false]);
  expect(sellers.getSeller(0)?.name).toBe('Quendrix');
});

it("never shows one seller's complaint policy as another's", async () => {
  const { container, sandbox, first, second } = await open();
  const info = container.get(Sellers.MarketplaceComplaintSellerInfoService);
  await info.show(first, ['SELLER_COMPLAINT_DETAILS']);
  expect(info.state.seller?.complaintData?.policy).toContain('2 lat');

  // The fault comes after the first seller has loaded, so leftover data from that seller would
  // show up in the state checked below.
  sandbox.fault({ kind: 'status', status: 500, path: '/api/graphql/marketplace/*' });
  await info.show(second, ['SELLER_COMPLAINT_DETAILS']);
  expect(info.state).toMatchObject({ isVisible: true, isError: true, seller: null, sellerId: second });
});
