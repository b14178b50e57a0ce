// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { areaOf } from './lint.mjs';

const SERVICES = 'src/services';
/** Types are nothing at run time. */
const IMPORT = /^(?:import|export) (?!type\b)(?:\w+,? ?)?(?:\{([^}]*)\} )?from '@\/services\/([^']+)'/gm;
/** Tables and loaders name all of an area, and whoever hears its events doesn't need it. */
const NO_NEED = /\/(events|identifiers|loader|[a-z]+Loader)(\.ts)?$/;

/** The areas that each area needs when it runs. */
function needs(): Map<string, Set<string>> {
  const found = new Map<string, Set<string>>();
  for (const file of readdirSync(SERVICES, { recursive: true, encoding: 'utf8' })) {
    if (!file.endsWith('.ts') || /\.test\.ts$|\/testing\//.test(file) || NO_NEED.test(file)) continue;
    const area = areaOf(join(SERVICES, file));
    const needed = found.get(area) ?? new Set();
    found.set(area, needed);
    for (const [, names, target] of readFileSync(join(SERVICES, file), 'utf8').matchAll(IMPORT)) {
      const isTypes = names?.split(',').every((name) => !name.trim() || name.trim().startsWith('type '));
      if (!isTypes && !NO_NEED.test(target)) needed.add(areaOf(join(SERVICES, target)));
    }
    needed.delete(area);
  }
  return found;
}

/** Two areas that need each other can only be understood, loaded and changed together. */
it('has no areas that need each other at run time', () => {
  const all = needs();
  const isNeeded = (area: string) => [...all.values()].some((needed) => needed.has(area));
  // What needs nothing that is left, or is needed by nothing, stands in no circle.
  for (let before = 0; before !== all.size;) {
    before = all.size;
    for (const [area, needed] of all) {
      if (!isNeeded(area) || ![...needed].some((other) => all.has(other))) all.delete(area);
    }
  }
  const circles = [...all].map(
    ([area, needed]) => `${area} needs ${[...needed].filter((it) => all.has(it)).join(', ')}`,
  );
  expect(circles).toEqual([]);
});
