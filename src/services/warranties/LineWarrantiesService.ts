import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { CartElement } from '@/services/cart/contract/records';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { asOption, parentHashOf, warrantiesOfLine, warrantyV1Of } from './cartWarranties';
import {
  AddWarrantyV2ToCartTrackingEvent,
  RemoveWarrantyFromCartTrackingEvent,
  RemoveWarrantyV2FromCartTrackingEvent,
} from './contract/events';
import type { LineWarranty, WarrantyOptionV1, WarrantyOptionV2 } from './contract/records';

export interface ChosenWarranty {
  /** The product's offer, or that of one item of its set. */
  offerId: number;
  option: WarrantyOptionV2;
  groupName: string;
  /** The analytics list in which it was chosen. */
  list?: string | null;
}

/**
 * Puts warranties on the cart's lines and takes them off. The platform refuses some writes without an
 * error, so each operation says whether the reloaded cart agrees, tracks only then, and otherwise tells the customer.
 */
export class LineWarrantiesService {
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  lineOf(offer: Pick<Offer, 'product_id'> | null | undefined): CartElement | undefined {
    return this.gCartService.items.find(({ cart_item }) => cart_item.product_id === offer?.product_id);
  }

  warrantiesOf(line: CartElement | undefined): LineWarranty[] {
    return line ? warrantiesOfLine(this.gCartService.subItemsWarranties, line) : [];
  }

  /** All in one request; each takes the place of what its item had. */
  async add(offer: Offer, chosen: ChosenWarranty[]): Promise<boolean> {
    const line = this.lineOf(offer);
    if (!line) return this.refuseAdd();
    const pairs = chosen.map(({ option, offerId }) => ({
      serviceId: option.id,
      parentHash: parentHashOf(line, offerId),
    }));
    const isTold = await this.writeAdded(() => this.gCartService.addSubitemsServices(pairs));

    const inCart = this.warrantiesOf(this.lineOf(offer));
    const added = chosen.filter((_, index) =>
      inCart.some((row) => row.serviceId === pairs[index].serviceId && row.parentHash === pairs[index].parentHash),
    );
    for (const { option, groupName, list } of added) {
      this.gEvents.publish(AddWarrantyV2ToCartTrackingEvent, {
        groupName,
        warranty: option,
        listValue: list ?? '',
        mainProdIdMobile: getOfferItemId(offer),
        isForSet: Boolean(offer.is_product_set),
      });
    }
    return this.judge(added.length === chosen.length, 'Product.Warranty.AddError', isTold);
  }

  /** Tells the customer that what they chose isn't in the cart. */
  refuseAdd(): boolean {
    return this.judge(false, 'Product.Warranty.AddError');
  }

  async remove(line: CartElement, warranty: LineWarranty, listName?: string): Promise<boolean> {
    const isTold = await this.write(() => this.gCartService.removeServiceFromCart(warranty, true));
    const isGone = !this.gCartService.subItemsWarranties.some(({ hash }) => hash === warranty.hash);
    const option = asOption(warranty);
    if (isGone && option) {
      const tracked = { name: warranty.name, warranty: option, listName, ...removedFrom(line) };
      this.gEvents.publish(RemoveWarrantyV2FromCartTrackingEvent, tracked);
    }
    return this.judge(isGone, 'Product.Warranty.RemoveError', isTold);
  }

  async addV1(offer: Offer, { offer_id }: WarrantyOptionV1): Promise<boolean> {
    const isTold = await this.writeAdded(() => this.gCartService.addServicesToCart(offer.id, [offer_id], false));
    const inCart = warrantyV1Of(this.lineOf(offer));
    return this.judge(inCart?._embedded?.offer?.id === offer_id, 'Product.Warranty.AddError', isTold);
  }

  async removeV1(line: CartElement | undefined): Promise<boolean> {
    const warranty = warrantyV1Of(line);
    if (!line || !warranty) return true;
    const isTold = await this.write(() => this.gCartService.removeServiceFromCart(warranty));
    const isGone = !warrantyV1Of(this.lineOf(line.cart_item));
    if (isGone) this.gEvents.publish(RemoveWarrantyFromCartTrackingEvent, { warranty, ...removedFrom(line) });
    return this.judge(isGone, 'Product.Warranty.RemoveError', isTold);
  }

  private async writeAdded(send: () => Promise<unknown>): Promise<boolean> {
    const measure = 'APP_CART_ADD_WARRANTY';
    const isMeasured = this.gMainTabsService.getViewStackForActiveTab()?.currentViewName === ViewName.CART;
    if (isMeasured) this.gUserTimingService.startMeasure(measure, { items_quantity: this.gCartService.count });
    const isTold = await this.write(send);
    if (isMeasured) this.gUserTimingService.stopMeasure(measure);
    return isTold;
  }

  /**
   * The cart is read also after a failure: the request may have arrived. True when the cart's service has told the
   * customer of one.
   */
  private async write(send: () => Promise<unknown>): Promise<boolean> {
    const log = (error: unknown) => this.gLogger.warn('LineWarrantiesService:write', 'Cannot change warranty', error);
    const isSent = await send().then(
      (answer) => answer !== false,
      (error: unknown) => {
        log(error);
        return false;
      },
    );
    await this.gCartService.refresh().catch(log);
    return !isSent;
  }

  private judge(isDone: boolean, failureKey: string, isTold = false): boolean {
    if (!isDone && !isTold) this.gSnackbarService.error({ message: this.gTranslationService.translate(failureKey) });
    return isDone;
  }
}

function removedFrom({ cart_item, quantity }: CartElement) {
  return { mainProductId: getOfferItemId(cart_item._embedded.offer), quantity };
}
