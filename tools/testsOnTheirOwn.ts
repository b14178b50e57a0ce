import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const ROOT = join(import.meta.dirname, '..');
/** A bare import is there for what it does to the page, such as giving it a database. */
const REPLACES_SOMETHING = /\bvi\.(doMock|mock|resetModules)\(|^import '/m;

/** The application's unit tests that put something in the place of a module or a global, which no other file may find. */
export function testsOnTheirOwn(): string[] {
  return readdirSync(join(ROOT, 'src'), { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.test.ts'))
    .map((file) => `src/${file}`)
    .filter((file) => REPLACES_SOMETHING.test(readFileSync(join(ROOT, file), 'utf8')));
}
