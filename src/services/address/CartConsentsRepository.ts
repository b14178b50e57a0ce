/*
 * Fetches the consent forms of the cart and of a registration in it, and posts the ids of the
 * ticked consents. Along with the ids goes what `DisplayedConsentsService` gives for the place
 * 'carts' at the time of the call.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import { inject } from '@/framework/ioc';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { Consents } from '@/services/consents/identifiers';
import type { DisplayedConsentsService } from '@/services/consents/DisplayedConsentsService';
import type { CartConsentsForm } from './contract/records';

/** The consents that an order asks for. */
export class CartConsentsRepository extends Repository {
  @inject(Consents.DisplayedConsentsService) readonly gDisplayedConsentsService!: DisplayedConsentsService;

  protected override readonly errorType = ApiErrorType.CONSENTS;

  getCartConsentsForm(): Promise<CartConsentsForm> {
    return this.get('carts/consents/form');
  }

  getCartRegistrationConsentsForm(): Promise<CartConsentsForm> {
    return this.get('carts/registration/consents/form');
  }

  setCartConsents(ids: readonly number[]): Promise<void> {
    const displayed = this.gDisplayedConsentsService.getDisplayedConsentsForPlace('carts');
    const body = { ids, displayed_consent_form: displayed };
    // The body is built outside the callback, so a repeated request carries the same one and does
    // not ask again what was displayed.
    return repeatIfLost(() => this.post('carts/consents/statuses', body));
  }
}
