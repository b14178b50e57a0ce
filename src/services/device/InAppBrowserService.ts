import { Capacitor } from '@capacitor/core';
import { Api } from '@/api/identifiers';
import type { AppService } from '@/framework/app/AppService';
import type { AppConfig } from '@/framework/config/AppConfig';
import { InAppBrowser, type BrowserPage } from '@/framework/device/plugins';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';

type ActionCallback = (() => void) | undefined;

interface InAppBrowserOptions extends Omit<BrowserPage, 'showLoader' | 'allowBlankLinks' | 'trustedOrigins'> {
  allowBlankLinks?: boolean;
  /** Another's page that ends on one of the shop's, which tells how it went. */
  endsInShop?: boolean;
  /** `isAbove` is true for a further window that the page has opened. */
  onUrlChange?: (event: { url: string; isAbove?: boolean; actionCallback: ActionCallback }) => void;
  /** Handed on to `onUrlChange`. */
  actionCallback?: ActionCallback;
  /** The customer closed the browser, or confirmed what it showed. */
  onBrowserClose?: (event: { url: string }) => void;
}

/** An iPhone has no button of its own that goes back. */
const IPHONE_BAR = { toolbarType: 'navigation', showReloadButton: true, backgroundColor: 'white' };

/** Shows pages of the web on top of the application, one at a time. */
export class InAppBrowserService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Api.PaymentConfig) readonly gPaymentConfig!: AppConfig;

  private fIsOpen = false;
  /** The page's window, and above it those that the page has opened. A browser names none. */
  private fWindows: string[] = [];
  /** Of a page that ends in the shop: what it tells by arriving there. */
  private fArrive?: (url: string) => void;
  /** Another page takes its place, as by a link from outside: for its owner that is as if the customer had closed it. */
  private fGiveWay?: () => void;

  get isBrowserOpen(): boolean {
    return this.fIsOpen;
  }

  /** Completes when the browser is open, or couldn't be opened. */
  async openBrowser({
    onUrlChange,
    actionCallback,
    onBrowserClose,
    endsInShop,
    ...options
  }: InAppBrowserOptions): Promise<void> {
    if (this.fIsOpen) {
      const giveWay = endsInShop ? undefined : this.fGiveWay;
      await this.closeBrowser();
      giveWay?.();
    }
    this.fIsOpen = true;
    this.fArrive = endsInShop ? (url) => onUrlChange?.({ url, actionCallback }) : undefined;
    this.fGiveWay = endsInShop ? () => onBrowserClose?.({ url: '' }) : undefined;
    this.fWindows = [];
    let id: string | undefined;
    const handleClose = (event: { id?: string; url: string }) => {
      this.fWindows = this.fWindows.filter((window) => window !== event.id);
      if (event.id !== id) return;
      this.fIsOpen = false;
      onBrowserClose?.(event);
      void InAppBrowser.removeAllListeners();
    };
    try {
      const url = this.preparedUrl(options.url);
      const trustedOrigins = this.trustedOriginsFor(url, endsInShop);
      const { title, ...page } = { allowBlankLinks: false, ...options, url, showLoader: true, trustedOrigins };
      await InAppBrowser.removeAllListeners();
      if (Capacitor.isNativePlatform()) {
        const isAndroid = Capacitor.getPlatform() === 'android';
        // Android tells nobody of a keyboard that closes below another window, and its room would stay empty.
        (document.activeElement as HTMLElement | null)?.blur();
        // Android names the shop's pages as they do themselves, an iPhone none. A stranger's page says whose it is.
        const owner = isAndroid && trustedOrigins.length > 0 ? '' : new URL(url).host;
        const opened = await InAppBrowser.openWebView({
          title: title || owner,
          ...page,
          // A payment page stays below what it opens, since it may not bear to be loaded again.
          openBlankTargetInWebView: !endsInShop,
          // Android's button goes back page by page, and closes only the first.
          activeNativeNavigationForWebview: true,
          // Android's web view shows no document; so the phone's reader does.
          ...(isAndroid ? { enabledSafeBottomMargin: true, handleDownloads: true } : IPHONE_BAR),
        });
        if (opened) this.fWindows = [(id = opened.id)];
        const addresses = new Map<string | undefined, string | undefined>([[id, url]]);
        await InAppBrowser.addListener('popupWindowOpened', (opening) => {
          this.fWindows.push(opening.id);
          addresses.set(opening.id, opening.url);
        });
        // Android's reader shows a document, and the window that was opened for it would stay there, white.
        await InAppBrowser.addListener('downloadCompleted', ({ id: window, sourceUrl, handledBy }) => {
          if (handledBy === 'external' && addresses.get(window) === sourceUrl) void InAppBrowser.close({ id: window });
        });
        await InAppBrowser.addListener('customSchemeIntercepted', (link) => {
          if (endsInShop && !link.opened) void this.openElsewhere(link);
        });
      } else await InAppBrowser.open(page);
      await InAppBrowser.addListener('urlChangeEvent', (event) =>
        onUrlChange?.({ ...event, isAbove: event.id !== id, actionCallback }),
      );
      await InAppBrowser.addListener('closeEvent', handleClose);
      await InAppBrowser.addListener('confirmBtnClicked', handleClose);
    } catch (error) {
      this.gLogger.warn('InAppBrowser::OpenBrowser', 'Cannot open browser', error);
      this.fIsOpen = false;
      await this.closeBrowser();
    }
  }

  /**
   * A bank's application leads back to the shop, over which the page still lies that has led there: that one ends as if
   * it had arrived by itself. False when there is none.
   */
  arriveAt(url: string): boolean {
    if (!this.fIsOpen || !this.fArrive) return false;
    this.fArrive(url);
    return true;
  }

  /** Shows another page in the open browser. */
  async setUrl(url: string): Promise<void> {
    if (this.fIsOpen) await InAppBrowser.setUrl({ url, trustedOrigins: this.trustedOriginsFor(url) });
  }

  async closeBrowser(): Promise<void> {
    try {
      await InAppBrowser.removeAllListeners();
      // From above, and at once: an iPhone closes no page under another, and opens none while one moves away.
      const [page, ...above] = this.fWindows;
      // The customer may be quicker.
      for (const id of above.reverse()) await InAppBrowser.close({ id, isAnimated: false }).catch(() => undefined);
      await InAppBrowser.close({ id: page, isAnimated: false });
      this.fIsOpen = false;
    } catch (error) {
      this.gLogger.warn('InAppBrowser::CloseBrowser', 'Cannot close browser', error);
    }
  }

  /** For what opens below it on a phone. A page that tells how it went stays, such as a payment's. */
  async makeWay(): Promise<void> {
    if (this.fIsOpen && !this.fArrive && Capacitor.isNativePlatform()) await this.closeBrowser();
  }

  /** Tells the shop's pages that they are shown here. */
  preparedUrl(address: string): string {
    const url = new URL(address);
    if (!url.searchParams.has('in-app-browser')) url.searchParams.set('in-app-browser', 'true');
    return url.href;
  }

  /** A bank's page wants an application that the browser hasn't opened. */
  private async openElsewhere({ id, url: link }: { id?: string; url: string }): Promise<void> {
    // Without the application Android's links name a page in its place.
    const page = new URLSearchParams(link.replaceAll(';', '&')).get('S.browser_fallback_url') ?? '';
    if (/^https?:/.test(page)) await InAppBrowser.setUrl({ id, url: page, trustedOrigins: [] });
    // An iPhone's browser opens none that isn't named in the project. The application's own web view hands over any.
    else if (Capacitor.getPlatform() === 'ios' && !/^(javascript|data):/i.test(link)) window.location.assign(link);
  }

  /** The shop's, for a page of its own or one that leads back to it. */
  private trustedOriginsFor(url: string, endsInShop = false): string[] {
    const origins = [this.gAppService.getConfig(), this.gPaymentConfig]
      .flatMap(({ baseUrl, payments }) => [baseUrl, payments?.baseUrl, payments?.baseMobileUrl])
      .filter(Boolean)
      .map((address) => new URL(address).origin);
    return endsInShop || origins.includes(new URL(url).origin) ? [...new Set(origins)] : [];
  }
}
