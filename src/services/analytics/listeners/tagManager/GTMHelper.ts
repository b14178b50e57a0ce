/*
 * Turns the route, the page in front and an offer's own data into the category names, list names
 * and numbered dimensions of analytics records. List names are sought in a fixed order: an open
 * modal, the context passed in, the route, then a warning and 'Unknown'. Dimensions need the place
 * taken before the delivery data is awaited, so the methods that build them accept a noted place
 * and take the present one only by default. Modal events, the listing's search flag and the
 * advertisement counter are the state kept between calls.
 */
import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { getMouseButton, MouseButton } from '@/framework/utils/page/getMouseButton';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { Product } from '@/services/product/identifiers';
import { getMainCategory, getOpinionsAverages, isOutletOffer } from '@/services/product/offer/OfferHelpers';
import type { ProductListAdditionalService } from '@/services/product/queries/ProductListAdditionalService';
import type { Offer } from '@/services/product/records';
import { ModalClosedEvent, ModalOpenedEvent } from '@/services/ui/events';
import { AnalyticsConstants } from '../../constants';
import type { AnalyticsOfferAdditonalsService } from './AnalyticsOfferAdditonalsService';
import type { GTMProductCommonHelper } from './GTMProductCommonHelper';
import { Analytics } from '../../identifiers';
import {
  getCategoriesPath,
  getCDAvailability,
  getDimension80,
  getDimension81,
  getDiscountedPrice,
  getItemCategory2,
  numberAttribute,
  SERVICE,
  WARRANTY,
} from './itemValues';
import { readTrackedView } from './trackedView';

const LAST_SEEN = 'Inne - Moje konto - ostatnio oglądane | snrs';
const LAST_SEEN_POPUP = 'Ostatnio oglądane - popup | snrs';
/**
 * Compared whole and only on 'Product:Show'. A panel name missing here falls through to the
 * route's list, so its clicks are reported as plain 'KP'.
 */
const SIDE_PANELS = [
  'KP - panel boczny',
  'KP - panel boczny | box',
  'KP - panel boczny Outlet',
  'KP - panel boczny | box Outlet',
];
/**
 * Each of these has a case in getModalActionFieldList, so asking it for a modal box here never
 * ends in its 'Unknown'. On other routes the modal box context is passed over and the route names
 * the list.
 */
const MODAL_ROUTES = ['Product:List', 'Search:Results', 'Product:Show'];

/** The lists that a route names by itself. */
const ROUTE_LISTS: Record<string, string> = {
  'Customer:LastSeen': LAST_SEEN,
  'Product:Show': 'KP',
  'Checkout:Cart': 'Koszyk',
  'Customer:WishList': 'schowek',
  'Product:Comparison': 'produkty-porównanie',
  'Product:ComparisonLink': 'produkty-porównanie',
  'Customer:CompareShow': 'produkty-porównanie',
  'Search:Results': 'Search Results',
  'Search:Tag': 'Search Results',
  'Product:ConfiguratorList': 'Listing - konfigurator',
  'MarketPlace:ProductList': 'Listing - marketplace',
  'Precart:Accessories': 'Strona akcesoria',
};

/** These give way to the popup of the offers seen last. */
const LESSER_ROUTE_LISTS: Record<string, string> = {
  'Account:LastSeen': LAST_SEEN,
  'Content:LandingPage': 'Poradniki Eksperta',
};

/** The screen on which something happened, as far as an item's record depends on it. */
export interface TrackedPlace {
  /**
   * Compared with literal route names in getCategory, so it has to be the router's name and not a
   * path.
   */
  route: string;
  /** The product of a product page. */
  productId?: number;
}

/**
 * Built by getDeliveryInfo alone. A null pickup_date means that the record found had none, while a
 * null in place of the whole object means that no record was found.
 */
export interface DeliveryInfo {
  pickup_date: NonNullable<Offer['_embedded']>['pickupDate'] | null;
  product_id: number;
  ozg: { status: boolean };
}

/** What a record says of an offer beyond the names that every shop's reports have. */
export type GA4CustomDimensions = Record<`dimension${number}`, string | number | null | undefined>;

