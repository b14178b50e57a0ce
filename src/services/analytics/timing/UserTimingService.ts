import type { Events } from '@/framework/events/Events';
import { OnInit } from '@/framework/events/OnInit';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { afterPaintOrIdle } from '@/framework/utils/time/afterPaint';
import { UserTimingMeasuredEvent } from '../events';
import type { UserTimingMeasure } from './userTimingMeasures';

interface MeasureRecord {
  startTime: number;
  payload: Record<string, unknown>;
}

const KEY_PREFIX = 'userTiming_';
const MAX_DURATION = 60_000;
const TAG = 'UserTimingService';

const CHECKOUT_MOVES: UserTimingMeasure[] = [
  'APP_MARKETPLACE_CART_MOVE_CART_INDEX_TO_CART_LOGIN',
  'APP_MARKETPLACE_CART_MOVE_CART_INDEX_TO_CART_DELIVERY',
  'APP_MARKETPLACE_CART_MOVE_LOGIN_TO_TRANSPORT',
  'APP_MARKETPLACE_CART_MOVE_DELIVERY_TO_PAYMENT',
  'APP_MARKETPLACE_CART_MOVE_PAYMENT_TO_ADDRESS',
  'APP_MARKETPLACE_CART_MOVE_ADDRESS_TO_SUMMARY',
  'APP_MARKETPLACE_CART_MOVE_SUMMARY_TO_THANKS_PAGE',
];

/**
 * Measures from what the customer did to the moment the result shows. Measures are kept in the
 * session storage, so they cross screens and reloads; none is longer than a minute.
 */
export class UserTimingService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  @OnInit()
  async tidyUp(): Promise<void> {
    await afterPaintOrIdle();
    this.removeStaleMeasures();
  }

  removeStaleMeasures(): void {
    this.attempt('Cannot remove outdated measures', () => {
      for (const key of Object.keys(sessionStorage).filter((name) => name.startsWith(KEY_PREFIX))) {
        const measure = parse(sessionStorage.getItem(key));
        if (measure && Date.now() - measure.startTime <= MAX_DURATION) continue;
        sessionStorage.removeItem(key);
        this.gLogger.info(TAG, `Removing ${measure ? 'outdated' : 'corrupted'} key ${key}`);
      }
    });
  }

  startMeasure(name: UserTimingMeasure, payload: Record<string, unknown> = {}, startTime = Date.now()): void {
    this.attempt(`Cannot start measure ${name}`, () => {
      sessionStorage.setItem(KEY_PREFIX + name, JSON.stringify({ startTime, payload }));
    });
  }

  /** Publishes the measure; one that was not started, or too long ago, is none. */
  stopMeasure(name: UserTimingMeasure, payload: Record<string, unknown> = {}): void {
    this.attempt(`Cannot stop measure ${name}`, () => {
      const measure = parse(sessionStorage.getItem(KEY_PREFIX + name));
      if (!measure) return;
      const duration = Date.now() - measure.startTime;
      if (duration < 0 || duration > MAX_DURATION) return;

      performance.measure(name, { start: Math.max(0, performance.now() - duration), duration });
      void this.gEvents.trigger(UserTimingMeasuredEvent, {
        tag: name,
        duration,
        payload: { ...measure.payload, ...payload },
      });
      sessionStorage.removeItem(KEY_PREFIX + name);
      this.gLogger.info(TAG, `${name} -> ${duration}ms`);
    });
  }

  cancelMeasure(name: UserTimingMeasure): void {
    this.gLogger.info(TAG, `Cancel measure ${name}`);
    this.attempt(`Cannot cancel measure ${name}`, () => sessionStorage.removeItem(KEY_PREFIX + name));
  }

  /** The customer was sent back to an earlier step of the checkout. */
  resetAllCartNavigationTimingMeasure(): void {
    CHECKOUT_MOVES.forEach((name) => this.cancelMeasure(name));
  }

  /** A measure is never worth an error: storage may be full or switched off. */
  private attempt(message: string, work: () => void): void {
    try {
      work();
    } catch (error) {
      this.gLogger.warn(TAG, message, error);
    }
  }
}

function parse(text: string | null): MeasureRecord | null {
  try {
    return text ? (JSON.parse(text) as MeasureRecord) : null;
  } catch {
    return null;
  }
}
