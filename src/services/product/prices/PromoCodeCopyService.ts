/*
 * Copies an offer's promotion code, publishes an event about it and shows a snackbar with the
 * outcome. The event goes out first, then the copy is awaited, and its success or failure picks
 * the message.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { copyText } from '@/framework/utils/page/copyText';
import { PromoCodeCopiedEvent } from '@/services/analytics/events';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { getActionPrice, getOfferPrices } from './PriceDisplayHelpers';
import type { Offer } from '../records';

const COPY_ACTION = 'copy.discountCode';

export class PromoCodeCopyService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  /** Puts the offer's promotion code on the clipboard and tells the customer how that ended. */
  async copy(offer: Offer, successMessage: string): Promise<void> {
    const promoInfo = getActionPrice(offer);
    // A code that comes from `app_prices` has no promotion record to publish, so the event is
    // skipped while the code is still copied.
    if (promoInfo)
      this.gEvents.publish(PromoCodeCopiedEvent, { promoInfo, actionName: COPY_ACTION, label: COPY_ACTION });
    // A rejected copyText() is logged and shown as an error message, so the caller's promise
    // doesn't reject because of it.
    try {
      await copyText(getOfferPrices(offer).code);
      this.gSnackbarService.info({ message: successMessage });
    } catch (error) {
      this.gLogger.warn('PromoCodeCopyService:copy', 'Cannot copy promo code', error);
      this.gSnackbarService.error({ message: this.gTranslationService.translate('Offer.Clipboard.CopyFailed') });
    }
  }
}
