/*
 * Runs the product services inside a started shop, with a sandbox in place of the platform,
 * instead of testing each class alone. Each test begins with its own `start()`, changes the
 * sandbox's data, clock or faults where it needs to, and calls a service from the container. It
 * then looks at what that service holds or at the requests the shop recorded. The last test needs
 * no shop, since its helpers only turn one piece of markup into another.
 */
import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import { Korvo } from '@/framework/identifiers';
import { UI } from '@/services/ui/identifiers';
import { Product, ProductGQL } from '../identifiers';
import { getOfferPrices } from '../prices/PriceDisplayHelpers';
import type { OfferBlocks } from '../queries/ProductGQLCollectionGenerator';
import { getOfferItemId } from './OfferHelpers';
import { appendLabelToFirstParagraph, withAbsoluteImages } from './OfferViewHelpers';

/**
 * `asked` filters the whole record each time it is called, so its counts run from the start of the
 * test and not from the step before.
 */
async function start() {
  // Only the Product chunk is loaded, so a service from another chunk has to be added here before
  // a test can use it.
  const shop = await startShop({ chunks: ['Product'] });
  const offerOf = async (id: number) => (await shop.container.get(Product.ProductService).loadProductById([id]))!;
  const asked = (part: string) => shop.requests.filter((request) => request.includes(part));
  return { ...shop, offerOf, asked, additionals: shop.container.get(Product.ProductListAdditionalService) };
}

