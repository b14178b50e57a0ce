import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { getMouseButton, MouseButton } from '@/framework/utils/page/getMouseButton';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import { getMainCategory } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { ModalClosedEvent, ModalOpenedEvent } from '@/services/ui/events';
import { AnalyticsConstants } from '../../constants';
import type { GTMProductCommonHelper } from './GTMProductCommonHelper';
import { Analytics } from '../../identifiers';

const LAST_SEEN = 'Inne - Moje konto - ostatnio oglądane | snrs';
const LAST_SEEN_POPUP = 'Ostatnio oglądane - popup | snrs';
const SIDE_PANELS = [
  'KP - panel boczny',
  'KP - panel boczny | box',
  'KP - panel boczny Outlet',
  'KP - panel boczny | box Outlet',
];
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

/** The names under which analytics knows an offer's category and the list that it stands in. */
export class GTMHelper {
  @inject(Analytics.GTMProductCommonHelper) readonly gGTMProductCommonHelper!: GTMProductCommonHelper;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;

  private fIsModalOpen = false;
  private fIsSearchResult = false;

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

  getCategoryNameByOffer(offer?: Offer | null): string {
    if (offer?.type === 'SERVICE') return this.getServiceCategory(offer.service_type);
    return getMainCategory(offer)?.name ?? this.gGTMProductCommonHelper.getActiveCategoryName();
  }

  getServiceCategory(serviceType?: string | null): string {
    return serviceType === 'WARRANTY' ? 'Ubezpieczenie' : 'Usługi';
  }

  /** The list of what the customer sees now, be it a modal. */
  getActionList(context?: string | null): string {
    return this.fIsModalOpen
      ? this.gGTMProductCommonHelper.getModalActionFieldList()
      : this.getActionFieldList(context);
  }

  /** The list of the screen in front, or of the part of it that the context names. */
  getActionFieldList(context?: string | null): string {
    const { name } = this.gRouter.currentRoute;
    const list =
      this.listOfContext(context ?? '', name) ??
      this.listOfRoute(name) ??
      (context === LAST_SEEN_POPUP ? context : LESSER_ROUTE_LISTS[name]);
    if (list) return list;
    this.gLogger.warn('GTMHelper', `Unsupported route for getActionFieldList type: ${name}`);
    return 'Unknown';
  }

  getMouseAction(mouseEvent?: { button?: number } | null): { isRightButton: boolean; isActionButton: boolean } {
    const button = getMouseButton(mouseEvent);
    return {
      isRightButton: button === MouseButton.RIGHT,
      isActionButton: button === MouseButton.LEFT || button === MouseButton.MIDDLE,
    };
  }

  private listOfContext(context: string, route: string): string | undefined {
    if (context === AnalyticsConstants.COMPARATOR_SECTION) return 'Porównanie - belka';
    if (context === AnalyticsConstants.MODAL_BOX && MODAL_ROUTES.includes(route)) {
      return this.gGTMProductCommonHelper.getModalActionFieldList();
    }
    const isOwnList =
      (route === 'Product:Show' && SIDE_PANELS.includes(context)) ||
      context === 'KP - Inne produkty w kategorii' ||
      context.includes('Koszyk - pusty');
    return isOwnList ? context : undefined;
  }

  private listOfRoute(route: string): string | undefined {
    if (route === 'Product:CustomList') return `Lista Promo - ${location.pathname}`;
    if (route !== 'Product:List') return ROUTE_LISTS[route];
    return this.fIsSearchResult ? 'Search Results' : `Listing - ${this.gGTMProductCommonHelper.listingName}`;
  }
}
