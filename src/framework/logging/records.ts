export const LOG_LEVELS = ['debug', 'info', 'warn', 'error'] as const;

export type LogLevel = (typeof LOG_LEVELS)[number];

export interface LogEntry {
  level: LogLevel;
  /** The source: a class, or a class and its method. */
  tag: string;
  message: unknown[];
  /** "application", or "access" for a log of requests. */
  type: string;
  timestamp: Date;
  additionalData: Record<string, unknown>;
}

/** Something was logged, at whatever level. */
export class LogEvent {
  tag!: string;
  args!: unknown[];
}
