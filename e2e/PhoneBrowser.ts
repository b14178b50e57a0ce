import type { Page } from '@playwright/test';
import { refusal } from './refusal';

interface BrowserWindow {
  /** An iPhone's first window has none. */
  id?: string;
  page: Page;
  /** How many pages Android's button can go back. */
  depth: number;
  goesBackByPage?: boolean;
  /** The next page is on its way. */
  arrival?: Promise<unknown>;
}

interface Address {
  id?: string;
  url: string;
  activeNativeNavigationForWebview?: boolean;
}

type Tell = (event: string, data: object) => Promise<unknown>;

/**
 * The browser that a phone shows over the application: a window that the application can't reach, and that tells by
 * events where it is. Links with a scheme of their own go to the phone's other applications.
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
    return this.fWindows.at(-1)?.page;
  }

  /** What the application may ask of it. */
  readonly calls = {
    openWebView: async ({ url, activeNativeNavigationForWebview: goesBackByPage }: Address) => {
      const id = this.newId();
      await this.show({ id, page: await this.fApplication.context().newPage(), depth: -1, goesBackByPage }, url);
      return { id };
    },
    open: async ({ url }: Address) => {
      await this.show({ page: await this.fApplication.context().newPage(), depth: -1 }, url);
      return null;
    },
    setUrl: ({ url }: Address) => {
      if (!this.front) return refusal(undefined, 'WebView is not initialized');
      void this.front.goto(url).catch(() => undefined);
      return null;
    },
    close: async ({ id }: Partial<Address> = {}) => {
      const shown = id ? this.fWindows.find((entry) => entry.id === id) : this.fWindows.at(-1);
      // Android brings the application to the front all the same.
      if (!shown) return this.fPlatform === 'ios' ? refusal(undefined, 'WebView is not initialized') : null;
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
    if (!shown.goesBackByPage || shown.depth < 1) return this.close(shown);
    shown.depth -= 2;
    await shown.page.goBack();
  }

  /** The phone has ended the application, and all that it showed. */
  async end(): Promise<void> {
    const windows = this.fWindows;
    this.fWindows = [];
    await Promise.all(windows.map(({ page }) => page.close()));
  }

  private newId = () => `window-${++this.fCount}`;

  private async close(shown: BrowserWindow): Promise<void> {
    if (!this.fWindows.includes(shown)) return;
    this.fWindows = this.fWindows.filter((entry) => entry !== shown);
    await this.fTell('closeEvent', { id: shown.id, url: shown.page.url() });
    // Chromium closes no window whose next page is on its way.
    await shown.arrival;
    await shown.page.close();
  }

  private async show(shown: BrowserWindow, url?: string): Promise<void> {
    const { id, page } = shown;
    if (!this.fIsWatched) {
      this.fIsWatched = true;
      // The application's own web view hands over whatever isn't the application.
      await watchSchemes(this.fApplication, (link) => this.handOver(link));
    }
    this.fWindows.push(shown);
    page.on('close', () => void this.close(shown));
    const tellAddress = (address: string) => {
      if (this.fWindows.includes(shown)) void this.fTell('urlChangeEvent', { id, url: address });
    };
    page.on('framenavigated', (frame) => {
      if (frame !== page.mainFrame() || frame.url() === 'about:blank') return;
      shown.depth++;
      tellAddress(frame.url());
    });
    // An iPhone tells of an address as soon as it is asked for, too.
    page.on('request', (request) => {
      if (!request.isNavigationRequest() || request.frame() !== page.mainFrame()) return;
      shown.arrival = page.waitForEvent('framenavigated', { timeout: 1000 }).catch(() => undefined);
      if (this.fPlatform === 'ios') tellAddress(request.url());
    });
    page.on('popup', (popup) => void this.show({ id: this.newId(), page: popup, depth: 0 }));
    await watchSchemes(page, (link) => {
      // An iPhone's browser opens only what the application names in its project, which is nothing.
      const opened = this.fPlatform === 'android' && this.handOver(link);
      void this.fTell('customSchemeIntercepted', { id, url: link, opened });
      if (!opened) void this.fTell('pageLoadError', { id });
    });
    if (url) void page.goto(url).catch(() => undefined);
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
