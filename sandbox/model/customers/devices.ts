/*
 * Records the device of a call in the customer's list, with its type and label read from the user
 * agent.
 */
import type { Call } from '../../http';
import type { Customer } from '../../world';

/** The customer has just shown up on this device. */
export function noteDevice(customer: Customer, id: string, call: Pick<Call, 'header' | 'viewer'>): void {
  const agent = call.header('user-agent') ?? '';
  const name = /iPhone|Android/.exec(agent)?.[0];
  const device = {
    id,
    type: name ? ('MOBILE' as const) : ('DESKTOP' as const),
    label: encodeURIComponent(name ? `Telefon (${name})` : 'Przeglądarka'),
    last_used: call.viewer.now,
  };
  // An entry with the same id is dropped first, so the device appears once and stands last.
  customer.devices = [...(customer.devices ?? []).filter((other) => other.id !== id), device];
}
