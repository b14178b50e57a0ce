/*
 * Asks the customer to choose a gift and sends the choice, or the refusal, to the server. The
 * cart's events copy its open gift entries into the state and open the window when there are some.
 * `getGratisInfo` then adds product details, which the window can do without. `chooseGratis` and
 * `resignFromGratis` share `decide`, which marks the state busy, sends the request, refreshes the
 * cart and judges the outcome by what the cart still asks. `getGratisToChoose` reads the cart
 * directly, whereas the other getters over entries read the copy in the state.
 */
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { deepFreeze } from '@/framework/utils/objects/deepFreeze';
import { Latest } from '@/framework/utils/requests/Latest';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { gratisItemsOf } from '@/services/cart/contract/cartLines';
import type { CartService } from '@/services/cart/CartService';
import { CartItemType, type GratisBusyState, GratisConstants } from '@/services/cart/contract/constants';
import { CartLoadedEvent, CartReloadedEvent, CartReloadFinishedEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CartElement, CartSubItem } from '@/services/cart/contract/records';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import { ProductGQLScopeTable } from '@/services/product/queries/productScopes';
import type { Offer } from '@/services/product/records';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { GratisChosenEvent } from './events';
import { Promotions } from './identifiers';
import type { PromotionsToChooseRepository } from './PromotionsToChooseRepository';
import type { GratisEntry } from './contract/records';

/**
 * All fields are optional, so the two checks below must cope with rows that lack some of them.
 */
type Row = Partial<Pick<CartSubItem, 'type' | 'price_gross' | 'is_item_in_price'>>;

