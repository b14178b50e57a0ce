/*
 * Runs `UserTimingService` with the real event bus and session storage, and a mocked logger. Each
 * test has a new container, and what the service publishes is gathered in `measured`.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { UserTimingMeasuredEvent } from '../events';
import { UserTimingService } from './UserTimingService';

describe('UserTimingService', () => {
  const measured: UserTimingMeasuredEvent[] = [];
  let container: Container;

  beforeEach(() => {
    // Only the date stands still; timers and promises run as usual.
    vi.useFakeTimers({ toFake: ['Date'] });
    sessionStorage.clear();
    // The list and the session storage outlive a test, so both are emptied before the next.
    measured.length = 0;
    container = new Container();
    container.bindMock(Korvo.Logger, { info: vi.fn(), warn: vi.fn(), error: vi.fn() });
    container.bind(Korvo.Events, Events);
    container.bind(UserTimingService);
    container.get(Korvo.Events).on(UserTimingMeasuredEvent, (event) => void measured.push(event));
  });
  afterEach(() => void vi.useRealTimers());

  it('publishes a measure once, with the payload of its end over that of its start', () => {
    const service = container.get(UserTimingService);
    service.startMeasure('APP_SEARCH', { a: 1, b: 1 });
    // Exactly a minute is still within the limit; the next test goes one millisecond over it.
    vi.setSystemTime(Date.now() + 60_000);
    service.stopMeasure('APP_SEARCH', { b: 2 });
    // Finds nothing, since the first stop removed the record.
    service.stopMeasure('APP_SEARCH');
    expect(measured).toEqual([{ tag: 'APP_SEARCH', duration: 60_000, payload: { a: 1, b: 2 } }]);
  });

  it('drops what took longer than a minute, was cancelled or cannot be read', () => {
    const service = container.get(UserTimingService);
    service.startMeasure('APP_SEARCH', {}, Date.now() - 60_001);
    service.startMeasure('APP_CART_ADD');
    service.cancelMeasure('APP_CART_ADD');
    sessionStorage.setItem('userTiming_APP_LAUNCH_COLD', '{');
    service.stopMeasure('APP_SEARCH');
    service.stopMeasure('APP_CART_ADD');
    service.stopMeasure('APP_LAUNCH_COLD');
    expect(measured).toEqual([]);

    // Two records are left by now: the outdated search, which `stopMeasure` ignores without
    // removing, and the unreadable launch.
    service.removeStaleMeasures();
    expect(sessionStorage).toHaveLength(0);
  });
});
