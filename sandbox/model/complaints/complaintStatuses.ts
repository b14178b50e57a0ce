/*
 * Holds the statuses of a complaint, how each is shown and which one follows by itself. The last
 * entry of a complaint's history is its current status, and lookOf turns it into a row of the
 * table. Left alone, a complaint goes from registered to finished in 1 + 3 + 7 = 11 days; rejected
 * and withdrawn are in no row's next, so something else must set them.
 */
import type { Complaint } from '../../world';

/** What a complaint goes through; histories hold these. */
export const ComplaintStatus = {
  REGISTERED: 'registered',
  IN_REVIEW: 'in_review',
  IN_SERVICE: 'in_service',
  ACCEPTED: 'finished',
  REJECTED: 'rejected',
  WITHDRAWN: 'withdrawn',
} as const;

interface StatusLook {
  name: string;
  /** HTML: what it means. */
  description: string;
  /** 1 at the beginning, 2 on the way, 3 at the end. */
  type: 1 | 2 | 3;
  /** What follows by itself, and after how many days. */
  next?: [status: string, days: number];
}

const { REGISTERED, IN_REVIEW, IN_SERVICE, ACCEPTED, REJECTED, WITHDRAWN } = ComplaintStatus;

export const COMPLAINT_STATUSES: Record<string, StatusLook> = {
  [REGISTERED]: {
    name: 'Przyjęliśmy zgłoszenie',
    description: '<p>Sprawdzamy, czy mamy wszystko, czego potrzebujemy.</p>',
    type: 1,
    next: [IN_REVIEW, 1],
  },
  [IN_REVIEW]: {
    name: 'Sprawdzamy reklamację',
    description: '<p>Odpowiemy najpóźniej <strong>14 dni</strong> od zgłoszenia.</p>',
    type: 2,
    next: [IN_SERVICE, 3],
  },
  [IN_SERVICE]: {
    name: 'Produkt jest w serwisie',
    description: '<p>Serwis szuka przyczyny. O wyniku napiszemy e-mailem.</p>',
    type: 2,
    next: [ACCEPTED, 7],
  },
  [ACCEPTED]: { name: 'Reklamacja uznana', description: '<p>Naprawiony produkt już do Ciebie wraca.</p>', type: 3 },
  [REJECTED]: { name: 'Reklamacja nieuznana', description: '<p>Powody wysłaliśmy Ci e-mailem.</p>', type: 3 },
  [WITHDRAWN]: { name: 'Reklamacja wycofana', description: '', type: 3 },
};

/**
 * The history must not be empty, and its last status must be a key of the table, or isCompleted
 * throws on reading the type.
 */
export function lookOf({ history }: Pick<Complaint, 'history'>): StatusLook {
  return COMPLAINT_STATUSES[history.at(-1)!.status];
}

export function isCompleted(complaint: Pick<Complaint, 'history'>): boolean {
  return lookOf(complaint).type === 3;
}
