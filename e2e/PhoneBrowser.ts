import type { Page } from '@playwright/test';
import { refusal } from './refusal';

interface BrowserWindow {
  id: string;
  page: Page;
  options: Options;
  /** How many pages Android's button can go back. */
  depth: number;
  /** The next page is on its way. */
  arrival?: Promise<unknown>;
  /** An iPhone tells of an address once, when it is asked for. */
  address?: string;
  /** The application has been told of it, as it is at once on a phone. */
  isKnown?: boolean;
}

interface Options {
  handleDownloads?: boolean;
  openBlankTargetInWebView?: boolean;
  activeNativeNavigationForWebview?: boolean;
}

interface Target {
  id?: string;
  url: string;
}

type Tell = (event: string, data: object) => Promise<unknown>;

const CLOSED = refusal(undefined, 'WebView is not initialized');

/**
 * The browser that a phone shows over the application: windows that the application can't reach, and that tell by
 * events where they are. Links with a scheme of their own go to the phone's other applications.
 */
export class PhoneBrowser {
  /** The schemes of the phone's other applications. */
  readonly installed: string[] = [];
  /** The links that have opened one of them. */
  readonly handedOver: string[] = [];

  private fWindows: BrowserWindow[] = [];
  private fCount = 0;
  private fIsWatched = false;

  constructor(
    private readonly fApplication: Page,
    private readonly fPlatform: 'android' | 'ios',
    private readonly fTell: Tell,
  ) {}

  /** What lies over the application. */
  get front(): Page | undefined {
    return this.fWindows.filter(({ isKnown }) => isKnown).at(-1)?.page;
  }

  /** What the application may ask of it. */
  readonly calls = {
    openWebView: async ({ url, ...options }: Options & { url: string }) => {
      const id = await this.show(await this.fApplication.context().newPage(), options, -1);
      const shown = this.find(id)!;
      shown.isKnown = true;
      void shown.page.goto(url).catch(() => undefined);
      return { id };
    },
    setUrl: ({ id, url }: Target) => {
      const shown = this.find(id);
      if (!shown) return CLOSED;
      void shown.page.goto(url).catch(() => undefined);
      return null;
    },
    close: async ({ id }: Partial<Target> = {}) => {
      const shown = this.find(id);
      // Android brings the application to the front all the same.
      if (!shown) return this.fPlatform === 'ios' ? CLOSED : null;
      if (this.fPlatform === 'ios' && shown !== this.fWindows.at(-1))
        throw new Error('An iPhone takes away what lies above, and leaves the page that was to close there, white.');
      await this.close(shown);
      return null;
    },
  };

  /** The customer taps the cross above the page. Nobody asks whether they mean it. */
  async leave(): Promise<void> {
    await this.close(this.fWindows.at(-1)!);
  }

  /** Android's own button. */
  async goBack(): Promise<void> {
    const shown = this.fWindows.at(-1)!;
    if (!shown.options.activeNativeNavigationForWebview || shown.depth < 1) return this.close(shown);
    shown.depth -= 2;
    await shown.page.goBack();
  }

  /** The phone has ended the application, and all that it showed. */
  async end(): Promise<void> {
    const windows = this.fWindows;
    this.fWindows = [];
    await Promise.all(windows.map(({ page }) => page.close()));
  }

  /** The one above without an id. */
  private find(id?: string): BrowserWindow | undefined {
    return id ? this.fWindows.find((entry) => entry.id === id) : this.fWindows.at(-1);
  }

  private async close(shown: BrowserWindow): Promise<void> {
    if (!this.fWindows.includes(shown)) return;
    this.fWindows = this.fWindows.filter((entry) => entry !== shown);
    await this.fTell('closeEvent', { id: shown.id, url: shown.page.url() });
    // Chromium closes no window whose next page is on its way.
    await shown.arrival;
    await shown.page.close();
  }

  private async show(page: Page, options: Options, depth: number): Promise<string> {
    const isIPhone = this.fPlatform === 'ios';
    if (!this.fIsWatched) {
      this.fIsWatched = true;
      // The application's own web view hands over whatever isn't the application.
      await watchSchemes(this.fApplication, (link) => this.handOver(link));
    }
    const id = `window-${++this.fCount}`;
    const shown: BrowserWindow = { id, page, options, depth };
    this.fWindows.push(shown);
    page.on('close', () => void this.close(shown));
    const tellAddress = (url: string) => {
      if (!this.fWindows.includes(shown) || (isIPhone && url === shown.address)) return;
      shown.address = url;
      void this.fTell('urlChangeEvent', { id, url });
    };
    page.on('framenavigated', (frame) => {
      if (frame !== page.mainFrame() || frame.url() === 'about:blank') return;
      shown.depth++;
      tellAddress(frame.url());
    });
    page.on('request', (request) => {
      if (!request.isNavigationRequest() || request.frame() !== page.mainFrame()) return;
      shown.arrival = page.waitForEvent('framenavigated', { timeout: 1000 }).catch(() => undefined);
      if (isIPhone) tellAddress(request.url());
    });
    // An iPhone names the page that stays then, if there is any.
    page.on('requestfailed', (request) => {
      if (isIPhone && request.isNavigationRequest() && request.frame() === page.mainFrame())
        tellAddress(page.url().replace('about:blank', ''));
    });
    // The phone's reader shows it.
    page.on('download', (download) => {
      if (options.handleDownloads)
        void this.fTell('downloadCompleted', { id, sourceUrl: download.url(), handledBy: 'external' });
    });
    page.on('popup', (popup) => void this.showAbove(shown, popup));
    const isWatched = watchSchemes(page, (link) => {
      // An iPhone's browser opens only what the application names in its project, which is nothing.
      const opened = !isIPhone && this.handOver(link);
      void this.fTell('customSchemeIntercepted', { id, url: link, opened });
      if (!opened) void this.fTell('pageLoadError', { id });
    });
    // A window that a page has opened is loading already, and on a busy machine answers only after that.
    if (depth < 0) await isWatched;
    else void isWatched.catch(() => undefined);
    return id;
  }

  private async showAbove({ id: parentId, page, options }: BrowserWindow, popup: Page): Promise<void> {
    if (options.openBlankTargetInWebView) {
      await popup.waitForURL(/^http/);
      await popup.close();
      await page.goto(popup.url());
      return;
    }
    const id = await this.show(popup, options, 0);
    await this.fTell('popupWindowOpened', { id, parentId, url: popup.url(), visible: true });
    const shown = this.find(id);
    if (shown) shown.isKnown = true;
  }

  private handOver(link: string): boolean {
    const scheme = /;scheme=([^;]+)/.exec(link)?.[1] ?? link.split(':')[0];
    const isInstalled = this.installed.includes(scheme);
    if (isInstalled) this.handedOver.push(link);
    return isInstalled;
  }
}

async function watchSchemes(page: Page, open: (link: string) => void): Promise<void> {
  const session = await page.context().newCDPSession(page);
  session.on('Page.frameRequestedNavigation', ({ url }) => {
    if (!/^(https?|about|blob|data|javascript):/.test(url)) open(url);
  });
  await session.send('Page.enable');
}
