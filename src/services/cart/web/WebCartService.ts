/*
 * Sends the customer's changes to `gCartRepository` and picks, for each call, how a failure ends.
 * Through `routed` it may redirect, be thrown or become null; through `logged` it becomes null and
 * a warning. `flagged` keeps a flag of the web state up while a request runs. Adding an offer
 * takes the longest path: it stores the new hashes, refreshes the cart on display, and only then
 * tells listeners and the sellers' service.
 */
import { inject } from '@/framework/ioc';
import type { CartRepository } from '../CartRepository';
import { ApiVersion } from '../contract/constants';
import { CartItemAddedEvent } from '../contract/events';
import { Cart } from '../identifiers';
import type { MiniCartService } from '../mini/MiniCartService';
import type { AddToCartRequest, CartElement, CartServiceRow } from '../contract/records';
import { AfterAddToCartEvent, CartItemRemovedEvent, CartItemRemovingEvent } from './events';
import { WebCartSharing } from './WebCartSharing';
import { CART_ROUTE } from './WebRouter';

type Id = number | string;
/**
 * Lets the forwarding methods below follow the repository's signatures: a changed parameter there
 * reaches their callers without an edit here.
 */
type ArgumentsOf<Name extends keyof CartRepository> = CartRepository[Name] extends (...args: infer A) => unknown
  ? A
  : never;

/**
 * The cart of a host with a `WebRouter`. The phone doesn't bind it: page scripts get the phone's own `CartService`.
 * Unlike that one it leaves reloading to the caller, but for an add.
 */
export class WebCartService extends WebCartSharing {
  @inject(Cart.MiniCartService) readonly gMiniCartService!: MiniCartService;

  async addToCart(request: AddToCartRequest, version: ApiVersion = ApiVersion.V1): Promise<void> {
    // An add during other work is dropped, and the promise resolves as after a success.
    if (this.fState.isBusy) return;
    const { offer, quantity = 1 } = request;
    const add = async () => {
      const added = await this.gCartRepository.addItem({ ...request, quantity }, version);
      // The answer comes in several shapes: an object with `separated_items`, one hash, a list of
      // hashes, or nothing.
      const set = added && typeof added === 'object' && 'separated_items' in added ? added : null;
      // 'a1' and ['a1'] both become ['a1'], and an empty answer becomes null.
      const itemHash = set?.hashes ?? (added ? [added as string | string[]].flat() : null);
      this.patchState({ itemHash, separatedItems: set?.separated_items ?? [] });
      // Away from the cart page the held summary is replaced by null and the refresh isn't
      // awaited, so a slow or failing reload can't hold up or fail the add. On the cart page the
      // refresh is part of the add, and its failure goes through `routed`.
      if (!this.isOnCart) {
        this.gCurrentCart.takeOwnCart(null, false);
        void this.logged('Cannot reload cart', () => this.showAdded(request));
      } else await this.showAdded(request);
      // `total` is the quantity of this add, not the number of items in the cart.
      await this.gEvents.trigger(CartItemAddedEvent, { offer, quantity, total: quantity });
      if (this.isMultiSeller) this.gMarketPlaceCartService.addSellerFromOffer(offer);
    };
    await this.routed('Cannot add item to cart.', add, offer);
  }

  async addSetToCart(setId: Id, rows: { row_id: Id; offer: { id: Id } }[]): Promise<void> {
    await this.routed('Cannot add set to cart.', async () => {
      await this.gCartRepository.addSet(
        setId,
        rows.map(({ row_id, offer }) => ({ row_id, offer_id: offer.id })),
      );
      // Awaited before the redirect, so a failed reload skips it and leaves the next step to
      // `handleError`.
      await this.gMiniCartService.reloadCart();
      this.gWebRouter.redirect({ name: CART_ROUTE });
    });
  }

  async updateQuantity(line: CartElement, quantity: number): Promise<void> {
    // Compares with the line as given, so pass one from the current summary: 2 on a line that
    // holds 2 sends nothing.
    if (this.fState.isBusy || quantity === line.quantity) return;
    await this.routed('Cant update quantity', () =>
      this.gCartRepository.updateItemQuantity(line.cart_item.hash, quantity),
    );
  }

