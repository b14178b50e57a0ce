import type { InstalmentService } from './InstalmentService';

/** The chosen instalments, as technical analytics are told of it. */
export function describeInstalment({ state, instalmentAmount }: InstalmentService) {
  const { firstPayment, amount, selectedBank: bank, selectedItem: item } = state;
  return {
    firstPayment,
    amount,
    monthlyInstalment: Math.round(instalmentAmount / 100),
    bank: bank?.provider_name,
    bankOptions: bank?.options,
    bankProviderCode: bank?.provider_code,
    installmentsNumber: item?.installments_number,
    installmentsNumberName: item?.installments_number_name,
    installmentId: item?.installment_id,
    displayOnCalculator: item?.display_on_calculator,
    interestOnLoan: item?.interest_on_loan,
  };
}
