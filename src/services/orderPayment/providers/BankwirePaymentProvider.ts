import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { PaymentProvider } from './PaymentProvider';

/** A transfer that the customer makes at their own bank. */
export class BankwirePaymentProvider extends PaymentProvider {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  override get toPay(): string {
    if (this.isPaid) return super.toPay;
    const { to_pay, voucher_for_teacher } = this.configuration;
    return this.gPriceService.priceToString(to_pay - (voucher_for_teacher ?? 0));
  }

  get recipientData(): string {
    const recipient = this.configuration.wire_transfer_details?.recipient;
    if (!recipient) return '';
    const { name, street, building_number, apartment_number, postcode, city } = recipient;
    const house = apartment_number ? `${building_number}/${apartment_number}` : building_number;
    return [name, `${street} ${house}`, `${postcode} ${city}`].join('\n      ');
  }

  /** What the bank's form asks for, each under the key of its label. */
  get transferFields(): { label: string; value: string }[] {
    const details = this.configuration.wire_transfer_details;
    return [
      { label: 'Marketplace.Confirmation.Payment.Bankwire.AccountNumber', value: details?.account_number ?? '' },
      { label: 'Marketplace.Confirmation.Payment.Bankwire.AccountOwner', value: this.recipientData },
      { label: 'Marketplace.Confirmation.Payment.Bankwire.TransferTitle', value: details?.transfer_title ?? '' },
      { label: 'Marketplace.Confirmation.Payment.Bankwire.Amount', value: this.toPay },
    ];
  }

  get copyAllText(): string {
    const lines = this.transferFields.map(
      ({ label, value }) => `${this.gTranslationService.translate(label)} ${value}`,
    );
    return lines.join('\n');
  }

  get additionalData() {
    const { copyAllText, recipientData, toPay: total } = this;
    return { wireTransferData: this.configuration.wire_transfer_details, copyAllText, recipientData, total };
  }
}
