import { ApiErrorMessage, isRefusal } from '@/api/ApiError';
import type { ApiMethod, ApiRequestContext } from '@/api/records';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { inject } from '@/framework/ioc';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { Delivery } from '@/services/delivery/identifiers';
import type { TransportService } from '@/services/delivery/TransportService';
import { UI } from '@/services/ui/identifiers';
import type { NotificationService } from '@/services/ui/NotificationService';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import type { CartErrorService } from './refusals/CartErrorService';
import { CartLoading } from './CartLoading';
import type { ApiVersion } from './contract/constants';
import { Cart } from './identifiers';
import type { ServicePair } from './contract/records';
import { isSessionLost, reasonOf, wordsOf } from './refusals/refusals';

type Id = number | string;
type Reload = () => unknown;

/** The third layer of `CartService`: the lines' services, and the checks that the checkout's steps make. */
export abstract class CartExtras extends CartLoading {
  @inject(Cart.CartErrorService) readonly gCartErrorService!: CartErrorService;
  @inject(UI.NotificationService) readonly gNotificationService!: NotificationService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;
  @injectLater('Delivery', Delivery.TransportService) readonly gTransportService!: Later<TransportService>;

  /** Tells the customer and leads them to the right step; then fails with the error, unless that settled it. */
  async handleError(error: unknown): Promise<void> {
    if (!(await this.gCartErrorService.route(error))) throw error;
  }

  async addServicesToCart(itemOfferId: Id | null, serviceOfferIds: Id[], reload = true): Promise<void> {
    await this.whileBusy(async () => {
      await this.gCartRepository.addServices(itemOfferId, serviceOfferIds);
      if (reload) await this.refresh();
    }).catch(this.alertAndFail('addServicesToCart', 'Cannot add services to cart.'));
  }

  /** The cart is reloaded by the callback, if at all. */
  async addServiceToCart(parent: Id | null, serviceId: Id, version?: ApiVersion, callback?: Reload): Promise<void> {
    await this.whileBusy(async () => {
      const add = this.gCartRepository.addService(parent, serviceId, version).catch((error: Error) => {
        if (error.message !== ApiErrorMessage.DUPLICATE_SERVICE) throw error;
      });
      await add.finally(() => this.afterServiceChange(callback));
    }).catch(this.alertAndFail('addServiceToCart', 'Cannot add service to cart.'));
  }

  /** False when they weren't added; the customer has then been told. */
  addServicesV2ToCart(parentHash: string, serviceIds: number[]): Promise<boolean> {
    return this.whileBusy(() => this.gCartRepository.addServicesV2(parentHash, serviceIds)).then(
      () => true,
      this.routeAnd(false, 'addServicesV2ToCart', 'Cannot add servicesV2 to cart.'),
    );
  }

  async addSubitemsServices(pairs: ServicePair[]): Promise<void> {
    try {
      await this.whileBusy(() => this.gCartRepository.addSubitemsServices(pairs));
    } catch (error) {
      throw this.routeAnd(error, 'addSubitemsServices', 'Cannot add Subitems Services to cart.')(error);
    }
  }

  /** False when it is still there. The cart is reloaded by the callback, if at all. */
  removeServiceFromCart({ hash }: { hash: string }, isV2 = false, callback?: Reload): Promise<boolean> {
    return this.attempt('removeServiceFromCart', 'Cannot remove service from cart.', async () => {
      await this.removeService(hash, isV2).finally(() => this.afterServiceChange(callback));
    });
  }

  removeAllAddedServices(isV2 = false): Promise<boolean> {
    return this.attempt('removeAllAddedServices', 'Cannot remove all services from cart.', async () => {
      for (const hash of this.addedServicesHash) await this.removeService(hash, isV2);
      await this.refresh();
    });
  }

  /** What stands in the way of the transport; null also when that can't be found out. */
  async checkServicesCompatibility(transportId: Id) {
    this.patchState({ isServicesCompatibilityBusy: true });
    try {
      return await this.gCartRepository.checkServicesCompatibility(transportId);
    } catch (error) {
      this.warn('checkServicesCompatibility', 'Cannot check services compatibility', error);
      return null;
    } finally {
      this.patchState({ isServicesCompatibilityBusy: false });
    }
  }

