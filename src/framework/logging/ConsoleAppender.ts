import type { LogAppender, LogEntry, LogLevel } from './FrontLogger';

const LEVELS: LogLevel[] = ['debug', 'info', 'warn', 'error'];

/** Writes the entries of a level and above to the browser's console. */
export class ConsoleAppender implements LogAppender {
  constructor(private readonly fLevel: LogLevel) {}

  processLog({ level, tag, message }: LogEntry): void {
    if (LEVELS.indexOf(level) < LEVELS.indexOf(this.fLevel)) return;
    console[level](`[${level.toUpperCase().padEnd(5)}]${tag ? `[${tag}]` : ' '}`, ...message);
  }
}
