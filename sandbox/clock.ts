import type { Job, Moment } from './world';

const UNITS = { s: 1000, m: 60_000, h: 3_600_000, d: 86_400_000 };

/** "90s", "15m", "2h", "3d". */
export type Span = `${number}${keyof typeof UNITS}`;

export function spanToMs(span: Span): number {
  const match = /^(\d+(?:\.\d+)?)([smhd])$/.exec(span);
  if (!match) throw new Error(`Not a span of time: "${span}". Write for example "15m" or "2d".`);
  return Number(match[1]) * UNITS[match[2] as keyof typeof UNITS];
}

/** 2026-03-16 10:00 in Warsaw, a Monday. */
export const TEST_NOW: Moment = Date.UTC(2026, 2, 16, 9);

export interface ClockOptions {
  /** Where the clock stands until `advance`; without it the clock is the wall clock. */
  now?: Moment;
  /** The world's list of jobs. */
  jobs: Job[];
}

/** The sandbox's only time. Jobs run at their own time: inside one, `now()` is when it was due. */
export class Clock {
  private readonly jobs: Job[];
  private readonly handlers = new Map<string, (key: string) => void>();
  private readonly isStanding: boolean;
  /** The time itself when the clock stands, else what is added to the wall clock. */
  private offset: number;
  private jobTime: Moment | null = null;

  constructor({ now, jobs }: ClockOptions) {
    this.jobs = jobs;
    this.isStanding = now !== undefined;
    this.offset = now ?? 0;
  }

  now(): Moment {
    return this.jobTime ?? this.offset + (this.isStanding ? 0 : wallTime());
  }

  /** Moves the clock on and runs what falls due on the way, in order. */
  advance(span: Span): void {
    this.offset += spanToMs(span);
    this.runDue();
  }

  /** Names what runs for the jobs of a name. */
  on(name: string, run: (key: string) => void): void {
    this.handlers.set(name, run);
  }

  schedule(delay: Span, name: string, key: string): void {
    this.jobs.push({ at: this.now() + spanToMs(delay), name, key });
  }

  /** Drops the jobs of a name and key, for example when a payment came before its deadline. */
  cancel(name: string, key: string): void {
    for (let index = this.jobs.length - 1; index >= 0; index -= 1) {
      const job = this.jobs[index]!;
      if (job.name === name && job.key === key) this.jobs.splice(index, 1);
    }
  }

  /** Runs before each request, on `advance` and each second under `npm start`. */
  runDue(): void {
    if (this.jobTime !== null) return;
    const until = this.now();
    try {
      for (let job = this.takeNext(until); job; job = this.takeNext(until)) {
        this.jobTime = job.at;
        const run = this.handlers.get(job.name);
        if (!run) throw new Error(`No handler for the job "${job.name}".`);
        run(job.key);
      }
    } finally {
      this.jobTime = null;
    }
  }

  private takeNext(until: Moment): Job | undefined {
    let next = -1;
    this.jobs.forEach((job, index) => {
      if (job.at <= until && (next < 0 || job.at < this.jobs[next]!.at)) next = index;
    });
    return next < 0 ? undefined : this.jobs.splice(next, 1)[0];
  }
}

/** The wall clock, for this file and for the `exp` of tokens, which the app compares with its own clock. */
export function wallTime(): Moment {
  return Date.now();
}
