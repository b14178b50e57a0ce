/*
 * Collects the names of what a draft still lacks and refuses it with all of them at once,
 * 'client_address' becoming CLIENT_ADDRESS_MISSING. The item and the description are looked at for
 * both forms; the short form then returns early, and the full one adds the answers and addresses.
 */
import { fail } from '../../http';
import type { ComplaintDraft, Moment, World } from '../../world';
import { missingAnswers } from './complaintFields';
import { chosenTransport } from './complaintTransports';

const FETCHED = ['complaint_courier', 'complaint_parcel_locker', 'complaint_home_service'];

/** Refuses to file what nobody could work with. */
export function checkComplete(world: World, draft: ComplaintDraft, now: Moment): void {
  const missing = missingFrom(world, draft, now);
  if (missing.length > 0) fail(409, { errors: missing.map((name) => `${name.toUpperCase()}_MISSING`) });
}

function missingFrom(world: World, draft: ComplaintDraft, now: Moment): string[] {
  const { fields, addresses = {}, contact, item } = draft;
  // A complaint about delivery or pickup needs no item. The description needs at least 3
  // characters, unless a digital issue other than 'Inny problem' was picked; no pick counts as
  // 'Inny problem'.
  const isMissing = {
    item: item === undefined && ['product', 'service'].includes(String(fields.complaint_area ?? 'product')),
    // The kind of problem says enough of a code.
    description:
      String(fields.description ?? '').length < 3 &&
      (fields.digital_product_issue ?? 'Inny problem') === 'Inny problem',
  };
  const always = Object.entries(isMissing).flatMap(([name, isSo]) => (isSo ? [name] : []));
  // The short form for a seller's late order asks for no more.
  if (fields.selected_path === 'marketplace_incident_time_exceeded') {
    return [...always, ...(fields.claim_type ? [] : ['claim_type']), ...(contact ? [] : ['contact'])];
  }
  // A way that chosenTransport settles by itself is not reported as missing, even if
  // missingAnswers names it.
  const transport = chosenTransport(world, draft);
  return [
    ...always,
    ...missingAnswers(world, draft, now).filter((code) => code !== 'transport_code' || !transport),
    ...(addresses.client_address ? [] : ['client_address']),
    ...(FETCHED.includes(transport ?? '') && !addresses.courier_pickup_address ? ['courier_pickup_address'] : []),
  ];
}
