/*
 * Mounts the real transformer and content service over mocked neighbours and follows pictures from
 * waiting to shown. Nothing loads or scrolls by itself here: timers are faked, the intersection
 * observer is a stub, and the tests send the load and error events. Each test starts through
 * `show`, which relies on the fakes being set up before it mounts.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { Content } from '@/services/content/identifiers';
import { OndrelHTMLService } from '@/services/content/OndrelHTMLService';
import MobileOndrelHTMLTransformer from './MobileOndrelHTMLTransformer.vue';

const SHOP = 'https://sklep.test';
let comeNear: (() => void)[];

beforeEach(() => {
  comeNear = [];
  vi.useFakeTimers();
  // Pictures claim to be unfinished, so their state doesn't depend on what the test environment
  // does with an address.
  vi.spyOn(HTMLImageElement.prototype, 'complete', 'get').mockReturnValue(false);
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(private readonly fReport: (entries: object[], observer: object) => void) {}
      observe(target: Element) {
        // Reports nothing yet, but keeps a callback with which a test later says that this element
        // has come near.
        comeNear.push(() => this.fReport([{ target, isIntersecting: true }], this));
      }
      unobserve() {}
      disconnect() {}
    },
  );
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

async function show(content: string, props = {}) {
  const mounted = mountComponent(MobileOndrelHTMLTransformer, {
    props: { content, ...props },
    bind(container) {
      container.bindMock(Korvo.AppService, {});
      container.bindMock(Korvo.Events, { publish: vi.fn() });
      container.bindMock(Korvo.Logger, {});
      container.bindMock(Korvo.MobileAppLinkService, { transformLink: (path) => SHOP + path });
      container.bindMock(Content.AdServerService, {});
      container.bindMock(Content.EditorContentService, { initDynamicForms: () => () => undefined });
      container.bind(Content.OndrelHTMLService, OndrelHTMLService);
    },
  });
  // Zero milliseconds still run the timers that are due and let pending promises settle before a
  // test looks.
  await vi.advanceTimersByTimeAsync(0);
  // A function, since the answer changes during a test and has to be looked up in the page each
  // time.
  return { ...mounted, isShown: () => !mounted.find('.is-waiting, .spinner-content') };
}

it('loads the pictures whose addresses editors left waiting, when they come near', async () => {
  const { find } = await show('<picture><source data-srcset="/media/2.png"><img data-src="/media/1.png"></picture>');
  const addresses = () => [find('img').getAttribute('src'), find('source').getAttribute('srcset')];
  expect(addresses()).toEqual([null, null]);
  for (const come of comeNear) come();
  expect(addresses()).toEqual([`${SHOP}/media/1.png`, `${SHOP}/media/2.png`]);
});

it('shows the content once its pictures have loaded or failed', async () => {
  const { element, isShown } = await show('<img src="/media/1.png"><img src="/media/2.png">');
  // The check comes before each event, so one finished picture out of two must not be enough, and
  // a failed one counts as finished.
  for (const [index, outcome] of ['load', 'error'].entries()) {
    expect(isShown()).toBe(false);
    element.querySelectorAll('img')[index].dispatchEvent(new Event(outcome));
    await vi.advanceTimersByTimeAsync(0);
  }
  expect(isShown()).toBe(true);
});

// Zero means that the text shows without any waiting for the picture; with the default properties
// it has to show by 2000 ms.
it.each([
  [{ waitForImages: false }, 0],
  [{ enableLazyLoadContent: true }, 0],
  [{}, 2000],
])('with %j shows the text beside a picture that never comes after %i ms', async (props, time) => {
  const { isShown } = await show('<img src="/media/1.png">Opis', props);
  await vi.advanceTimersByTimeAsync(time);
  expect(isShown()).toBe(true);
});
