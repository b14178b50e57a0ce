// `npm test`: every check of the project, all at the same time. Says little while they pass and ends
// with the output of those that failed.
import { exec } from 'node:child_process';
import { join } from 'node:path';
import { stripVTControlCharacters } from 'node:util';
import { installChromium, installPackages } from './install.mjs';

const CHECKS = {
  // In a place of its own, since Prettier deletes its usual cache whenever it runs without one.
  formatting: 'npx prettier --check --log-level=warn --cache --cache-location=node_modules/.cache/format .',
  lint: 'npx oxlint --deny-warnings',
  types: 'npx vue-tsc --noEmit',
  'unit tests': 'npx vitest run --reporter=dot',
  'build and journeys': 'npx playwright test --forbid-only --reporter=dot',
};

installPackages();
await installChromium();

const results = await Promise.all(Object.entries(CHECKS).map(([name, command]) => check(name, command)));

for (const { name, failed, output } of results) {
  if (failed > 0) console.log(`\n──── ${name} ────\n${output}`);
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
      resolve({ name, output, passed, failed });
    });
  });
}
