/*
 * Checks against a standing clock that one `advance` runs every job falling due, with `now()` at
 * each job's own due time.
 */
import { expect, it } from 'vitest';
import { Clock, TEST_NOW } from './clock';
import type { Job } from './world';

const DAY = 86_400_000;

it('runs what falls due on the way, in order and at its own time', () => {
  const jobs: Job[] = [];
  const clock = new Clock({ now: TEST_NOW, jobs });
  const seen: [string, number][] = [];
  clock.on('dispatch', (order) => {
    seen.push([`dispatch ${order}`, (clock.now() - TEST_NOW) / DAY]);
    // Inside a job the delay counts from its due time: A is due on day 3, B on day 5, which four
    // days don't reach.
    clock.schedule('2d', 'deliver', order);
  });
  clock.on('deliver', (order) => seen.push([`deliver ${order}`, (clock.now() - TEST_NOW) / DAY]));

  clock.schedule('3d', 'dispatch', 'B');
  clock.schedule('1d', 'dispatch', 'A');
  clock.schedule('4d', 'dispatch', 'C');
  clock.cancel('dispatch', 'C');
  clock.advance('4d');

  // On day 3 B comes first, since of two jobs due together the one scheduled earlier runs first.
  expect(seen).toEqual([
    ['dispatch A', 1],
    ['dispatch B', 3],
    ['deliver A', 3],
  ]);
  expect(clock.now()).toBe(TEST_NOW + 4 * DAY);
  expect(jobs).toEqual([{ at: TEST_NOW + 5 * DAY, name: 'deliver', key: 'B' }]);
});
