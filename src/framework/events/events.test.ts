/*
 * Checks the event bus, the method annotations and the delayed first showing against a real
 * container. Before each test a fresh container gets a mock logger and a real `Events`, and is
 * flushed, so that a later flush deals only with what the test itself binds. Time is faked:
 * nothing that waits on a timer happens until the test advances the clock. The bus is driven
 * directly first, then through services whose annotated methods write into a list that shows which
 * ran, and in which order.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { Container, createServiceIdentifier } from '@/framework/ioc';
import { Debounce } from './Debounce';
import { Delayed } from './Delayed';
import { Events } from './Events';
import { FirstShowVisibility } from './FirstShowVisibility';
import { OnDispose } from './OnDispose';
import { OnEvent } from './OnEvent';
import { OnInit } from './OnInit';

class GreetingEvent {
  name!: string;
  isLoud = false;
}

const logger = { error: vi.fn(), debug: vi.fn(), info: vi.fn(), warn: vi.fn() };
let container: Container;
let events: Events;

beforeEach(() => {
  vi.useFakeTimers();
  // The mock logger is shared by the whole module, so its recorded calls must be wiped, or the
  // counts below would include those of earlier tests.
  vi.clearAllMocks();
  container = new Container();
  container.bindMock(Korvo.Logger, logger);
  container.bind(Korvo.Events, Events);
  container.flushQueue();
  events = container.get(Korvo.Events);
});
afterEach(() => vi.useRealTimers());

describe('Events', () => {
  it('gives each handler its own event and waits for all', async () => {
    const seen: unknown[] = [];
    events.on(GreetingEvent, async (event, { uid }) => {
      seen.push({ ...event }, uid);
      // The record above holds a copy, so this change could show only in what the second handler
      // receives; it still sees `Ala`.
      event.name = 'changed';
      await new Promise((resolve) => setTimeout(resolve, 20));
      seen.push('done');
    });
    events.on(GreetingEvent, (event, { uid }) => void seen.push({ ...event }, uid));
    const trigger = events.trigger(GreetingEvent, { name: 'Ala' }, { uuid: 'u1' });
    // The clock has to move before the trigger is awaited: its promise waits for the 20 ms timer,
    // which nothing else would fire.
    await vi.advanceTimersByTimeAsync(20);
    expect(await trigger).toBe(2);
    expect(seen).toEqual([{ name: 'Ala', isLoud: false }, 'u1', { name: 'Ala', isLoud: false }, 'u1', 'done']);
  });

  it('calls the handlers after a failing one, then fails', async () => {
    const later = vi.fn();
    events.on(GreetingEvent, () => {
      throw new Error('broken handler');
    });
    events.on(GreetingEvent, later);
    await expect(events.trigger(GreetingEvent)).rejects.toThrow('broken handler');
    expect(later).toHaveBeenCalled();
  });

  it('logs each handler that fails, whether or not its publisher waits', async () => {
    events.on(GreetingEvent, () => Promise.reject(new Error('first')));
    events.on(GreetingEvent, () => Promise.reject(new Error('second')));
    await events.trigger(GreetingEvent).catch(() => undefined);
    void events.trigger(GreetingEvent);
    await vi.advanceTimersByTimeAsync(0);
    // The third argument of each call is the stack, from which the pattern takes the message; two
    // triggers with two failing handlers give four entries.
    const told = logger.error.mock.calls.map(([, , stack]) => /first|second/.exec(String(stack))?.[0]);
    expect(told).toEqual(['first', 'second', 'first', 'second']);
  });

  it('publishes without failing, also when the payload cannot be worked out', () => {
    const heard = vi.fn();
    events.on(GreetingEvent, heard);
    // The payload function throws while parsing, so this call accounts for the one logged error
    // and the next for the one event heard.
    events.publish(GreetingEvent, () => ({ name: JSON.parse('{') as string }));
    events.publish(GreetingEvent, () => ({ name: 'Ala' }));
    expect(heard).toHaveBeenCalledOnce();
    expect(logger.error).toHaveBeenCalledOnce();
  });

  it('lets a service that arrives late hear the last lasting event, and no other', async () => {
    class OpenedEvent extends GreetingEvent {
      static readonly isLasting = true;
    }
    const heard: string[] = [];
    class Latecomer {
      @OnEvent(OpenedEvent)
      @OnEvent(GreetingEvent)
      listen({ name }: GreetingEvent) {
        heard.push(name);
      }
    }
    events.publish(OpenedEvent, { name: 'first' });
    events.publish(OpenedEvent, { name: 'last' });
    events.publish(GreetingEvent, { name: 'passing' });
    // The expansion flushes at once, which makes the subscriptions and their catch-up. Of the two
    // lasting events the later one is delivered; `passing` isn't lasting and is lost to a
    // latecomer.
    container.expand((target) => target.bind(Latecomer));
    await vi.advanceTimersByTimeAsync(0);
    expect(heard).toEqual(['last']);
  });

  it('keeps unheard events of a kept kind for the first service, in their order and once', async () => {
    class TappedEvent extends GreetingEvent {
      static readonly isKept = true;
    }
    class SeenEvent extends TappedEvent {}
    const heard: string[] = [];
    class Tracker {
      @OnEvent(TappedEvent)
      @OnEvent(SeenEvent)
      listen({ name }: GreetingEvent) {
        heard.push(name);
      }
    }
    events.publish(SeenEvent, { name: 'first' });
    events.publish(TappedEvent, { name: 'second' });
    events.publish(SeenEvent, { name: 'third' });
    // The method has a subscription for each type, yet the calls follow the order of publishing;
    // replaying type by type would have put `first` and `third` side by side.
    container.expand((target) => target.bind(Tracker));
    await vi.advanceTimersByTimeAsync(0);
    // An anonymous subclass is a key of its own, so a second service arrives with the inherited
    // annotations. It writes into the same list, which must not grow.
    container.expand((target) => target.bind(class extends Tracker {}));
    await vi.advanceTimersByTimeAsync(0);
    expect(heard).toEqual(['first', 'second', 'third']);
  });

  it('notes who took how long once diagnostics are on', async () => {
    const listener = { className: 'Guest', methodName: 'greet' };
    events.on(GreetingEvent, () => new Promise((resolve) => setTimeout(resolve, 20)), listener);
    // Published before diagnostics are on, so it leaves no record: the list below has to hold
    // exactly one event.
    events.publish(GreetingEvent);
    events.enableDiagnostics();
    events.publish(GreetingEvent);
    await vi.advanceTimersByTimeAsync(20);
    expect(events.events).toMatchObject([{ listeners: 1, listenersDetails: [{ ...listener, duration: 20 }] }]);
  });

  it('waits for the next event, but not for ever', async () => {
    const next = events.waitFor(GreetingEvent);
    void events.trigger(GreetingEvent, { name: 'Ala' });
    expect(await next).toMatchObject({ name: 'Ala' });

    // The expectation is attached before the clock moves; otherwise the promise would reject with
    // nobody handling it yet.
    const missed = expect(events.waitFor(GreetingEvent)).rejects.toThrow('Waiting for event timeout - GreetingEvent');
    await vi.advanceTimersByTimeAsync(10_000);
    await missed;
    expect(await events.trigger(GreetingEvent)).toBe(0);
  });

  it('refuses to end a subscription twice', () => {
    const subscription = events.on(GreetingEvent, () => undefined);
    events.off(subscription);
    expect(() => events.off(subscription)).toThrow('Trying to unbind event that was not bound.');
  });
});

describe('method annotations', () => {
  interface Guest {
    calls: string[];
    later(text: string): void;
    typed(text: string): void;
  }
  const GuestService = createServiceIdentifier<Guest>('Test:GuestService');

  class FriendlyGuest implements Guest {
    calls: string[] = [];

    @OnInit() async start() {
      this.calls.push('start');
      throw new Error('no database');
    }
    @OnEvent(GreetingEvent) greet({ name }: GreetingEvent) {
      this.calls.push(`greet ${name}`);
    }
    @Delayed(50) later(text: string) {
      this.calls.push(text);
    }
    @Debounce(50) typed(text: string) {
      this.calls.push(text);
    }
    @OnDispose() leave() {
      this.calls.push('leave');
    }
  }

  it('live from the flush to the disposal, once each, also after the service is bound again', async () => {
    container.bind(GuestService, FriendlyGuest);
    const guest = container.get(GuestService);
    // `get` creates the object, but its annotations come to life only in the flush, so `start`
    // hasn't run.
    expect(guest.calls).toEqual([]);
    container.flushQueue();
    // Binding again ends the annotations, which calls `leave`, while the object itself stays; the
    // next flush starts it a second time.
    container.bind(GuestService, FriendlyGuest);
    container.flushQueue();
    expect(guest.calls.splice(0)).toEqual(['start', 'leave', 'start']);

    await events.trigger(GreetingEvent, { name: 'Ala' });
    guest.later('later');
    expect(guest.calls).toEqual(['greet Ala']);
    await vi.advanceTimersByTimeAsync(50);
    expect(guest.calls).toEqual(['greet Ala', 'later']);

    guest.typed('T');
    await vi.advanceTimersByTimeAsync(49);
    // The second call at 49 ms restarts the wait: at 98 ms nothing has run, at 99 ms `TV` does and
    // `T` is dropped.
    guest.typed('TV');
    await vi.advanceTimersByTimeAsync(49);
    expect(guest.calls).toEqual(['greet Ala', 'later']);
    await vi.advanceTimersByTimeAsync(1);
    expect(guest.calls).toEqual(['greet Ala', 'later', 'TV']);

    container.dispose();
    expect(await events.trigger(GreetingEvent, { name: 'Ola' })).toBe(0);
    expect(guest.calls.at(-1)).toBe('leave');
  });

  it('a service that cannot start keeps no other from starting', async () => {
    container.bind(GuestService, FriendlyGuest);
    container.flushQueue();
    await vi.advanceTimersByTimeAsync(0);
    expect(logger.error).toHaveBeenCalledWith('GuestService::start', expect.any(Error));
  });

  it('are named in the log by the service, whose class has no name in a build', async () => {
    container.bind(
      GuestService,
      class extends FriendlyGuest {
        /**
         * Carries no annotation itself; the subscription inherited from the base finds the method
         * by name and so calls this one.
         */
        override greet() {
          throw new Error('no greeting');
        }
      },
    );
    container.flushQueue();
    events.publish(GreetingEvent);
    await vi.advanceTimersByTimeAsync(0);
    expect(logger.error).toHaveBeenCalledWith(
      'Events',
      'AsyncCatch intercepted error:',
      expect.stringContaining('no greeting'),
      'GuestService.greet',
    );
  });
});

describe('FirstShowVisibility', () => {
  it('renders a moment before the first showing, and shows at once afterwards', () => {
    const visibility = new FirstShowVisibility();
    visibility.show();
    expect(visibility).toMatchObject({ isRendered: true, isVisible: false });
    vi.advanceTimersByTime(500);
    expect(visibility.isVisible).toBe(true);
    visibility.hide();
    visibility.show();
    expect(visibility.isVisible).toBe(true);
  });

  it('stays hidden when it was hidden before the first showing', () => {
    const visibility = new FirstShowVisibility();
    visibility.show();
    // Clears the pending timer, which would otherwise show it at 500 ms; the rendering isn't
    // undone.
    visibility.hide();
    vi.advanceTimersByTime(500);
    expect(visibility).toMatchObject({ isRendered: true, isVisible: false });
  });
});
