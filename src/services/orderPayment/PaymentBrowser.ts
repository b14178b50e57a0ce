import { Api } from '@/api/identifiers';
import type { AppConfig } from '@/framework/config/AppConfig';
import { inject } from '@/framework/ioc';
import { Device } from '@/services/device/identifiers';
import type { InAppBrowserService } from '@/services/device/InAppBrowserService';
import type { MobileFileService } from '@/services/device/files/MobileFileService';
import { judgePaymentAddress, PaymentAddress } from './paymentAddress';

/** Shows payment pages in the in-app browser, and watches for their way back to the shop. */
export abstract class PaymentBrowser {
  @inject(Api.PaymentConfig) readonly gPaymentConfig!: AppConfig;
  @inject(Device.InAppBrowserService) readonly gInAppBrowserService!: InAppBrowserService;
  @inject(Device.MobileFileService) readonly gMobileFileService!: MobileFileService;

  /** The page that was opened last has ended, and told how it went. */
  private fHasResult = false;

  /** The shop's pages, to which payment pages return. */
  get paymentBaseUrl(): string {
    return this.gPaymentConfig.payments?.baseUrl || this.gPaymentConfig.baseUrl;
  }

  get basePaymentData(): { base_url: string } {
    return { base_url: this.paymentBaseUrl };
  }

  onBrowserUrlChange({ url }: { url: string }): void {
    const verdict = judgePaymentAddress(url, this.paymentBaseUrl);
    if (verdict === PaymentAddress.DOCUMENT) this.gMobileFileService.downloadPdfFile(url);
    else if (verdict !== PaymentAddress.UNDER_WAY) void this.onBrowserClose({ url });
  }

  /** The page has returned to the shop, or the customer has closed it. */
  async onBrowserClose({ url }: { url: string }): Promise<void> {
    const verdict = judgePaymentAddress(url, this.paymentBaseUrl);
    this.fHasResult = isResult(verdict);
    if (this.gInAppBrowserService.isBrowserOpen) await this.gInAppBrowserService.closeBrowser();
    await this.handlePageEnd(verdict);
  }

  protected abstract handlePageEnd(verdict: PaymentAddress): Promise<void>;

  /** False when the result is there already; an address that is one needs no browser. */
  protected async openPage(url: string): Promise<boolean> {
    if (isResult(judgePaymentAddress(url, this.paymentBaseUrl))) {
      await this.onBrowserClose({ url });
      return false;
    }
    this.fHasResult = false;
    await this.gInAppBrowserService.openBrowser({
      url,
      title: 'Quendrix - płatność za zamówienie',
      isPresentAfterPageLoad: false,
      allowBlankLinks: true,
      endsInShop: true,
      headers: {},
      onUrlChange: (event) => this.onBrowserUrlChange(event),
      onBrowserClose: (event) => void this.onBrowserClose(event),
    });
    return !this.fHasResult;
  }
}

function isResult(verdict: PaymentAddress): boolean {
  return verdict === PaymentAddress.SUCCESS || verdict === PaymentAddress.ERROR;
}
