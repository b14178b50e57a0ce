import type { Locator } from '@playwright/test';
import type { Bench, Measurement } from './scenes';

const FIGURES = {
  answer: 'the tap is answered, ms',
  done: 'it stands, ms',
  roundTrips: 'round trips',
  requests: 'requests',
  longestFrame: 'longest frame, ms',
  layoutShift: 'layout shift',
};

/** Taps from screen to screen, each of which has the same figures: `await go('cart', target, '.line', { answer: 100 })`. */
export function walk({ shop, measure, report }: Bench) {
  return async (screen: string, target: Locator, until: string, aims: Partial<Measurement> = { answer: 100 }) => {
    await target.tap({ trial: true });
    await shop.settle();
    const measured = await measure(() => target.tap(), until);
    for (const [figure, name] of Object.entries(FIGURES) as [keyof Measurement, string][]) {
      report(`${screen}: ${name}`, measured[figure], aims[figure]);
    }
  };
}
