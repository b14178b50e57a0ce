// Runs with every file of unit tests.
import { afterAll, afterEach, vi } from 'vitest';

// As with the limits of vite.config.ts: the usual second is too short on a busy machine.
const { waitFor } = vi;
vi.waitFor = (condition, options) =>
  waitFor(condition, { timeout: 20_000, interval: 10, ...(typeof options === 'object' && options) });

// Libraries that load when first needed may still be on their way.
afterAll(() => vi.dynamicImportSettled());

// Files may share a page: what one has left there is gone for the next. Not sooner, since what a finished test
// still asks for must not reach the network.
vi.useRealTimers();
vi.unstubAllGlobals();
if (typeof document !== 'undefined') {
  localStorage.clear();
  sessionStorage.clear();
  document.body.replaceChildren();
  history.replaceState(null, '', '/');
}

// Vue only warns of a wrong template; here that fails the test. Its notes about unhandled errors don't
// count, since the error itself reaches the test.
const warnings: string[] = [];
const warn = console.warn;

console.warn = (...args: unknown[]) => {
  if (/^\[Vue warn\]: (?!Unhandled error)/.test(String(args[0]))) warnings.push(args.join(''));
  else warn(...args);
};

afterEach(() => {
  const text = warnings.splice(0).join('\n');
  if (text) throw new Error(text);
});
