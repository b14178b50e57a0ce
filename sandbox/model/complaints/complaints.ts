/*
 * Files complaints, withdraws them and moves them on by jobs on the sandbox clock. planNext queues
 * a job, keyed by the complaint's hash, for the status that follows; the handler adds that status
 * and calls planNext again, until a status has no next.
 */
import { fail } from '../../http';
import type { Sandbox } from '../../index';
import { hex } from '../../rng';
import type { Complaint, ComplaintDraft, Customer, World } from '../../world';
import { DAY } from '../time';
import { COMPLAINT_STATUSES, ComplaintStatus, isCompleted, lookOf } from './complaintStatuses';

const JOB = 'complaint-goes-on';

/** The customer's, the newest first. */
export function complaintsOf(world: World, customer: Customer): Complaint[] {
  return Object.values(world.complaints)
    .filter((complaint) => complaint.customer === customer.id)
    .sort((one, other) => other.history[0].at - one.history[0].at);
}

export function fileComplaint(
  { world, clock }: Sandbox,
  draft: ComplaintDraft,
  customer: number | null,
  history = [{ status: ComplaintStatus.REGISTERED as string, at: clock.now() }],
): Complaint {
  const hash = hex(world.rng, 32);
  // The first complaint gets 80000001. The numbers stay unique as long as no complaint is removed
  // from the world.
  const number = String(80_000_001 + Object.keys(world.complaints).length);
  const complaint: Complaint = { ...draft, hash, number, customer, history };
  world.complaints[hash] = complaint;
  // Counted from now and not from the last entry, so a complaint filed with an old history still
  // waits the full days.
  planNext(world, complaint, clock.now());
  return complaint;
}

export function withdraw({ world, clock }: Sandbox, complaint: Complaint): void {
  if (isCompleted(complaint)) fail(409, { errors: ['COMPLAINT_IS_FINISHED'] });
  // A job left in the queue would find the withdrawn status, which has no next, and the handler
  // would throw.
  clock.cancel(JOB, complaint.hash);
  world.complaints[complaint.hash].history.push({ status: ComplaintStatus.WITHDRAWN, at: clock.now() });
}

export function handleComplaintJobs({ world, clock }: Sandbox): void {
  clock.on(JOB, (hash) => {
    const complaint = world.complaints[hash];
    complaint.history.push({ status: lookOf(complaint).next![0], at: clock.now() });
    planNext(world, complaint, clock.now());
  });
}

function planNext(world: World, complaint: Complaint, now: number): void {
  const { next } = COMPLAINT_STATUSES[complaint.history.at(-1)!.status];
  if (next) world.jobs.push({ at: now + next[1] * DAY, name: JOB, key: complaint.hash });
}
