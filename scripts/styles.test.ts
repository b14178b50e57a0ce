// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';

const COMMENT = /\/\*.*?\*\//gs;
/** Whatever comes, on any screen, could follow something: its neighbours and all that stands in them are styled anew. */
const ANY_NEIGHBOUR = /[+~]\s*\*(?=[\s,:[){])[^{}]*(?=\{)/g;

function findCostly(source: string): string[] {
  return source.replace(COMMENT, '').match(ANY_NEIGHBOUR) ?? [];
}

it('name the kind of a neighbour', () => {
  const found = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((path) => /\.(vue|css)$/.test(path))
    .flatMap((path) => {
      const source = readFileSync(join('src', path), 'utf8');
      const styles = path.endsWith('.css') ? [source] : source.split(/^<style/m).slice(1);
      return styles.flatMap(findCostly).map((rule) => `${path}: ${rule.trim()}`);
    });
  expect(found, 'In place of "> * + *" write "> :where(:not(:first-child))"').toEqual([]);
});

it.each([
  ['.list > * + * {\n margin: 0 }', 1],
  ['.card :deep(> * > * + *) {}', 1],
  ['.place:is(.is-held)+*, .last {}', 1],
  ['.chosen ~ *:hover {}', 1],
  ['/* .list > * + * {} */ .list > * {}', 0],
  ['.list > h2 + p { width: calc(2 * (1px + 2 * 3px)) }', 0],
])('finds those that name none in %j', (source, count) => {
  expect(findCostly(source)).toHaveLength(count);
});
