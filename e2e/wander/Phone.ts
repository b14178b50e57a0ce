import type { Page, Request } from '@playwright/test';
import type { Sandbox } from '../../sandbox';
import type { Span } from '../../sandbox/clock';
import { HOUR } from '../../sandbox/model/time';
import { installNetwork } from './mischief';
import { installPageClock } from './pageClock';
import { darken, hearRecords, look, reach, SIGHTS, watchWindows, type Control, type Screen } from './screen';

/** Seconds after which what lay over a control has mostly gone. */
const SNACKBAR_TIME = 4;

/** The application in the wanderer's hand. Its time and the sandbox's go by together, and only in `wait`. */
export class Phone {
  /** What was touched and typed in this move. */
  touched: string[] = [];
  private readonly fDownloads = new Set<Request>();
  private fHasDownloaded = false;
  /** The page's time. The sandbox's is ahead of it while the customer has another phone in their hand. */
  private fNow: number;
  private fPhotos = 0;

  constructor(
    readonly page: Page,
    private readonly fSandbox: Sandbox,
  ) {
    this.fNow = fSandbox.clock.now();
    page.on('filechooser', (chooser) => {
      this.fPhotos += 1;
      // The platform refuses the same picture twice.
      const buffer = Buffer.from(`${page.url()} ${this.fPhotos}`);
      void chooser
        .setFiles({ name: `zdjecie${this.fPhotos}.png`, mimeType: 'image/png', buffer })
        .catch(() => undefined);
    });
    page.on('request', (request) => {
      if (!['script', 'document'].includes(request.resourceType())) return;
      this.fDownloads.add(request);
      this.fHasDownloaded = true;
    });
    page.on('requestfinished', (request) => this.fDownloads.delete(request));
    page.on('requestfailed', (request) => this.fDownloads.delete(request));
  }

  /** A bank's page, or whatever else the application has opened over itself. */
  get window(): Page | undefined {
    return this.page
      .context()
      .pages()
      .find((page) => page !== this.page && !page.isClosed());
  }

  /** Nothing is painted, unless somebody watches. */
  async start(url: string, isWatched: boolean): Promise<void> {
    await this.page.addInitScript(installPageClock, this.fSandbox.clock.now());
    await this.page.addInitScript(installNetwork);
    await this.page.addInitScript(() =>
      Object.assign(localStorage, { skipSplashScreen: '1', 'rate-app-service-voted': 'true' }),
    );
    if (!isWatched) await this.page.addInitScript(darken);
    await this.page.addInitScript(watchWindows);
    await this.page.addInitScript(hearRecords);
    await this.page.goto(url);
  }

  async restart(): Promise<void> {
    this.fDownloads.clear();
    await this.page.reload();
  }

  /** The application was closed meanwhile. */
  async comeBackAfter(days: number): Promise<void> {
    this.touched.push(`${days} days`);
    this.fSandbox.clock.advance(`${days}d`);
    await this.catchUp();
  }

  /** The customer looks at other things. The application sleeps, and is told when it wakes up. */
  async putAside(span: Span): Promise<void> {
    this.touched.push(span);
    this.fSandbox.clock.advance(span);
    const now = this.fSandbox.clock.now();
    await this.page.evaluate((time) => {
      const show = (isShown: boolean) => {
        Object.defineProperty(document, 'hidden', { value: !isShown, configurable: true });
        document.dispatchEvent(new Event('visibilitychange'));
      };
      show(false);
      window.pageClock.sleep(time);
      show(true);
    }, now - this.fNow);
    this.fNow = now;
  }

  async wait(seconds: number): Promise<Screen> {
    if (this.fSandbox.clock.now() - this.fNow > HOUR) await this.catchUp();
    this.fSandbox.clock.advance(`${seconds}s`);
    await this.pass();
    while (this.fHasDownloaded) {
      this.fHasDownloaded = false;
      await Promise.allSettled([...this.fDownloads].map(async (request) => (await request.response())?.finished()));
      await this.pass();
    }
    const screen = await this.page.evaluate(look, SIGHTS);
    if (screen.hasWindow && !this.window) await this.page.waitForEvent('popup', { timeout: 5000 }).catch(() => null);
    return screen;
  }

  /** False when a finger can't get to it. */
  async tap(control: Control, { twice = false } = {}): Promise<boolean> {
    const spot = await this.page.evaluate(reach, control.index);
    if (typeof spot === 'string') {
      this.touched.push(`("${control.name}" lies under ${spot})`);
      return this.wait(SNACKBAR_TIME).then(() => false);
    }
    this.touched.push(`"${control.name}"${twice ? ' twice' : ''}`);
    // Both before the page can draw anything, which is the worst that a finger can do.
    if (twice) await this.page.evaluate((at) => [0, 1].forEach(() => window.controls[at].click()), control.index);
    else await this.page.touchscreen.tap(spot.x, spot.y);
    return true;
  }

  async type(field: Control, text: string): Promise<void> {
    if (typeof (await this.page.evaluate(reach, field.index)) === 'string') return;
    this.touched.push(`${field.name}: ${text}`);
    await this.page.evaluate((at) => {
      window.controls[at].focus();
      (window.controls[at] as HTMLInputElement).select();
    }, field.index);
    await this.page.keyboard.insertText(text);
  }

  async goBack(): Promise<void> {
    await this.page.evaluate(() => window._korvo_backButton?.());
  }

  /** As a link from outside does. */
  async open(link: string): Promise<void> {
    this.touched.push(link);
    await this.page.evaluate((url) => void window._korvo_deepLink?.(url), link);
  }

  /** For the picture of a failure, if the page is still there. */
  async lightUp(): Promise<void> {
    await this.page.evaluate(() => void (document.adoptedStyleSheets = [])).catch(() => undefined);
  }

  private async catchUp(): Promise<void> {
    this.fNow = this.fSandbox.clock.now();
    await this.page.evaluate((now) => sessionStorage.setItem('pageClock', String(now)), this.fNow);
    await this.restart();
  }

  private async pass(): Promise<void> {
    const now = this.fSandbox.clock.now();
    const time = now - this.fNow;
    this.fNow = now;
    await this.page.evaluate((milliseconds) => window.pageClock.pass(milliseconds), time);
  }
}
