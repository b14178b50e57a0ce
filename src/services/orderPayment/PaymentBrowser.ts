import { Capacitor } from '@capacitor/core';
import { Api } from '@/api/identifiers';
import type { AppConfig } from '@/framework/config/AppConfig';
import { ResumeApplicationEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { Device } from '@/services/device/identifiers';
import type { InAppBrowserService } from '@/services/device/InAppBrowserService';
import type { MobileFileService } from '@/services/device/files/MobileFileService';
import type { MarketplaceConfirmationService } from '@/services/order/confirmation/MarketplaceConfirmationService';
import type { UnpaidOrderService } from '@/services/order/confirmation/UnpaidOrderService';
import { Order } from '@/services/order/identifiers';
import { OrderPayment } from './identifiers';
import { judgePaymentAddress, PaymentAddress } from './paymentAddress';
import type { UnopenedPage, UnopenedPageService } from './UnopenedPageService';

export interface PageUse extends Pick<UnopenedPage, 'provider' | 'request'> {
  /** Of the order that it pays, where the provider isn't known. */
  uniqueHash?: string;
  /** The customer sees it, maybe only after another tap. */
  onOpened?: () => void;
}

export interface EndedPage {
  paidOrder?: string;
  /** It was closed without a result, after the customer had been in another application. */
  isMaybePaid: boolean;
}

/** Shows payment pages in the in-app browser, and watches for their way back to the shop. */
export abstract class PaymentBrowser {
  @inject(Api.PaymentConfig) readonly gPaymentConfig!: AppConfig;
  @inject(Device.InAppBrowserService) readonly gInAppBrowserService!: InAppBrowserService;
  @inject(Device.MobileFileService) readonly gMobileFileService!: MobileFileService;

  @inject(Order.MarketplaceConfirmationService)
  readonly gMarketplaceConfirmationService!: MarketplaceConfirmationService;
  @inject(Order.UnpaidOrderService) readonly gUnpaidOrderService!: UnpaidOrderService;
  @inject(OrderPayment.UnopenedPageService) readonly gUnopenedPageService!: UnopenedPageService;

  /** The order that the last page pays, by its own hash. */
  private fPaidOrder?: string;
  /** The checkout that the last page pays. */
  private fOrderHash?: string | null;
  /** The page that was opened last has ended, and told how it went. */
  private fHasResult = false;
  /** While it was open, they turned to another application of the phone: maybe their bank's, which pays too. */
  private fWasElsewhere = false;

  /** The shop's pages, to which payment pages return. */
  get paymentBaseUrl(): string {
    return this.gPaymentConfig.payments?.baseUrl || this.gPaymentConfig.baseUrl;
  }

  get basePaymentData(): { base_url: string } {
    return { base_url: this.paymentBaseUrl };
  }

  onBrowserUrlChange({ url, isAbove }: { url: string; isAbove?: boolean }): void {
    const verdict = judgePaymentAddress(url, this.paymentBaseUrl);
    if (verdict === PaymentAddress.DOCUMENT) this.gMobileFileService.downloadPdfFile(url);
    // In a window of its own, the shop's terms are no way back.
    else if (isResult(verdict) || (verdict === PaymentAddress.SHOP && !isAbove)) void this.onBrowserClose({ url });
  }

  @OnEvent(ResumeApplicationEvent)
  noteReturn(): void {
    this.fWasElsewhere = Capacitor.isNativePlatform();
  }

  /**
   * The page has returned to the shop, or the customer has closed it. If they have placed another order meanwhile,
   * that one stays as it is.
   */
  async onBrowserClose({ url }: { url: string }): Promise<void> {
    const verdict = judgePaymentAddress(url, this.paymentBaseUrl);
    this.fHasResult = isResult(verdict);
    // Another page may open while this one's result is being asked for.
    const paidOrder = this.fPaidOrder;
    const isMaybePaid = this.fWasElsewhere && !this.fHasResult;
    if (this.gInAppBrowserService.isBrowserOpen) await this.gInAppBrowserService.closeBrowser();
    const { orderHash } = this.gMarketplaceConfirmationService;
    if ((this.fOrderHash ?? orderHash) === orderHash) await this.handlePageEnd(verdict, { paidOrder, isMaybePaid });
  }

  protected abstract handlePageEnd(verdict: PaymentAddress, page: EndedPage): Promise<void>;

  /** False when the result is there already; an address that is one needs no browser. */
  protected async openPage(url: string, use: PageUse = {}): Promise<boolean> {
    const { orderHash } = this.gMarketplaceConfirmationService;
    this.fOrderHash = orderHash;
    this.fPaidOrder = use.provider?.uniqueHash ?? use.uniqueHash;
    if (isResult(judgePaymentAddress(url, this.paymentBaseUrl))) {
      await this.onBrowserClose({ url });
      return false;
    }
    this.fHasResult = this.fWasElsewhere = false;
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
    if (this.fHasResult) return false;
    if (this.gInAppBrowserService.isBrowserOpen) {
      this.gUnopenedPageService.forget();
      if (orderHash) this.gUnpaidOrderService.noteBegun(orderHash, this.fPaidOrder);
      use.onOpened?.();
    } else {
      this.gUnopenedPageService.keep({ ...use, orderHash, open: () => this.openPage(url, use) });
    }
    return true;
  }
}

function isResult(verdict: PaymentAddress): boolean {
  return verdict === PaymentAddress.SUCCESS || verdict === PaymentAddress.ERROR;
}
