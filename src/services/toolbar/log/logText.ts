import type { LogEntry } from '@/framework/logging/records';

/** The message of a log entry as one text. Entries never change. */
const texts = new WeakMap<LogEntry, string>();

export function logText(entry: LogEntry): string {
  const text = texts.get(entry) ?? entry.message.map(partText).join(' ');
  texts.set(entry, text);
  return text;
}

function partText(part: unknown): string {
  if (part === undefined || part === null) return '';
  if (part instanceof Error) return part.stack || String(part);
  if (typeof part !== 'object') return String(part);
  try {
    return JSON.stringify(part);
  } catch {
    // It holds itself.
    return String(part);
  }
}
