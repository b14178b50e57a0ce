/*
 * Opens product pages in the sandbox and checks them from outside: loading and reloading, kept
 * choices, the menu, orderability, meta tags, accessories, chargers, promotions and sets.
 * `openPage` gives each test its container, page, loader and the list of requests sent. Faults set
 * on the sandbox make requests slow or failing, and counting the requests shows what was asked
 * again and what wasn't.
 */
import { describe, expect, it, vi } from 'vitest';
import { nextTick } from 'vue';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import { Korvo } from '@/framework/identifiers';
import { Cart } from '@/services/cart/identifiers';
import { ProductServices } from '@/services/productServices/identifiers';
import { Warranties } from '@/services/warranties/identifiers';
import { ProductPage } from './identifiers';
import { productMetaTags } from './productMetaTags';
import { isOrderable } from '@/services/product/offer/productStates';
import { openPage } from './testing/openPage';

const PHONE = 9018;
const KETTLE = 9016;

type Page = Awaited<ReturnType<typeof openPage>>;
/**
 * The views that the menu really lists, without their common prefix, so that they can be compared
 * by short names.
 */
const viewsOf = ({ menu }: Page) =>
  menu.navigationList.filter((it) => !it.hideInNavigation).map((it) => it.navigationView.replace('ProductMenu', ''));

