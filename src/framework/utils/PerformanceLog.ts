import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';

export interface PerformanceParams {
  type: 'ONDREL_API_REQUEST' | 'KORVO_REST_CLIENT';
  requestId: string;
  title: string;
  description: string;
}

/** A piece of work was measured. */
export class PerformanceLogSavedEvent {
  entry!: {
    params: PerformanceParams;
    /** Milliseconds since the log was created. */
    timing: { duration: number; start: number; end: number };
  };
}

/** Measures how long pieces of work take. */
export class PerformanceLog {
  @inject(Korvo.Events) readonly gEvents!: Events;

  private readonly fCreatedAt = performance.now();

  /** The measure runs until the entry is saved; one that is never saved leaves no trace. */
  open(params: PerformanceParams): { save(): void } {
    const start = performance.now() - this.fCreatedAt;
    return {
      save: () => {
        const end = performance.now() - this.fCreatedAt;
        const entry = { params, timing: { duration: end - start, start, end } };
        void this.gEvents.trigger(PerformanceLogSavedEvent, { entry });
      },
    };
  }
}
