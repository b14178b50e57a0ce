/*
 * Writes go through one private method that marks the service as busy, sends the request and
 * supplies a reload of the cart and its services. Before it, adding and removing settle on the
 * cart line that belongs to the modal's offer. After it, they look for the service in the cart and
 * pick the snackbar, the tracking event and their answer by what they find. Only one write runs at
 * a time in an instance, because each path checks `isBusy` first.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import type { CartService } from '@/services/cart/CartService';
import { ApiVersion } from '@/services/cart/contract/constants';
import { Cart } from '@/services/cart/identifiers';
import type { CartElement, CartServiceRow, CartSubItem } from '@/services/cart/contract/records';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import type { CheckoutProductServicesModalService } from './CheckoutProductServicesModalService';
import { CART_SERVICES_LIST } from './constants';
import {
  AddServiceToCartTrackingEvent,
  AddServiceV2ToCartTrackingEvent,
  RemoveServiceFromCartTrackingEvent,
  RemoveServiceV2FromCartTrackingEvent,
} from './contract/events';
import { ProductServices } from './identifiers';
import type { ServiceRecordV1, ServiceRecordV2 } from './contract/records';
import { type AnyService, isServiceV1, isStandalone } from './serviceRules';
import type { ServicesService } from './ServicesService';

/**
 * Puts services on a cart line and takes them off. The platform refuses some writes without an error,
 * so each is judged by the reloaded cart, and only then told to the customer and to analytics.
 */
export class LineServicesService {
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(ProductServices.ServicesService) readonly gServicesService!: ServicesService;
  @inject(ProductServices.CheckoutProductServicesModalService)
  readonly gCheckoutProductServicesModalService!: CheckoutProductServicesModalService;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  /** The service that is being written; no other write starts meanwhile. */
  @Reactive() busyServiceId: number | null = null;

  /**
   * Compared with null and not tested for truth, so that an id of 0 would count as busy too.
   */
  get isBusy(): boolean {
    return this.busyServiceId !== null;
  }

  /** Another service's write has to end first, so a tap would do nothing. */
  isWaiting(serviceId: number): boolean {
    return this.isBusy && this.busyServiceId !== serviceId;
  }

  /** The line whose services view is open. */
  get cartMainItem(): CartElement | undefined {
    // The first line with the offer's product id is taken. When no line matches, adding and
    // removing answer false without sending anything.
    const { offer } = this.gCheckoutProductServicesModalService;
    return this.gCartService.items.find(({ cart_item }) => cart_item.product_id === offer?.product_id);
  }

  /** The second-generation services on a line, without its warranties. */
  rowsOf(line = this.cartMainItem): CartServiceRow[] {
    if (!line) return [];
    // A row belongs to the line whose hash it has as `parentHash`. Standalone rows are left out
    // even when they carry that hash.
    return this.gCartService.servicesV2InCart.filter(
      (row) => row.parentHash === line.cart_item.hash && !isStandalone(row),
    );
  }

  rowOf({ id }: Pick<ServiceRecordV2, 'id'>, line = this.cartMainItem): CartServiceRow | undefined {
    return this.rowsOf(line).find(({ serviceId }) => serviceId === id);
  }

  subItemOf({ product_id }: Pick<ServiceRecordV1, 'product_id'>): CartSubItem | undefined {
    // The embedded offer's product id goes first; the sub-item's own serves only where that is
    // missing.
    return this.cartMainItem?.sub_items?.find(
      (it) => (it._embedded?.offer?.product_id ?? it.product_id) === product_id,
    );
  }

  has(service: AnyService, line = this.cartMainItem): boolean {
    return Boolean(isServiceV1(service) ? this.subItemOf(service) : this.rowOf(service, line));
  }

  /** Says whether the service is on the line afterwards. `index` is its place in the list that shows it. */
  async add(service: AnyService, index?: number): Promise<boolean> {
    // Taken once, before any waiting, so that the request and the tracking data speak of the same
    // line even if the customer opens another one meanwhile.
    const line = this.cartMainItem;
    if (!line || this.isBusy) return false;
    const { offer } = line.cart_item._embedded;
    const isV1 = isServiceV1(service);

    this.gUserTimingService.startMeasure('APP_CART_ADD_SERVICES', {
      service: isV1 ? service.internal_code : service.type,
      items_quantity: this.gCartService.count,
    });
    // The first generation names its target by the offer's id, the second by the line's hash.
    // `isAnswered` is false after an error, and then no second error message is shown below.
    const isAnswered = await this.write(service.id, 'Adding service to cart failed', (reload) =>
      isV1
        ? this.gCartService.addServiceToCart(offer.id, service.id, ApiVersion.V1, reload)
        : this.gCartService.addServiceToCart(line.cart_item.hash, service.id, ApiVersion.V2, reload),
    );
    // Reached after a failure as well, since `write` catches the error, so the measure doesn't
    // stay open.
    this.gUserTimingService.stopMeasure('APP_CART_ADD_SERVICES');

    // By now the customer may be looking at another line's.
    if (!this.has(service, line)) {
      // Of a failure the cart service has told already.
      if (isAnswered) this.gSnackbarService.error(this.say('Product.ProductService.snackbar.error'));
      return false;
    }
    const data = {
      list: CART_SERVICES_LIST,
      productOfferName: offer.name,
      quantity: line.quantity,
      id: offer.product_id,
      mainProductId: getOfferItemId(offer),
      index,
    };
    if (isV1) this.gEvents.publish(AddServiceToCartTrackingEvent, { data: { ...data, service } });
    else this.gEvents.publish(AddServiceV2ToCartTrackingEvent, { data: { ...data, service } });
    this.gSnackbarService.success(this.say('Product.ProductService.snackbar.success'));
    return true;
  }

