/*
 * Works out which views a product's page offers and remembers which one is open. Apart from its
 * three state fields it stores nothing: the entries are worked out again at every read, from the
 * offer, its additionals, the services and the dynamic zones as they stand then. The yes-or-no
 * getters each answer one question about the product; `navigationList` joins the answers with
 * translated texts and drops the entries that don't apply, and `getEntry` searches what is left.
 * Opening and closing only change the state, and neither checks that the view is in the list.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { getOfferAttribute, getOpinionsAverages } from '@/services/product/offer/OfferHelpers';
import { OfferAvailabilityType } from '@/services/product/offer/offerValues';
import { ProductServices } from '@/services/productServices/identifiers';
import type { ServicesService } from '@/services/productServices/ServicesService';
import { SDK } from '@/services/sdk/identifiers';
import type { SDKDynamicZoneService } from '@/services/sdk/zones/SDKDynamicZoneService';
import type { ChargerInfoService } from '../chargers/ChargerInfoService';
import { ProductPage } from '../identifiers';
import { ProductMenuView as View } from '../ProductMenuView';
import type { ProductShowService } from '../ProductShowService';
import { instructionsOf, isArchival, isGiftCard, isPriceHidden } from '@/services/product/offer/productStates';
import type { ProductMenuEntry } from '../records';

/**
 * The zone whose data puts the dynamic accessories in the menu, and whose title can name that
 * entry.
 */
export const ACCESSORIES_ZONE = 'ShowPage:Accessories';
const COMPARISON_ZONE = 'ShowPage:FindSimilar';
/**
 * Used as the context while the page has no path of its own to give.
 */
const GLOBAL_ZONE_ID = 'Global';

/** Which views one product's page has, and which of them is open. */
export class ProductMenuService {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(ProductPage.ChargerInfoService) readonly gChargerInfoService!: ChargerInfoService;
  @inject(ProductPage.ProductShowService) readonly gProductShowService!: ProductShowService;
  @inject(SDK.SDKDynamicZoneService) readonly gSDKDynamicZoneService!: SDKDynamicZoneService;
  @inject(ProductServices.ServicesService) readonly gServicesService!: ServicesService;

  @Serializable('TKZ0026M01:ProductMenuService.state')
  private fState = {
    activeView: null as View | null,
    /** The list that analytics knows the open view's offers, services and warranties by. */
    gtmTabList: null as string | null,
    /** The modal has come to rest. */
    isModalPresent: false,
  };

  /**
   * Read-only by type alone: the setters below write to this object's fields in place and don't
   * replace it.
   */
  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** The entries that this product has, in the order in which they are shown. */
  get navigationList(): ProductMenuEntry[] {
    const text = (key: string) => this.gTranslationService.translate(key);
    // `more` is spread last, so it can override what stands above it. The dynamic accessories use
    // this to put the zone's title in place of the translated one and to turn `isDrawerView` on.
    const entry = (navigationView: View, key: string, isVisible: boolean, more?: Partial<ProductMenuEntry>) => ({
      navigationView,
      title: text(key),
      isVisible,
      isDrawerView: false,
      ...more,
    });
    // Entries that pass the filter for any product, because `isVisible` is fixed to true;
    // `hideInNavigation` is what keeps them out of the bar. So `getEntry` finds them even when the
    // product has nothing to show there. With no subtitle key the title's text serves as both.
    const apart = (view: View, key: string, subtitle = key, hideArrow = false) =>
      entry(view, key, true, { subtitle: text(subtitle), hideInNavigation: true, hideArrow });
    // Means only "not archival"; availability plays no part in it.
    const isOnSale = !this.isArchival;
    // Without a charger the array has one element, so `chargerSubtitle` is undefined. The default
    // parameter of `apart` then takes over, and the subtitle repeats the title
    // "chargerNotIncluded".
    const [charger, chargerSubtitle] = this.isChargerIncluded
      ? ['Product.show.charger.section.chargerIncluded', 'Product.show.charger.section.subtitle.chargerIncluded']
      : ['Product.show.charger.section.chargerNotIncluded'];

    // The two accessories entries exclude each other, since the dynamic one needs `hasAccessories`
    // to be false. An archival product with accessories gets neither: the first fails on
    // `isOnSale`, the second on `hasAccessories`.
    return [
      apart(View.REPURCHASE, 'Product.Menu.Item.Repurchase'),
      apart(View.RELATIONS, 'Product.Menu.Item.Relations'),
      apart(View.CHARGER_INFO, charger, chargerSubtitle, true),
      entry(View.SIMILAR_PRODUCTS, 'Product.Show.SimilarProducts.Label', false),
      entry(View.DESCRIPTION, 'Product.Menu.Item.Description', true),
      entry(View.TECHNICAL_DATA, 'Product.Menu.Item.TechnicalData', !this.isGiftCard),
      entry(View.ACCESSORIES, 'Product.Menu.Item.Accessories', this.hasAccessories && isOnSale, {
        subtitle: text('Product.Menu.Item.Accessories.subtitle'),
      }),
      entry(
        View.DYNAMIC_ACCESSORIES,
        'Product.Menu.Item.Accessories',
        !this.hasAccessories && this.hasDynamicAccesories,
        {
          title: this.dynamicAccessoriesTitle,
          isDrawerView: true,
        },
      ),
      entry(View.COMPARE, 'Product.Menu.Item.Compare', this.hasCompare),
      entry(View.REVIEWS, 'Product.Menu.Item.Reviews', this.hasReviews),
      entry(View.WARRANTIES, 'Product.Menu.Item.Warranties', this.hasWarranties && isOnSale, {
        subtitle: text('Product.Menu.Item.Warranties.subtitle'),
      }),
      entry(View.INSTALMENT_LEASING, 'Product.Menu.Item.InstalmentLeasing', this.hasInstalmentOrLeasing && isOnSale),
      entry(View.SERVICES, 'Product.Menu.Item.Services', this.hasServices, {
        subtitle: text('Product.Menu.Item.Services.subtitle'),
      }),
      entry(View.SETS, 'Product.Menu.Item.Sets', this.hasSets && isOnSale),
      entry(View.INSTRUCTIONS, 'Product.Menu.Item.Instructions', this.hasInstructions && isOnSale, {
        subtitle: '',
        isDrawerView: true,
      }),
    ].filter(({ isVisible }) => isVisible);
  }