describe('the additional data of offers', () => {
  it('is one request for the tiles that appear together, and none for those that come again', async () => {
    const { additionals, asked } = await start();
    const load = (productId: number) => additionals.loadOfferAdditionals({ productId });
    // The four calls start before any answer can arrive, and 9002 is among them twice, so both the
    // batching and the duplicate are tried in one go.
    await Promise.all([9001, 9002, 9002, 9004].map(load));
    await load(9004);
    // One request for the whole test proves two things: the four calls shared it, and the later
    // call for 9004 was met from what was already held.
    expect(asked('graphql')).toHaveLength(1);
    expect([9001, 9002, 9004].map((id) => additionals.getAdditionals(id)?.product_id)).toEqual([9001, 9002, 9004]);
  });

  it('gains what another caller asks at the same time, also below `_embedded`', async () => {
    const { additionals } = await start();
    // The first call asks for the base blocks, the second leaves them out and asks for the
    // opinions alone. Both answers belong to one product, so they have to be merged inside
    // `_embedded` too: replacing that member as a whole would lose one of the two keys.
    await Promise.all([
      additionals.loadOfferAdditionals({ productId: 9016 }),
      additionals.loadOfferAdditionals({ productId: 9016, skipBaseGQLBlocks: true, extraGQLBlocks: ['OPINIONS'] }),
    ]);
    expect(Object.keys(additionals.getAdditionals(9016)!._embedded!)).toEqual(
      expect.arrayContaining(['pickupDate', 'opinionsAvegares']),
    );
  });

  it('is asked for again after a failure', async () => {
    const { additionals, sandbox } = await start();
    // The fault is used up by one request, so the second call below gets a real answer.
    sandbox.fault({ kind: 'status', path: '/api/graphql*', times: 1 });
    // A failure is told by `false` and not by a rejection, and it leaves null for the product, so
    // the next call doesn't take it for loaded.
    expect(await additionals.loadOfferAdditionals({ productId: 9016 })).toBe(false);
    expect(additionals.getAdditionals(9016)).toBeNull();
    expect(await additionals.loadOfferAdditionals({ productId: 9016 })).toBe(true);
    expect(additionals.getAdditionals(9016)).not.toBeNull();
  });

  it('leaves no promotion that has ended during a long absence', async () => {
    const { additionals, events, offerOf, sandbox } = await start();
    const ask = (...extraGQLBlocks: OfferBlocks) =>
      additionals.loadOfferAdditionals({ productId: 9075, skipBaseGQLBlocks: true, extraGQLBlocks });
    const shown = async () => getOfferPrices(additionals.withAdditionals(await offerOf(9075)));
    await ask('PRICE', 'PROMOTION_PRICES_SALES_CHANNEL');
    expect(await shown()).toMatchObject({ code: 'MINUS10' });

    // Both changes start at the sandbox's present moment: the promotion ends and a new gross price
    // takes over.
    sandbox.world.promotions[501].end = sandbox.clock.now();
    sandbox.world.prices[90_750].push({ start: sandbox.clock.now(), gross: 12_345 });
    await events.trigger(LongAbsenceEvent);
    // The opinions come before the prices, so the price blocks join an entry that already exists.
    // An old promotion that outlived the event would show up in the check below.
    await ask('OPINIONS');
    await ask('PRICE', 'PROMOTION_PRICES_SALES_CHANNEL');
    expect(await shown()).toMatchObject({ code: '', main: 12_345 });
    expect(additionals.getAdditionals(9075)?.price_gross).toBe(12_345);
  });

  it('links an outlet piece with the price of the new product', async () => {
    const { container, additionals, offerOf } = await start();
    const piece = await offerOf(9003);
    await additionals.loadOfferAdditionals({ productId: 9003 });
    // Being greater than the piece's own price rules out both 0, for a price not found, and the
    // piece's own price given by mistake.
    expect(container.get(Product.OutletTabService).relatedOutletProductPrice(piece)).toBeGreaterThan(
      piece.price_gross!,
    );
  });

  it("gives the e-catalogue's prices in that application alone", async () => {
    const { container, additionals, offerOf } = await start();
    const [outlet, piece] = [container.get(Product.OutletTabService), await offerOf(9003)];
    await additionals.loadOfferAdditionals({ productId: 9003 });
    const shopPrice = outlet.relatedOutletProductPrice(piece);
    // The stub below knows a price only for ids it was asked to load, so the 800 at the end also
    // proves that `loadOutletProductData` called it.
    const loaded = new Set<number>();
    vi.spyOn(outlet, 'gECatalogAdditionalService', 'get').mockReturnValue({
      gqlEcatalogBlocks: [],
      gqlEcatalogNestedBlocks: [],
      // The prices are strings, while the test expects the number 800: the service has to convert
      // them, and to prefer the price after the code's discount to 900.
      getAdditionals: (id) =>
        loaded.has(id) ? { ecatalog: { price: '900', price_after_code_discount: '800' } } : null,
      loadAdditionalForOffer: async (id) => void loaded.add(id),
    });
    await outlet.loadOutletProductData(piece);
    // The stub has its prices by now, but the application's name is still the shop's, so the price
    // must not move.
    expect(outlet.relatedOutletProductPrice(piece)).toBe(shopPrice);

    const app = container.get(Korvo.AppService);
    // The spy passes calls through until it is given a value, so the spread still reads the real
    // configuration and only the name is changed.
    vi.spyOn(app, 'getConfig').mockReturnValue({ ...app.getConfig(), name: 'TKZ0026K01' });
    expect(outlet.relatedOutletProductPrice(piece)).toBe(800);
    expect([outlet.relatedProductPrice(piece), outlet.price(piece)]).toEqual([0, piece.price_gross]);
  });
});

it('covers a product for adults until the age is confirmed, and again an hour later', async () => {
  const { container, offerOf } = await start();
  const layer = container.get(Product.AdultOnlyLayerService);
  const [game, kettle] = await Promise.all([offerOf(9007), offerOf(9016)]);
  // The stored consent is valid JSON but no date, and has to count as no consent instead of
  // throwing.
  localStorage.setItem('mature_consent', '"not a date"');
  expect([layer.isCovered(game), layer.isCovered(kettle)]).toEqual([true, false]);
  layer.hideAdultLayer();
  expect(layer.isCovered(game)).toBe(false);
  // An hour is 3,600,000 ms; the one more puts the clock just past it.
  vi.setSystemTime(Date.now() + 3_600_001);
  // Registered as a hook, so the real clock returns even when the last check fails.
  onTestFinished(() => void vi.useRealTimers());
  expect(layer.isCovered(game)).toBe(true);
});

