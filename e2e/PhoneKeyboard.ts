import type { Page } from '@playwright/test';
import { refusal } from './refusal';

/** Android draws pages below its bars and its keyboard from this version on. */
const EDGE_TO_EDGE_SDK = 35;

type Tell = (event: string, data?: object) => Promise<unknown>;

/** The phone's keyboard. A page becomes lower for it, except on a newer Android: there it lies over the page. */
export class PhoneKeyboard {
  private fPageHeight = 0;

  constructor(
    private readonly fPage: Page,
    private readonly fTell: Tell,
    /** None on an iPhone. */
    private readonly fAndroidVersion: () => number | undefined,
  ) {}

  readonly calls = {
    // Only an iPhone has a bar above its keyboard.
    setAccessoryBarVisible: () => (this.fAndroidVersion() ? refusal('UNIMPLEMENTED', 'not implemented') : null),
  };

  async open(height = 300): Promise<void> {
    const data = { keyboardHeight: height };
    await this.tell('keyboardWillShow', data);
    if ((this.fAndroidVersion() ?? 0) >= EDGE_TO_EDGE_SDK) await this.fPage.evaluate(coverPage, height);
    else await this.resizePage(-height);
    await this.tell('keyboardDidShow', data);
  }

  async close(): Promise<void> {
    await this.tell('keyboardWillHide');
    if (this.fPageHeight) await this.resizePage(0);
    await this.fPage.evaluate(() => document.querySelector('#phone-keyboard')?.remove());
    await this.tell('keyboardDidHide');
  }

  /** The window hears it first. */
  private async tell(name: string, data?: { keyboardHeight: number }): Promise<void> {
    await this.fPage.evaluate(([event, details]) => window.dispatchEvent(Object.assign(new Event(event), details)), [
      name,
      data,
    ] as const);
    await this.fTell(name, data);
  }

  private async resizePage(change: number): Promise<void> {
    const { width, height } = this.fPage.viewportSize()!;
    this.fPageHeight ||= height;
    await this.fPage.setViewportSize({ width, height: this.fPageHeight + change });
    if (!change) this.fPageHeight = 0;
  }
}

/** Outside the page's own content, so whatever lies below can be neither seen nor tapped. */
function coverPage(height: number): void {
  const style = `position:fixed;inset:auto 0 0;z-index:2147483647;height:${height}px;background:#c9ced6`;
  document.documentElement.append(Object.assign(document.createElement('div'), { id: 'phone-keyboard', style }));
}