  /** What page scripts know this page's zones by: the path of its page view. */
  get contextZoneId(): string {
    const link = this.offer?.link;
    // An empty link counts as none, and a link without a current context isn't enough either.
    if (!link || !this.gProductShowService.state.currentContext) return GLOBAL_ZONE_ID;
    // One leading slash is dropped, so "/a" and "a" both give "/mobile/a" and not "/mobile//a".
    return `/mobile/${link.replace(/^\//, '')}`;
  }

  /**
   * `getZoneTitle` gives an empty string for a zone without a title, hence `||`: with `??` the
   * entry would stay nameless instead of taking the translation.
   */
  get dynamicAccessoriesTitle(): string {
    return this.getZoneTitle(ACCESSORIES_ZONE) || this.gTranslationService.translate('Product.Menu.Item.Accessories');
  }

  get isArchival(): boolean {
    return isArchival(this.offer);
  }

  get isGiftCard(): boolean {
    return isGiftCard(this.offer);
  }

  /**
   * Goes by the offer with its additionals, not by the plain one. An offer that only shops have
   * gets false whatever its accessory flags say, which leaves room for the dynamic accessories if
   * their zone is filled.
   */
  get hasAccessories(): boolean {
    const offer = this.gProductShowService.offerWithAdditionals;
    if (offer?.availability?.type === OfferAvailabilityType.SHOPS_ONLY) return false;
    return Boolean(offer?.has_accessory || offer?.has_accessory_group);
  }

  get hasDynamicAccesories(): boolean {
    return this.isZoneFilled(ACCESSORIES_ZONE);
  }

  get hasCompare(): boolean {
    return this.isZoneFilled(COMPARISON_ZONE);
  }

  /** Nobody can review what isn't out yet, nor be the first for a single outlet piece. */
  get hasReviews(): boolean {
    // The `preorder_type` check comes first, so opinions can't outweigh it. After that an outlet
    // offer with 3 opinions gives true and one with 0 gives false, while an offer outside the
    // outlet gives true even with 0.
    const { offer } = this;
    if (!offer || getOfferAttribute(offer, 'preorder_type') === 'rzeczywisty') return false;
    return Boolean(getOpinionsAverages(offer)?.count) || !offer.flags?.outlet_flag;
  }

  /**
   * False as long as the additionals aren't there, so the entry can appear after the page is first
   * drawn.
   */
  get hasWarranties(): boolean {
    return Boolean(this.gProductShowService.additionals?.has_warranties);
  }

  get hasSets(): boolean {
    return Boolean(this.offer?.has_sets);
  }

  /**
   * Grouped services are enough by themselves; otherwise the second list must hold at least one.
   * Without an offer the answer is false, even if the services' state is already filled.
   */
  get hasServices(): boolean {
    const { areGroupedServices, servicesV2 } = this.gServicesService.state;
    return Boolean(this.offer) && (areGroupedServices || Boolean(servicesV2?.services.length));
  }

  get hasInstructions(): boolean {
    return instructionsOf(this.offer).length > 0;
  }

  get hasInstalmentOrLeasing(): boolean {
    // The empty object lets a missing offer be taken apart without an error; both parts are then
    // undefined and the result is false.
    const { _embedded: embedded, flags } = this.offer ?? {};
    // Every offer of a bank would tell the price.
    if (isPriceHidden(this.offer)) return false;
    return Boolean(embedded?.bestPaymentBankOffer || flags?.has_leasing_link || flags?.has_pko_leasing);
  }

  /**
   * Searches only the entries this product has, so a view it lacks gives undefined. So does null,
   * the value of `activeView` when nothing is open.
   */
  getEntry(view: View | null): ProductMenuEntry | undefined {
    return this.navigationList.find(({ navigationView }) => navigationView === view);
  }

  getZoneTitle(zone: string): string {
    return this.gSDKDynamicZoneService.getZone(zone, this.contextZoneId)?.title ?? '';
  }

  /**
   * Takes the place of any view that was open. The analytics list and the modal flag stay as they
   * were, here and in `closeView`; they change only through their own setters.
   */
  openView(view: View): void {
    this.fState.activeView = view;
  }

  closeView(): void {
    this.fState.activeView = null;
  }

  setGtmList(name: string): void {
    this.fState.gtmTabList = name;
  }

  setModalPresent(isPresent: boolean): void {
    this.fState.isModalPresent = isPresent;
  }

  private get offer() {
    return this.gProductShowService.state.offer;
  }

  /**
   * The charger service is asked only once there is an offer; until then the charger counts as not
   * included.
   */
  private get isChargerIncluded(): boolean {
    return this.offer !== null && this.gChargerInfoService.isChargerIncluded(this.offer);
  }

  /**
   * A zone that exists but has no data counts as not filled.
   */
  private isZoneFilled(zone: string): boolean {
    return Boolean(this.offer && this.gSDKDynamicZoneService.getZone(zone, this.contextZoneId)?.data);
  }
}
