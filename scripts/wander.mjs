// Lets a customer shop at random on a poor network, and fails when a rule of e2e/wander/rules.ts is broken.
//   npm run wander                      500 steps by a new seed
//   npm run wander -- 7 120             120 steps by seed 7, as a failure names them
//   npm run wander -- 1-20 500          twenty walks; options such as --workers=3 or --headed go to Playwright
//   npm run wander -- 7 120 --phone=ios on a played phone, or --phone=android
import { spawnSync } from 'node:child_process';
import { randomInt } from 'node:crypto';

const PHONE = '--phone=';
const words = process.argv.slice(2);
const phone = words.find((word) => word.startsWith(PHONE))?.slice(PHONE.length) ?? '';
const options = words.filter((word) => word.startsWith('--') && !word.startsWith(PHONE));
const [range = String(randomInt(1_000_000)), steps = '500'] = words.filter((word) => !word.startsWith('--'));
if (!/^\d+(-\d+)?$/.test(range) || !/^\d+$/.test(steps) || !/^(android|ios)?$/.test(phone)) {
  console.error('Usage: npm run wander -- [seed or first-last] [steps] [--phone=android or ios]');
  process.exit(2);
}
const [first, last = first] = range.split('-').map(Number);
const seeds = Array.from({ length: last - first + 1 }, (_, index) => first + index);

const { status } = spawnSync('npx', ['playwright', 'test', 'e2e/wander/wander', '--reporter=list', ...options], {
  stdio: 'inherit',
  env: { ...process.env, WANDER_SEEDS: seeds.join(), WANDER_STEPS: steps, WANDER_PHONE: phone },
});
process.exitCode = status ?? 1;