  /** Says whether the service is off the line afterwards. */
  async remove(service: AnyService): Promise<boolean> {
    const line = this.cartMainItem;
    if (!line) return false;
    if (isServiceV1(service)) return this.removeSubItem(service, line);
    const row = this.rowOf(service, line);
    // A service that isn't on the line counts as removed: the answer is true, without a request or
    // a message.
    return !row || this.removeRow(row, line);
  }

  /**
   * Needs only the row, not the service's record. `line` serves to look for the row again
   * afterwards and to describe the main product in the event. While another write runs, it answers
   * false and sends nothing.
   */
  async removeRow(row: CartServiceRow, line: CartElement): Promise<boolean> {
    if (this.isBusy) return false;
    // The list is loaded anew with the cart.
    const service = this.gServicesService.cartServicesV2.find(({ id }) => id === row.serviceId);
    await this.write(row.serviceId, 'Removing service from cart failed', (reload) =>
      this.gCartService.removeServiceFromCart(row, true, reload),
    );
    // The result of `write` isn't consulted, as the cart decides: if the service's id is still
    // found on the line, the customer is told of an error.
    if (this.rowOf({ id: row.serviceId }, line)) return this.tellRemoval(false);
    // Without a record of the service there is nothing to track, but the customer is told all the
    // same.
    if (service) this.gEvents.publish(RemoveServiceV2FromCartTrackingEvent, { service, ...removedFrom(line) });
    return this.tellRemoval(true);
  }

  private async removeSubItem(service: ServiceRecordV1, line: CartElement): Promise<boolean> {
    const subItem = this.subItemOf(service);
    // True when there is nothing to remove, false when there is but another write is still
    // running.
    if (!subItem || this.isBusy) return !subItem;
    await this.write(service.id, 'Removing service from cart failed', (reload) =>
      this.gCartService.removeServiceFromCart(subItem, false, reload),
    );
    if (this.has(service)) return this.tellRemoval(false);
    // The sub-item was picked up before the write, so it is still at hand for the event once the
    // cart has dropped it.
    this.gEvents.publish(RemoveServiceFromCartTrackingEvent, { service: subItem, ...removedFrom(line) });
    return this.tellRemoval(true);
  }

  /** False when the write or its reload failed. */
  private async write(serviceId: number, failure: string, send: (reload: () => Promise<void>) => Promise<unknown>) {
    // Set before the first `await`, so that a second tap right after this one already finds the
    // service busy.
    this.busyServiceId = serviceId;
    try {
      // The reload is handed over as a callback for the cart service to run. It ends only when
      // both the cart and its additional data are there, because the callers look into the cart
      // straight after `write`.
      await send(async () => {
        await Promise.all([
          this.gCartService.refresh(),
          this.gCartService.reloadCartAdditionals({ loadServices: true }),
        ]);
      });
      return true;
    } catch (error) {
      // The error stops here: callers get false and still judge by the cart.
      this.gLogger.warn('LineServicesService:write', failure, error);
      return false;
    } finally {
      // Done in `finally`, or one failed write would leave the id set and block the later ones.
      this.busyServiceId = null;
    }
  }

  /**
   * Hands back what it was given, so that the message and the caller's answer can't differ.
   */
  private tellRemoval(isGone: boolean): boolean {
    if (isGone) this.gSnackbarService.info(this.say('Product.ProductService.snackbar.remove'));
    else this.gSnackbarService.error(this.say('Checkout.ProductService.RemoveError'));
    return isGone;
  }

  private say(key: string) {
    return { message: this.gTranslationService.translate(key) };
  }
}

/**
 * `quantity` is the cart line's, not the service's.
 */
function removedFrom({ cart_item, quantity }: CartElement) {
  return { mainProductId: getOfferItemId(cart_item._embedded.offer), quantity };
}
