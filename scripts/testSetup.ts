// Runs with every file of unit tests.
import { afterAll, afterEach, vi } from 'vitest';

// As with the limits of vite.config.ts: the usual second is too short on a busy machine.
const { waitFor } = vi;
vi.waitFor = (condition, options) =>
  waitFor(condition, { timeout: 20_000, interval: 10, ...(typeof options === 'object' && options) });

// Files that start the whole shop share a page with those before them, which may have left something there.
vi.useRealTimers();
vi.unstubAllEnvs();
vi.unstubAllGlobals();
if (typeof document !== 'undefined') {
  localStorage.clear();
  sessionStorage.clear();
  for (const cookie of document.cookie.split('; ')) document.cookie = `${cookie.split('=')[0]}=; Path=/; Max-Age=-1`;
  document.body.replaceChildren();
  for (const element of [document.documentElement, document.body]) element.removeAttribute('class');
  // happy-dom draws nothing, but has `elementFromPoint`.
  document.elementsFromPoint ??= () => [];
}

// Libraries that load when first needed may still be on their way.
afterAll(() => vi.dynamicImportSettled());

// Vue only warns of a wrong template; here that fails the test. Its notes about unhandled errors don't
// count, since the error itself reaches the test.
const warnings: string[] = [];
const warn = console.warn;

console.warn = (...args: unknown[]) => {
  if (/^\[Vue warn\]: (?!Unhandled error)/.test(String(args[0]))) warnings.push(args.join(''));
  else warn(...args);
};

// The toolkit names the element whose styles happy-dom can't read, which would print the whole page.
const { error } = console;
console.error = (...args: unknown[]) =>
  error(...args.map((arg) => (typeof Element !== 'undefined' && arg instanceof Element ? `<${arg.localName}>` : arg)));

afterEach(() => {
  const text = warnings.splice(0).join('\n');
  if (text) throw new Error(text);
});
