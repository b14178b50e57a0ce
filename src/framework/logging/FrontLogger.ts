import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { LoggerStorage } from './LoggerStorage';
import { maskSecrets, maskText } from './maskSecrets';

export type LogLevel = 'debug' | 'info' | 'warn' | 'error';

export interface LogEntry {
  level: LogLevel;
  /** The source: a class, or a class and its method. */
  tag: string;
  message: unknown[];
  timestamp: Date;
}

export interface LogAppender {
  processLog(entry: LogEntry): void;
}

/** Where every service and component logs. Secrets are masked before an entry goes anywhere. */
export class FrontLogger {
  @inject(Korvo.LoggerStorage) readonly gLoggerStorage!: LoggerStorage;

  private fAppenders: LogAppender[] = [];

  configure(appenders: LogAppender[]): void {
    this.fAppenders = appenders;
  }

  debug(tag: string, ...message: unknown[]): void {
    this.log('debug', tag, message);
  }

  info(tag: string, ...message: unknown[]): void {
    this.log('info', tag, message);
  }

  warn(tag: string, ...message: unknown[]): void {
    this.log('warn', tag, message);
  }

  error(tag: string, ...message: unknown[]): void {
    this.log('error', tag, message);
  }

  private log(level: LogLevel, tag: string, parts: unknown[]): void {
    const message = parts.map((part) => maskSecrets(part));
    // Some callers have nothing but a tag, with the whole message in it.
    const entry: LogEntry = { level, tag: maskText(tag), message, timestamp: new Date() };
    for (const appender of this.fAppenders) appender.processLog(entry);
    this.gLoggerStorage.addLog(entry);
  }
}
