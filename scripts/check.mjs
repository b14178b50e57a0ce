// `npm test`: every check of the project. Says little while they pass, and shows what is wrong as soon as one fails.
// `npm test -- cart` runs only the tests, journeys and stops that have the word in their path or name, and the rules
// that hold everywhere.
import { exec } from 'node:child_process';
import { join } from 'node:path';
import { stripVTControlCharacters } from 'node:util';
import { installChromium, installPackages } from './install.mjs';
import { MEMORY } from './machine.mjs';

const areas = process.argv.slice(2).map((area) => area.replace(/\W/g, ''));
const isWhole = areas.length === 0;

const QUICK_CHECKS = {
  lint: 'npx oxlint --deny-warnings',
  'lint of components': 'node scripts/lintComponents.mjs',
  // A second run looks only at what has changed since, and at what leans on it.
  types:
    'node --max-old-space-size=6144 node_modules/vue-tsc/bin/vue-tsc.js --noEmit ' +
    '--incremental --tsBuildInfoFile node_modules/.cache/types.tsbuildinfo',
  ...(isWhole
    ? {
        // In a place of its own, since Prettier deletes its usual cache whenever it runs without one.
        formatting: 'npx prettier --check --log-level=warn --cache --cache-location=node_modules/.cache/format .',
        'unreached code': 'node --max-old-space-size=4096 scripts/calls.mjs',
      }
    : {
        'texts and other rules': 'npx vitest run --reporter=dot scripts/',
        'unit tests': `npx vitest run --reporter=dot --passWithNoTests ${areas.join(' ')}`,
      }),
};
// All of them together take 10 GB, since Vitest keeps what a test has spied on until its process ends.
const PARTS = isWhole ? Math.ceil(20 / MEMORY) : 0;
const UNIT_TESTS = Array.from({ length: PARTS }, (_, index) => `${index + 1}/${PARTS}`);
const ofAreas = String.raw`--pass-with-no-tests --grep "(${areas.join('|')})\w*(/|[.]test)"`;
const JOURNEYS = `npx playwright test --forbid-only --reporter=dot ${isWhole ? '' : ofAreas}`;

installPackages();
await installChromium();

const results = await Promise.all(Object.entries(QUICK_CHECKS).map(([name, command]) => check(name, command)));
for (const part of UNIT_TESTS)
  results.push(await check(`unit tests ${part}`, `npx vitest run --reporter=dot --shard=${part}`));
// By themselves: browsers that fight for the processors see animations and timers that no customer does.
results.push(await check('build and journeys', JOURNEYS));

const ofArea = results.filter(({ name }) => name === 'unit tests' || name === 'build and journeys');
if (!isWhole && ofArea.every(({ output }) => !/\d+ (passed|failed)/.test(output))) {
  console.log(`No test has "${areas.join('" or "')}" in its path or name.`);
  process.exit(1);
}
const total = (key) => results.reduce((sum, result) => sum + result[key], 0);
console.log(`\n${total('passed')} passed, ${total('failed')} failed`);
process.exitCode = total('failed') > 0 ? 1 : 0;

/** The two test tools say how many passed and failed; any other check counts as one. */
function check(name, command) {
  const start = performance.now();
  return new Promise((resolve) => {
    exec(`${command} 2>&1`, { cwd: join(import.meta.dirname, '..'), maxBuffer: Infinity }, (error, stdout) => {
      const output = stripVTControlCharacters(stdout).trim();
      const count = (word) => Number([...output.matchAll(new RegExp(`(\\d+) ${word}\\b`, 'g'))].at(-1)?.[1] ?? 0);
      const passed = error ? count('passed') : Math.max(1, count('passed'));
      const failed = error ? Math.max(1, count('failed')) : 0;
      console.log(`${error ? '✗' : '✓'} ${name}  ${Math.round((performance.now() - start) / 1000)} s`);
      if (error) console.log(`\n${output}\n`);
      resolve({ name, output, passed, failed });
    });
  });
}
