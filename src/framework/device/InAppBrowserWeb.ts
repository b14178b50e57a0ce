import { WebPlugin } from '@capacitor/core';
import type { InAppBrowserPlugin } from './plugins';

/** Browsers don't tell when a window was closed, so it is looked after at this interval. */
const WATCH_INTERVAL = 500;

/** In a browser the pages open in a window of their own. The shop's pages tell by messages where they are. */
export class InAppBrowserWeb extends WebPlugin implements InAppBrowserPlugin {
  private fWindow: Window | null = null;
  private fWatch?: ReturnType<typeof setInterval>;

  constructor() {
    super();
    window.addEventListener('message', ({ source, data }: MessageEvent<{ type?: string; url?: string } | null>) => {
      // Any other window could send the customer anywhere.
      if (!this.fWindow || source !== this.fWindow) return;
      if (data?.type === 'url-change') this.notifyListeners('urlChangeEvent', { url: data.url });
      if (data?.type === 'close') void this.close();
    });
  }

  async open({ url }: { url: string }): Promise<void> {
    this.fWindow?.close();
    const address = new URL(url);
    address.searchParams.set('in-app-browser', 'true');
    const { innerWidth, innerHeight } = window;
    const features = `location=yes,popup=yes,width=${innerWidth},height=${innerHeight}`;
    this.fWindow = window.open(address, '_blank', features);
    if (!this.fWindow) throw new Error('The browser allows no further window');
    clearInterval(this.fWatch);
    this.fWatch = setInterval(() => this.fWindow?.closed && void this.close(), WATCH_INTERVAL);
  }

  openWebView(page: { url: string }): Promise<void> {
    return this.open(page);
  }

  setUrl(page: { url: string }): Promise<void> {
    return this.open(page);
  }

  async close(): Promise<void> {
    clearInterval(this.fWatch);
    this.fWindow?.close();
    this.fWindow = null;
    this.notifyListeners('closeEvent', { url: '' });
  }
}
