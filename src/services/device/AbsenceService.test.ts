import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { App } from '@/framework/device/plugins';
import { FrontStartupEvent, LongAbsenceEvent } from '@/framework/events/appEvents';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { AbsenceService } from './AbsenceService';
import { Device } from './identifiers';

vi.mock('@/framework/device/plugins', () => ({ App: { addListener: vi.fn() } }));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each([
  ['a look at another application', '2026-03-16T10:00', '2026-03-16T10:29', 0],
  ['a return after half an hour', '2026-03-16T10:00', '2026-03-16T10:30', 1],
  ['a short look over midnight', '2026-03-16T23:58', '2026-03-17T00:01', 1],
])('%s', async (_, left, back, times) => {
  const container = new Container();
  container.bind(Korvo.Events, Events);
  container.bind(Device.AbsenceService, AbsenceService);
  container.flushQueue();
  const events = container.get(Korvo.Events);
  const onReturn = vi.fn();
  events.on(LongAbsenceEvent, onReturn);
  await events.trigger(FrontStartupEvent);
  const listeners = Object.fromEntries(vi.mocked(App.addListener).mock.calls as unknown as [string, () => void][]);
  vi.setSystemTime(new Date(left));
  listeners.pause();
  vi.setSystemTime(new Date(back));
  listeners.resume();
  listeners.resume();
  expect(onReturn).toHaveBeenCalledTimes(times);
});
