import { OfCustomer } from '@/services/customer/OfCustomer';

/** Remembers which consents a form has shown, since the platform wants to know with the form's answers. */
export class DisplayedConsentsService {
  @OfCustomer() private fDisplayed: { id: number; place: string }[] = [];

  setConsent(id: number, place: string): void {
    this.fDisplayed.push({ id, place });
  }

  /** `{ consent_12: 12 }` */
  getDisplayedConsentsForPlace(place: string): Record<string, number> {
    const displayed = this.fDisplayed.filter((consent) => consent.place === place);
    return Object.fromEntries(displayed.map(({ id }) => [`consent_${id}`, id]));
  }
}
