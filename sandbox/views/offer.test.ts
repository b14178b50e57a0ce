import { expect, it } from 'vitest';
import { TEST_NOW } from '../clock';
import { readQuery } from '../gql';
import { catalogueOf } from '../model/catalogue/catalogue';
import type { Viewer } from '../model/customers/viewer';
import { seedWorld } from '../seed';
import { offerRecord } from './offer';

const world = seedWorld({ seed: 1, now: TEST_NOW, products: 100 });
const viewer: Viewer = { customer: null, channel: 'app', now: TEST_NOW, origin: 'http://shop' };

/** The record of a product, with what the text selects of an offer. */
function show(productId: number, selection: string) {
  const { byId } = readQuery(`{ byId(identifierName: "id", identifierValues: ["1"]) { ${selection} } }`);
  return offerRecord(world, catalogueOf(world).mainOffer(productId)!, viewer, byId!.fields);
}

it('holds what was selected, where the legacy form has it', () => {
  expect(
    show(
      9013,
      `productId price { priceGross promoPrice { clubPrice } } availability { type } ozg { status }
       promotionPricesSalesChannel { web { ForActionPrice { code hotDeal { remainingQuantity } } } }
       systemAttributes(originalName: ["ean"]) { originalName values { name } }`,
    ),
  ).toEqual({
    product_id: 9013,
    price_gross: world.prices[90130]![0]!.gross,
    availability: { type: 'available' },
    promotionPricesSalesChannel: {
      web: { _for_action_price: { code: 'NOCNYHIT', hot_deal: { remaining_quantity: 0 } } },
    },
    system_attributes: [expect.objectContaining({ original_name: 'ean', values: [world.products[9013]!.ean] })],
    _embedded: { promoPrice: { club_price: null }, ozg: { status: true } },
  });
});

it('groups fifteen variants by colour and by memory, each beside the product itself', () => {
  const { variants } = show(
    9018,
    'variants { label displayMethod variantProductOffer { productId label offer { id name } } }',
  );
  const groups = (variants as { label: string; offers: Record<string, { product_id: number }> }[]).map(
    ({ label, offers }) => [
      label,
      Object.keys(offers).length,
      Object.values(offers).some((it) => it.product_id === 9018),
    ],
  );
  expect(groups).toEqual([
    ['Kolor', 5, true],
    ['Pamięć wbudowana', 3, true],
  ]);
});

it.each([
  [9003, 'type isOutlet', { type: 'OUTLET', is_outlet: true }],
  [
    9007,
    'menuItemAttributes { name values { name } }',
    { menu_item_attributes: expect.arrayContaining([expect.objectContaining({ name: '18+', values: ['tak'] })]) },
  ],
  [9011, 'gallery', { gallery: [] }],
  [
    9015,
    'switches { name value }',
    { switches: { marketplace: false, showProductPrice: false, showAvailabilityNameInCart: true } },
  ],
  [
    9017,
    'marketplaceSellers { identifier isDefault }',
    {
      marketplace_sellers: [
        { identifier: '0', isDefault: true },
        { identifier: '1002', isDefault: false },
        { identifier: '1005', isDefault: false },
      ],
    },
  ],
])('shows the special product %i as what it is', (productId, selection, record) => {
  expect(show(productId, selection)).toEqual(record);
});