it('asks for each forced lowest price once, and keeps going after a failure', async () => {
  const { container, sandbox, offerOf, asked } = await start();
  const omnibus = container.get(Product.OmnibusService);
  const offers = await Promise.all([offerOf(9016), offerOf(9017)]);
  const lines = offers.map((offer) => ({ cart_item: { _embedded: { offer } } }));
  sandbox.fault({ kind: 'status', path: '/_app/omnibus*', times: 1 });
  await omnibus.loadOmnibusPriceForce(lines);
  await omnibus.loadOmnibusPriceForce(lines.slice(0, 1));
  await omnibus.loadOmnibusPriceForce(lines);
  await omnibus.loadOmnibusPriceForce(lines);
  // Four loads make three requests. The first asks for both products and fails, the second asks
  // for the first product alone, the third for the one still lacking, and the fourth finds nothing
  // to ask. Splitting at the parameter's name gives one part more than there are identifiers,
  // hence the minus one.
  expect(asked('omnibus_metrics').map((request) => request.split('productIdentifier').length - 1)).toEqual([2, 1, 1]);
  expect(omnibus.getOmnibusPriceForce(getOfferItemId(offers[1]))).toBeGreaterThan(0);
});

it('shows no hint that was closed while it loaded, and says when one fails', async () => {
  const { container, sandbox } = await start();
  const hints = container.get(Product.ProductAttributesService);
  const { id } = sandbox.world.attributes.ladownosc;
  // Not awaited, because the state has to be visible and loading before the answer comes.
  const loading = hints.getAttributeById(id);
  expect(hints.state).toMatchObject({ isVisible: true, isLoading: true });
  hints.close();
  await loading;
  // The answer arrives after the closing and must not fill the hint again.
  expect(hints.state.attribute).toBeNull();
  await hints.getAttributeByValueId(id, 1);
  expect(hints.state.isVisible).toBe(false);
  // The array has to match in length too, so the hint that was closed earlier left no message of
  // its own.
  expect(container.get(UI.SnackbarService).state.snackbars).toMatchObject([{ theme: 'error' }]);
});

it('reads the older listings and the REST resources', async () => {
  const { container, sandbox } = await start();
  const gql = container.get(ProductGQL.ProductGQLRepository);
  const rest = container.get(Product.ProductRepository);
  const params = { categoryId: 1140, page: 1, itemsPerPage: 10 };
  // 31 offers at 10 a page make 4 pages. Both repositories are held to this one shape, so they can
  // stand in for each other.
  const page = { pages: 4, offers_count: 31, offers: expect.objectContaining({ length: 10 }) };
  expect(await gql.getProductsForCategory(params, ['ID'])).toMatchObject(page);
  expect(await rest.getProductsForCategory(params)).toMatchObject(page);
  const byIndex = await gql.getProductsByErpIds([sandbox.world.products[9016].erp_id], params, ['PRODUCT_ID']);
  // `toEqual` allows no further member with a value, so the offer carries just the one block that
  // was asked for.
  expect(byIndex.offers).toEqual([{ product_id: 9016 }]);
  expect(await rest.getProductOfferById(1)).toBeNull();
  expect(await rest.getProductOffersByIds([9001, 9002])).toHaveLength(2);
});

it("puts the pictures of the platform's markup under the shop's address, and a label in as text", () => {
  const html = '<img src="/a.png"><img src="https://cdn.test/b.png">';
  expect(withAbsoluteImages(html, 'https://shop.test/')).toBe(
    '<img src="https://shop.test/a.png"><img src="https://cdn.test/b.png">',
  );
  // The label is escaped and follows the first paragraph's text; the paragraph's tags and the
  // second paragraph are gone from the result.
  expect(appendLabelToFirstParagraph('<b>', '<p>Raty</p><p>0%</p>')).toBe('Raty &lt;b&gt;');
});
