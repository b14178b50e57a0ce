import type { InstalmentService } from '@/services/instalments/InstalmentService';
import type { BankOffer } from './contract/records';

/** What the customer has chosen, for the bank; null while nothing is. */
export function bankOfferOf({ state, instalmentAmount }: InstalmentService): BankOffer | null {
  if (!state.selectedItem) return null;
  return {
    installment_id: state.selectedItem.installment_id,
    first_payment: state.firstPayment,
    installment_price: Math.round(instalmentAmount / 100),
  };
}
