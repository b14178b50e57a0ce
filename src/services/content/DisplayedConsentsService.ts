import type { ConsentFormPlace } from './enums';

/** Which consents the customer was shown, ticked or not. Requests from these places tell the platform. */
export class DisplayedConsentsService {
  private readonly fConsents: { id: number; place: ConsentFormPlace }[] = [];

  setConsent(id: number, place: ConsentFormPlace): void {
    this.fConsents.push({ id, place });
  }

  /** As the platform takes them: `{ consent_12: 12 }` */
  getDisplayedConsentsForPlace(place: ConsentFormPlace): Record<string, number> {
    const displayed = this.fConsents.filter((consent) => consent.place === place);
    return Object.fromEntries(displayed.map(({ id }) => [`consent_${id}`, id]));
  }
}
