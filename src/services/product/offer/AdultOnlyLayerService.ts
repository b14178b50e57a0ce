import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { AdultLayerHiddenEvent } from '../events';
import type { Offer } from '../records';

export const MATURE_CONSENT_KEY = 'mature_consent';
const CONFIRMATION_TIME = 3_600_000;

/** Products for adults are covered until the customer confirms being of age, which holds for an hour. */
export class AdultOnlyLayerService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;

  /** The storage tells nobody of a change, so whatever shows a layer depends on this. */
  @Reactive() private fConfirmedUntil = 0;

  get isTimeExpired(): boolean {
    const stored = Date.parse(this.gUserStorage.get<string>(MATURE_CONSENT_KEY) ?? '') || 0;
    return Date.now() > Math.max(stored, this.fConfirmedUntil);
  }

  hideAdultLayer(): void {
    this.fConfirmedUntil = Date.now() + CONFIRMATION_TIME;
    this.gUserStorage.set(MATURE_CONSENT_KEY, new Date(this.fConfirmedUntil).toString());
    this.gEvents.publish(AdultLayerHiddenEvent);
  }

  has18Attribute(offer: Offer | null | undefined): boolean {
    const attribute = offer?.menu_item_attributes?.find(({ name }) => name === '18+');
    return attribute?.values?.[0]?.toLocaleLowerCase() === 'tak';
  }

  isCovered(offer: Offer | null | undefined): boolean {
    return this.has18Attribute(offer) && this.isTimeExpired;
  }
}