describe('the page of a product', () => {
  it.each(['productId', 'erpId', 'preIndex', 'a list of erpId'])('is whole when opened by %s', async (way) => {
    const opened = await openPage();
    const { erp_id: erpId, pre_index: preIndex } = opened.sandbox.world.products[PHONE];
    // The way picks its parameters from the object; 'a list of erpId' is no key there and falls
    // through to the array. In the `erpId` case the kettle's product id is passed too, and the
    // phone must still be the one that opens.
    await opened.loader.load(
      { productId: { productId: PHONE }, erpId: { erpId, productId: KETTLE }, preIndex: { preIndex } }[way] ?? {
        erpId: [erpId],
      },
    );

    expect(opened.product.state.offer?.product_id).toBe(PHONE);
    // The offer with its pickup date has to be there after `load` alone; the calls below need
    // `postLoadProductData` as well.
    expect(opened.product.offerWithAdditionals?._embedded?.pickupDate).toBeTruthy();
    await opened.loader.postLoadProductData();
    expect(viewsOf(opened)).toEqual(expect.arrayContaining(['Services', 'Warranties', 'Accessories']));
    expect(opened.product.state.productVariantsList).toHaveLength(7);
  });

  it('asks for its top in requests that all leave before the first answer', async () => {
    const { loader, requests, sandbox } = await openPage();
    const offerQueries = () => requests.filter((request) => request.includes('graphql')).length;
    for (const params of [{ productId: KETTLE }, { erpId: sandbox.world.products[PHONE].erp_id }]) {
      const before = offerQueries();
      // The delay keeps the answers away long enough to count the requests that left without
      // waiting for one.
      sandbox.fault({ kind: 'slow', seconds: 0.2, path: '/api/graphql/*' });
      const load = loader.load(params);
      // A product id lets three queries leave at once, an `erpId` one. The short interval makes
      // sure that the count is taken well within the 0.2 seconds.
      await vi.waitFor(() => expect(offerQueries()).toBe(before + ('erpId' in params ? 1 : 3)), { interval: 5 });
      const asked = offerQueries();
      await load;
      // Nothing more may be asked after the answers, or the page would be loading its top in
      // steps.
      expect(offerQueries()).toBe(asked);
    }
  });

  it('tells a missing product from a failed load, and keeps what it shows when a reload fails', async () => {
    const { loader, product, sandbox } = await openPage({ productId: 404 });
    // A product that doesn't exist is an answer, not an error: there is no offer, and `isError`
    // stays false.
    expect(product.state).toMatchObject({ offer: null, isError: false });

    await loader.load({ productId: KETTLE });
    const shown = product.state.offer;
    await loader.load({ productId: KETTLE });
    // `toBe` compares identity: loading the same product again must keep the very same offer
    // object.
    expect(product.state.offer).toBe(shown);

    sandbox.fault({ kind: 'status', status: 500, path: '/api/graphql/*' });
    await loader.load({ productId: KETTLE });
    expect(product.state).toMatchObject({ offer: shown, isError: true });
  });

  it('keeps the chosen warranty each time that it is shown again, also on a bad line', async () => {
    const { loader, page, sandbox } = await openPage({ productId: PHONE });
    await loader.postLoadProductData();
    const warranties = page.get(Warranties.WarrantiesService);
    // The warranty is kept under ten times the product's number, here 90 180, and is asked for by
    // the same number below.
    warranties.setSelectedServiceByIds(42, 42_240, PHONE * 10);
    // The first path matches no request, so that pass is a plain reload. In the second the
    // requests for product offers fail, and the choice must survive that too.
    for (const path of ['/nowhere', '/api/product-offers/*']) {
      sandbox.fault({ kind: 'status', status: 500, path });
      await loader.load({ productId: PHONE });
      await loader.postLoadProductData();
      expect(warranties.selectedWarranty(PHONE * 10)?.id).toBe(42_240);
    }
  });

  it('has its choices again after a restart, until the product is in the cart', async () => {
    // Each call builds a new page, as after a restart, so what the second one knows can't come
    // from the first one's memory.
    const open = async () => {
      const { loader, page, container } = await openPage({ productId: PHONE });
      await loader.postLoadProductData();
      await nextTick();
      const [services, warranties] = [
        page.get(ProductServices.ServicesService),
        page.get(Warranties.WarrantiesService),
      ];
      // A function, so that each call reads the choices as they are at that moment.
      const chosen = () => [services.state.selectedServicesV2Ids, warranties.selectedWarranty(PHONE * 10)?.id];
      return { page, container, services, warranties, chosen };
    };
    const first = await open();
    first.services.storeServiceV2(first.services.cartServicesV2[0], PHONE * 10);
    first.warranties.setSelectedServiceByIds(42, 42_240, PHONE * 10);
    // Gives pending watchers their turn, so that the choices are stored before the page is opened
    // again.
    await nextTick();

    const { page, container, chosen } = await open();
    expect(chosen()).toEqual([[811], 42_240]);
    const offer = page.get(ProductPage.ProductShowService).state.offer!;
    await container.get(Korvo.AsyncContainerLoader).loadChunk('Precart');
    await container.get(Cart.AddToCartService).addToCart({
      data: { offer },
      page: page.get(ProductPage.PageChoicesService).choicesFor(offer),
      showPreCart: true,
      tracking: { productIndex: 0 },
    });
    // Adding to the cart clears the choices on the open page. The line after the next tick checks
    // that a new page doesn't find them either.
    expect(chosen()).toEqual([[], undefined]);
    await nextTick();
    expect((await open()).chosen()).toEqual([[], undefined]);
  });

  it('forgets its choices a day after it was last open', async () => {
    const open = async () => {
      const opened = await openPage({ productId: PHONE });
      await opened.loader.postLoadProductData();
      await nextTick();
      return { ...opened, choices: opened.page.get(ProductPage.PageChoicesService) };
    };
    const { page, container, choices } = await open();
    expect(choices.hasChoices).toBe(false);
    page.get(Warranties.WarrantiesService).setSelectedServiceByIds(42, 42_240, PHONE * 10);
    await nextTick();
    // Moves the stored times back by 86 400 000 ms, which is 24 hours, instead of changing the
    // clock.
    const letADayPass = () => {
      const storage = container.get(Korvo.UserStorage);
      const kept = storage.get<{ time: number }[]>('ProductPage:choices')!;
      storage.set(
        'ProductPage:choices',
        kept.map((one) => ({ ...one, time: one.time - 86_400_000 })),
      );
    };
    letADayPass();
    // The page is still open when the day has passed, so the choices live on. The second day
    // passes without this event, and they are gone.
    await container.get(Korvo.Events).trigger(LongAbsenceEvent);
    expect((await open()).choices.hasChoices).toBe(true);
    letADayPass();
    expect((await open()).choices.hasChoices).toBe(false);
  });

  it('finds the successor of a sold-out product', async () => {
    const { product } = await openPage({ productId: 9001 });
    expect(product.productNextModelOffers()).toMatchObject([{ name: expect.stringContaining('Słuchawki') }]);
  });

  // The product opened, then the views its menu must have, then those it must not have.
  it.each([
    [
      'an archival product',
      9020,
      ['Description', 'TechnicalData', 'Reviews'],
      ['Warranties', 'InstalmentLeasing', 'Instructions'],
    ],
    ['a gift card', 9005, ['Description'], ['TechnicalData', 'SimilarProducts']],
    ['a product in presale', 9002, ['InstalmentLeasing'], ['Reviews']],
    ['a part of a set', 100_001, ['Sets', 'Accessories'], ['AccessoriesDynamicZone', 'Compare']],
  ])('has the menu of %s', async (_, productId, present, absent) => {
    const views = viewsOf(await openPage({ productId }));
    expect(views).toEqual(expect.arrayContaining(present));
    // Filtering finds a single unwanted view. A negated `arrayContaining` would pass as soon as
    // one of the list was missing.
    expect(views.filter((view) => absent.includes(view))).toEqual([]);
  });

  it('offers no way into the cart for what cannot be ordered', async () => {
    const { loader, product } = await openPage();
    const orderable = [];
    for (const productId of [9001, 9002, 9003, 9012, 9014, 9020, 9072]) {
      await loader.load({ productId });
      if (isOrderable(product.state.offer!)) orderable.push(productId);
    }
    // Of the seven products only these two pass `isOrderable`; 9001, for one, is sold out.
    expect(orderable).toEqual([9002, 9003]);
  });

  it('tells the marketing scripts what it shows', async () => {
    const { product } = await openPage({ productId: 9012 });
    // The price is set here so that the expected text follows from it: 12 990 grosze are 129.90
    // złoty. The pattern wants the fans' category last, with no separator after it.
    expect(productMetaTags({ ...product.state.offer!, price_gross: 12_990 })).toMatchObject({
      'product:retailer_part_no': '10009012',
      'product:availability': 'selected_stores',
      'product:price:amount': '129.90',
      'product:category': expect.stringMatching(/ > Wentylatory[^>]*$/),
    });
  });
});

