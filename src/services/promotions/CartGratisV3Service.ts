/*
 * Lets the customer choose, change or give up the gifts that cart lines carry. The open choice is
 * kept as a line hash and an action id, and its record is looked up in the current cart whenever
 * it is needed. Opening a choice copies the cart's present decision into an editable selection and
 * loads product data for the offers. Choosing and resigning share one private method that sends
 * the request, reloads the cart, reports the outcome and closes the choice. Undoing a resignation
 * is a new choice, made from the record kept when the gift was given up.
 */
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Latest } from '@/framework/utils/requests/Latest';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import type { CartService } from '@/services/cart/CartService';
import { type GratisBusyState, GratisConstants } from '@/services/cart/contract/constants';
import { AddToCartTrackingEvent, CartAdditionalAlertEvent, CartLoadedEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import { bodyOf, wordsOf } from '@/services/cart/refusals/refusals';
import type { CheckoutService } from '@/services/checkout/CheckoutService';
import { Checkout } from '@/services/checkout/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import { ProductGQLScopeTable } from '@/services/product/queries/productScopes';
import type { Offer } from '@/services/product/records';
import { UIAlertType } from '@/services/ui/enums';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { ChangeGratisEvent, GratisChosenEvent, GratisRestoreEvent, PromotionChangedEvent } from './events';
import { collectionsOf, decisionOf, isFullyChosen, isSameChoice, isSoldOut, isUnavailable } from './gratisRules';
import { Promotions } from './identifiers';
import type { PromotionsToChooseRepository } from './PromotionsToChooseRepository';
import type { GratisCollection, GratisSelection } from './contract/records';

interface GratisSnackbar {
  name: string;
  /** What its link says, and takes back. */
  event?: { name: string; data: GratisRestoreEvent };
}

/** The lines whose gift has been offered by itself on this phone. */
const VIEWED_KEY = 'gratisV3Viewed';
const OFFER_BLOCKS = [...ProductGQLScopeTable.PRODUCT_GRATIS, 'GALLERY' as const, 'AVAILABILITY' as const];

/**
 * The open gift is held by its two keys and not as a record, so a reloaded cart is reflected at
 * once and a line that has left the cart closes its own choice.
 */
const initialState = () => ({
  busyState: null as GratisBusyState | null,
  /** The line and the promotion whose choice is open. */
  hashOfChangedGratis: null as string | null,
  actionId: null as number | null,
  offers: [] as Offer[],
  isOffersLoading: false,
  isOffersError: false,
  selectedOffers: [] as GratisSelection[],
  /** The last resignation, as it was before. */
  removedGratis: null as GratisCollection | null,
});

/** Gifts and cheaper products that come with a line: several to choose from, in several pieces. */
export class CartGratisV3Service {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Checkout.CheckoutService) readonly gCheckoutService!: CheckoutService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  @inject(Promotions.PromotionsToChooseRepository) readonly gRepository!: PromotionsToChooseRepository;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @OfCustomer() @Serializable('CartGratisV3Service.state') private fState = initialState();

  /**
   * Guards against answers that arrive out of order. If line A is opened and then line B before
   * A's offers have come, A's answer is dropped and can't replace B's.
   */
  private readonly fLoads = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get cartItems() {
    return this.gCartService.items;
  }

  get isBusy(): boolean {
    return this.fState.busyState !== null;
  }

  get gratisCollections(): GratisCollection[] {
    return this.cartItems.flatMap(collectionsOf);
  }

  get gratisWithAutomaticActions(): GratisCollection[] {
    // Gifts with a manual action are left out, so they don't open by themselves when the cart
    // loads.
    return this.gratisCollections.filter((gratis) => !gratis.is_manual_action);
  }

  get currentGratisToShow(): GratisCollection | null {
    return this.findGratisByHash(this.fState.hashOfChangedGratis);
  }

  get isModalVisible(): boolean {
    // Hidden while a choice is being sent, although the hash is still set then; it is cleared only
    // after the cart has been reloaded.
    return this.currentGratisToShow !== null && !this.isBusy;
  }

  get availableGratisOffers() {
    return this.currentGratisToShow?.available_offers ?? [];
  }

  get offersFromCurrentGratis(): (Offer | null)[] {
    // Keeps the order of the cart's list and holds null where no loaded offer has that product id,
    // so positions match those of the available offers.
    return this.availableGratisOffers.map(({ product_id: id }) => this.getOfferById(id));
  }

  /** Known only once the offers have come. */
  get isEveryGratisUnavailable(): boolean {
    const { isOffersLoading, isOffersError } = this.fState;
    const isKnown = this.currentGratisToShow !== null && !isOffersLoading && !isOffersError;
    // An empty list passes `every`, so a gift without available offers counts as wholly
    // unavailable once loading has ended without an error.
    return isKnown && this.offersFromCurrentGratis.every(isUnavailable);
  }

  checkIsUnavailable(offer: Offer | null): boolean {
    return isUnavailable(offer);
  }

  getOfferById(productId: number): Offer | null {
    return this.fState.offers.find((offer) => offer.product_id === productId) ?? null;
  }

  findGratisByHash(hash: string | null): GratisCollection | null {
    // One line can carry gifts of several promotions, and the action id tells them apart. With
    // gifts of actions 7 and 9 on the same hash, an action id of 9 finds the second, while null
    // finds whichever comes first.
    const { actionId } = this.fState;
    return (
      this.gratisCollections.find((it) => it.main_item_hash === hash && (!actionId || it.action_id === actionId)) ??
      null
    );
  }

  /** A gift that comes with a product offers itself until the customer has seen it once. */
  @OnEvent(CartLoadedEvent)
  showAvaliableGratis(): void {
    const { viewed } = this;
    // Looks for the first gift with nothing decided whose line hasn't been seen. The seen list
    // holds line hashes alone, so once a line is marked, its gifts of other promotions don't open
    // by themselves either.
    const gratis = this.gratisWithAutomaticActions.find(
      (it) => decisionOf(it).length === 0 && !viewed.includes(it.main_item_hash),
    );
    // A choice that is already open is left alone; opening another would discard the selection
    // being edited.
    if (gratis && !this.currentGratisToShow) this.setGratisToChange({ gratis });
  }

  /** The cart's page shows the gift, or says that it is sold out. */
  markAsSeen(): void {
    const hash = this.fState.hashOfChangedGratis;
    if (hash && !this.viewed.includes(hash)) {
      this.gUserStorage.set(VIEWED_KEY, JSON.stringify([...this.viewed, hash]));
    }
  }

  @OnEvent(ChangeGratisEvent)
  setGratisToChange({ gratis }: ChangeGratisEvent): void {
    // Both keys must be set before the two calls below, because these find the gift through them.
    // The record passed in serves only to identify it.
    this.fState.hashOfChangedGratis = gratis?.main_item_hash ?? null;
    this.fState.actionId = gratis?.action_id ?? null;
    // Null closes the choice. The old selection and offers stay in the state until the next
    // opening replaces them.
    if (!gratis) return;
    this.setSelectedOffers();
    void this.getGratisOffers();
  }

  /** A promotion that has just come into force offers its gift. */
  @OnEvent(PromotionChangedEvent)
  checkGratisOnPromotionChange({ addOrOverride, actionId }: PromotionChangedEvent): void {
    // Without an action id, gifts of every promotion qualify, provided that they are neither fully
    // chosen nor sold out.
    const open = this.gratisCollections.filter(
      (it) => !isFullyChosen(it) && !isSoldOut(it) && (!actionId || it.action_id === actionId),
    );
    // Opens the first gift that qualifies. When none does, or the change didn't add or override a
    // promotion, null is passed and an open choice is closed.
    this.setGratisToChange({ gratis: (addOrOverride && open[0]) || null });
  }

  async getGratisOffers(): Promise<void> {
    if (!this.currentGratisToShow) return;
    // Taken before the request, so that this load counts as the newest from here on and earlier
    // ones stop writing to the state.
    const isLatest = this.fLoads.begin();
    const ids = this.availableGratisOffers.map((offer) => offer.product_id);
    Object.assign(this.fState, { isOffersLoading: true, isOffersError: false });
    try {
      const { PRODUCT_ID } = ProductIdentifierType;
      const offers = await this.gProductGQLRepository.getProductOffersByProduct(PRODUCT_ID, ids, OFFER_BLOCKS);
      if (isLatest()) Object.assign(this.fState, { offers, isOffersLoading: false });
    } catch (error) {
      this.gLogger.error('CartGratisV3Service:getGratisOffers', 'Cannot load gratis offers', error);
      // The error ends here and is shown through the flag, which is why the caller may start this
      // method without awaiting it. Offers loaded earlier stay in the list.
      if (isLatest()) Object.assign(this.fState, { isOffersLoading: false, isOffersError: true });
    }
  }

  /** Starts from a copy of what the cart holds. */
  setSelectedOffers(): void {
    const gratis = this.currentGratisToShow;
    this.clearSelectedOffers();
    // The decision goes first because a second entry with the same index is ignored. If the
    // decision has index 2 with quantity 1 and the selected items have index 2 with quantity 3,
    // the quantity stays 1.
    for (const it of [...decisionOf(gratis), ...(gratis?.selectedItems ?? [])]) {
      this.addSelectedOffer(it.index, it.quantity, it.product_id);
    }
  }

  /**
   * Keeps at most one entry for an index; a repeated call doesn't change the quantity already
   * there. Tracking matches entries by product id, so pass it when it is known.
   */
  addSelectedOffer(index: number, quantity: number, productId = 0): void {
    if (this.fState.selectedOffers.some((it) => it.index === index)) return;
    this.fState.selectedOffers.push({ index, quantity, product_id: productId });
  }

  updateSelectedOfferQuantity(position: number, quantity: number): void {
    // The position is a place in the selection array, not the offer's `index`, and must exist: an
    // entry that isn't there makes this throw.
    this.fState.selectedOffers[position].quantity = quantity;
  }

  removeSelectedOffer(position: number): void {
    // Entries after the removed one move down by one, so positions remembered from before no
    // longer fit. A negative position would count from the end.
    this.fState.selectedOffers.splice(position, 1);
  }

  clearSelectedOffers(): void {
    // Assigns a new array and doesn't empty the old one, because a choice being sent may still
    // hold that array for its snackbar, its tracking and its check against the cart.
    this.fState.selectedOffers = [];
  }

  /**
   * Sends the given offers, or the current selection, as the whole choice for one benefit of a
   * line. The same array is used again after the answer, so it shouldn't be changed while the
   * request runs.
   */
  chooseGratisV3(hash: string, benefitId: number, offers = this.fState.selectedOffers): Promise<void> {
    return this.decide(
      GratisConstants.CHOOSE_GRATIS,
      'CartGratisV3Service.chooseGratisV3()',
      'Cannot choose gratis.',
      () => {
        const items = offers.map(({ index, quantity }) => ({ itemIdentifier: { index }, quantity }));
        return this.gRepository.chooseGratisV3(hash, benefitId, items);
      },
      () => {
        this.displaySnackbar(offers, hash);
        this.gEvents.publish(GratisChosenEvent);
        this.sendAddGratisToCartEvent(offers);
      },
      () => isSameChoice(decisionOf(this.findGratisByBenefit(hash, benefitId)), offers),
    );
  }

  /**
   * The record passed in must still hold the decision being given up, because it is kept for
   * undoing and a record without a decision can't be restored.
   */
  resignFromGratisV3(gratis: GratisCollection): Promise<void> {
    const hash = gratis.main_item_hash;
    return this.decide(
      GratisConstants.RESIGN_GRATIS,
      'CartGratisV3Service:resignFromGratisV3',
      'Cannot resign from gratis.',
      () => this.gRepository.resignFromGratisV3(hash, gratis.benefit_id),
      () => {
        this.fState.removedGratis = gratis;
        const undo = this.gTranslationService.translate('Checkout.shoppingCart.gratis.snackbar.undo');
        // The link carries just the line's hash; the promotion, the benefit and the former choice
        // come from the kept record when the restore event arrives.
        this.addSnackbar({ name: this.resignSnackbarText(gratis), event: { name: undo, data: { hash } } });
      },
      () => decisionOf(this.findGratisByBenefit(hash, gratis.benefit_id)).length === 0,
    );
  }

  @OnEvent(GratisRestoreEvent)
  async setGratisToRestore({ hash }: GratisRestoreEvent): Promise<void> {
    const gratis = this.fState.removedGratis;
    if (!hash || !gratis || decisionOf(gratis).length === 0) return;
    // Resigning doesn't set the action id, so it may belong to another gift of this line. The
    // snackbar text is looked up by it, hence it is set before the choice is sent.
    this.fState.actionId = gratis.action_id;
    await this.chooseGratisV3(hash, gratis.benefit_id, decisionOf(gratis));
  }

  /** Read from the cart as it was before the choice. */
  displaySnackbar(offers: readonly GratisSelection[], hash: string): void {
    const before = this.findGratisByHash(hash);
    const added =
      offers.length > 1
        ? 'Checkout.shoppingCart.gratis.snackbar.addedMultiple'
        : 'Checkout.shoppingCart.gratis.snackbar.added';
    // A gift that was already fully chosen is reported as saved, not added. Two offers for an
    // undecided gift give `addedMultiple`, while the same two replacing a full choice give
    // `saved`.
    const key =
      offers.length > 0 && before && isFullyChosen(before) ? 'Checkout.shoppingCart.gratis.snackbar.saved' : added;
    this.addSnackbar({ name: this.gTranslationService.translate(key) });
  }

  resignSnackbarText(gratis: GratisCollection | null): string {
    return this.gTranslationService.translate(
      gratis?.subtract_from_main_product
        ? 'Checkout.shoppingCart.gratis.snackbar.waivedGratis'
        : 'Checkout.shoppingCart.gratis.snackbar.waivedPromotion',
    );
  }

  sendAddGratisToCartEvent(chosen: readonly GratisSelection[]): void {
    const choiceOf = (offer: Offer) => chosen.find((it) => it.product_id === offer.product_id);
    // Covers only chosen offers whose product data is loaded. The index counts within that
    // filtered list: if the second and fourth loaded offers are chosen, they are sent with 0 and
    // 1.
    this.fState.offers.filter(choiceOf).forEach((offer, productIndex) => {
      const amount = choiceOf(offer)?.quantity ?? 1;
      const product = { offer, productIndex, amount, list: 'Koszyk - panel boczny Gratis' };
      this.gEvents.publish(AddToCartTrackingEvent, { product });
    });
  }

  showAlert(message: string): void {
    // An empty message means that there is nothing to report, which lets `decide` call this after
    // a success too.
    if (message) this.gEvents.publish(CartAdditionalAlertEvent, { message, type: UIAlertType.ERROR });
  }

  addSnackbar({ name, event }: GratisSnackbar): void {
    // The link publishes an event and doesn't call the service; `setGratisToRestore` listens for
    // it and sends the choice again.
    const linkAction = event && (() => this.gEvents.publish(GratisRestoreEvent, event.data));
    this.gSnackbarService.success({ message: name, link: event?.name ?? '', linkAction });
  }

  private get viewed(): string[] {
    // A missing entry, or one that parses to nothing, reads as an empty list, so the gifts simply
    // count as unseen.
    return safeJsonParse<string[]>(this.gUserStorage.get<string>(VIEWED_KEY) ?? '[]') ?? [];
  }

  private findGratisByBenefit(hash: string, benefitId: number): GratisCollection | undefined {
    // Ignores the action id in the state, which needn't belong to the gift being decided, for
    // example when resigning from one that was never opened.
    return this.gratisCollections.find((it) => it.main_item_hash === hash && it.benefit_id === benefitId);
  }

  /** The choice closes whatever comes of it. After a lost answer the reloaded cart says whether it is made. */
  private async decide(
    busyState: GratisBusyState,
    tag: string,
    failure: string,
    act: () => Promise<void>,
    onDone: () => void,
    isMade: () => boolean,
  ) {
    const texts = this.gTranslationService;
    let reason = '';
    let isAnswerLost = false;
    this.fState.busyState = busyState;
    try {
      await act();
      // Runs before the reload, so that the snackbar can still compare with the former decision.
      onDone();
    } catch (error) {
      this.gLogger.warn(tag, failure, error);
      // An error that doesn't prove the change was not done leaves the outcome open; the reloaded
      // cart settles it below.
      isAnswerLost = !isNotDone(error);
      const words = isAnswerLost ? 'Checkout.Gratis.Unanswered' : 'Checkout.Gratis.Error';
      // Words found for the answer's own message come first, and the general text is used when
      // there are none.
      reason = wordsOf(bodyOf(error).message ?? '', texts) || texts.translate(words);
    }
    // A reload clears the alerts, so it comes first.
    await this.gCheckoutService.totalReloadCart();
    // After a plain success `onDone` has already run and no reason is set, so the other branch
    // shows nothing. After a lost answer it runs now, provided that the cart holds the wanted
    // result.
    if (isAnswerLost && isMade()) onDone();
    else this.showAlert(reason);
    Object.assign(this.fState, { busyState: null, hashOfChangedGratis: null });
  }
}
