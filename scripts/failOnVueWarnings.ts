// Runs with every unit test. Vue only warns of a wrong template; here that fails the test. Its notes
// about unhandled errors don't count, since the error itself reaches the test.
import { afterEach } from 'vitest';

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
