// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { expect, it } from 'vitest';
import { FILES } from './unreached';

/** The pages, and what the build puts into templates. */
const ENTRIES = ['main.ts', 'Apps/TKZ0026M01/start/olderCheckout/main.ts', 'framework/translation/templateRuntime.ts'];
/**
 * Splits '../cart/events' into '../cart/' and 'events'; package names don't match, so they are
 * never followed.
 */
const IMPORT = /\b(?:from|import)\s*\(?\s*'(@\/|\.[^']*\/)([^']+)'/g;

const HINT =
  'What has lost its last caller goes, or gets its place in scripts/unreached.ts; what has one again leaves it';

/**
 * Tests and demos are left out, so an import from one of them doesn't make a file reached.
 */
const sources = new Map(
  readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((path) => /\.(ts|vue)$/.test(path) && !/\.test\.ts$|\.demo\.vue$|\/testing\//.test(path))
    .map((path) => [path, readFileSync(join('src', path), 'utf8')]),
);

it('imports every file, or says why it is there', () => {
  const reached = new Set(ENTRIES);
  // A Set's loop also visits what is added while it runs, so this follows imports of imports, and
  // a cycle still ends.
  for (const path of reached) {
    for (const [, start, rest] of sources.get(path)!.matchAll(IMPORT)) {
      const target = start === '@/' ? rest : join(dirname(path), start, rest);
      const file = [target, `${target}.ts`, `${target}/index.ts`].find((name) => sources.has(name));
      if (file) reached.add(file);
    }
  }
  const isTypes = (path: string) => sources.get(path)!.includes('declare module');
  const unreached = [...sources.keys()].filter((path) => !reached.has(path) && !isTypes(path));
  // Equality works both ways: a listed file that is imported again, or deleted, fails here too.
  expect(unreached.sort(), HINT).toEqual(Object.values(FILES).flat().sort());
});
