// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { drawingOf, useIcons } from './drawingOf';
import { icons } from './icons';

it('has a drawing for every icon that a template names', () => {
  useIcons(icons);
  const templates = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((path) => path.endsWith('.vue'));
  const missing = templates.flatMap((path) => {
    const source = readFileSync(join('src', path), 'utf8');
    const names = source.matchAll(
      /<UIIcon\b[^>]*?\sname="([^"]+)"|<(?:UIIconButton|HeaderAction)\b[^>]*?\sicon="([^"]+)"/g,
    );
    return Array.from(names, ([, icon, button]) => icon ?? button)
      .filter((name) => !drawingOf(name).path)
      .map((name) => `${path}: ${name}`);
  });
  expect(missing).toEqual([]);
});