  async removeIncompatibleServices(): Promise<boolean> {
    try {
      await repeatIfLost(() => this.gCartRepository.removeIncompatibleServices());
      return true;
    } catch (error) {
      this.warn('removeIncompatibleServices', 'Cannot remove incompatible services.', error);
      const message = this.gTranslationService.translate('Checkout.ServicesCompatibilityDrawer.RemoveServiceError');
      this.gSnackbarService.info({ message });
      return false;
    }
  }

  checkPaymentCompatibility() {
    return this.gCartRepository
      .checkPaymentCompatibility()
      .catch(this.routeAnd(null, 'checkPaymentCompatibility', 'Cannot check payment compatibility'));
  }

  /** Does what an action of a payment conflict says; false when that failed. */
  paymentCompatibilityAction(url: string, method: string, data?: unknown, context?: ApiRequestContext) {
    return this.gCartRepository
      .paymentCompatibilityAction(url.replace('/api', ''), method.toLowerCase() as ApiMethod, data, context)
      .then(
        () => true,
        this.routeAnd(false, 'paymentCompatibilityAction', 'Cannot execute payment compatibility action'),
      );
  }

  /**
   * What is left to pay of the retailer's cart, where the platform tells. While the summary only loads, a lost answer
   * is nobody's business: the order confirms anew.
   */
  async confirmUserSummary({ isOrdering = true } = {}): Promise<number | undefined> {
    try {
      const cart = await this.gCartRepository.confirmUserSummary(true);
      this.gLogger.debug('CartService:confirmUserSummary', 'Summary confirmed for user.');
      return cart?.remaining_cart_total;
    } catch (error) {
      this.setSummaryConfirmErrorState(true);
      if (isOrdering || isRefusal(error)) void this.gCartErrorService.route(error);
      throw error;
    } finally {
      this.patchState({ isSummaryConfirmLoading: false });
    }
  }

  /** The remark that goes with the order. */
  setComment(comment: string): Promise<void> {
    return this.gCartRepository.setComment(comment);
  }

  deleteComment(): Promise<void> {
    return this.gCartRepository.deleteComment();
  }

  async checkSplitCart(showBusy = true): Promise<void> {
    const check = async () => this.patchState({ canSplitCart: await this.gCartRepository.checkSplitCart() });
    await this.attempt('checkSplitCart', 'Cannot check split cart.', check, showBusy);
  }

  splitCart(): Promise<boolean> {
    return this.attempt('setSplitCart', 'Cannot split cart.', () => this.gCartRepository.setSplitCart());
  }

  removeSplitCart(): Promise<boolean> {
    return this.attempt('deleteSplitCart', 'Cannot remove split cart.', () => this.gCartRepository.deleteSplitCart());
  }

  async fetchSplitCartItems(): Promise<void> {
    await this.attempt('getSplitCartItems', 'Cannot get split items.', async () =>
      this.patchState({ splitProducts: await this.gCartRepository.getSplitCartItems() }),
    );
  }

  protected warn(operation: string, message: string, error: unknown): void {
    this.gLogger.warn(`Cart:CartService.${operation}()`, message, error);
  }

  private async removeService(hash: string, isV2: boolean): Promise<void> {
    await (isV2 ? this.gCartRepository.removeService(hash) : this.gCartRepository.updateItemQuantity(hash, 0));
  }

  /** Also after a failure: it may be the answer that was lost. A service may change which transports the cart can have. */
  private async afterServiceChange(callback?: Reload): Promise<void> {
    const transports = this.gTransportService.current;
    await Promise.all([callback?.(), transports?.state.selectedTransportGroupId && transports.loadTransportGroups()]);
  }

  /** False after a failure, of which a dialog tells. */
  private async attempt(operation: string, failure: string, work: () => Promise<void>, showBusy = true) {
    try {
      await (showBusy ? this.whileBusy(work) : work());
      return true;
    } catch (error) {
      await this.alert(operation, failure, error);
      return false;
    }
  }

  private alertAndFail(operation: string, failure: string) {
    return async (error: unknown): Promise<never> => {
      await this.alert(operation, failure, error);
      throw error;
    };
  }

  private routeAnd<T>(result: T, operation: string, failure: string) {
    return (error: unknown): T => {
      this.warn(operation, failure, error);
      void this.gCartErrorService.route(error);
      return result;
    };
  }

  private async alert(operation: string, failure: string, error: unknown): Promise<void> {
    this.warn(operation, failure, error);
    if (isSessionLost(error)) return;
    const general = this.gTranslationService.translate('Cart.error.general');
    await this.gNotificationService.alert({ message: wordsOf(reasonOf(error), this.gTranslationService) || general });
  }
}
