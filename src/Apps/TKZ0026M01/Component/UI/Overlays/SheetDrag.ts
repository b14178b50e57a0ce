/** The share of its height, in per cent, by which a sheet is pulled down to close it */
const CLOSING_PERCENTAGE = 25;

/** A finger that pulls a sheet down, unless it scrolls what is in the sheet. */
export class SheetDrag {
  isActive = false;
  /** How far the finger is below its start, as a negative number */
  offset = 0;

  private fStart = { pageX: 0, pageY: 0 };
  private fHeight = 0;
  /** From the element that was touched up to the sheet */
  private fTouched: Element[] = [];
  private fIsScrolling = false;

  get percentage(): number {
    return (Math.abs(this.offset) / this.fHeight) * 100 || 0;
  }

  begin(event: TouchEvent, sheet: HTMLElement): void {
    const path = event.composedPath() as Element[];
    this.fTouched = path.slice(0, path.indexOf(sheet));
    this.fStart = event.touches[0];
    this.fHeight = sheet.offsetHeight;
    this.fIsScrolling = false;
    this.offset = 0;
    this.isActive = true;
  }

  move(event: TouchEvent): void {
    const { pageX, pageY } = event.touches[0];
    const isSideways = Math.abs(pageX - this.fStart.pageX) > Math.abs(pageY - this.fStart.pageY);
    this.fIsScrolling ||= (!this.offset && isSideways) || this.fTouched.some(({ scrollTop }) => scrollTop > 0);
    if (this.fIsScrolling) return;
    if (this.offset && event.cancelable) event.preventDefault();
    this.offset = Math.min(0, this.fStart.pageY - pageY);
  }

  /** Whether the sheet was pulled far enough to close. If not, it goes back. */
  end(): boolean {
    this.isActive = false;
    if (this.percentage >= CLOSING_PERCENTAGE) return true;
    this.offset = 0;
    return false;
  }
}
