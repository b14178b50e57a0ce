import type { ServiceRecordV2, ServiceSelectionParams } from './records';

/** A service was ticked on a product page. */
export class ServiceV2SelectedEvent {
  service!: ServiceRecordV2;
  params!: ServiceSelectionParams;
}

export class ServiceV2UnselectedEvent {
  service!: ServiceRecordV2;
  params!: ServiceSelectionParams;
}

/** The button in the description of a cart line's service was pressed: its tile acts as if tapped. */
export class AddServiceEvent {
  serviceId!: number;
}

/** The same for a service of the first generation. */
export class AddServiceV1Event {
  serviceId!: number;
}