/** Gifts of the first generation: one out of a list, or none. The cart's page asks until it has an answer. */
export class CartGratisService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  @inject(Promotions.PromotionsToChooseRepository) readonly gRepository!: PromotionsToChooseRepository;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @Serializable('CartGratisService.state')
  private fState = {
    isModalVisible: false,
    isBusy: false,
    busyState: GratisConstants.CHOOSE_GRATIS as GratisBusyState,
    gratisToChoose: [] as GratisEntry[],
    gratisDetails: [] as readonly Offer[],
    checkedGratis: null as GratisEntry | null,
  };

  /**
   * Cart reloads can overlap, and this tells a load whether a newer one has begun since.
   */
  private readonly fLoads = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Of the first line that has any. */
  get getGratisToChoose(): GratisEntry[] {
    const collections = this.gCartService.items.map((line) => line.cart_item.gratis_to_choose_collection ?? []);
    // Entries of later lines wait: they come up once the earlier line has none left.
    return collections.find((entries) => entries.length > 0) ?? [];
  }

  /**
   * An entry without an offer id stands for taking no gift, so it is left out here and found by
   * `getResignationGratis`.
   */
  get getPossibleGratis(): GratisEntry[] {
    return this.fState.gratisToChoose.filter((entry) => entry.offer_id);
  }

  get getResignationGratis(): GratisEntry | null {
    return this.fState.gratisToChoose.find((entry) => !entry.offer_id) ?? null;
  }

  /**
   * The first entry speaks for the whole list, here and for the two dates; null when the list is
   * empty.
   */
  get getCampaignId(): number | null {
    return this.fState.gratisToChoose[0]?.campaign_id ?? null;
  }

  get getActionDateFrom(): string | null {
    return this.fState.gratisToChoose[0]?.action_date_from ?? null;
  }

  get getActionDateTo(): string | null {
    return this.fState.gratisToChoose[0]?.action_date_to ?? null;
  }

  getGratisItemsForCartElement(element: CartElement): CartSubItem[] {
    return gratisItemsOf(element);
  }

  isGratis(row: Row): boolean {
    // An explicit false decides by itself, whatever the price. Otherwise the row has to be of the
    // gift type and cost exactly 0; a missing price isn't taken for free.
    return row.is_item_in_price === false || (row.type === CartItemType.GRATIS && row.price_gross === 0);
  }

  /** A product that the promotion makes cheaper, not free. */
  isPromotion(row: Row): boolean {
    // A row of the gift type at 100 is a promotion and at 0 it is not. Without a price or the flag
    // it is neither this nor a gift.
    return row.is_item_in_price === true || (row.type === CartItemType.GRATIS && Boolean(row.price_gross));
  }

  @OnEvent(CartLoadedEvent)
  @OnEvent(CartReloadedEvent)
  updateGratisState(): void {
    // On later steps the state stays as it was, so the window is neither opened nor closed there.
    if (!this.gMarketPlaceCartService.isFirstCartStep) return;
    this.fState.gratisToChoose = this.getGratisToChoose;
    // Works both ways: the window also closes when a reload brings no more entries.
    this.fState.isModalVisible = this.fState.gratisToChoose.length > 0;
  }

  /** Never fails: the entries have a name and a picture of their own. */
  @OnEvent(CartReloadFinishedEvent)
  async getGratisInfo(): Promise<void> {
    // Has to be called before the request, so that a later call can outdate this one.
    const isLatest = this.fLoads.begin();
    // Entries without a product, such as a refusal may be, add no id.
    const ids = this.getGratisToChoose.flatMap((entry) => entry.product_id ?? []);
    // Done before waiting for the products, so the window opens without their details.
    this.updateGratisState();
    try {
      const blocks = ProductGQLScopeTable.PRODUCT_GRATIS;
      const offers = await this.gProductGQLRepository.getProductOffersByProduct(
        ProductIdentifierType.PRODUCT_ID,
        ids,
        blocks,
      );
      // An answer that a newer load has overtaken is dropped, or it could replace details of the
      // current gifts with old ones. They are frozen because the state hands them out for reading.
      if (isLatest()) this.fState.gratisDetails = deepFreeze(offers);
    } catch (error) {
      // Only logged: the details from before stay, and the choice itself is not held up.
      this.gLogger.error('CartGratisService:findProductByProductId', 'Cannot load product by productId', error);
    }
  }

  toggleModalVisibility(isVisible: boolean): void {
    this.fState.isModalVisible = isVisible;
  }

  checkGratis(entry: GratisEntry | null): void {
    this.fState.checkedGratis = entry;
  }

  async chooseGratis(benefitId: number, offerId: number, parentHash: string): Promise<void> {
    // Passed on as a function, so the request starts only after `decide` has marked the state
    // busy.
    const request = () => this.gRepository.chooseGratis(benefitId, offerId, parentHash);
    await this.decide(GratisConstants.CHOOSE_GRATIS, 'chooseGratis', 'Cannot choose gratis.', benefitId, request);
    this.gEvents.publish(GratisChosenEvent);
  }

  resignFromGratis(benefitId: number, parentHash: string): Promise<void> {
    // A refusal needs no offer id, just the benefit and the line it belongs to.
    const request = () => this.gRepository.resignFromGratis(benefitId, parentHash);
    const failure = 'Cannot resign from gratis.';
    return this.decide(GratisConstants.RESIGN_GRATIS, 'resignFromGratis', failure, benefitId, request);
  }

  /** After a lost answer the cart tells: it asks no more for what is decided. */
  private async decide(
    busyState: GratisBusyState,
    operation: string,
    failure: string,
    benefitId: number,
    request: () => Promise<void>,
  ) {
    // The window closes before the request goes out, so the customer can't decide twice in it.
    // `busyState` records which of the two decisions is being carried out.
    Object.assign(this.fState, { busyState, isBusy: true, isModalVisible: false });
    let message = '';
    try {
      await request();
    } catch (error) {
      this.gLogger.warn(`CartGratisService.${operation}()`, failure, error);
      // Only prepared here; whether it is shown depends on the cart below. The wording differs
      // according to whether the request surely failed or its result is unknown.
      message = isNotDone(error) ? 'Checkout.Gratis.Error' : 'Checkout.Gratis.Unanswered';
    }
    // Runs after success and failure alike, and must finish before the entries are looked at
    // again.
    await this.gMarketPlaceCartService.refresh();
    // Reads the refreshed cart. If benefit 5 was decided, its answer got lost and the cart no
    // longer lists 5, the decision has been accepted and no error appears.
    if (message && this.getGratisToChoose.some((entry) => entry.benefit_id === benefitId)) {
      this.gSnackbarService.error({ message: this.gTranslationService.translate(message) });
    }
    // The ticked entry is cleared in either case, so a new attempt starts from an empty choice.
    Object.assign(this.fState, { isBusy: false, checkedGratis: null });
  }
}
