/*
 * Derives all that a customer needs for a wire transfer from the payment's configuration. The
 * amount due goes into the transfer fields, the fields into the text to copy, and additionalData
 * bundles the results.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { PaymentProvider } from './PaymentProvider';
import { type TransferField, transferFieldsOf, transferRecipient, transferText } from './transferFields';

/** A transfer that the customer makes at their own bank. */
export class BankwirePaymentProvider extends PaymentProvider {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  /**
   * Until it is paid, the voucher is taken off what is due: 10000 less 2500 gives 7500, and no
   * voucher counts as 0. Once paid, to_pay may be 0, so the base class shows the transaction's
   * amount.
   */
  override get toPay(): string {
    if (this.isPaid) return super.toPay;
    const { to_pay, voucher_for_teacher } = this.configuration;
    return this.gPriceService.priceToString(to_pay - (voucher_for_teacher ?? 0));
  }

  get recipientData(): string {
    return transferRecipient(this.configuration.wire_transfer_details);
  }

  get transferFields(): TransferField[] {
    return transferFieldsOf(this.configuration.wire_transfer_details, this.toPay);
  }

  get copyAllText(): string {
    return transferText(this.transferFields, this.gTranslationService);
  }

  get additionalData() {
    const { copyAllText, recipientData, toPay: total } = this;
    return { wireTransferData: this.configuration.wire_transfer_details, copyAllText, recipientData, total };
  }
}
