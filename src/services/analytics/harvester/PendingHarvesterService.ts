import type { AppHarvesterEvents } from './appHarvesterEvents';
import type { ComplaintHarvesterEvents } from './complaintHarvesterEvents';
import type { HarvesterCoreEvents } from './harvesterEvents';

type Kinds = typeof HarvesterCoreEvents & typeof AppHarvesterEvents & typeof ComplaintHarvesterEvents;

export type HarvesterEventKind = Kinds[keyof Kinds];

interface HarvesterEvent {
  eventType: HarvesterEventKind;
  location: string;
  data: Record<string, unknown>;
  /** Also without consent, and then without anything that tells who it was. */
  forceSend?: boolean;
}

/** Nobody collects technical events yet. */
export class PendingHarvesterService {
  sendEvent(_event: HarvesterEvent): void {}

  pageView(_view: { viewName: string }, _address: string): void {}
}
