// Makes the journeys of customers under a hardship, which `npm test` spares them.
//   npm run journeys -- --under=late                    answers of the platform come late and overtake each other
//   npm run journeys -- --under=everybodys-phone        on a small dark phone with large letters, all cookies accepted
//   npm run journeys -- buying/cart shell --under=late  those in the files whose path begins like one of these
//   npm run journeys -- --under=late --seed=7           late by seed 7, as an earlier run named it
//   npm run journeys -- --phone=ios                     on an iPhone
// Other options, such as --workers=2 or --grep="…", go to Playwright. `e2e/underHardship.ts` describes the hardships.
import { spawnSync } from 'node:child_process';
import { randomInt } from 'node:crypto';
import { parseArgs } from 'node:util';

const words = process.argv.slice(2);
const own = { under: { type: 'string' }, seed: { type: 'string' }, phone: { type: 'string' } };
const { values, positionals } = parseArgs({ options: own, strict: false, allowPositionals: true });
const { under = '', seed = String(randomInt(1_000_000)), phone = 'android' } = values;
if (!/^(android|ios)$/.test(phone)) {
  console.error('--phone= takes android or ios.');
  process.exit(2);
}
const options = words.filter((word) => word.startsWith('--') && !Object.hasOwn(own, word.slice(2).split('=')[0]));
const names = positionals.length > 0 ? positionals : ['account/', 'buying/', 'shell/', 'shopping/'];
if (under) {
  options.push(`--grep-invert=@not-${under}`);
  console.log(`Under ${under}, seed ${seed}`);
}

const files = names.map((name) => `e2e/${name}`);
const { status } = spawnSync('npx', ['playwright', 'test', ...files, '--project=short', '--reporter=dot', ...options], {
  stdio: 'inherit',
  env: { ...process.env, JOURNEYS_HARDSHIP: under, JOURNEYS_SEED: seed, JOURNEYS_PHONE: phone },
});
process.exitCode = status ?? 1;
