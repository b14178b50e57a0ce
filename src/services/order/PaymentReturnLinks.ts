import { Capacitor } from '@capacitor/core';
import { Api } from '@/api/identifiers';
import type { AppConfig } from '@/framework/config/AppConfig';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Device } from '@/services/device/identifiers';
import type { InAppBrowserService } from '@/services/device/InAppBrowserService';
import { AppLinks } from '@/services/links/AppLinks';
import type { DeepLinkOptions, Opening } from '@/services/links/records';
import { judgePaymentAddress, PaymentAddress } from '@/services/orderPayment/paymentAddress';
import { EOrderView } from '@/services/payment/contract/checkoutEnums';
import type { UnpaidOrderService } from './confirmation/UnpaidOrderService';
import { Order } from './identifiers';
import type { KeptCheckout } from './contract/records';
import { OrderStorageKey } from './contract/storageKeys';

const VIEWS: Partial<Record<PaymentAddress, EOrderView>> = {
  [PaymentAddress.SUCCESS]: EOrderView.CONFIRMATION,
  [PaymentAddress.ERROR]: EOrderView.STATUS,
};

/** Leads from a bank back to the order. An order of others, whose link anybody can send, isn't offered for payment. */
export class PaymentReturnLinks extends AppLinks {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Api.PaymentConfig) readonly gPaymentConfig!: AppConfig;
  @inject(Device.InAppBrowserService) readonly gInAppBrowserService!: InAppBrowserService;
  @injectLater('Order', Order.UnpaidOrderService) readonly gUnpaidOrderService!: Later<UnpaidOrderService>;

  protected override findOpening({ href, pathname }: URL, { isRepeated }: DeepLinkOptions): Opening | null {
    const { payments, baseUrl } = this.gPaymentConfig;
    const view = VIEWS[judgePaymentAddress(href, payments?.baseUrl || baseUrl)];
    if (!view) return null;
    const kept = (this.gUserStorage.get<KeptCheckout[]>(OrderStorageKey.UNPAID) ?? []).map((checkout) => checkout.hash);
    // The platform may have told of the payment before the customer has left the bank.
    const { seen, settled } = this.gUnpaidOrderService.current?.state ?? { seen: [], settled: [] };
    // It outlasts a lost session while it is in front.
    const current = this.gUnpaidOrderService.current?.gMarketplaceConfirmationService.orderHash;
    const hash = pathname.split('/hash/')[1] ?? current ?? kept[0];
    if (hash && [current, ...kept, ...seen, ...settled].includes(hash)) {
      return async () => {
        if (hash === current && this.gInAppBrowserService.arriveAt(href)) return;
        // An iPhone may have started the application anew below the page, which is unknown here then.
        const isMaybeOpen = this.gInAppBrowserService.isBrowserOpen || Capacitor.getPlatform() === 'ios';
        if (isMaybeOpen) await this.gInAppBrowserService.closeBrowser();
        await (await this.gUnpaidOrderService.get()).comeBack(hash, view);
      };
    }
    // The phone starts the application by the way back from a payment that is long settled.
    return isRepeated ? async () => {} : null;
  }
}
