import { nextTick } from 'vue';
import { Capacitor } from '@capacitor/core';
import { Device as DevicePlugin } from '@/framework/device/plugins';
import { OnDispose } from '@/framework/events/OnDispose';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { ScreenReaderStateChangedEvent } from '@/services/device/events';
import { Device } from '@/services/device/identifiers';
import type { ScreenReaderService } from '@/services/device/ScreenReaderService';

/** An element with this class, and all inside it, gets the web view's own clicks only. */
export const MISSING_CLICK_DISABLED_CLASS = 'missing-click-helper-disable';

/** A finger that moves farther taps nothing. In pixels */
const MOVEMENT_LIMIT = 10;
/** So long after a finger has lifted, the web view's click counts as lost. In milliseconds */
const PATIENCE = 100;
/** A finger that comes down so soon after a scroll's last step may only stop it. In milliseconds */
const SCROLL_PAUSE = 200;
const LOWEST_ANDROID_SDK = 32;
/** Version 15.0.0 */
const LOWEST_IOS_VERSION = 150_000;
/** The web view makes no click on these. */
const DEAF = '[inert], button:disabled, input:disabled, select:disabled, textarea:disabled';

/** A finger that has come down and hasn't moved. */
interface Tap {
  touch: TouchEvent;
  isExcluded: boolean;
  /** What it touches, and all around that, also within components that keep their parts to themselves. */
  path: EventTarget[];
}

/**
 * Makes each tap one click on what the finger has touched. Newer web views lose the click of a tap now and then, or
 * bring a second one: this one makes up for the first and swallows the second. The web view's own is better, since the
 * focus has moved by then, and it knows when a finger has merely stopped a scroll.
 */
export class MissingClickHelper {
  @inject(Device.ScreenReaderService) readonly gScreenReaderService!: ScreenReaderService;

  private readonly fDisabledQueries = new Set([`.${MISSING_CLICK_DISABLED_CLASS}`]);
  /** The finger is still down. */
  private fTap: Tap | null = null;
  /** Their click is still to come. */
  private readonly fTaps = new Set<Tap>();
  /** The last finger that may merely have stopped a scroll. It has waited in vain, but a late click still counts. */
  private fStop: Tap | null = null;
  private readonly fScrolls = new WeakMap<EventTarget, number>();
  /** When the last click was raised that went on. */
  private fClickedAt = -Infinity;

  /** A screen reader clicks without a touch, so with one the helper stays away. */
  @OnEvent(ScreenReaderStateChangedEvent)
  async initialize(): Promise<void> {
    if (Capacitor.getPlatform() === 'web' || this.gScreenReaderService.isEnabled) {
      this.removeListeners();
      return;
    }
    const { androidSDKVersion = 0, iOSVersion = 0 } = await DevicePlugin.getInfo();
    if (Capacitor.getPlatform() === 'android' && androidSDKVersion < LOWEST_ANDROID_SDK) return;
    if (Capacitor.getPlatform() === 'ios' && iOSVersion < LOWEST_IOS_VERSION) return;
    document.addEventListener('touchstart', this.handleStart, { passive: true });
    document.addEventListener('touchmove', this.handleMove, { passive: true });
    document.addEventListener('touchend', this.handleEnd, { passive: true });
    document.addEventListener('click', this.handleClick, true);
  }

  /** Screens exclude what must get the web view's own clicks, for as long as they show it. */
  addMissingClickDisabledQuery(selector: string): void {
    this.fDisabledQueries.add(selector);
  }

  removeMissingClickDisabledQuery(selector: string): void {
    this.fDisabledQueries.delete(selector);
  }

  @OnDispose()
  removeListeners(): void {
    this.fTap = this.fStop = null;
    this.fTaps.clear();
    document.removeEventListener('touchstart', this.handleStart);
    document.removeEventListener('touchmove', this.handleMove);
    document.removeEventListener('touchend', this.handleEnd);
    document.removeEventListener('click', this.handleClick, true);
  }

  private readonly handleStart = (event: TouchEvent) => {
    const path = event.composedPath();
    this.fStop = null;
    // The keyboard's taps have no finger, and two of them zoom.
    this.fTap = event.touches.length === 1 ? { touch: event, path, isExcluded: this.isExcluded(event) } : null;
    // Pages scroll within a component of the toolkit, which tells nobody outside. Added twice, a listener counts once.
    for (const node of path) {
      if (node instanceof ShadowRoot || node === document) node.addEventListener('scroll', this.handleScroll, true);
    }
  };

  private readonly handleScroll = ({ target, timeStamp }: Event) => {
    this.fScrolls.set(target!, timeStamp);
  };

  private readonly handleMove = ({ touches: [now] }: TouchEvent) => this.follow(now);

  private follow(now: Touch | undefined): void {
    const start = this.fTap?.touch.touches[0];
    if (!start || !now) return;
    const distance = Math.hypot(now.clientX - start.clientX, now.clientY - start.clientY);
    if (distance > MOVEMENT_LIMIT) this.fTap = null;
  }

