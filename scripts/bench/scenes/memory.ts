import { expect, type CDPSession } from '@playwright/test';
import type { Scene } from '../scenes';

const MB = 2 ** 20;
const PRODUCTS = 100;
/** By then all code is loaded and compiled. */
const SETTLED = 10;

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

export const scenes: Scene[] = [
  {
    name: `${PRODUCTS} products opened and left`,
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
      const after = await visit(SETTLED, PRODUCTS);
      report(`the whole heap after ${SETTLED}, MB`, before.heap);
      report(`the whole heap after ${PRODUCTS}, MB`, after.heap);
      report(`objects and texts, times those after ${SETTLED}`, after.data / before.data, 1.05);
      report('listeners', after.listeners, before.listeners);
      report('nodes', after.nodes, before.nodes);
    },
  },
];
