import { Capacitor } from '@capacitor/core';
import { Device, type DeviceInfo } from '@capacitor/device';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { Device as DeviceServices } from '@/services/device/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { AlertService } from './AlertService';
import { AriaHelper } from './AriaHelper';
import { ClientService } from './ClientService';
import { UIAlertType } from './enums';
import { ShowAlertEvent } from './events';
import { UI } from './identifiers';
import { MissingClickHelper } from './MissingClickHelper';
import { SnackbarService } from './SnackbarService';
import { SwipeDirection, SwipeService } from './SwipeService';

vi.mock('@capacitor/device', () => ({ Device: { getInfo: vi.fn() } }));

const on = (platform: string) => vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);

beforeEach(() => {
  document.body.innerHTML = '';
});

describe('SnackbarService', () => {
  it('shows the newest message alone, for its own time or five seconds', () => {
    vi.useFakeTimers();
    const service = new SnackbarService();
    const shown = () => service.state.snackbars.map(({ id, props }) => `${id} ${props.message}`);

    service.error({ message: 'a' });
    service.success({ message: 'b', timeout: 0 });
    expect(shown()).toEqual(['2 b']);
    vi.advanceTimersByTime(4999);
    expect(shown()).toEqual(['2 b']);
    vi.advanceTimersByTime(1);
    service.info({ message: 'c', timeout: 100 });
    expect(shown()).toEqual(['3 c']);
    vi.advanceTimersByTime(100);
    expect(shown()).toEqual([]);

    service.success({ message: 'saved' });
    service.retract();
    expect(shown()).toEqual(['4 saved']);
    service.error({ message: 'refused' });
    service.retract();
    expect(shown()).toEqual([]);

    service.info({ message: 'logged out', explainsErrors: true });
    service.error({ message: 'not saved' });
    expect(shown()).toEqual(['6 logged out']);
    service.retract();
    service.error({ message: 'still not saved' });
    expect(shown()).toEqual(['7 still not saved']);
    vi.useRealTimers();
  });

  it('waits under the focus, and keeps a link for whoever listens to the screen', () => {
    vi.useFakeTimers();
    const container = new Container();
    const screenReader = { isEnabled: false };
    container.bindMock(DeviceServices.ScreenReaderService, screenReader);
    const service = container.resolve(SnackbarService);
    const undo = { message: 'removed', link: 'Cofnij' };

    service.success(undo);
    vi.advanceTimersByTime(4000);
    service.pause(1);
    vi.advanceTimersByTime(60_000);
    expect(service.state.snackbars).toHaveLength(1);
    service.resume(1);
    vi.advanceTimersByTime(999);
    expect(service.state.snackbars).toHaveLength(1);
    vi.advanceTimersByTime(1);
    expect(service.state.snackbars).toHaveLength(0);

    screenReader.isEnabled = true;
    service.success(undo);
    vi.advanceTimersByTime(600_000);
    expect(service.state.snackbars).toHaveLength(1);
    service.success({ message: 'added' });
    vi.advanceTimersByTime(5000);
    expect(service.state.snackbars).toHaveLength(0);
    vi.useRealTimers();
  });
});

describe('AlertService', () => {
  it('shows an alert at once, or keeps it for a screen until that is in front', async () => {
    const container = new Container();
    const stored = new Map<string, unknown>();
    const route = { name: 'Home:HomePage' };
    container.bind(Korvo.Events, Events);
    container.bindMock(Korvo.Logger, {});
    container.bindMock(Korvo.AppService, { phase: 'FRONT_READY' });
    container.bindMock(Korvo.TranslationService, { translate: (key: string) => `„${key}”` });
    container.bindMock(Korvo.UserStorage, {
      get: <T>(key: string) => (stored.get(key) ?? null) as T | null,
      set: (key: string, value: unknown) => void stored.set(key, value),
    });
    container.bindMock(Navigation.Router, { currentRoute: route as never });
    const snackbars = { error: vi.fn(), success: vi.fn() };
    container.bindMock(UI.SnackbarService, snackbars);
    const service = container.resolve(AlertService);
    const shown: unknown[] = [];
    container.get(Korvo.Events).on(ShowAlertEvent, ({ message, type, headline }) => {
      shown.push([message, type, headline]);
    });

    service.error('Cart.error');
    service.success('Cart.saved', 'Checkout:Cart', 'Koszyk');
    expect(shown).toEqual([['„Cart.error”', UIAlertType.ERROR, null]]);
    expect(snackbars.error).toHaveBeenCalledExactlyOnceWith({ message: '„Cart.error”' });
    void service.announce('Cart.alert', UIAlertType.ERROR);
    expect(snackbars.error).toHaveBeenCalledOnce();
    shown.pop();

    service.routerMessage();
    await vi.waitFor(() => expect(stored.size).toBe(1));
    expect(shown).toHaveLength(1);
    route.name = 'Checkout:Cart';
    service.routerMessage();
    await vi.waitFor(() => expect(shown).toHaveLength(2));
    expect(shown[1]).toEqual(['„Cart.saved”', UIAlertType.SUCCESS, null]);
    service.routerMessage();
    await new Promise((resolve) => setTimeout(resolve));
    expect(shown).toHaveLength(2);
  });
});

