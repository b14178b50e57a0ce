import { expect, it } from 'vitest';
import { firstViews } from './firstViews';
import { views } from './views';

it('has one screen for every view that can be opened', () => {
  const names = [...firstViews, ...views].map(([name]) => name);
  expect(names).toHaveLength(104);
  expect(new Set(names).size).toBe(104);
});
