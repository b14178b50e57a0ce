/*
 * Supplies translated headers and contents for three subjects, exposure, pickup and delivery, and
 * holds what the drawer shows at the moment. The getters only translate. A caller passes the
 * chosen texts to setOpen together with the open flag, and close goes through setOpen too, with
 * the blank state.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';

const CLOSED = { isOpen: false, header: '', message: '' };

/** The drawer that explains what a store's status means. */
export class PosInfoAboutAvailabilityDrawerService {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  /**
   * A copy, so that a later change to the state can't alter CLOSED, which close uses again.
   */
  @Reactive() state = { ...CLOSED };

  get exposureHeader(): string {
    return this.gTranslationService.translate('Product.availability.info.modal.exposure');
  }

  get exposureContent(): string {
    return this.gTranslationService.translate('Product.availability.info.modal.exposure.content');
  }

  get pickupHeader(): string {
    return this.gTranslationService.translate('Product.availability.info.modal.pickup');
  }

  get pickupContent(): string {
    return this.gTranslationService.translate('Product.availability.info.modal.pickup.content');
  }

  get deliveryHeader(): string {
    return this.gTranslationService.translate('Product.availability.info.modal.delivery');
  }

  get deliveryContent(): string {
    return this.gTranslationService.translate('Product.availability.info.modal.delivery.content');
  }

  setOpen(state: typeof CLOSED): void {
    // Copied, so the drawer's state stays a separate object from the caller's.
    this.state = { ...state };
  }

  close(): void {
    this.setOpen(CLOSED);
  }
}