describe('ClientService', () => {
  const create = () => {
    const container = new Container();
    const stored = new Map<string, string>();
    container.bind(Korvo.Events, Events);
    container.bindMock(Korvo.Logger, {});
    container.bindMock(Korvo.UserStorage, { setAsPlain: (key, value) => void stored.set(key, value) });
    return { service: container.resolve(ClientService), stored };
  };

  it.each([
    [767, 'IS_MOBILE'],
    [768, 'IS_TABLET'],
    [1023, 'IS_TABLET'],
    [1024, 'IS_DESKTOP'],
  ])('takes a window of %i pixels for %s', (width, device) => {
    vi.spyOn(window, 'innerWidth', 'get').mockReturnValue(width);
    const { service } = create();
    service.handleResize();
    expect(service.state.device).toBe(device);
  });

  it('switches the dark theme for styles and page scripts', () => {
    const { service, stored } = create();
    service.toggleDarkTheme(true);
    expect([document.documentElement.className, stored.get('isDarkMode')]).toEqual(['dark', 'y']);
    service.toggleDarkTheme(false);
    expect([document.documentElement.className, stored.get('isDarkMode')]).toEqual(['', 'n']);
  });
});

describe('SwipeService', () => {
  const touch = (type: string, screenY?: number, screenX = 0) =>
    Object.assign(new Event(type, { bubbles: true }), { touches: screenY === undefined ? [] : [{ screenX, screenY }] });

  it('tells the direction once for each distance, and never sideways or on a page that fits the screen', async () => {
    on('android');
    document.body.innerHTML = '<ion-content><p></p></ion-content>';
    const content = document.querySelector('ion-content')!;
    const scrollElement = { scrollHeight: 2000, clientHeight: 500 };
    Object.assign(content, { getScrollElement: async () => scrollElement });
    const service = new SwipeService();
    const swipes: SwipeDirection[] = [];
    service.addSwipeListener((direction) => swipes.push(direction));
    service.initialize();
    const swipe = async (...positions: number[]) => {
      const target = document.querySelector('p')!;
      target.dispatchEvent(touch('touchstart', positions[0]));
      await Promise.resolve().then(() => undefined);
      for (const position of positions.slice(1)) target.dispatchEvent(touch('touchmove', position));
      target.dispatchEvent(touch('touchend'));
    };

    await swipe(100, 110, 120, 150, 160);
    expect(swipes).toEqual([SwipeDirection.DOWN, SwipeDirection.DOWN]);
    await swipe(300, 290);
    expect(swipes.at(-1)).toBe(SwipeDirection.UP);
    const picture = document.querySelector('p')!;
    picture.dispatchEvent(touch('touchstart', 100, 300));
    await Promise.resolve().then(() => undefined);
    picture.dispatchEvent(touch('touchmove', 145, 200));
    picture.dispatchEvent(touch('touchend'));
    scrollElement.scrollHeight = 500;
    await swipe(100, 400);
    expect(swipes).toHaveLength(3);
  });
});

