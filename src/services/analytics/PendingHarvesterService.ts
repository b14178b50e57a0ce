interface HarvesterEvent {
  eventType: string;
  location: string;
  data: Record<string, unknown>;
}

/** Nobody collects technical events yet. */
export class PendingHarvesterService {
  sendEvent(_event: HarvesterEvent): void {}
}
