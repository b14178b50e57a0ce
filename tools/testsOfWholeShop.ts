import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const ROOT = join(import.meta.dirname, '..');
const STARTS_SHOP = /\/testing\/start\w+'/;
/** A module, or with a bare import something of the page, that no other file may find. */
const REPLACES_SOMETHING = /\bvi\.(doMock|mock|resetModules)\(|^import '/m;

/** The unit tests that start the real application, all of it as it is. */
export function testsOfWholeShop(): string[] {
  return readdirSync(join(ROOT, 'src'), { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.test.ts'))
    .map((file) => `src/${file}`)
    .filter((file) => {
      const test = readFileSync(join(ROOT, file), 'utf8');
      return STARTS_SHOP.test(test) && !REPLACES_SOMETHING.test(test);
    });
}
