import { Capacitor } from '@capacitor/core';

export enum SwipeDirection {
  UP = 'up',
  DOWN = 'down',
}

/** A gesture's last call comes with its touch event, a scroll by `swipeTo` without one. */
export type SwipeListener = (direction: SwipeDirection, scrollElement: HTMLElement, event?: TouchEvent) => void;

/** A finger that moves less is no swipe. In pixels of the screen */
const SWIPE_THRESHOLD = 40;

type ContentElement = HTMLElement & { getScrollElement(): Promise<HTMLElement> };

/** Tells its listeners about vertical swipes over the scrollable content of a page. */
export class SwipeService {
  private readonly fListeners = new Set<SwipeListener>();
  private fScrollElement: HTMLElement | null = null;
  private fPosition: number | null = null;
  /** Where the finger came down, across the screen. */
  private fStart = 0;
  private fEndDirection: SwipeDirection | null = null;

  /** On iOS the content bounces at its ends, so there swipes are told by the scroll position alone. */
  initialize(): void {
    if (Capacitor.getPlatform() === 'ios') return;
    const options = { capture: true, passive: true };
    document.addEventListener('touchstart', (event) => void this.handleStart(event), options);
    document.addEventListener('touchmove', (event) => this.handleMove(event), options);
    document.addEventListener('touchend', (event) => this.handleEnd(event), options);
  }

  addSwipeListener(listener: SwipeListener): void {
    this.fListeners.add(listener);
  }

  removeSwipeListener(listener: SwipeListener): void {
    this.fListeners.delete(listener);
  }

  /** Scrolls the page content around the target to a position, as if by a swipe. */
  async swipeTo(target: unknown, top: number): Promise<void> {
    const content = contentAround(target);
    if (!content) return;
    const scrollElement = await content.getScrollElement();
    const direction = this.calculateDirection(scrollElement.scrollTop, top);
    scrollElement.scrollTo({ top, behavior: 'smooth' });
    this.tell(direction, scrollElement);
  }

  calculateDirection(from: number, to: number): SwipeDirection {
    return to - from > 0 ? SwipeDirection.DOWN : SwipeDirection.UP;
  }

  private async handleStart({ target, touches }: TouchEvent): Promise<void> {
    const scrollElement = await contentAround(target)?.getScrollElement();
    if (!scrollElement) return;
    const isScrollable = scrollElement.scrollHeight > scrollElement.clientHeight && touches.length > 0;
    this.fScrollElement = isScrollable ? scrollElement : null;
    this.fPosition = isScrollable ? touches[0].screenY : null;
    this.fStart = touches[0]?.screenX ?? 0;
    this.fEndDirection = null;
  }

  private handleMove(event: TouchEvent): void {
    const position = event.touches[0]?.screenY;
    if (!this.fScrollElement || !this.fPosition || !position) return;
    // The next picture of a row says nothing about the page.
    if (Math.abs(event.touches[0].screenX - this.fStart) > Math.abs(position - this.fPosition)) return;
    this.fEndDirection = this.calculateDirection(this.fPosition, position);
    if (Math.abs(position - this.fPosition) < SWIPE_THRESHOLD) return;
    this.fPosition = position;
    this.tell(this.fEndDirection, this.fScrollElement, event);
  }

  private handleEnd(event: TouchEvent): void {
    if (this.fScrollElement && this.fEndDirection) this.tell(this.fEndDirection, this.fScrollElement, event);
    this.fScrollElement = null;
    this.fPosition = null;
    this.fEndDirection = null;
  }

  private tell(...report: Parameters<SwipeListener>): void {
    for (const listener of this.fListeners) listener(...report);
  }
}

function contentAround(target: unknown): ContentElement | null {
  return target instanceof Element ? target.closest<ContentElement>('ion-content') : null;
}
