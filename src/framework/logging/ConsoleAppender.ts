import { LogAppender } from './LogAppender';
import type { LogEntry } from './records';

/** Writes to the browser's console. */
export class ConsoleAppender extends LogAppender {
  processLog({ level, tag, message }: LogEntry): void {
    console[level](`[${level.toUpperCase().padEnd(5)}]${tag ? `[${tag}]` : ' '}`, ...message);
  }
}
