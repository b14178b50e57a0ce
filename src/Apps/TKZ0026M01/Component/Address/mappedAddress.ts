import type { EditedAddress } from '@/services/address/EditedAddress';

type EditedRecord = EditedAddress['state']['address'];

/** The names of the address fields beside those of a form's own record. */
export type AddressFieldNames<Own extends string> = [keyof EditedRecord, Own][];

/** Lets the fields of an address edit a record of another shape in place. Fields that it lacks come from `fixed`. */
export function mappedAddress<Own extends string>(
  names: AddressFieldNames<Own>,
  record: () => Record<Own, string>,
  fixed: Partial<EditedRecord>,
): EditedRecord {
  const accessors = names.map(([field, own]): [string, PropertyDescriptor] => [
    field,
    { enumerable: true, get: () => record()[own], set: (value?: string | null) => (record()[own] = value ?? '') },
  ]);
  return Object.defineProperties({ ...fixed }, Object.fromEntries(accessors)) as EditedRecord;
}
