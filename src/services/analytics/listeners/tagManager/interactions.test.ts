/*
 * Starts the shop in a test container and checks what analytics makes of views and interactions.
 * Two tests go through `start`, which loads the Analytics chunk first and lets them pick the
 * current route. The one about the first screen starts the shop by itself, because there the chunk
 * must come after the event.
 */
import { expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Korvo } from '@/framework/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { UAInteractionEvent } from '../../events';
import { Analytics } from '../../identifiers';

async function start() {
  const { container } = await startShop({ chunks: ['Analytics'] });
  const route = vi.spyOn(container.get(Navigation.Router), 'currentRoute', 'get');
  // Swaps what the router's getter returns, so no view is opened. The path stays empty, so only
  // the route's name can decide the kind of page.
  const show = (name: string) => route.mockReturnValue({ name, params: {}, query: {}, path: '' } as never);
  return { container, show };
}

it('has its labels on every view, also where no product or listing is shown', async () => {
  const { container, show } = await start();
  vi.spyOn(container.get(Korvo.Logger), 'warn').mockReturnValue();
  const labels = container.get(Analytics.UAEventsGlobalHelper);
  const lists = container.get(Analytics.GTMProductCommonHelper);
  for (const name of Object.values(ViewName)) {
    show(name);
    const all = [labels.getEventLabel(), labels.getListName(), lists.listingName, lists.getModalActionFieldList()];
    // The view's name is the assertion's message, so a failure in the loop tells which view it
    // was.
    expect(all.join(), name).not.toMatch(/undefined|null/);
  }
});

it('hears of a tap on the first screen, which is drawn before analytics arrives', async () => {
  const { container, events } = await startShop();
  const dataLayer: object[] = [];
  vi.stubGlobal('dataLayer', dataLayer);
  // Has to stay ahead of `loadChunk`: published later, the event would no longer show that an
  // early tap is kept.
  events.publish(UAInteractionEvent, { eventaction: 'Dzwonek' });
  await container.get(Korvo.AsyncContainerLoader).loadChunk('Analytics');
  await expect
    .poll(() => dataLayer)
    .toContainEqual(['event', 'UAEvent', expect.objectContaining({ eventaction: 'Dzwonek' })]);
});

it('files an interaction under the kind of page in front, unless it names a category', async () => {
  const { container, show } = await start();
  const sent = vi.spyOn(container.get(Analytics.GoogleAnalyticsService), 'sendGAEvent');
  const interact = async (more = {}) => {
    // Awaited, so that `lastCall` below belongs to this event.
    await container.get(Korvo.Events).trigger(UAInteractionEvent, { eventaction: 'zoom', ...more });
    return sent.mock.lastCall![0];
  };
  show(ViewName.PRODUCT_SHOW);
  expect(await interact()).toMatchObject({ data: { eventaction: 'zoom', eventcategory: 'KartaProduktu' } });
  expect(await interact({ eventcategory: 'Menu' })).toMatchObject({ data: { eventcategory: 'Menu' } });
});
