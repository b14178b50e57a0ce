// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { drawingOf, useIcons } from './drawingOf';
import { icons } from './icons';

it('has a drawing for every icon that a template or a table names', () => {
  useIcons(icons);
  const isTab = (name: string) => `${name}-on` in icons && `${name}-off` in icons;
  const sources = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(
    (path) => /\.(ts|vue)$/.test(path) && !path.endsWith('.test.ts'),
  );
  const missing = sources.flatMap((path) => {
    const source = readFileSync(join('src', path), 'utf8');
    // In a table a name with a dot is a picture's.
    const names = source.matchAll(
      /<UIIcon\b[^>]*?\sname="([^"]+)"|<(?:UIIconButton|HeaderAction)\b[^>]*?\sicon="([^"]+)"|\bicon: '([^'.]+)'/g,
    );
    return Array.from(names, ([, icon, button, row]) => icon ?? button ?? row)
      .filter((name) => !isTab(name) && !drawingOf(name).path)
      .map((name) => `${path}: ${name}`);
  });
  expect(missing).toEqual([]);
});