  async updateStandaloneServiceQuantity(service: CartServiceRow, quantity: number): Promise<void> {
    if (this.fState.isBusy || quantity === service.quantity) return;
    await this.routed('Cant update quantity', () => this.gCartRepository.updateServiceQuantity(service.hash, quantity));
  }

  /**
   * Zero is how a service is removed. One whose quantity is already 0 causes no request.
   */
  removeStandaloneServiceFromCart(service: CartServiceRow): Promise<void> {
    return this.updateStandaloneServiceQuantity(service, 0);
  }

  removeFromCart(hash: string): Promise<void> {
    return this.remove('Cannot remove item from cart.', async () => {
      // Published before the request, so it is heard even if the removal then fails.
      // `CartItemRemovedEvent` follows only a success, and a busy cart causes neither.
      this.gEvents.publish(CartItemRemovingEvent);
      await this.gCartRepository.updateItemQuantity(hash, 0);
      await this.gEvents.trigger(CartItemRemovedEvent);
    });
  }

  /**
   * Without `isV2` the service's hash is treated like that of a line, whose quantity is set to 0.
   */
  removeServiceFromCart({ hash }: { hash: string }, isV2 = false): Promise<void> {
    return this.remove('Cannot remove service from cart.', () =>
      isV2 ? this.gCartRepository.removeService(hash) : this.gCartRepository.updateItemQuantity(hash, 0),
    );
  }

  /**
   * With `reloadMiniCart` the promise also waits for the small cart, and a failed reload is
   * handled like a failed add.
   */
  addServiceToCart(offerId: Id | null, serviceId: Id, version?: ApiVersion, reloadMiniCart = false) {
    return this.routed('Cannot add service to cart.', async () => {
      await this.gCartRepository.addService(offerId, serviceId, version);
      if (reloadMiniCart) await this.gMiniCartService.reloadCart();
    });
  }

  addServicesToCart(...args: ArgumentsOf<'addServices'>) {
    return this.routed('Cannot add services to cart.', () => this.gCartRepository.addServices(...args));
  }

  addServicesV2ToCart(...args: ArgumentsOf<'addServicesV2'>) {
    return this.routed('Cannot add servicesV2 to cart.', () => this.gCartRepository.addServicesV2(...args));
  }

  addServicesToCartByProducsId(...args: ArgumentsOf<'addServicesByProducsId'>) {
    return this.routed('Cannot add services to cart.', () => this.gCartRepository.addServicesByProducsId(...args));
  }

  addSubitemsServices(...args: ArgumentsOf<'addSubitemsServices'>) {
    return this.routed('Cannot add Subitems Services to cart.', () =>
      this.gCartRepository.addSubitemsServices(...args),
    );
  }

  checkServicesCompatibility(transportId: Id) {
    // `flagged` is the outer call, so the flag also falls when `routed` throws the error on.
    return this.flagged('isServicesCompatibilityBusy', () =>
      this.routed('Cannot check services compatibility', () =>
        this.gCartRepository.checkServicesCompatibility(transportId),
      ),
    );
  }

  checkPaymentCompatibility() {
    return this.flagged('isPaymentCompatibilityBusy', () =>
      this.routed('Cannot check payment compatibility', () => this.gCartRepository.checkPaymentCompatibility()),
    );
  }

  paymentCompatibilityAction(...args: ArgumentsOf<'paymentCompatibilityAction'>) {
    const failure = 'Cannot execute payment compatibility action';
    return this.routed(failure, () => this.gCartRepository.paymentCompatibilityAction(...args));
  }

  removeIncompatibleServices() {
    return this.logged('Cannot remove incompatible services.', () => this.gCartRepository.removeIncompatibleServices());
  }