describe('MissingClickHelper', () => {
  const start = async (info: Partial<DeviceInfo> = { androidSDKVersion: 34 }) => {
    on('android');
    vi.mocked(Device.getInfo).mockResolvedValue(info as DeviceInfo);
    document.body.innerHTML = '<button></button><div class="missing-click-helper-disable"><a></a></div>';
    const container = new Container();
    const screenReader = { isEnabled: false };
    container.bindMock(DeviceServices.ScreenReaderService, screenReader);
    const helper = container.resolve(MissingClickHelper);
    await helper.initialize();
    const clicks: string[] = [];
    const count = (event: Event) => clicks.push((event.target as Element).localName);
    document.addEventListener('click', count);
    return {
      clicks,
      useScreenReader: () => {
        screenReader.isEnabled = true;
        return helper.initialize();
      },
      end: () => {
        helper.removeListeners();
        document.removeEventListener('click', count);
      },
    };
  };

  const finger = (target: Element, type: string, clientX = 0, fingers = 1) => {
    const changedTouches = [{ clientX, clientY: 0, identifier: 1 }];
    const touches = Array.from({ length: fingers }, () => changedTouches[0]);
    target.dispatchEvent(
      Object.assign(new Event(type, { bubbles: true, composed: true }), { touches, changedTouches }),
    );
  };

  /** A click as the web view itself raises it; happy-dom marks none as trusted. */
  const webViewClick = (target: Element, detail: number, pointerType: string, cause?: Event, clientX = 0) => {
    const event = new PointerEvent('click', { bubbles: true, cancelable: true, detail, pointerType, clientX });
    Object.defineProperty(event, 'isTrusted', { value: true });
    if (cause) Object.defineProperty(event, 'timeStamp', { value: cause.timeStamp });
    target.dispatchEvent(event);
    return event;
  };

  it('makes a tap one click, and a moving finger none', async () => {
    const { clicks, end } = await start();
    const button = document.querySelector('button')!;
    for (const [distance, expected] of [
      [10, 1],
      [11, 1],
    ]) {
      finger(button, 'touchstart');
      finger(button, 'touchmove', distance);
      finger(button, 'touchend', distance);
      webViewClick(button, 1, 'touch');
      expect(clicks).toHaveLength(expected);
    }
    end();
  });

  describe('without a click of the web view', () => {
    beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date', 'performance'] }));
    afterEach(() => void vi.useRealTimers());

    const tap = async (target: Element) => {
      finger(target, 'touchstart');
      finger(target, 'touchend');
      await vi.runAllTimersAsync();
    };

    it('makes one, also within a component, and swallows that of the web view if it still comes', async () => {
      const { clicks, end } = await start();
      const host = document.body.appendChild(document.createElement('div'));
      const button = host.attachShadow({ mode: 'open' }).appendChild(document.createElement('button'));
      const listener = vi.fn();
      button.addEventListener('click', listener);
      await tap(button);
      webViewClick(document.querySelector('button')!, 1, 'touch');
      expect(listener).toHaveBeenCalledOnce();
      expect(clicks).toHaveLength(1);
      end();
    });

    it('moves the focus first, unless somebody keeps it', async () => {
      const { end } = await start();
      const button = document.querySelector('button')!;
      const field = document.body.appendChild(document.createElement('input'));
      const focused: (Element | null)[] = [];
      button.addEventListener('click', () => focused.push(document.activeElement));
      button.addEventListener('mousedown', (event) => event.preventDefault(), { once: true });
      for (const _ of [1, 2]) {
        field.focus();
        await tap(button);
      }
      expect(focused).toEqual([field, button]);
      field.focus();
      await tap(document.body);
      expect(document.activeElement).toBe(document.body);
      end();
    });

    it('makes none for a finger that stops a scroll, nor for what takes no click', async () => {
      const { clicks, end } = await start();
      const button = document.querySelector('button')!;
      await tap(button);
      expect(clicks.splice(0)).toEqual(['button']);
      document.body.dispatchEvent(new Event('scroll'));
      await tap(button);
      button.disabled = true;
      await tap(button);
      button.disabled = false;
      document.body.inert = true;
      await tap(button);
      document.body.inert = false;
      expect(clicks).toEqual([]);
      await tap(button);
      expect(clicks).toEqual(['button']);
      end();
    });

    it('lets a late one through after what looked like a stop, until the next finger', async () => {
      const { clicks, end } = await start();
      const button = document.querySelector('button')!;
      await tap(button);
      const stop = () => {
        clicks.length = 0;
        document.body.dispatchEvent(new Event('scroll'));
        return tap(button);
      };
      await stop();
      webViewClick(button, 1, 'touch');
      vi.advanceTimersByTime(1);
      webViewClick(button, 1, 'touch');
      expect(clicks).toEqual(['button']);
      await stop();
      finger(button, 'touchstart', 0, 2);
      webViewClick(button, 1, 'touch');
      expect(clicks).toEqual([]);
      end();
    });

    it('makes none for a pen, whose own click has come', async () => {
      const { clicks, end } = await start();
      const button = document.querySelector('button')!;
      finger(button, 'touchstart');
      finger(button, 'touchend');
      webViewClick(button, 1, 'pen');
      await vi.runAllTimersAsync();
      expect(clicks).toEqual(['button']);
      end();
    });

    it('makes none for two fingers, which zoom', async () => {
      const { clicks, end } = await start();
      const button = document.querySelector('button')!;
      finger(button, 'touchstart');
      finger(button, 'touchstart', 0, 2);
      finger(button, 'touchend');
      await vi.runAllTimersAsync();
      expect(clicks).toEqual([]);
      end();
    });
  });

  it('takes each click for that of the finger in its place, though both have lifted by then', async () => {
    const { clicks, end } = await start();
    const first = document.querySelector('button')!;
    const second = document.body.appendChild(document.createElement('input'));
    for (const [target, x] of [
      [first, 0],
      [second, 100],
    ] as const) {
      finger(target, 'touchstart', x);
      finger(target, 'touchend', x);
    }
    webViewClick(first, 1, 'touch');
    // The first has moved the second away.
    webViewClick(document.body, 1, 'touch', undefined, 100);
    await vi.waitFor(() => expect(clicks).toEqual(['button', 'input']));
    end();
  });

  it('leads a click to what was touched while the page scrolled by itself', async () => {
    const { clicks, end } = await start();
    const button = document.querySelector('button')!;
    finger(button, 'touchstart');
    document.body.dispatchEvent(new Event('scroll'));
    finger(button, 'touchstart');
    finger(button, 'touchend');
    webViewClick(document.body, 1, 'touch');
    await vi.waitFor(() => expect(clicks).toEqual(['button']));
    end();
  });

  it('lets the click through of a finger below which the button was drawn anew', async () => {
    const { clicks, end } = await start();
    const button = document.querySelector('button')!;
    const text = button.appendChild(document.createElement('span'));
    finger(text, 'touchstart');
    text.remove();
    finger(text, 'touchend');
    webViewClick(button, 1, 'touch');
    expect(clicks).toEqual(['button']);
    end();
  });

  it('lets a label hand its click on to its field, as a second one of the same moment', async () => {
    const { clicks, end } = await start();
    const label = document.querySelector('button')!;
    finger(label, 'touchstart');
    finger(label, 'touchend');
    const click = webViewClick(label, 1, 'touch');
    webViewClick(document.body, 1, 'touch', click);
    webViewClick(label, 1, 'touch');
    expect(clicks).toEqual(['button', 'body']);
    end();
  });

  it('lets clicks through that no finger made, and those of excluded parts', async () => {
    const { clicks, end } = await start();
    const button = document.querySelector('button')!;
    button.click();
    webViewClick(button, 0, '');
    webViewClick(button, 1, 'mouse');
    webViewClick(document.querySelector('a')!, 1, 'touch');
    expect(clicks).toEqual(['button', 'button', 'button', 'a']);
    end();
  });

  it('leaves older web views and screen readers alone', async () => {
    const old = await start({ androidSDKVersion: 31 });
    webViewClick(document.querySelector('button')!, 1, 'touch');
    expect(old.clicks).toHaveLength(1);
    old.end();

    const { clicks, end, useScreenReader } = await start();
    await useScreenReader();
    webViewClick(document.querySelector('button')!, 1, 'touch');
    expect(clicks).toHaveLength(1);
    end();
  });
});

describe('AriaHelper', () => {
  const section = () => {
    document.body.innerHTML = '<section><a aria-hidden="false" tabindex="3"></a><button></button></section>';
    return document.querySelector('section')!;
  };

  it('brings back what stood before the first of two hidings', () => {
    const helper = new AriaHelper();
    const element = section();
    const event = { target: element, currentTarget: element } as unknown as Event;
    helper.addAriaHidden(event, true);
    helper.addAriaHidden(event, true);
    expect(element.innerHTML).toContain('<a aria-hidden="true" tabindex="-1"');
    helper.restoreAriaHidden(event, true);
    expect(element.innerHTML).toBe(
      '<a aria-hidden="false" tabindex="3"></a><button aria-hidden="" tabindex=""></button>',
    );
  });

  it.each([
    [null, null, 'Brak ocen dla tego produktu'],
    [4, 12, 'Średnia ocena to 4 na podstawie 12 opini. Sprawdź opinie'],
    [4.3, 12, 'Średnia ocena to 4\n      i 3 dziesiątych,\n      na podstawie 12 opini, sprawdź opinie'],
  ])('says a rating of %s from %s', (average, count, text) => {
    expect(new AriaHelper().getAriaLabelTextForRating(average, count)).toBe(text);
  });
});