// The accessories service is taken from the container, not from the page, because it is shared.
// Its answers can therefore outlive the page or the view that asked.
describe('accessories', () => {
  it("show each group's own offers, from one request", async () => {
    const { container, product, requests } = await openPage({ productId: PHONE });
    const service = container.get(ProductPage.AccessoriesService);
    await service.loadAccessories(product.state.offer!);
    await service.setAndLoadAccessoriesGroup(service.state.groups[1]);

    expect(service.state.list[1].name).toBe('Ładowarki');
    expect(service.state.accessories.map(({ name }) => name.split(' ')[0])).toEqual(Array(3).fill('Ładowarka'));
    // Changing the group must not fetch the groups again.
    expect(requests.filter((request) => request.includes('/accessories'))).toHaveLength(1);
  });

  it("never leave one group's offers under another one's tab, nor one product's with the next", async () => {
    const { container, sandbox } = await openPage();
    const service = container.get(ProductPage.AccessoriesService);
    await service.loadAccessoriesGroups(PHONE);
    await service.loadAccessoriesByProductIdGQL();
    const first = service.state.accessories;

    // The group asked for last wins, whichever answer comes first, and the list must be the same
    // object as before.
    await Promise.all([service.loadAccessoriesByProductIdGQL('Ładowarki'), service.loadAccessoriesByProductIdGQL()]);
    expect(service.state.accessories).toBe(first);

    sandbox.fault({ kind: 'status', status: 500, path: '/api/graphql/*', times: 1 });
    await service.loadAccessoriesByProductIdGQL(service.state.loadedAccessoriesGroups[2]);
    // The failed group shows nothing, not the offers of the group before it.
    expect(service.state).toMatchObject({ accessories: [], isError: true, isGroupLoading: false });

    const late = service.loadAccessoriesByProductId(PHONE);
    // Cleared while the request is under way: its answer must not fill the emptied state again.
    service.clearStateData();
    await late;
    expect(service.state.accessories).toEqual([]);
  });

  it('keep nobody waiting once the view that asked for them is left', async () => {
    const { container, product } = await openPage({ productId: PHONE });
    const service = container.get(ProductPage.AccessoriesService);
    const late = service.loadAccessories(product.state.offer!);
    expect(service.state.isLoading).toBe(true);
    // Ends the waiting at once, without the answer. When that comes, it neither fills the list nor
    // starts the loading state again.
    service.endLoad();
    expect(service.state.isLoading).toBe(false);
    await late;
    expect(service.state).toMatchObject({ isLoading: false, isGroupLoading: false, accessories: [] });
  });
});