  /** Fails also when the error has led to another step: the order must not go on. */
  async confirmUserSummary(isV2 = false): Promise<void> {
    this.setSummaryConfirmErrorState(false);
    try {
      await this.gCartRepository.confirmUserSummary(isV2);
    } catch (error) {
      this.setSummaryConfirmErrorState(true);
      // Either this call throws the error or the next line does, so the caller gets a rejection in
      // both cases. `routed` wouldn't do here, as it gives null after a redirect.
      this.handleError(error);
      throw error;
    }
  }

  /**
   * False means a negative answer or a failure already dealt with. Errors meant for the caller
   * still reject.
   */
  async checkSplitCart(): Promise<boolean> {
    return (
      (await this.routed('Cannot check the possibility split cart.', () => this.gCartRepository.checkSplitCart())) ??
      false
    );
  }

  setSplitCart() {
    return this.logged('Cannot set split cart.', () => this.gCartRepository.setSplitCart());
  }

  deleteSplitCart() {
    return this.logged('Cannot delete split cart.', () => this.gCartRepository.deleteSplitCart());
  }

  /**
   * An empty string likewise stands for a failure that was dealt with.
   */
  async checkAdvancePayment(): Promise<string> {
    return (await this.routed('Cannot check advance payment.', () => this.gCartRepository.checkAdvancePayment())) ?? '';
  }

  deleteCart() {
    return this.routed('Cannot delete cart.', () => this.gCartRepository.reset());
  }

  setComment(comment: string) {
    return this.routed('Cannot set user comment.', () => this.gCartRepository.setComment(comment));
  }

  deleteComment() {
    // `whileBusy` is called directly because `logged`, unlike `routed`, doesn't mark the cart as
    // busy.
    return this.logged('Cannot delete user comment.', () => this.whileBusy(() => this.gCartRepository.deleteComment()));
  }

  recalculateCarts() {
    return this.logged('Cannot recalculate carts.', () => this.gCartRepository.recalculateCarts());
  }

  changeWarehouseType(warehouseType: string, productId: Id) {
    return this.logged('Error in change warehouse type', () =>
      this.whileBusy(() => this.gCartRepository.changeWarehouseType(warehouseType, productId)),
    );
  }

  /** A failure leaves the last verdict. */
  async validatePostcode(postcode: string): Promise<void> {
    const validate = async () => {
      // An empty answer, or one without `is_valid`, counts as not valid.
      const answer = (await this.gCartRepository.validatePostCode(postcode)) as { is_valid?: boolean } | null;
      this.fWeb.isPostcodeValid = answer?.is_valid ?? false;
    };
    await this.flagged('isPostcodeValidationLoading', () => this.logged('Cannot validate postcode.', validate));
  }

  private async showAdded({ offer }: AddToCartRequest): Promise<void> {
    if (!this.isOnCart) {
      // Skips the alerts. With several sellers this becomes `cartChange`, which doesn't put a
      // summary into the state here.
      await this.reloadCart(true, true);
      await this.gMiniCartService.reloadCart();
    } else await (this.isMultiSeller ? this.gMarketPlaceCartService.loadCarts() : this.reloadCart());
    // Comes after the reloads. Away from the cart page that can be later than the end of
    // `addToCart`, which doesn't wait for this method there.
    this.gEvents.publish(AfterAddToCartEvent, { offer });
  }

  /**
   * While the cart is busy the removal is dropped without an error. Otherwise `isSummaryOutdated`
   * is up for the length of the request.
   */
  private async remove(failure: string, work: () => Promise<unknown>): Promise<void> {
    if (!this.fState.isBusy) await this.flagged('isSummaryOutdated', () => this.routed(failure, work));
  }

  /**
   * The type leaves out the fields of `fWeb` that hold data, since this method writes true and
   * false to the one it is given.
   */
  private async flagged<T>(
    flag: Exclude<keyof typeof this.fWeb, 'alerts' | 'postcode'>,
    work: () => Promise<T>,
  ): Promise<T> {
    this.fWeb[flag] = true;
    try {
      return await work();
    } finally {
      this.fWeb[flag] = false;
    }
  }
}
