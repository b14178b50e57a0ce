/*
 * Follows the daily offer over midnight on a fake clock: it expires, its place stays empty for a
 * while, and the next one is requested and shown. The card is a stub that draws a fixed word, so
 * the text tells only whether there is an offer, and the test makes it expire by hand through
 * card.expire.
 */
import { reactive } from 'vue';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { Home } from '@/services/home/identifiers';
import OfferOfTheDay from './OfferOfTheDay.vue';

/**
 * vi.mock is moved above the imports, so what its factories share with the test has to be hoisted
 * too.
 */
const { card } = vi.hoisted(() => ({ card: { expire: () => {} } }));
vi.mock('@/Core/Common/Component/IntersectionContent.vue', () => ({
  default: {
    inheritAttrs: false,
    render: (host: { $slots: Record<string, () => unknown> }) => host.$slots.default?.(),
  },
}));
vi.mock('@/framework/components', async (original) => ({
  ...(await original<object>()),
  fromChunk: () => ({
    inheritAttrs: false,
    emits: ['expired'],
    setup(_: object, { emit }: { emit: (name: string) => void }) {
      // Set anew by each card that is created, so the test reaches the latest one.
      card.expire = () => emit('expired');
      return () => 'oferta';
    },
  }),
}));

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-03-17T00:00+01:00') }));
afterEach(() => void vi.useRealTimers());

it("takes yesterday's offer away at midnight, and asks for the next once the platform has one", async () => {
  const state = reactive({ offerOfTheDay: { id: 1 } as object | null });
  // The assigned object is truthy, so this stores the next offer and answers true in one go.
  const loadOfferOfTheDay = vi.fn(async () => Boolean((state.offerOfTheDay = { id: 2 })));
  const { element, find } = mountComponent(OfferOfTheDay, {
    bind(container) {
      container.bindMock(Korvo.Events, { on: () => undefined as never, off: () => 0 });
      container.bindMock(Home.HomePageService, {
        state: state as never,
        loadOfferOfTheDay,
        forgetOfferOfTheDay: () => void (state.offerOfTheDay = null),
      });
    },
  });
  expect(element.textContent).toBe('oferta');

  card.expire();
  await vi.advanceTimersByTimeAsync(9000);
  // The offer is gone but its frame is still there.
  expect([element.textContent, find('.offer-of-the-day')]).toEqual(['', expect.anything()]);
  expect(loadOfferOfTheDay).not.toHaveBeenCalled();
  // 9 and 2 seconds make 11, so the request falls between the ninth and the eleventh.
  await vi.advanceTimersByTimeAsync(2000);
  expect(loadOfferOfTheDay).toHaveBeenCalledOnce();
  expect(element.textContent).toBe('oferta');

  // The phone slept until the next morning.
  vi.setSystemTime(new Date(2026, 2, 18, 8));
  card.expire();
  // Long after midnight there is no such wait: a tenth of a second is enough.
  await vi.advanceTimersByTimeAsync(100);
  expect(element.textContent).toBe('oferta');
});
