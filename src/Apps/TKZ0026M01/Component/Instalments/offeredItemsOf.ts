import type { InstalmentItem, InstalmentOption } from '@/services/instalments/records';

/** The numbers of instalments that can be chosen, the smallest first. */
export function offeredItemsOf(option: InstalmentOption | null): InstalmentItem[] {
  return (option?.installments ?? [])
    .filter((item) => item.display_by_scope)
    .sort((one, other) => one.installments_number - other.installments_number);
}
