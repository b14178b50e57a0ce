import type { InstalmentOption } from './records';

/** A plan whose first payment is fixed was selected. */
export class InstalmentOptionSelectedEvent {
  option: InstalmentOption | null = null;
}
