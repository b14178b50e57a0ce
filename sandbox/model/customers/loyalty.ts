import type { Sandbox } from '../../index';
import { cardDetailsRecord, topicsOf } from '../../views/customer';
import type { Customer } from '../../world';
import { DAY } from '../time';

/** A membership begins, or goes on for so much longer; the customer's phone hears of it at once. */
export function activatePlus({ clock, updates }: Sandbox, customer: Customer, months = 12): void {
  const now = clock.now();
  customer.plus_until = Math.max(customer.plus_until ?? 0, now) + Math.round((months * 365) / 12) * DAY;
  customer.plus_alert_closed = false;
  updates.publish(topicsOf(customer).loyalty_program_updates, cardDetailsRecord(customer, now));
}
