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
    if (this.gInAppBrowserService.isBrowserOpen) await this.gInAppBrowserService.closeBrowser();
    await this.handlePageEnd(judgePaymentAddress(url, this.paymentBaseUrl));
  }

  protected abstract handlePageEnd(verdict: PaymentAddress): Promise<void>;

  /** An address that is a result already needs no browser; then the answer is false. */
  protected async openPage(url: string): Promise<boolean> {
    const verdict = judgePaymentAddress(url, this.paymentBaseUrl);
    if (verdict === PaymentAddress.SUCCESS || verdict === PaymentAddress.ERROR) {
      await this.onBrowserClose({ url });
      return false;
    }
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
    return true;
  }
}