/**
 * Keyed by the exact label, including case and Polish letters. A label not listed gives an empty
 * action in getTopBarItemEventAction.
 */
const TOP_BAR_ACTIONS: Record<string, string | undefined> = {
  Promocje: '% Promocje | link',
  'Status zamówienia': 'Status zamówienia | link',
  'Status reklamacji': 'Status reklamacji | link',
  Reklamacje: 'Reklamacje | link',
  Zwroty: 'Zwroty | link',
  'Centrum informacyjne': 'Centrum informacyjne | link',
  'Zgłoś błąd': 'Zgłoś błąd | link',
  Infolinia: 'Infolinia | kontakt',
  'Znajdź sklep': 'Sklepy',
  Kontakt: 'Kontakt | kontakt',
  'Numer telefonu': 'Kontakt | telefon',
  'Paczka w sklepie': 'Paczka w sklepie | link',
  'Wydanie paczki': 'Wydanie paczki',
};

/** The names under which analytics knows an offer's category and the list that it stands in. */
export class GTMHelper {
  @inject(Analytics.AnalyticsOfferAdditonalsService)
  readonly gAnalyticsOfferAdditonalsService!: AnalyticsOfferAdditonalsService;
  @inject(Analytics.GTMProductCommonHelper) readonly gGTMProductCommonHelper!: GTMProductCommonHelper;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;
  /**
   * Read through `current?.` in getDeliveryInfo, so while the service isn't there the lookup
   * passes on to the next source.
   */
  @injectLater('Cart', Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: Later<MarketPlaceCartService>;
  @injectLater('Product', Product.ProductListAdditionalService)
  readonly gProductListAdditionalService!: Later<ProductListAdditionalService>;

  /**
   * Follows the last modal event. While true, getActionList ignores its context and asks for the
   * modal's name.
   */
  private fIsModalOpen = false;
  /**
   * Matters only on 'Product:List', where listOfRoute picks between 'Search Results' and the
   * category's listing. It keeps its value between pages until someone sets it again.
   */
  private fIsSearchResult = false;
  /**
   * Starts at 1. Reading doesn't advance it, so whoever uses a number must call
   * incrementAdServerCounter as well.
   */
  private fHomePageAdServerCounter = 1;

  get isSearchResult(): boolean {
    return this.fIsSearchResult;
  }

  /** A listing says so when it comes to the front; a product page says no. */
  setSearchResult(isSearchResult: boolean): void {
    this.fIsSearchResult = isSearchResult;
  }

  hasModalOpen(): boolean {
    return this.fIsModalOpen;
  }

  @OnEvent(ModalOpenedEvent)
  handleModalOpenEvent(): void {
    this.fIsModalOpen = true;
  }

  @OnEvent(ModalClosedEvent)
  handleModalCloseEvent(): void {
    this.fIsModalOpen = false;
  }

  /**
   * Services are settled by their type before categories are looked at. Any other offer, or none,
   * takes its main category, and failing that the name of the listing in front, which depends on
   * the current route.
   */
  getCategoryNameByOffer(offer?: Offer | null): string {
    if (offer?.type === 'SERVICE') return this.getServiceCategory(offer.service_type);
    return getMainCategory(offer)?.name ?? this.gGTMProductCommonHelper.getActiveCategoryName();
  }

  /**
   * Anything but the exact 'WARRANTY', null included, counts as a plain service.
   */
  getServiceCategory(serviceType?: string | null): string {
    return serviceType === 'WARRANTY' ? WARRANTY : SERVICE;
  }

  /** Noted when something happens, since the customer may be elsewhere once its record is built. */
  notePlace(): TrackedPlace {
    return {
      route: this.gRouter.currentRoute.name,
      productId: readTrackedView(this.gMainTabsService, 'offer')?.product_id,
    };
  }

  /** Null where the screen has no say. A product page speaks for its own product only. */
  getCategory(offer: Offer, level: number, { route, productId } = this.notePlace()): string | null {
    // Levels count from the deepest category: of AGD, Pralki, Slim, level 1 is Slim, level 2 is
    // Pralki and level 4 gives null. The promotional list and the search results ignore the level,
    // so there levels 1 and 2 give the same name.
    const categories = offer.categories ?? [];
    if (route === 'Product:CustomList') return 'ListaPromo';
    if (route === 'Search:Results') return categories.at(-1)?.name ?? null;
    // An offer shown on another product's page, say in a side panel, fails this test and gets
    // null, which leaves the fallback to the caller.
    const isOwn = route === 'Product:Show' && productId === offer.product_id;
    return isOwn || route === 'Precart:Accessories' ? (categories.at(-level)?.name ?? null) : null;
  }

  /**
   * Unlike getCategory, this always gives a string: where the screen has no say it takes the
   * offer's deepest category, and an empty text for an offer without categories.
   */
  getItemCategory(offer: Offer, place = this.notePlace()): string {
    return this.getCategory(offer, 1, place) ?? offer.categories?.at(-1)?.name ?? '';
  }

  /**
   * The default place is read when the method is called, before its first await. A caller that has
   * already waited for something must pass the place it noted earlier, or the record describes the
   * page reached since.
   */
  async getCustomDimensions(offer: Offer, place = this.notePlace()): Promise<GA4CustomDimensions> {
    const delivery = await this.getDeliveryInfo(offer);
    // In hundredths: 12999 is reported as 129.99. A missing or zero old price becomes null rather
    // than 0.
    const oldPrice = offer.discount?.old_price?.amount;
    return {
      dimension60: numberAttribute(offer, 'points'),
      dimension61: numberAttribute(offer, 'GSPREMIA'),
      dimension62: delivery?.pickup_date?.customer_delivery_display_label,
      dimension63: delivery?.ozg.status ? 1 : 0,
      dimension64: getOpinionsAverages(offer)?.count ?? 0,
      dimension65: oldPrice ? oldPrice / 100 : null,
      dimension66: isOutletOffer(offer) ? 'outlet' : 'false',
      dimension67: getCDAvailability(offer),
      dimension57: this.getItemCategory(offer, place),
      dimension58: getItemCategory2(offer),
      dimension59: getCategoriesPath(offer),
      dimension80: getDimension80(offer),
      dimension81: getDimension81(offer),
      dimension97: Number(getDiscountedPrice(offer)) || null,
    };
  }

  /** Of a set that the offer is sold in. */
  async getCustomDimensionsSet(
    set: Offer & { old_price?: number | null },
    offer: Offer,
    place = this.notePlace(),
  ): Promise<GA4CustomDimensions> {
    // Starts from the offer's own dimensions without dimension81, then overrides some. The spread
    // must stay first, or the offer's opinions and old price would replace the set's. Categories
    // come from getCategory directly, so they are left undefined where the screen has no say
    // instead of falling back to the offer's.
    const { dimension81: _, ...dimensions } = await this.getCustomDimensions(offer, place);
    return {
      ...dimensions,
      dimension64: getOpinionsAverages(set)?.count ?? 0,
      dimension65: set.old_price ? set.old_price / 100 : null,
      dimension57: this.getCategory(offer, 1, place) ?? undefined,
      dimension58: this.getCategory(offer, 2, place) ?? undefined,
    };
  }

  /** When the offer can be delivered: from whoever knows it, and asked for only when nobody does. */
  async getDeliveryInfo(offer: Offer): Promise<DeliveryInfo | null> {
    const { product_id: id } = offer;
    // The id is that of the offer asked about, whichever record the details are taken from.
    // Missing details become null and false.
    const infoOf = ({ _embedded: embedded }: Offer): DeliveryInfo => ({
      pickup_date: embedded?.pickupDate ?? null,
      product_id: id,
      ozg: { status: embedded?.ozg?.status ?? false },
    });
    // Either detail is enough to stop here. An offer with no pickup date and a false status counts
    // as unknown and is looked up further.
    if (offer._embedded?.pickupDate || offer._embedded?.ozg?.status) return infoOf(offer);
    // A seller's line has no offer of its own, and what is known of the product is the retailer's.
    if (offer.id === 0) return null;
    // The listing's data comes before the cart's. A record found in either ends the search even if
    // it lacks delivery details, so no request follows.
    const known =
      this.gProductListAdditionalService.current?.getAdditionals(id) ??
      this.gMarketPlaceCartService.current?.productOffer(id);
    if (known) return infoOf(known);
    // Must be awaited before the read below, which takes the result from the same service. A
    // rejected load rejects this method too, and with it the dimensions being built.
    await this.gAnalyticsOfferAdditonalsService.loadOfferAdditionals({ productId: id });
    const loaded = this.gAnalyticsOfferAdditonalsService.getAdditionals(id);
    return loaded ? infoOf(loaded) : null;
  }

  /** Which advertisement of the home page is the next. */
  getAdServerCounter(): number {
    return this.fHomePageAdServerCounter;
  }

  incrementAdServerCounter(): void {
    this.fHomePageAdServerCounter++;
  }

  getTopBarItemEventAction(label: string): string {
    return TOP_BAR_ACTIONS[label] ?? '';
  }

  /**
   * Drops the empty piece before the leading slash and the first segment: '/a/b/c' becomes 'b |
   * c', and '/a' becomes an empty text.
   */
  getGuidesCategoryString({ link }: { link: string }): string {
    return link.split('/').slice(2).join(' | ');
  }

  /** The list of what the customer sees now, be it a modal. */
  getActionList(context?: string | null): string {
    // With a modal open the context plays no part. Callers that mean the page beneath it use
    // getActionFieldList.
    return this.fIsModalOpen
      ? this.gGTMProductCommonHelper.getModalActionFieldList()
      : this.getActionFieldList(context);
  }

  /** The list of the screen in front, or of the part of it that the context names. */
  getActionFieldList(context?: string | null): string {
    // Each source is tried only when the one before gives undefined. The popup's context therefore
    // loses to 'KP' on a product page, but wins over the list of 'Account:LastSeen'. An unlisted
    // route is logged and still gets a name, so the record can go out.
    const { name } = this.gRouter.currentRoute;
    const list =
      this.listOfContext(context ?? '', name) ??
      this.listOfRoute(name) ??
      (context === LAST_SEEN_POPUP ? context : LESSER_ROUTE_LISTS[name]);
    if (list) return list;
    this.gLogger.warn('GTMHelper', `Unsupported route for getActionFieldList type: ${name}`);
    return 'Unknown';
  }

  /**
   * The middle button counts as an action along with the left. Any other button leaves both flags
   * false.
   */
  getMouseAction(mouseEvent?: { button?: number } | null): { isRightButton: boolean; isActionButton: boolean } {
    const button = getMouseButton(mouseEvent);
    return {
      isRightButton: button === MouseButton.RIGHT,
      isActionButton: button === MouseButton.LEFT || button === MouseButton.MIDDLE,
    };
  }

  private listOfContext(context: string, route: string): string | undefined {
    // Holds on every route, so it is tested before the contexts that depend on one.
    if (context === AnalyticsConstants.COMPARATOR_SECTION) return 'Porównanie - belka';
    if (context === AnalyticsConstants.MODAL_BOX && MODAL_ROUTES.includes(route)) {
      return this.gGTMProductCommonHelper.getModalActionFieldList();
    }
    // These contexts serve as list names themselves. The empty cart is matched by a part of the
    // text, so a context with more around it is returned whole. An empty context matches nothing
    // here and leaves the choice to the route.
    const isOwnList =
      (route === 'Product:Show' && SIDE_PANELS.includes(context)) ||
      context === 'KP - Inne produkty w kategorii' ||
      context.includes('Koszyk - pusty');
    return isOwnList ? context : undefined;
  }

  private listOfRoute(route: string): string | undefined {
    // The two listings that need more than a fixed name are handled around the table.
    // 'Product:List' yields, for instance, 'Listing - Pralki/aqualis, nordhem', unless the search
    // flag is set.
    if (route === 'Product:CustomList') return `Lista Promo - ${location.pathname}`;
    if (route !== 'Product:List') return ROUTE_LISTS[route];
    return this.fIsSearchResult ? 'Search Results' : `Listing - ${this.gGTMProductCommonHelper.listingName}`;
  }
}
