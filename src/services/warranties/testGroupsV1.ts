/*
 * Builds a small first-generation answer with two groups that protect and one that stands for no
 * protection.
 */
import type { WarrantiesGroupsV1Response, WarrantyGroupV1 } from './contract/records';

/**
 * Ids follow from the arguments: group 1 with 3 years gives 131 for monthly payment and 130 for a
 * single one, and tests rely on these numbers. The prices there are 2970 and 27000. A count of 0
 * gives the period `no_code` and a price of 0.
 */
function group(id: number, name: string, years: number[], payments: boolean[]): WarrantyGroupV1 {
  return {
    group_id: id,
    group_name: name,
    group_icon: 'shields/tick-blue.svg',
    advantages: [
      { name: 'Kradzież', value: id === 1 ? 'Tak' : 'Nie' },
      { name: 'Naprawa po gwarancji producenta', value: 'Tak' },
    ],
    period_groups: years.map((count) => ({
      period_code: count ? `${count}Y` : 'no_code',
      period_name: `Ochrona ${count} lata`,
      periodic_group_codes: [],
      warranty: payments.map((installment) => ({
        offer_id: id * 100 + count * 10 + Number(installment),
        installment,
        is_company: false,
        price: { amount: count * (installment ? 990 : 9000) },
      })),
    })),
  };
}

/** For tests and the gallery: the platform sells no first-generation warranties any more. */
export const testGroupsV1: WarrantiesGroupsV1Response = {
  warranty_structure: [
    group(1, 'PEŁNA OCHRONA', [2, 3], [true, false]),
    group(2, 'OCHRONA OD AWARII', [3], [false]),
    group(3, 'Bez dodatkowej ochrony', [0], [false]),
  ],
};
