import { createHash } from 'node:crypto';
import { DAY, isoTime } from '../model/time';
import { signToken } from '../sessions';
import type { Customer, Moment, Session, World } from '../world';

/** The profile that a customer's own session sees, with the tokens for the gateway and the live updates. */
export function profileRecord(world: World, customer: Customer, session: Session, now: Moment) {
  const { id, email, phone, operator, roles, card_number, plus_until } = customer;
  return {
    id,
    email,
    first_name: customer.firstname,
    last_name: customer.lastname,
    phone_prefix: customer.phone_prefix ?? '+48',
    phone_number: phone,
    hash: createHash('sha256').update(email).digest('hex').slice(0, 32),
    operator,
    b2b_consultant: false,
    roles,
    barcode_identifier: card_number || null,
    club_member: plus_until ? plus_until > now : null,
    card_details: cardDetailsRecord(customer, now),
    jwt_token: signToken(world, session, 'gateway'),
    mercure_token: signToken(world, session, 'mercure'),
    mercure_topics: topicsOf(customer),
  };
}

/** The membership of loyalty plus; null for somebody who never had one. */
export function cardDetailsRecord({ plus_until, plus_savings = 0 }: Customer, now: Moment) {
  if (!plus_until) return null;
  return {
    active: plus_until > now,
    active_from: isoTime(Math.min(plus_until - 365 * DAY, now)),
    active_until: isoTime(plus_until),
    package_type: 'Roczny',
    savings: { amount: plus_savings, currency: 'PLN' },
  };
}

/** Where the customer's live updates are published. */
export function topicsOf({ id }: Customer) {
  return { order_statuses: `/customers/${id}/orders`, loyalty_program_updates: `/customers/${id}/loyalty-program` };
}
