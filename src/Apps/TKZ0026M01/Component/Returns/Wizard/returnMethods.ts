import { ReturnTransportType, type ReturnTransport } from '@/services/returns/records';

const ICONS: Record<string, string | undefined> = {
  [ReturnTransportType.COURIER]: 'delivery',
  [ReturnTransportType.PARCEL_LOCKER]: 'qx-box',
  [ReturnTransportType.STORE]: 'shop3',
};

/** By the platform's word for the kind: what the customer does with the parcel. */
const DESCRIPTIONS: Record<string, string | undefined> = {
  courier: 'Customer.Account.Return.Method.courier.description',
  parcel_locker: 'Customer.Account.Return.Method.parcel_locker.description',
  store: 'Customer.Account.Return.Method.store.description',
};

export function iconOf({ type }: ReturnTransport): string {
  return ICONS[type.code] ?? 'delivery';
}

/** A text key; none for a kind that nothing is known of. */
export function descriptionOf({ type }: ReturnTransport): string | undefined {
  return DESCRIPTIONS[type.name ?? ''];
}
