import { expect, it } from 'vitest';
import { lowestFreePlace } from './freePlace';

const screen = { top: 0, bottom: 800 };
const tabBar = { top: 740, bottom: 800 };
const pageBar = { top: 680, bottom: 740 };

it.each([
  ['at the lower end', [], 800],
  ['above both bars', [pageBar, tabBar], 680],
  ['above a field that lies over them', [tabBar, pageBar, { top: 600, bottom: 650 }], 600],
  ['below a field that leaves room', [tabBar, { top: 500, bottom: 640 }], 740],
  ['nowhere over a drawer that reaches up', [{ top: 40, bottom: 800 }], null],
])('finds a place %s', (_, taken, end) => {
  expect(lowestFreePlace(80, screen, taken)).toBe(end);
});