it('recommends chargers once they could be had, and asks no more until a long absence', async () => {
  const { container, sandbox, requests } = await openPage();
  const service = container.get(ProductPage.RecommendedChargerService);
  sandbox.fault({ kind: 'status', status: 500, path: '*/all-accessories-groups*', times: 1 });
  await service.loadChargersOffers(PHONE);
  // Null means not known. The failure isn't remembered as an empty result, so the next call asks
  // again.
  expect(service.getChargers(PHONE)).toBeNull();

  await service.loadChargersOffers(PHONE);
  await service.loadChargersOffers(PHONE);
  expect(service.getChargers(PHONE)).toHaveLength(3);
  expect(service.getChargers(KETTLE)).toBeNull();
  const countRequests = () => requests.filter((request) => request.includes('all-accessories-groups')).length;
  // One request failed and one succeeded; the third call was answered from what is kept.
  expect(countRequests()).toBe(2);

  // Makes the kept chargers due for renewal, but doesn't take them away.
  await container.get(Korvo.Events).trigger(LongAbsenceEvent);
  sandbox.fault({ kind: 'status', status: 500, path: '*/all-accessories-groups*', times: 1 });
  for (const isLoaded of [false, true]) {
    const renewal = service.loadChargersOffers(PHONE);
    // Read before the renewal is awaited: the old three are still there, and no loading is shown.
    expect([service.getChargers(PHONE)!.length, service.state.isLoading]).toEqual([3, false]);
    expect(await renewal).toBe(isLoaded);
  }
  // The two requests from before, the renewal that failed and the one that succeeded.
  expect([service.getChargers(PHONE)!.length, countRequests()]).toEqual([3, 4]);
});

it('orders the promotions by their emblems, after those that have none', async () => {
  const { page } = await openPage();
  const gain = (page_id: number) => ({ page_id, campaign_id: page_id, title: '', headline: '', image: '', link: '' });
  const emblem = (page_id: number, zone = 'above_attributes') => ({
    id: 0,
    name: '',
    place: '',
    content: '',
    zone,
    page_id,
  });
  // Promotion 2 has no emblem, and the one of 4 lies in another zone, which counts as none; both
  // come first in their own order. Then 3 and 1 follow the order of the emblems, not their own.
  const items = page.get(ProductPage.WhatYouGainsService).getSortedItems({
    id: 1,
    product_id: 1,
    name: '',
    whatYouGains: [1, 2, 3, 4].map(gain),
    emblems: [emblem(3), emblem(4, 'above_name'), emblem(1)],
  });
  expect(items.map(({ page_id }) => page_id)).toEqual([2, 4, 3, 1]);
});

it('loads the sets of a product, and tells when it cannot', async () => {
  const { page, sandbox } = await openPage();
  const service = page.get(ProductPage.SetsService);
  await service.loadSets({ productId: 100_001 });
  expect(service.state).toMatchObject({ sets: [{ id: 9004 }], offerBySets: [{ product_id: 9004 }] });

  sandbox.fault({ kind: 'status', status: 500, path: '*/sets' });
  // Kept to compare by identity: after a failed quiet load the state must still be this object,
  // sets included.
  const shown = service.state;
  expect(await service.loadSets({ productId: 100_001, isQuiet: true })).toBe(false);
  expect(service.state).toBe(shown);
  await service.loadSets({ productId: 100_001 });
  // A load that isn't quiet gives up the sets shown before, so its failure leaves empty lists and
  // the error.
  expect(service.state).toEqual({ sets: [], offerBySets: [], isError: true });
});
