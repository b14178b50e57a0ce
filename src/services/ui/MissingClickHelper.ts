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

/**
 * Makes each tap one click. Newer web views lose the click of a tap now and then, or bring a second one: this one raises
 * the click that doesn't come, and swallows the second. The web view's own is better, since a field is left before it.
 */
export class MissingClickHelper {
  @inject(Device.ScreenReaderService) readonly gScreenReaderService!: ScreenReaderService;

  private readonly fDisabledQueries = new Set([`.${MISSING_CLICK_DISABLED_CLASS}`]);
  private fTouch: TouchEvent | null = null;
  /** What the finger touches, also within a component that keeps its parts to itself. */
  private fTarget: EventTarget | null = null;
  /** A timer for each tap whose click is still to come. */
  private readonly fTaps = new Set<ReturnType<typeof setTimeout>>();
  private fScrolledAt = -Infinity;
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
    this.fTouch = null;
    document.removeEventListener('touchstart', this.handleStart);
    document.removeEventListener('touchmove', this.handleMove);
    document.removeEventListener('touchend', this.handleEnd);
    document.removeEventListener('click', this.handleClick, true);
  }

  private readonly handleStart = (event: TouchEvent) => {
    this.fTouch = this.isExcluded(event) ? null : event;
    const path = event.composedPath();
    this.fTarget = path[0];
    // Pages scroll within a component of the toolkit, which tells nobody outside. Added twice, a listener counts once.
    for (const node of path) {
      if (node instanceof ShadowRoot || node === document) node.addEventListener('scroll', this.handleScroll, true);
    }
  };

  private readonly handleScroll = () => {
    this.fScrolledAt = performance.now();
  };

  private readonly handleMove = ({ touches: [now] }: TouchEvent) => {
    const start = this.fTouch?.touches?.[0];
    if (!start || !now) return;
    const distance = Math.hypot(now.clientX - start.clientX, now.clientY - start.clientY);
    if (distance > MOVEMENT_LIMIT) this.fTouch = null;
  };

  private readonly handleEnd = () => {
    const { fTouch: touch, fTarget: target } = this;
    this.fTouch = null;
    if (!touch) return;
    const tap = setTimeout(() => {
      this.fTaps.delete(tap);
      // No click comes of a finger that has merely stopped a scroll.
      if (touch.timeStamp - this.fScrolledAt > SCROLL_PAUSE) target?.dispatchEvent(clickOf(touch));
    }, PATIENCE);
    this.fTaps.add(tap);
  };

  private readonly handleClick = (event: MouseEvent) => {
    // A label hands its click on to its field, as a second one of the very same moment.
    if (!isTapOfWebView(event) || event.timeStamp === this.fClickedAt) return;
    const [tap] = this.fTaps;
    clearTimeout(tap);
    // Nobody hears a finger lift from what has been drawn anew below it: the touch is still followed then.
    if (this.fTaps.delete(tap) || this.fTouch || this.isExcluded(event)) {
      this.fClickedAt = event.timeStamp;
      return;
    }
    event.preventDefault();
    event.stopImmediatePropagation();
  };

  private isExcluded({ target }: Event): boolean {
    return target instanceof Element && [...this.fDisabledQueries].some((selector) => target.closest(selector));
  }
}

/**
 * Enter and scripts bring clicks without a finger, by which forms are sent and file pickers open; so do a mouse and a
 * pen. Only a finger's click can be one too many.
 */
function isTapOfWebView(event: MouseEvent & { pointerType?: string }): boolean {
  return event.isTrusted && event.detail > 0 && (event.pointerType ?? 'touch') === 'touch';
}

function clickOf({ changedTouches: [touch], view }: TouchEvent): PointerEvent {
  return new PointerEvent('click', {
    bubbles: true,
    cancelable: true,
    composed: true,
    pointerId: touch.identifier,
    width: touch.radiusX || 1,
    height: touch.radiusY || 1,
    pressure: touch.force || 0,
    clientX: touch.clientX,
    clientY: touch.clientY,
    screenX: touch.screenX,
    screenY: touch.screenY,
    pointerType: 'mouse',
    isPrimary: true,
    view,
  });
}
