import type { DataLayerEntry } from '../../records';

/** Until there is a sender that asks for consent, entries reach only a data layer that the host page keeps. */
export class PendingGoogleAnalyticsService {
  sendGAEvent(entry: DataLayerEntry): void {
    (window as { dataLayer?: object[] }).dataLayer?.push({ ...entry, eventTimeIso: new Date().toISOString() });
  }
}
