/*
 * Loads the choices of an older gift card and keeps what is chosen as a chain: the amount decides
 * which kinds there are, and the kind which looks. A change higher up runs down the chain, taking
 * the earlier kind and look again by their labels or else the defaults. A look whose product isn't
 * the page's offer is loaded through `ProductShowService`. If that fails, the choice goes back to
 * the look still shown. The choices and the swaps of looks have separate guards and separate error
 * handling.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { deepFreeze } from '@/framework/utils/objects/deepFreeze';
import { Latest } from '@/framework/utils/requests/Latest';
import { Requests } from '@/framework/utils/requests/Requests';
import type { Offer } from '@/services/product/records';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { ProductPage } from '../identifiers';
import type { ProductShowService } from '../ProductShowService';
import type { GiftCardAmountVariant, GiftCardPatternVariant, GiftCardTypeVariant } from '../records';
import type { GiftCardRepository } from './GiftCardRepository';

/** The amount, kind and look chosen for an older gift card. Each look is a product, which takes the page's place. */
export class ProductShowGiftCardService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(ProductPage.GiftCardRepository) readonly gGiftCardRepository!: GiftCardRepository;
  @inject(ProductPage.ProductShowService) readonly gProductShowService!: ProductShowService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @Serializable('TKZ0026M01:Product:ProductShowGiftCardService.state')
  private fState = {
    giftCard: {
      selectedVariant: null as GiftCardAmountVariant | null,
      /** What goes to the cart, in whole złoty: the chosen variant's label or what was typed. */
      customAmount: '',
      selectedType: null as GiftCardTypeVariant | null,
      selectedPattern: null as GiftCardPatternVariant | null,
      selectedOffer: null as Offer | null,
      previousTypeName: null as string | null,
      previousPatternName: null as string | null,
    },
    /** The page's offer before the first look took its place. */
    mainOffer: null as Offer | null,
    variants: [] as readonly GiftCardAmountVariant[],
    showCustomAmount: false,
    /** Another look is on its way. */
    isLoading: false,
    /** The choices couldn't be had. */
    isError: false,
  };

  /**
   * Only the error flag is taken over from these requests; `isLoading` in the state belongs to the
   * swaps of looks.
   */
  private readonly fRequests = new Requests(this, ({ isError }) => (this.fState.isError = isError));
  /**
   * Tells the newest swap from older ones, so that a slow one can't end the loading state or undo
   * a later choice.
   */
  private readonly fSwaps = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** In grosze. */
  get amount(): number {
    // Reads the leading digits: '150' gives 15 000, while an empty text or one without a number in
    // front gives 0.
    return 100 * (Number.parseInt(this.fState.giftCard.customAmount, 10) || 0);
  }

  get selectedVariant(): GiftCardAmountVariant | null {
    return this.fState.giftCard.selectedVariant;
  }

  get types(): GiftCardTypeVariant[] {
    return this.selectedVariant?.variants ?? [];
  }

  get patterns(): GiftCardPatternVariant[] {
    return this.fState.giftCard.selectedType?.variants ?? [];
  }

  get defaultVariant(): GiftCardAmountVariant | undefined {
    return defaultOf(this.fState.variants);
  }

  get defaultType(): GiftCardTypeVariant | undefined {
    return defaultOf(this.types);
  }

  get defaultPattern(): GiftCardPatternVariant | undefined {
    return defaultOf(this.patterns);
  }

  get previousType(): GiftCardTypeVariant | undefined {
    // Compared by label, because each amount carries its own kinds. Undefined when the chosen
    // amount has no kind of that name.
    return this.types.find(({ label }) => label === this.fState.giftCard.previousTypeName);
  }

  get previousPattern(): GiftCardPatternVariant | undefined {
    // Searches the looks of the kind chosen now, so `selectedType` must be set before this is
    // read.
    return this.patterns.find(({ label }) => label === this.fState.giftCard.previousPatternName);
  }

  /** Once for a page: who comes back to it finds what they chose. */
  async loadGiftCardVariants(offer: Offer): Promise<void> {
    // An amount that is already chosen means that the defaults were set or the customer has
    // decided; loading again would have nothing to add.
    if (this.selectedVariant) return;
    await this.fRequests.load(
      'ProductShowGiftCardService:loadGiftCardVariants',
      () => this.gGiftCardRepository.getGiftCardVariants(offer.product_id),
      (variants) => {
        // Frozen because the chosen amount, kind and look in the state are references into this
        // same tree.
        this.fState.variants = deepFreeze(variants);
        // An amount may have been chosen while the request was under way, and it must not give way
        // to the default.
        if (!this.selectedVariant) this.setDefaultValues();
      },
      { message: 'Cannot load gift card variants' },
    );
  }

  /** An amount that the customer has typed before the choices came stays, and so does its open field. */
  setDefaultValues(): void {
    // With an empty list nothing is chosen, and a typed amount stays as it is.
    if (!this.defaultVariant) return;
    const { giftCard, showCustomAmount } = this.fState;
    // Read before `setSelectedVariant`, which overwrites the amount with the variant's label and
    // closes the field. With '300' typed, the default variant gets selected but `amount` still
    // gives 30 000.
    const typed = giftCard.customAmount;
    this.setSelectedVariant(this.defaultVariant);
    this.fState.showCustomAmount = showCustomAmount;
    if (typed) giftCard.customAmount = typed;
  }

  /** Kind and look stay where the amount has them. */
  setSelectedVariant(variant: GiftCardAmountVariant): void {
    // Has to come first: the kinds searched below are those of the selected amount.
    this.fState.giftCard.selectedVariant = variant;
    this.fState.giftCard.customAmount = variant.label;
    this.fState.showCustomAmount = false;
    const type = this.previousType ?? this.defaultType;
    // Without any kind the lower choices are cleared, but the previous names stay, so a later
    // amount can bring them back.
    if (type) this.setSelectedType(type);
    else Object.assign(this.fState.giftCard, { selectedType: null, selectedPattern: null, selectedOffer: null });
  }

  setSelectedType(type: GiftCardTypeVariant): void {
    this.fState.giftCard.selectedType = type;
    this.fState.giftCard.previousTypeName = type.label;
    // The remembered look is left alone when this kind lacks it and a default steps in. A later
    // kind that has it gets it back.
    this.showPattern(this.previousPattern ?? this.defaultPattern ?? null);
  }

  setSelectedPattern(pattern: GiftCardPatternVariant): void {
    // A look is remembered when it is picked here, not when it was merely a default.
    this.fState.giftCard.previousPatternName = pattern.label;
    this.showPattern(pattern);
  }

  setCustomAmount(amount: string): void {
    // The selected variant stays selected; `amount` follows the text alone.
    this.fState.giftCard.customAmount = amount;
  }

  setShowCustomAmount(isShown: boolean): void {
    this.fState.showCustomAmount = isShown;
  }

  async reloadGiftCard(productId: number): Promise<void> {
    // Begun before the first wait, so that a swap started meanwhile makes this one outdated.
    const isLatest = this.fSwaps.begin();
    this.fState.isLoading = true;
    // Set by the first swap only. In the tests it stays product 9005 while the page goes on to
    // show 9062.
    this.fState.mainOffer ??= this.gProductShowService.state.offer;
    try {
      await this.gProductShowService.giftCardOffer(productId);
    } catch (error) {
      this.gLogger.warn('ProductShowGiftCardService:reloadGiftCard', 'Cannot load offer by product id', error);
      // When an older swap fails after a newer one has begun, the newer choice must stand.
      if (isLatest()) this.returnToShownLook();
    } finally {
      if (isLatest()) this.fState.isLoading = false;
    }
  }

  /** The cart gets the card that the page shows. */
  private returnToShownLook(): void {
    const shownId = this.gProductShowService.state.offer?.product_id;
    const isShown = ({ offer }: GiftCardPatternVariant) => offer.product_id === shownId;
    // Kind and look are found by the product on the page and within the chosen amount, since the
    // failed choice has already changed both in the state.
    const selectedType = this.types.find(({ variants }) => variants.some(isShown));
    const selectedPattern = selectedType?.variants.find(isShown);
    if (!selectedType || !selectedPattern) return;
    // The previous names go back too; otherwise the next change of amount would pick the failed
    // look again.
    Object.assign(this.fState.giftCard, {
      selectedType,
      selectedPattern,
      selectedOffer: selectedPattern.offer,
      previousTypeName: selectedType.label,
      previousPatternName: selectedPattern.label,
    });
    this.gSnackbarService.error({ message: this.gTranslationService.translate('Product.GiftCard.PatternFailed') });
  }

  private showPattern(pattern: GiftCardPatternVariant | null): void {
    const { giftCard } = this.fState;
    giftCard.selectedPattern = pattern;
    // Without a look the kind's own offer is used, and null if it has none either.
    giftCard.selectedOffer = pattern?.offer ?? giftCard.selectedType?.offer ?? null;
    const isShown = pattern?.offer.product_id === this.gProductShowService.state.offer?.product_id;
    // During a swap the page still shows the old look. Picking that one again must start a new
    // swap, or the one under way would replace it. Nobody waits for the result, as
    // `reloadGiftCard` handles a failed load itself.
    if (pattern && (!isShown || this.fState.isLoading)) void this.reloadGiftCard(pattern.offer.product_id);
  }
}

/**
 * The first choice marked as default, else the first of the list; undefined for an empty list.
 */
function defaultOf<T extends { is_default?: boolean }>(choices: readonly T[]): T | undefined {
  return choices.find((choice) => choice.is_default) ?? choices[0];
}
