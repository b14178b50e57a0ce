import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';

export type PerformanceLogType =
  | 'ONDREL_API_REQUEST'
  | 'KORVO_REST_CLIENT'
  | 'DATA_STORAGE'
  | 'EVENTS'
  | 'FRONT_RENDER'
  | 'ROUTE_RESOLVE'
  | 'GQL_OPERATIONS'
  | 'CUSTOM';

export interface PerformanceParams {
  type: PerformanceLogType;
  requestId?: string;
  title: string;
  description?: string;
}

export interface PerformanceRecord {
  params: PerformanceParams;
  /** Milliseconds since the log was created. */
  timing: { duration: number; start: number; end: number };
}

/** A piece of work was measured. */
export class PerformanceLogSavedEvent {
  entry!: PerformanceRecord;
}

/** One measure. It runs until it is saved; one that is never saved leaves no trace. */
export class PerformanceLogEntry {
  duration = Infinity;

  private readonly fOpenedAt = performance.now();

  constructor(
    private readonly fLog: PerformanceLog,
    private readonly fParams: PerformanceParams,
    private readonly fStart: number,
  ) {}

  save(): void {
    this.duration = performance.now() - this.fOpenedAt;
    const timing = { duration: this.duration, start: this.fStart, end: this.fStart + this.duration };
    this.fLog.save({ params: this.fParams, timing });
  }
}

/** Measures how long pieces of work take. */
export class PerformanceLog {
  @inject(Korvo.Events) readonly gEvents!: Events;

  private readonly fCreatedAt = performance.now();

  open(params: PerformanceParams): PerformanceLogEntry {
    return new PerformanceLogEntry(this, params, performance.now() - this.fCreatedAt);
  }

  save(entry: PerformanceRecord): void {
    this.gEvents.publish(PerformanceLogSavedEvent, { entry });
  }
}
