import { expect, it } from 'vitest';
import { firstViews } from './firstViews';
import { views } from './views';

it('has one screen for each name', () => {
  const names = [...firstViews, ...views].map(([name]) => name);
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([]);
});
