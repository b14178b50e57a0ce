import type { Page, Request } from '@playwright/test';
import type { Sandbox } from '../../sandbox';
import { installNetwork } from './mischief';
import { installPageClock } from './pageClock';
import { darken, look, reach, SIGHTS, watchWindows, type Control, type Screen } from './screen';

/** Seconds after which what lay over a control has mostly gone. */
const SNACKBAR_TIME = 4;

/** The application in the wanderer's hand. Its time and the sandbox's go by together, and only in `wait`. */
export class Phone {
  /** What was touched and typed in this move. */
  touched: string[] = [];
  private readonly fDownloads = new Set<Request>();
  private fHasDownloaded = false;

  constructor(
    readonly page: Page,
    private readonly fSandbox: Sandbox,
  ) {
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
    await this.page.goto(url);
  }

  async restart(): Promise<void> {
    this.fDownloads.clear();
    await this.page.reload();
  }

  async wait(seconds: number): Promise<Screen> {
    this.fSandbox.clock.advance(`${seconds}s`);
    await this.pass(seconds);
    while (this.fHasDownloaded) {
      this.fHasDownloaded = false;
      await Promise.allSettled([...this.fDownloads].map(async (request) => (await request.response())?.finished()));
      await this.pass(0);
    }
    const screen = await this.page.evaluate(look, SIGHTS);
    if (screen.hasWindow && !this.window) await this.page.waitForEvent('popup', { timeout: 5000 }).catch(() => null);
    return screen;
  }

  /** False when a finger can't get to it. */
  async tap(control: Control, { twice = false } = {}): Promise<boolean> {
    const spot = await this.page.evaluate(reach, control.index);
    this.touched.push(spot ? `"${control.name}"${twice ? ' twice' : ''}` : `(covered: ${control.name})`);
    if (!spot) return this.wait(SNACKBAR_TIME).then(() => false);
    // Both before the page can draw anything, which is the worst that a finger can do.
    if (twice) await this.page.evaluate((at) => [0, 1].forEach(() => window.controls[at].click()), control.index);
    else await this.page.touchscreen.tap(spot.x, spot.y);
    return true;
  }

  async type(field: Control, text: string): Promise<void> {
    if (!(await this.page.evaluate(reach, field.index))) return;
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

  private pass(seconds: number): Promise<void> {
    return this.page.evaluate((time) => window.pageClock.pass(time), seconds * 1000);
  }
}
