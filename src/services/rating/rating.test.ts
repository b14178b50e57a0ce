/*
 * Tests the usage counting, the vote and the form id of the rating service on a started shop. The
 * clock is simulated and the device plugin replaced, so the tests move time and switch between
 * foreground and background themselves. Starting a second shop in a test stands for a restart and
 * shows what was stored.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Rating } from './identifiers';

/**
 * Mocks are moved above the imports, so the list they fill must be hoisted as well.
 */
const { listeners } = vi.hoisted(() => ({ listeners: [] as ((state: { isActive: boolean }) => void)[] }));
vi.mock('@capacitor/app', () => ({
  App: {
    addListener: async (event: string, listener: never) =>
      void (event === 'appStateChange' && listeners.push(listener)),
  },
}));

const start = async () => (await startShop({ chunks: ['Rating'] })).container;

beforeEach(() => {
  // Only the date and intervals are simulated; timeouts stay real so that starting the shop can
  // finish.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] });
  return () => vi.useRealTimers();
});

/** The application goes to the background, or comes back. */
const setActive = (isActive: boolean) => listeners.at(-1)!({ isActive });

it('counts the time in the foreground, over restarts', async () => {
  const first = (await start()).get(Rating.RateAppService);
  expect(first.state).toMatchObject({ numberOfSessions: 1, sessionsDuration: 0 });
  vi.advanceTimersByTime(60_000);
  expect(first.state.sessionsDuration).toBe(60);
  vi.advanceTimersByTime(5000);
  setActive(false);
  vi.advanceTimersByTime(3_600_000);
  setActive(true);
  vi.advanceTimersByTime(4900);
  window.dispatchEvent(new Event('beforeunload'));
  // 60 from the timer, 5 before leaving, nothing for the hour in the background and 4 of the last
  // 4.9 seconds make 69.
  expect(first.state.sessionsDuration).toBe(69);

  const second = (await start()).get(Rating.RateAppService);
  expect(second.state).toMatchObject({ numberOfSessions: 2, sessionsDuration: 69 });
});

it('counts a day at most, and nothing after a vote', async () => {
  const service = (await start()).get(Rating.RateAppService);
  // Moves the date without running the timer, so the whole stretch is counted in one step.
  vi.setSystemTime(Date.now() + 86_410_000);
  service.onSaveWorker();
  expect(service.state.sessionsDuration).toBe(86_410);
  vi.advanceTimersByTime(120_000);
  expect(service.state.sessionsDuration).toBe(86_410);

  service.setAsVoted('Neutral');
  setActive(true);
  expect([service.isSession, service.state.lastRate]).toEqual([false, 'Neutral']);
  const again = (await start()).get(Rating.RateAppService);
  // The vote was stored, the rating wasn't, and a start after a vote adds no session.
  expect(again.state).toMatchObject({ voted: true, numberOfSessions: 1, lastRate: null });
  expect(again.isSession).toBe(false);
});

it('knows the form that the shop has chosen, if it has', async () => {
  const { container, sandbox } = await startShop({ chunks: ['Rating'] });
  const service = container.get(Rating.RateAppService);
  // The setting is text, while the state must hold a number.
  sandbox.world.controlValues.app_form_id_rate_app = '171';
  await service.fetchFormId();
  expect(service.state).toMatchObject({ formId: 171, isLoading: false, isError: false });
});
