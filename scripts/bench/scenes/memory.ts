import { expect, type CDPSession } from '@playwright/test';
import { STALA } from '../../../e2e/account/orderSteps';
import { stops } from '../../../e2e/tour/stops';
import type { Bench, Scene } from '../scenes';

const MB = 2 ** 20;
/** So many are opened and left once all code is loaded and compiled. */
const SCREENS = 100;
/** By then as many of the last seen offers are kept as ever will be. */
const SETTLED = 40;

/** Stops of the tour that a customer can come to again and again, from every area. */
const OF_GUEST = [
  'shell/categories',
  'shell/department',
  'catalogue/listing',
  'catalogue/seller',
  'catalogue/filters',
  'search/start',
  'search/results',
  'productPage/variants',
  'productPage/gallery',
  'productPage/calendar',
  'productPage/instalments',
  'productServices/menu',
  'warranties/menu',
  'precart/drawer',
  'buyback/programme',
  'points/finder',
  'comparison/shared',
  'cart/empty',
  'login/form',
  'contact/form',
  'complaints/landing',
  'returns/help',
  'content/campaign',
  'help/answer',
  'help/guide',
  'help/form',
];
const OF_CUSTOMER = [
  'customerOrders/list',
  'customerOrders/menu',
  'customerOrders/history',
  'customerOrders/order-unpaid',
  'returns/filed',
  'returns/details',
  'returns/products',
  'complaints/orders',
  'complaints/filed',
  'complaints/barcode',
  'tracking/help',
  'opinions/to-write',
  'billingDocuments/list',
  'billingDocuments/invoice',
  'notifications/inbox',
  'notifications/settings',
  'myData/cards',
];

/** The rest of the heap is the engine's: it compiles code again and again as it learns what is used most. */
const DATA = /^(object|closure|regexp|number)$|string$/;

async function takeStock(session: CDPSession) {
  // What one collection frees can let go of more.
  for (let round = 0; round < 3; round += 1) await session.send('HeapProfiler.collectGarbage');
  const { nodes, jsEventListeners } = await session.send('Memory.getDOMCounters');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  return { nodes, listeners: jsEventListeners, heap: usedSize / MB, data: (await sizeOfData(session)) / MB };
}

async function sizeOfData(session: CDPSession): Promise<number> {
  let text = '';
  const collect = ({ chunk }: { chunk: string }) => void (text += chunk);
  session.on('HeapProfiler.addHeapSnapshotChunk', collect);
  await session.send('HeapProfiler.takeHeapSnapshot');
  session.off('HeapProfiler.addHeapSnapshotChunk', collect);

  const { snapshot, nodes } = JSON.parse(text);
  const {
    node_fields: fields,
    node_types: [types],
  } = snapshot.meta;
  let size = 0;
  for (let node = 0; node < nodes.length; node += fields.length) {
    if (DATA.test(types[nodes[node]])) size += nodes[node + fields.indexOf('self_size')];
  }
  return size;
}

type Stock = Awaited<ReturnType<typeof takeStock>>;

function compare(before: Stock, after: Stock, report: Bench['report']) {
  report('the whole heap before, MB', before.heap);
  report('the whole heap after, MB', after.heap);
  report('objects and texts, times those before', after.data / before.data, 1.05);
  report('listeners', after.listeners, before.listeners);
  report('nodes', after.nodes, before.nodes);
}

/** Comes to each of the tour's stops, and back to the home page. */
async function visitAll(names: string[], { page, shop }: Bench) {
  for (const name of names) {
    const { link, product, go } = stops.find((stop) => `${stop.area}/${stop.name}` === name)!;
    if (link) await shop.open(link);
    if (product) await shop.openProduct(product);
    // These stops leave the platform alone.
    await go?.(page, { shop } as Parameters<typeof go>[1]);
    await shop.settle();
    await shop.goHome();
  }
  await shop.settle();
}

function screensOfAllAreas(who: string, names: string[], customer?: string): Scene {
  return {
    name: `${SCREENS} screens of all areas opened and left by ${who}`,
    customer,
    plays: 1,
    async play(bench) {
      const { page, report } = bench;
      const session = await page.context().newCDPSession(page);
      await page.emulateMedia({ reducedMotion: 'reduce' });
      // The second time nothing new is loaded any more.
      await visitAll([...names, ...names], bench);
      const before = await takeStock(session);
      for (let visited = 0; visited < SCREENS; visited += names.length) await visitAll(names, bench);
      compare(before, await takeStock(session), report);
    },
  };
}

export const scenes: Scene[] = [
  {
    name: `${SCREENS} products opened and left`,
    plays: 1,
    async play({ page, shop, report }) {
      const session = await page.context().newCDPSession(page);
      await page.emulateMedia({ reducedMotion: 'reduce' });
      const visit = async (from: number, to: number) => {
        for (let product = from; product < to; product += 1) {
          await shop.openProduct(100_001 + product * 5);
          // Waits that hand an element over would keep its page alive.
          await expect(page.locator('.product-bookmarks')).toBeAttached();
          await shop.settle();
          await page.getByRole('button', { name: /^(Wróć|Cofnij|Wstecz)/ }).tap();
          await expect(page.locator('.product-show-view')).toHaveCount(0);
        }
        await shop.settle();
        return takeStock(session);
      };

      const before = await visit(0, SETTLED);
      const after = await visit(SETTLED, SCREENS);
      compare(before, after, report);
    },
  },
  screensOfAllAreas('a guest', OF_GUEST),
  screensOfAllAreas('a customer', OF_CUSTOMER, STALA),
];
