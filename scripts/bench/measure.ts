import type { Page } from '@playwright/test';
import type { Measurement } from './scenes';

/** Of the processor, as an ordinary phone's. */
export const SLOWDOWN = 4;

const UNLIMITED = { offline: false, downloadThroughput: -1, uploadThroughput: -1 };
export const GOOD_NETWORK = { ...UNLIMITED, latency: 40 };
/** One bar of signal: 1.6 Mbit/s down, half of that up. */
export const SLOW_NETWORK = { ...UNLIMITED, latency: 150, downloadThroughput: 200_000, uploadThroughput: 100_000 };

declare global {
  interface Window {
    measurement: Promise<Measurement>;
  }
}

export async function measure(
  page: Page,
  act: () => Promise<unknown>,
  until: string,
  network = GOOD_NETWORK,
): Promise<Measurement> {
  const session = await page.context().newCDPSession(page);
  await session.send('Network.enable');
  await session.send('Network.emulateNetworkConditions', network);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  await page.evaluate(watch, until);
  await act();
  const measurement = await page.evaluate(() => window.measurement);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await session.detach();
  return measurement;
}

/** Runs in the page. Times count from the customer's first touch or key; without one, from now. */
function watch(until: string): void {
  // First in line in every frame, so that work which the application puts after a frame isn't counted into it.
  const waiting: ((time: number) => void)[] = [];
  let frame = requestAnimationFrame(function watchFrame() {
    frame = requestAnimationFrame(watchFrame);
    for (const resolve of waiting.splice(0)) setTimeout(() => resolve(performance.now()));
  });
  const painted = () => new Promise<number>((resolve) => waiting.push(resolve));
  const isThere = () =>
    [...document.querySelectorAll(until)].some((element) => element.checkVisibility({ contentVisibilityAuto: true }));
  const entries: PerformanceEntry[] = [];
  const observer = new PerformanceObserver((list) => entries.push(...list.getEntries()));
  observer.observe({ entryTypes: ['resource', 'layout-shift', 'long-animation-frame'] });

  let start = performance.now();
  let answered: Promise<number> | undefined;
  let screenDrawn: Promise<number> | undefined;
  const screens = document.querySelectorAll('ion-content').length;
  const changes = new MutationObserver(() => {
    answered ??= painted();
    if (!screenDrawn && document.querySelectorAll('ion-content').length > screens) screenDrawn = painted();
  });
  changes.observe(document.body, { subtree: true, childList: true, attributes: true, characterData: true });
  const listening = new AbortController();
  for (const type of ['pointerup', 'keydown', 'input']) {
    const begin = ({ timeStamp }: Event) => {
      listening.abort();
      start = timeStamp;
      answered = type === 'pointerup' ? undefined : painted();
    };
    addEventListener(type, begin, { capture: true, signal: listening.signal });
  }

  window.measurement = (async () => {
    // Looked for as a frame begins: what is there then is drawn in it, and has waited for no later answer.
    const nextFrame = () => new Promise<number>((resolve) => requestAnimationFrame(() => resolve(performance.now())));
    let found = await nextFrame();
    for (; !isThere(); found = await nextFrame()) {
      if (found - start > 30_000) throw new Error(`Nothing fits ${until}`);
    }
    const end = await new Promise<number>((resolve) => setTimeout(() => resolve(performance.now())));
    // What jumps does so a moment later.
    await new Promise((resolve) => setTimeout(resolve, 1000));
    for (const watcher of [observer, changes]) watcher.disconnect();
    listening.abort();
    cancelAnimationFrame(frame);

    const of = <T = PerformanceEntry>(type: string) =>
      entries.filter((entry) => entry.entryType === type && entry.startTime + entry.duration >= start) as T[];
    const requests = of<PerformanceResourceTiming>('resource')
      .filter(
        ({ initiatorType, startTime, responseEnd }) =>
          initiatorType === 'fetch' && startTime >= start && responseEnd <= found,
      )
      .sort((one, other) => one.responseEnd - other.responseEnd);
    let roundTrips = 0;
    let lastEnd = 0;
    for (const { startTime, responseEnd } of requests) {
      if (startTime < lastEnd) continue;
      roundTrips += 1;
      lastEnd = responseEnd;
    }
    return {
      answer: ((await answered) ?? end) - start,
      screen: ((await screenDrawn) ?? start) - start,
      done: end - start,
      requests: requests.length,
      roundTrips,
      longestFrame: Math.max(0, ...of('long-animation-frame').map(({ duration }) => duration)),
      layoutShift: of<{ value: number }>('layout-shift').reduce((sum, { value }) => sum + value, 0),
    };
  })();
}
