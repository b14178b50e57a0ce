import type { UnitPrice } from '@/services/product/records';

/** A variant's name with its unit, on the side where the unit belongs. */
export function withUnit(name: string, unitPrice?: Partial<UnitPrice> | null): string {
  if (!unitPrice?.unit) return name;
  const isPrefix = unitPrice.display_location_of_unit?.toLowerCase() === 'prefix';
  return isPrefix ? `${unitPrice.unit} ${name}` : `${name} ${unitPrice.unit}`;
}
