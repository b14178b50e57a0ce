// Lets a customer shop at random on a poor network, and fails when a rule of e2e/wander/rules.ts is broken.
//   npm run wander                      500 steps by a new seed
//   npm run wander -- 7 120             120 steps by seed 7, as a failure names them
//   npm run wander -- 1-20 500          twenty walks; options such as --workers=3 or --headed go to Playwright
import { spawnSync } from 'node:child_process';
import { randomInt } from 'node:crypto';

const options = process.argv.slice(2).filter((word) => word.startsWith('--'));
const [range = String(randomInt(1_000_000)), steps = '500'] = process.argv
  .slice(2)
  .filter((word) => !word.startsWith('--'));
if (!/^\d+(-\d+)?$/.test(range) || !/^\d+$/.test(steps)) {
  console.error('Usage: npm run wander -- [seed or first-last] [steps]');
  process.exit(2);
}
const [first, last = first] = range.split('-').map(Number);
const seeds = Array.from({ length: last - first + 1 }, (_, index) => first + index);

const { status } = spawnSync('npx', ['playwright', 'test', 'e2e/wander/wander', '--reporter=list', ...options], {
  stdio: 'inherit',
  env: { ...process.env, WANDER_SEEDS: seeds.join(), WANDER_STEPS: steps },
});
process.exitCode = status ?? 1;
