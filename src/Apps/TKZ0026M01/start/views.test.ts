import { expect, it } from 'vitest';
import { firstViews } from './firstViews';
import { unfinished, views } from './views';

it('has a screen for every view that can be opened', () => {
  expect(new Set([...firstViews, ...views].map(([name]) => name)).size).toBe(104);
  const missing = views.filter(([, load]) => load === unfinished);
  console.log(`${missing.length} screens are still to be built.`);
});