  private readonly handleEnd = ({ changedTouches: [last] }: TouchEvent) => {
    // Of a quick flick a page may hear only now how far it went.
    this.follow(last);
    const { fTap: tap } = this;
    this.fTap = null;
    if (!tap) return;
    this.fTaps.add(tap);
    this.waitForClick(tap);
  };

  /** A page that was busy hears of the click only afterwards, so it gets the time anew. */
  private waitForClick(tap: Tap): void {
    let halfTime = 0;
    setTimeout(() => (halfTime = Date.now()), PATIENCE / 2);
    setTimeout(() => {
      if (!this.fTaps.has(tap)) return;
      if (Date.now() - halfTime < PATIENCE / 4) {
        this.waitForClick(tap);
        return;
      }
      this.fTaps.delete(tap);
      if (this.isStop(tap)) this.fStop = tap;
      else if (!tap.isExcluded) void makeUpFor(tap);
    }, PATIENCE);
  }

  /** No click comes of a finger that has merely stopped what it touches. */
  private isStop({ touch, path }: Tap): boolean {
    return path.some((node) => touch.timeStamp - (this.fScrolls.get(node) ?? -Infinity) <= SCROLL_PAUSE);
  }

  private readonly handleClick = (event: MouseEvent) => {
    // A label hands its click on to its field, as a second one of the very same moment.
    if (!isTapOfWebView(event) || event.timeStamp === this.fClickedAt) return;
    const tap = this.takeTapOf(event);
    const isMissed = tap && !tap.isExcluded && hasMissed(event, tap);
    if (!isMissed && (tap || this.isExcluded(event))) {
      this.fClickedAt = event.timeStamp;
      return;
    }
    event.preventDefault();
    event.stopImmediatePropagation();
    if (isMissed) void makeUpFor(tap, true);
  };

  /** The one in its place: a busy page may hear of the next finger before the click of the last. */
  private takeTapOf({ clientX, clientY }: MouseEvent): Tap | undefined {
    const distanceTo = ({ touch: { changedTouches } }: Tap) =>
      Math.hypot(changedTouches[0].clientX - clientX, changedTouches[0].clientY - clientY);
    // Nobody hears a finger lift from what has been drawn anew below it: it is still followed then.
    const known = [this.fStop, ...this.fTaps, this.fTap].filter((tap) => tap !== null);
    const [tap] = known.sort((one, other) => distanceTo(one) - distanceTo(other));
    if (!tap) return undefined;
    this.fTaps.delete(tap);
    if (tap === this.fStop) this.fStop = null;
    if (tap === this.fTap) this.fTap = null;
    return tap;
  }

  private isExcluded({ target }: Event): boolean {
    return target instanceof Element && [...this.fDisabledQueries].some((selector) => target.closest(selector));
  }
}

/**
 * Enter and scripts bring clicks without a touch, by which forms are sent and file pickers open; so does a mouse. Only
 * what touches can bring one too many, be it a finger or a pen.
 */
function isTapOfWebView(event: MouseEvent & { pointerType?: string }): boolean {
  return event.isTrusted && event.detail > 0 && event.pointerType !== 'mouse';
}

/**
 * What was touched has moved from below the finger, as when a field is left above it, or something has come over it. The
 * web view itself may choose a button close by.
 */
function hasMissed(event: MouseEvent, { touch, path }: Tap): boolean {
  const [target] = path as Node[];
  if (event.composedPath()[0] === target || !target.isConnected) return false;
  const { clientX, clientY } = touch.changedTouches[0];
  return document.elementFromPoint(clientX, clientY) !== path.find((node) => (node as Node).getRootNode() === document);
}

/** Does what the web view would have done, which may have pressed something else. */
async function makeUpFor({ touch, path }: Tap, isPressed = false): Promise<void> {
  if (path.some((node) => node instanceof Element && node.matches(DEAF))) return;
  const { identifier, radiusX, radiusY, force, clientX, clientY, screenX, screenY } = touch.changedTouches[0];
  const { view } = touch;
  const mouse = { bubbles: true, cancelable: true, composed: true, clientX, clientY, screenX, screenY, view };
  if (isPressed || path[0].dispatchEvent(new MouseEvent('mousedown', mouse))) moveFocus(path);
  // What a field tells as it is left has arrived everywhere.
  await nextTick();
  path[0].dispatchEvent(new MouseEvent('mouseup', mouse));
  path[0].dispatchEvent(
    new PointerEvent('click', {
      ...mouse,
      pointerId: identifier,
      width: radiusX || 1,
      height: radiusY || 1,
      pressure: force || 0,
      pointerType: 'mouse',
      isPrimary: true,
    }),
  );
}

/** To the nearest of them that can have it, else away. */
function moveFocus(path: EventTarget[]): void {
  for (const node of path) {
    if (!(node instanceof HTMLElement)) continue;
    node.focus({ preventScroll: true, focusVisible: false });
    if ((node.getRootNode() as Document | ShadowRoot).activeElement === node) return;
  }
  (document.activeElement as HTMLElement | null)?.blur();
}
