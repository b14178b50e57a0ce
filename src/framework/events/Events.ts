import { AsyncCatch } from '@/framework/state/AsyncCatch';
import { generateUniqueId } from '@/framework/utils/generateUniqueId';

/** A class whose fields are the event's payload, with their defaults. */
export type EventType<T> = new () => T;

export interface TriggerContext {
  /** The same for all handlers of one trigger. */
  uid: string;
}

export type EventHandler<T> = (event: T, context: TriggerContext) => unknown;

export interface Subscription {
  readonly type: EventType<unknown>;
  readonly handler: EventHandler<never>;
}

const WAIT_TIMEOUT = 10_000;

/** The bus on which services and components tell each other what happened. */
export class Events {
  private readonly fSubscriptions = new Map<EventType<unknown>, Subscription[]>();

  on<T extends object>(type: EventType<T>, handler: EventHandler<T>): Subscription {
    // Frozen, since a component that keeps it in a field would otherwise hand back a reactive copy.
    const subscription = Object.freeze({ type, handler });
    this.fSubscriptions.set(type, [...this.subscriptionsTo(type), subscription]);
    return subscription;
  }

  off(subscription: Subscription): void {
    const all = this.subscriptionsTo(subscription.type);
    if (!all.includes(subscription)) throw new Error('Trying to unbind event that was not bound.');
    this.fSubscriptions.set(
      subscription.type,
      all.filter((other) => other !== subscription),
    );
  }

  /**
   * Hands each handler an event object of its own and completes with the number of handlers once
   * all have finished. When one fails the others are called all the same, and the trigger fails.
   */
  @AsyncCatch({ tag: 'Events', type: 'error' })
  async trigger<T extends object>(
    type: EventType<T>,
    payload: Partial<T> = {},
    { uuid = generateUniqueId() }: { uuid?: string } = {},
  ): Promise<number> {
    const subscriptions = this.subscriptionsTo(type);
    await Promise.all(
      subscriptions.map(async ({ handler }) =>
        (handler as EventHandler<T>)(Object.assign(new type(), payload), { uid: uuid }),
      ),
    );
    return subscriptions.length;
  }

  /** The next event of the type; without one in time the wait fails. Null waits without limit. */
  waitFor<T extends object>(type: EventType<T>, timeout: number | null = WAIT_TIMEOUT): Promise<T> {
    return new Promise((resolve, reject) => {
      let timer: ReturnType<typeof setTimeout> | undefined;
      const subscription = this.on(type, (event) => {
        this.off(subscription);
        clearTimeout(timer);
        resolve(event);
      });
      if (timeout === null) return;
      timer = setTimeout(() => {
        this.off(subscription);
        reject(new Error(`Waiting for event timeout - ${type.name}`));
      }, timeout);
    });
  }

  private subscriptionsTo(type: EventType<unknown>): Subscription[] {
    return this.fSubscriptions.get(type) ?? [];
  }
}
