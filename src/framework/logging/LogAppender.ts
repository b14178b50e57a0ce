import { LOG_LEVELS, type LogEntry, type LogLevel } from './records';

/** A place to which the entries of one type are written, from a level up. */
export abstract class LogAppender {
  logLevel: LogLevel = 'debug';
  type = 'application';

  /** Takes the options of the logger's configuration. */
  initialize?(options: unknown): void;
  destroy?(): Promise<void> | void;

  abstract processLog(entry: LogEntry): void;

  shouldLog({ level }: LogEntry): boolean {
    return LOG_LEVELS.indexOf(level) >= LOG_LEVELS.indexOf(this.logLevel);
  }
}
