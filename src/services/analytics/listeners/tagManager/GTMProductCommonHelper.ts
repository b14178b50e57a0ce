import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Menu } from '@/services/menu/identifiers';
import type { MenuTreeService } from '@/services/menu/MenuTreeService';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import type { Offer } from '@/services/product/records';
import { readTrackedView } from './trackedView';

const LISTINGS = ['Product:List', 'Search:Results', 'Product:CustomList'];

/** What analytics calls the listing in front, and a modal above it. */
export class GTMProductCommonHelper {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Menu.MenuTreeService) readonly gMenuTreeService!: MenuTreeService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;

  /** How many offers stand on earlier pages: none, since a listing scrolls on from its first. */
  readonly pagesIndex = 0;

  /** The category with the producers chosen, as "Pralki/aqualis, nordhem". */
  get listingName(): string {
    const producers = this.getSelectedProducers().join(', ').toLowerCase();
    return this.getActiveCategoryName() + (producers && `/${producers}`);
  }

  getModalActionFieldList(): string {
    const { name } = this.gRouter.currentRoute;
    switch (name) {
      case 'Product:Show':
        return 'KP - modal';
      case 'Product:List':
        return `Listing - modal - ${this.listingName}`;
      case 'Product:CustomList':
        return `Listing - modal - ${location.pathname}`;
      case 'Search:Results':
        return 'Search Results - modal';
      default:
        this.gLogger.warn('GTMProductCommonHelper', `Unsupported route for getModalActionFieldList type: ${name}`);
        return 'Unknown';
    }
  }

  getSelectedProducers(): string[] {
    return readTrackedView(this.gMainTabsService, 'selectedProducers') ?? [];
  }

  getActiveCategoryName(): string {
    const { name } = this.gRouter.currentRoute;
    if (name === 'Product:CustomList') return `Lista Promo | ${location.pathname}`;
    if (name === 'Search:Results') return 'Search Results';
    return this.gMenuTreeService.getConditionalPreLast()?.name ?? '';
  }

  getListingOfferIndex(offer: Offer): number {
    return this.getOfferIndex(offer.id);
  }

  getListingSearchOfferIndex(offer: Offer): number {
    return this.getOfferIndex(offer.id);
  }

  /** The offer's place in the listing in front, from 1, and 0 when it isn't there. Elsewhere each is the first. */
  getOfferIndex(offerId: number): number {
    if (!LISTINGS.includes(this.gRouter.currentRoute.name)) return 1;
    const offers = readTrackedView(this.gMainTabsService, 'loadedOffers') ?? [];
    return offers.findIndex(({ id }) => id === offerId) + 1 + this.pagesIndex;
  }
}
