/*
 * Reshapes first-generation groups for display and choice, without changing the objects passed in.
 */
import {
  type WarrantyAdvantage,
  WarrantyAdvantageValue,
  type WarrantyGroupV1,
  WarrantyPeriodCode,
  type WarrantyPeriodOptionsGroup,
} from './contract/records';

export type CheckedAdvantage = WarrantyAdvantage & { isChecked: 0 | 1 };

/**
 * "TAK mobile" is not listed, so it counts as not covered. The type admits undefined because an
 * advantage may have no value.
 */
const COVERED: (string | undefined)[] = [WarrantyAdvantageValue.YES, WarrantyAdvantageValue.YES_DESKTOP];

/** False for the period that stands for "no further protection". */
export function isProtection(periodCode: string): boolean {
  return periodCode !== WarrantyPeriodCode.NO_CODE;
}

/**
 * Copies the group's and period's details onto each offer, so that an option can be used without
 * looking up where it came from.
 */
export function periodOptionsOf({ group_id, group_name, period_groups }: WarrantyGroupV1): WarrantyPeriodOptionsGroup {
  return {
    groupId: group_id,
    periodOptions: period_groups.map((period) => ({
      code: period.period_code,
      name: period.period_name,
      groupCodes: period.periodic_group_codes,
      isCompany: false,
      isSelected: false,
      warranty: period.warranty.map((offer) => ({
        ...offer,
        groupId: group_id,
        groupName: group_name,
        points: period.period_points,
        periodName: period.period_name,
        periodCode: period.period_code,
      })),
    })),
  };
}

/** What is covered comes first. */
export function checkedAdvantages(advantages: WarrantyAdvantage[]): CheckedAdvantage[] {
  // Sorting is stable, so covered and uncovered advantages each keep their given order.
  return advantages
    .map((advantage): CheckedAdvantage => ({ ...advantage, isChecked: COVERED.includes(advantage.value) ? 1 : 0 }))
    .sort((a, b) => b.isChecked - a.isChecked);
}

/** The number in a period's name, which is "2 lata" or "Ochrona 2 lata". */
export function yearsInName(periodName: string): string {
  // A name of one word has no second word and gives an empty string.
  const words = periodName.split(' ');
  return (words.length === 2 ? words[0] : words[1]) ?? '';
}
