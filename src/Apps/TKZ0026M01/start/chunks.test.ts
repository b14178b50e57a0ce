// What a screen or a chunk uses must be there when it is the first thing that a customer opens. The sources are
// read for that, since a test can't draw every branch of every template.
import { describe, expect, it } from 'vitest';
import { withNeeds } from '@/framework/app/AsyncContainerLoader';
import { chunks } from './olderCheckout/chunks';
import { findUndeclared } from './testing/findUndeclared';
import { findUndeclaredTags } from './testing/findUndeclaredTags';
import { startShop } from './testing/startShop';

it('declares every chunk whose services or texts a screen, an overlay or another chunk uses', () => {
  expect(findUndeclared(chunks)).toEqual([]);
});

it('declares every component that a template uses and the kit does not give to all', () => {
  expect(findUndeclaredTags()).toEqual([]);
});

it('needs no chunk that does not exist', () => {
  const needed = Object.values(chunks).flatMap(({ needs = [] }) => needs);
  expect(needed.filter((name) => !(name in chunks))).toEqual([]);
});

describe('with only what it brings or declares', () => {
  // Chunks that need each other arrive as one.
  const groups = new Map(Object.keys(chunks).map((name) => [withNeeds(chunks, [name]).join(), name]));

  it.each([...groups.values()])('%s creates all its services', async (name) => {
    const { container } = await startShop({ chunks: [name] });
    expect(() => container.getAllServices()).not.toThrow();
  });
});
