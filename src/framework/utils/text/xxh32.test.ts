import { expect, it } from 'vitest';
import { xxh32 } from './xxh32';

it.each([
  ['', 46947589],
  ['abc', 852579327],
  ['{"categoryId":12,"phrase":"zażółć gęślą jaźń","page":1}', 958710584],
])('hashes %j as every other XXH32 does', (text, hash) => {
  expect(xxh32(text)).toBe(hash);
});
