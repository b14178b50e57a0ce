import { Korvo } from '@/framework/identifiers';
import { injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { LogEvent } from '@/framework/logging/records';
import { Serializable } from '@/framework/state/stateProperties';
import { generateUniqueId } from '@/framework/utils/text/generateUniqueId';

/**
 * A class whose fields are the event's payload, with their defaults. One that tells of a state that lasts,
 * such as "the application is ready", has `isLasting`: services that arrive later hear the last one too.
 * One of which each counts, such as a tap to be tracked, has `isKept`: those that nobody heard wait for a service.
 */
export type EventType<T> = (new () => T) & { readonly isLasting?: boolean; readonly isKept?: boolean };

export interface TriggerContext {
  /** One for all handlers of a trigger. */
  uid: string;
}

export type EventHandler<T> = (event: T, context: TriggerContext) => unknown;

/** Who listens, for the diagnostics. */
interface Listener {
  className: string;
  methodName: string;
}

export interface Subscription extends Readonly<Listener> {
  readonly type: EventType<unknown>;
  readonly handler: EventHandler<never>;
}

/** One trigger; durations are milliseconds. */
export interface EventDiagnostics {
  type: 'FRONT';
  eventName: string;
  listeners: number;
  listenersDetails: (Listener & { duration: number })[];
  duration: number;
}

const WAIT_TIMEOUT = 10_000;
/** The service that they wait for may never come. */
const MOST_KEPT = 100;

/** Few handlers ask for the identifier, so it is made when one does. */
function contextOf(uuid?: string): TriggerContext {
  let uid = uuid;
  return {
    get uid() {
      return (uid ??= generateUniqueId());
    },
  };
}

/** The bus on which services and components tell each other what happened. Each handler that fails is logged. */
export class Events {
  @injectOptional(Korvo.Logger) readonly gLogger!: FrontLogger | null;

  @Serializable('Events:events') private readonly fDiagnostics: EventDiagnostics[] = [];
  private fHasDiagnostics = false;
  private readonly fSubscriptions = new Map<EventType<unknown>, Subscription[]>();
  private readonly fLasting = new Map<EventType<unknown>, object>();
  private fKept: { type: EventType<object>; payload: object }[] = [];

  on<T extends object>(type: EventType<T>, handler: EventHandler<T>, listener: Partial<Listener> = {}): Subscription {
    // Frozen, since a component that keeps it in a field would otherwise hand back a reactive copy.
    const subscription = Object.freeze({ type, handler, className: '', methodName: '', ...listener });
    this.fSubscriptions.set(type, [...this.subscriptionsTo(type), subscription]);
    return subscription;
  }

  /** Gives the number of subscriptions that ended. */
  off(subscription: Subscription): number {
    const all = this.subscriptionsTo(subscription.type);
    const others = all.filter((other) => other !== subscription);
    if (others.length === all.length) throw new Error('Trying to unbind event that was not bound.');
    this.fSubscriptions.set(subscription.type, others);
    return all.length - others.length;
  }

  /**
   * Hands each handler an event object of its own and completes with the number of handlers once
   * all have finished. When one fails the others are called all the same, and the trigger fails.
   */
  trigger<T extends object>(
    type: EventType<T>,
    payload: Partial<T> = {},
    { uuid }: { uuid?: string } = {},
  ): Promise<number> {
    if (type.isLasting) this.fLasting.set(type, payload);
    const subscriptions = this.subscriptionsTo(type);
    if (type.isKept && subscriptions.length === 0 && this.fKept.length < MOST_KEPT) this.fKept.push({ type, payload });
    const context = contextOf(uuid);
    const calls = subscriptions.map((subscription) => this.call(subscription, payload, context));
    if (this.fHasDiagnostics && calls.length > 0) void this.record(type, subscriptions, calls);
    const all = Promise.all(calls).then(() => calls.length);
    // The failure is in the log, so a publisher that doesn't wait has nothing left to handle.
    all.catch(() => undefined);
    return all;
  }

  /**
   * Tells without waiting and without ever failing: for tracking, and for all news that must not get in the
   * way of what the customer does. A payload that takes working out is given as a function, which isn't called
   * while nobody listens.
   */
  publish<T extends object>(type: EventType<T>, payload: Partial<T> | (() => Partial<T>) = {}): void {
    const isHeard = type.isLasting || type.isKept || this.subscriptionsTo(type).length > 0;
    if (!isHeard) return;
    try {
      void this.trigger(type, typeof payload === 'function' ? payload() : payload);
    } catch (error) {
      this.report(error);
    }
  }

  /** The next event of the type; without one in time the wait fails. Null waits without limit. */
  waitFor<T extends object>(type: EventType<T>, timeout: number | null = WAIT_TIMEOUT): Promise<T> {
    return new Promise((resolve, reject) => {
      let timer: ReturnType<typeof setTimeout> | undefined;
      let isOver = false;
      // An event that another one interrupts comes twice, and a page whose clock was changed still calls the timer.
      const end = (tell: () => void) => {
        if (isOver) return;
        isOver = true;
        this.off(subscription);
        clearTimeout(timer);
        tell();
      };
      const subscription = this.on(type, (event) => end(() => resolve(event)));
      if (timeout === null) return;
      const fail = () => reject(new Error(`Waiting for event timeout - ${type.name}`));
      timer = setTimeout(() => end(fail), timeout);
    });
  }

  /** Hands a new subscriber the lasting and kept events that it missed, once those who arrive with it are there too. */
  catchUp(subscription: Subscription): void {
    if (subscription.type.isKept) queueMicrotask(() => this.publishKept());
    const missed = this.fLasting.get(subscription.type);
    if (!missed) return;
    queueMicrotask(() => {
      const isNews = this.fLasting.get(subscription.type) === missed;
      if (!isNews || !this.subscriptionsTo(subscription.type).includes(subscription)) return;
      this.call(subscription, missed, contextOf()).catch(() => undefined);
    });
  }

  /** From now on every trigger that somebody hears is noted in `events`. */
  enableDiagnostics(): void {
    this.fHasDiagnostics = true;
  }

  get events(): readonly EventDiagnostics[] {
    return this.fDiagnostics;
  }

  private publishKept(): void {
    const kept = this.fKept;
    this.fKept = [];
    // Events that still find nobody are kept again.
    for (const { type, payload } of kept) this.publish(type, payload);
  }

  private async call(
    { type, handler, ...listener }: Subscription,
    payload: object,
    context: TriggerContext,
  ): Promise<void> {
    try {
      await (handler as EventHandler<unknown>)(Object.assign(new type() as object, payload), context);
    } catch (error) {
      // Logging this one would call it again.
      if (type !== LogEvent) this.report(error, listener);
      throw error;
    }
  }

  private report(error: unknown, { className, methodName }: Partial<Listener> = {}): void {
    const listener = className ? [`${className}.${methodName}`] : [];
    const stack = (error as Error | undefined)?.stack ?? error;
    this.gLogger?.error('Events', 'AsyncCatch intercepted error:', stack, ...listener);
  }

  private async record(type: EventType<unknown>, heard: Subscription[], calls: Promise<void>[]): Promise<void> {
    const start = performance.now();
    const elapsed = () => performance.now() - start;
    const listenersDetails = await Promise.all(
      heard.map(async ({ className, methodName }, index) => ({
        className,
        methodName,
        duration: await calls[index].then(elapsed, elapsed),
      })),
    );
    const listeners = heard.length;
    this.fDiagnostics.push({ type: 'FRONT', eventName: type.name, listeners, listenersDetails, duration: elapsed() });
  }

  private subscriptionsTo(type: EventType<unknown>): Subscription[] {
    return this.fSubscriptions.get(type) ?? [];
  }
}
