import type { Locator, Page } from '@playwright/test';

// What a customer does with their fingers. A journey taps with Playwright's own `tap`.

type Point = { x: number; y: number };

/** Between two places of a moving finger. In seconds */
const STEP = 0.01;
const STEPS = 8;
/** In which a list gets under way. In milliseconds */
const RUN = 60;

/** Taps the field in its middle, takes away what stands there, and types. */
export async function write(field: Locator, text: string): Promise<void> {
  const { keyboard } = field.page();
  await field.tap();
  const former = await field.inputValue();
  await keyboard.press('End');
  for (const _ of former) await keyboard.press('Backspace');
  await keyboard.type(text);
}

/** Android's button, which closes what is in front. An iPhone has none, and takes it for a swipe. */
export function pressBack(page: Page): Promise<void> {
  return page.evaluate(() => window._korvo_backButton!());
}

/** Draws a finger over the screen, and lifts it while it moves: by its own clock, within a tenth of a second. */
export async function swipe(page: Page, from: Point, to: Point): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const start = Date.now() / 1000;
  for (let step = 0; step <= STEPS; step++) {
    const place = (axis: 'x' | 'y') => from[axis] + ((to[axis] - from[axis]) * step) / STEPS;
    await session.send('Input.dispatchTouchEvent', {
      type: step === 0 ? 'touchStart' : 'touchMove',
      touchPoints: [{ x: place('x'), y: place('y') }],
      timestamp: start + step * STEP,
    });
  }
  const timestamp = start + STEPS * STEP;
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
  await session.detach();
}

/** Taps one place and then the other: by its own clock, within a tenth of a second. */
export async function tapQuickly(page: Page, first: Point, second: Point): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const start = Date.now() / 1000;
  for (const [place, timestamp] of [
    [first, start],
    [second, start + 0.1],
  ] as const) {
    await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [place], timestamp });
    await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp });
  }
  await session.detach();
}

/** Flicks a list, and comes down on it again where the finger has lifted, while it still runs. */
export async function flickAndStop(page: Page, from: Point, to: Point): Promise<void> {
  await swipe(page, from, to);
  await page.waitForTimeout(RUN);
  await page.touchscreen.tap(to.x, to.y);
}
