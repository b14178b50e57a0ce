import { OnDispose } from '@/framework/events/OnDispose';
import type { ConcreteClass, Container } from '@/framework/ioc';
import type { LogAppender } from './LogAppender';
import { maskSecrets, maskText } from './maskSecrets';
import type { LogEntry, LogLevel } from './records';

export interface LoggerOptions {
  /** Of the appenders that name none. */
  logLevel?: LogLevel;
  appenders?: { provider?: ConcreteClass<LogAppender>; options?: unknown; type?: string; logLevel?: LogLevel }[];
  /** Gets every entry, whatever its level. */
  postLogCallback?: (entry: LogEntry) => void;
  additionalData?: Record<string, unknown>;
  /** Creates the appenders, when they need services. */
  container?: Container;
}

/** Hands entries to its appenders. Secrets are masked before an entry goes anywhere. */
export class Logger {
  logLevel: LogLevel = 'debug';

  private fAppenders: LogAppender[] = [];
  private fPostLogCallback?: (entry: LogEntry) => void;
  private fAdditionalData: Record<string, unknown> = {};

  configure({
    logLevel = 'debug',
    appenders = [],
    postLogCallback,
    additionalData = {},
    container,
  }: LoggerOptions): void {
    this.setLogLevel(logLevel);
    this.fAppenders = appenders.flatMap(({ provider, options, type = 'application', logLevel: level = logLevel }) => {
      if (!provider) return [];
      const appender = container?.resolve(provider) ?? new provider();
      appender.initialize?.(options);
      return Object.assign(appender, { type, logLevel: level });
    });
    this.setPostLogCallback(postLogCallback);
    this.fAdditionalData = additionalData;
  }

  /** The appenders keep theirs. */
  setLogLevel(level: LogLevel): void {
    this.logLevel = level;
  }

  setPostLogCallback(callback?: (entry: LogEntry) => void): void {
    this.fPostLogCallback = callback;
  }

  setAdditionalData(data: Record<string, unknown>): void {
    this.fAdditionalData = { ...this.fAdditionalData, ...data };
  }

  debug(tag: string, ...message: unknown[]): void {
    this.rawLog({ level: 'debug', tag, message });
  }

  info(tag: string, ...message: unknown[]): void {
    this.rawLog({ level: 'info', tag, message });
  }

  warn(tag: string, ...message: unknown[]): void {
    this.rawLog({ level: 'warn', tag, message });
  }

  error(tag: string, ...message: unknown[]): void {
    this.rawLog({ level: 'error', tag, message });
  }

  rawLog({
    tag,
    message,
    type = 'application',
    ...rest
  }: Pick<LogEntry, 'level' | 'tag' | 'message'> & Partial<LogEntry>): void {
    // Masking takes time, and most entries are read by nobody.
    let maskedTag: string | undefined;
    let maskedMessage: unknown[] | undefined;
    this.processLog({
      timestamp: new Date(),
      additionalData: this.additionalDataFor(type),
      ...rest,
      type,
      // Some callers have nothing but a tag, with the whole message in it.
      get tag() {
        return (maskedTag ??= maskText(tag));
      },
      get message() {
        return (maskedMessage ??= message.map((part) => maskSecrets(part)));
      },
    });
  }

  processLog(entry: LogEntry): void {
    for (const appender of this.fAppenders) {
      if (appender.type === entry.type && appender.shouldLog(entry)) appender.processLog(entry);
    }
    this.fPostLogCallback?.(entry);
  }

  @OnDispose()
  async handleDestoyed(): Promise<void> {
    await Promise.all(this.fAppenders.map(async (appender) => appender.destroy?.()));
  }

  protected additionalDataFor(_type: string): Record<string, unknown> {
    return this.fAdditionalData;
  }
}
