/*
 * Fills the sandbox with a customer's earlier complaints from the seed table and finds them again
 * by key. Each row becomes a draft with a ready-made history and goes through fileComplaint, so it
 * gets its hash, number and next job as a new one would. Because filing runs from the table's end
 * to its start, pastComplaint has to count from the end as well; the two must change together.
 */
import type { Sandbox } from '../../index';
import { PAST_COMPLAINTS, type PastComplaint } from '../../seed/pastComplaints';
import type { Complaint, ComplaintFile, Customer, StatusChange, World } from '../../world';
import { deliveryDay } from '../delivery/delivery';
import { nameIn } from '../hostileText';
import { pastOrder } from '../orders/past';
import { DAY, HOUR } from '../time';
import { COMPLAINT_STATUSES, ComplaintStatus } from './complaintStatuses';
import { fileComplaint } from './complaints';

/** The oldest first, so that their numbers rise. */
export function addPastComplaints(sandbox: Sandbox, customer: Customer): void {
  // The copy keeps reverse from turning round the shared table, on whose order pastComplaint
  // relies.
  for (const past of [...PAST_COMPLAINTS].reverse()) addPastComplaint(sandbox, customer, past);
}

/** The complaint of that name in the table of `seed/pastComplaints.ts`. */
export function pastComplaint(world: World, key: string): Complaint {
  // In a table of 5, the row at index 0 was filed last and stands at place 4. The key must be in
  // the table.
  const place = PAST_COMPLAINTS.length - 1 - PAST_COMPLAINTS.findIndex((complaint) => complaint.key === key);
  return Object.values(world.complaints).filter(({ customer }) => customer === 5007)[place];
}

function addPastComplaint(sandbox: Sandbox, { id, email }: Customer, past: PastComplaint): void {
  const { world, clock } = sandbox;
  const order = past.order ? pastOrder(world, id, past.order) : undefined;
  const lines = order?.lines ?? world.shopPurchases.find(({ number }) => number === past.purchase)!.lines;
  const bought = past.line === undefined ? undefined : lines[past.line];
  // The extra hour keeps the last step before now: finished comes 3 days after filing, so with
  // daysAgo 3 it falls an hour ago.
  const filed = clock.now() - past.daysAgo * DAY - HOUR;
  const files = (past.photos ?? []).map((filename, index): ComplaintFile => {
    return { resource: `${past.key}-${index + 1}`, filename: nameIn(world, filename), size: 240_000, type: 'normal' };
  });
  const fields = {
    complaint_area: 'product',
    description: nameIn(world, past.description),
    ...(past.transport && { transport_code: past.transport, fault_date: dayOf(filed - DAY) }),
    ...(past.transport === 'complaint_courier' && { preferred_pickup_date: dayOf(deliveryDay(filed, 1)) }),
    ...(past.transport === 'complaint_home_service' && { preferred_onsite_repair_date: dayOf(deliveryDay(filed, 4)) }),
    ...past.answers,
  };
  const service = past.isService && order ? order.lines[past.line!].services[0].name : undefined;
  const draft = {
    order: order?.id ?? null,
    purchase: past.purchase,
    email,
    offer: bought?.offer,
    service,
    fields,
    files,
  };
  const complaint = fileComplaint(sandbox, draft, id, roadTo(past.status, filed));
  // fileComplaint returns the very object that it stored, so this change reaches the world.
  complaint.is_on_paper = past.isOnPaper;
}

/** Whatever comes before the status, a day after the other. */
function roadTo(wanted: string, filed: number): StatusChange[] {
  const road: string[] = [ComplaintStatus.REGISTERED];
  while (road.at(-1) !== wanted) road.push(COMPLAINT_STATUSES[road.at(-1)!].next?.[0] ?? wanted);
  // The service has no say in these.
  const isOver = wanted === ComplaintStatus.REJECTED || wanted === ComplaintStatus.WITHDRAWN;
  // For rejected, the walk above also runs through in_service and finished; only registered and
  // in_review are kept before it, which gives entries on days 0, 1 and 2 after filing.
  const steps = isOver ? [road[0], road[1], wanted] : road;
  return steps.map((status, index) => ({ status, at: filed + index * DAY }));
}

function dayOf(at: number): string {
  return new Date(at).toISOString().slice(0, 10);
}
