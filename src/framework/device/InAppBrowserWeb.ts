import { WebPlugin } from '@capacitor/core';
import type { BrowserPage, InAppBrowserPlugin } from './plugins';

/** Browsers don't tell when a window was closed, so it is looked after at this interval. */
const WATCH_INTERVAL = 500;

type Address = Pick<BrowserPage, 'url' | 'trustedOrigins'>;

/** In a browser the pages open in a window of their own. The shop's pages tell by messages where they are. */
export class InAppBrowserWeb extends WebPlugin implements InAppBrowserPlugin {
  private fWindow: Window | null = null;
  private fTrustedOrigins: string[] = [];
  private fWatch?: ReturnType<typeof setInterval>;

  constructor() {
    super();
    window.addEventListener('message', ({ source, origin, data }: MessageEvent<Message>) => {
      // Any other page could send the customer anywhere.
      if (!this.fWindow || source !== this.fWindow || !this.fTrustedOrigins.includes(origin)) return;
      if (data?.type === 'url-change') this.notifyListeners('urlChangeEvent', { url: data.url });
      if (data?.type === 'close') void this.close();
    });
  }

  async open({ url, trustedOrigins }: Address): Promise<void> {
    this.fWindow?.close();
    const address = new URL(url);
    address.searchParams.set('in-app-browser', 'true');
    this.fTrustedOrigins = trustedOrigins;
    this.fWindow = trustedOrigins.length > 0 ? openWindow(address.href) : openStrangersWindow(address.href);
    clearInterval(this.fWatch);
    this.fWatch = setInterval(() => this.fWindow?.closed && void this.close(), WATCH_INTERVAL);
  }

  openWebView(page: Address): Promise<void> {
    return this.open(page);
  }

  setUrl(page: Address): Promise<void> {
    return this.open(page);
  }

  async close(): Promise<void> {
    clearInterval(this.fWatch);
    this.fWindow?.close();
    this.fWindow = null;
    this.notifyListeners('closeEvent', { url: '' });
  }
}

type Message = { type?: string; url?: string } | null;

function openWindow(address: string): Window {
  const { innerWidth, innerHeight } = window;
  const features = `location=yes,popup=yes,width=${innerWidth},height=${innerHeight}`;
  const opened = window.open(address, '_blank', features);
  if (!opened) throw new Error('The browser allows no further window');
  return opened;
}

/**
 * Its page can't reach this window, and so can't replace the shop by a copy. With "noopener" the browser
 * wouldn't say whether the window opened, nor when it is closed.
 */
function openStrangersWindow(address: string): Window {
  const opened = openWindow('');
  opened.opener = null;
  opened.location.replace(address);
  return opened;
}
