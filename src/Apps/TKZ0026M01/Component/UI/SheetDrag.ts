import { Capacitor } from '@capacitor/core';

/** The share of its height, in per cent, by which a sheet is pulled down to close it */
const CLOSING_PERCENTAGE = 25;
/** iOS moves the content by itself when it bounces at an end. In pixels */
const IOS_BOUNCE = 10;

/** A finger that pulls a sheet down, or scrolls what is in it. */
export class SheetDrag {
  isActive = false;
  /** How far the finger is below its start, as a negative number */
  offset = 0;

  private fStart = 0;
  private fHeight = 0;
  private fContentTop = 0;
  private fIsScrolling = false;

  get percentage(): number {
    return (Math.abs(this.offset) / this.fHeight) * 100 || 0;
  }

  get isFarEnough(): boolean {
    return this.percentage >= CLOSING_PERCENTAGE;
  }

  begin({ touches }: TouchEvent, sheet: HTMLElement, content: HTMLElement): void {
    this.isActive = true;
    this.offset = 0;
    this.fStart = touches[0].pageY;
    this.fHeight = sheet.offsetHeight;
    this.fContentTop = content.scrollTop;
    this.fIsScrolling = false;
  }

  /** With the content given, the finger scrolls that first. */
  move(event: TouchEvent, content?: HTMLElement): void {
    if (content && this.isContentMove(content)) return;
    if (content && this.offset !== 0 && event.cancelable) event.preventDefault();
    this.offset = Math.min(0, this.fStart - event.touches[0].pageY);
  }

  end(): void {
    this.isActive = false;
    this.fIsScrolling = false;
  }

  private isContentMove({ scrollTop }: HTMLElement): boolean {
    const isBounce = scrollTop !== 0 && this.fContentTop !== 0 && Math.abs(scrollTop - this.fContentTop) < IOS_BOUNCE;
    if (Capacitor.getPlatform() === 'ios' && isBounce) return true;
    this.fIsScrolling ||= scrollTop !== this.fContentTop;
    return this.fIsScrolling;
  }
}
