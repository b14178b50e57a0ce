import type { TranslationService } from '@/framework/translation/TranslationService';
import type { WireTransferDetails } from '@/services/order/contract/records';

/** What a bank's form asks for, under the key of its label. */
export interface TransferField {
  label: string;
  value: string;
  isAmount?: boolean;
}

type Details = WireTransferDetails | null | undefined;

export function transferRecipient(details: Details): string {
  if (!details?.recipient) return '';
  const { name, street, building_number, apartment_number, postcode, city } = details.recipient;
  const house = apartment_number ? `${building_number}/${apartment_number}` : building_number;
  return [name, `${street} ${house}`, `${postcode} ${city}`].join('\n      ');
}

export function transferFieldsOf(details: Details, amount: string): TransferField[] {
  return [
    { label: 'Marketplace.Confirmation.Payment.Bankwire.AccountNumber', value: details?.account_number ?? '' },
    { label: 'Marketplace.Confirmation.Payment.Bankwire.AccountOwner', value: transferRecipient(details) },
    { label: 'Marketplace.Confirmation.Payment.Bankwire.TransferTitle', value: details?.transfer_title ?? '' },
    { label: 'Marketplace.Confirmation.Payment.Bankwire.Amount', value: amount, isAmount: true },
  ];
}

/** As it is typed into the bank's field, which takes an amount without its currency and spaces. */
export function copiedValueOf({ value, isAmount }: TransferField): string {
  return isAmount ? value.replace(/[^\d.,]/g, '') : value.replace(/\n\s+/g, ', ');
}

/** All of it, for a message to whoever pays. */
export function transferText(fields: readonly TransferField[], texts: TranslationService): string {
  return fields.map(({ label, value }) => `${texts.translate(label)} ${value}`).join('\n');
}
