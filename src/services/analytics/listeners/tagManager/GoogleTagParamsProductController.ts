import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { ProductListLoadedEvent } from '@/services/catalogue/events';
import { Menu } from '@/services/menu/identifiers';
import type { MenuTreeService } from '@/services/menu/MenuTreeService';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { getOfferAttribute, getOfferEan, getOfferItemId, getOfferSeller } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { AnalyticsConstants } from '../../constants';
import { ProductViewTrackingEvent } from '../../events';
import { Analytics } from '../../identifiers';
import type { GTMHelper } from './GTMHelper';
import { formatPrice } from './itemValues';
import { COMPARED_PRODUCTS } from './tagStorage';
import { readTrackedView } from './trackedView';

type TagParams = Record<string, unknown>;
type Describe = () => TagParams | null | Promise<TagParams | null>;

const TAG = 'GoogleTagParamsProductController';

/** Describes the pages of products and of lists of them. */
export class GoogleTagParamsProductController {
  @inject(Analytics.GTMHelper) readonly gGTMHelper!: GTMHelper;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Menu.MenuTreeService) readonly gMenuTreeService!: MenuTreeService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  private readonly fPages: Record<string, Describe | undefined> = {
    'Product:Show': () => this.productShow(),
    'Product:Category': () => this.productCategory(),
    'Product:List': () => this.listing(),
    'MarketPlace:ProductList': () => this.listing(),
    'Product:CustomList': () => this.productCustomList(),
    'Product:Comparison': () => this.productComparison(),
    'Search:Results': () => this.searchResults(),
    'Precart:Accessories': () => this.precartAccessories(),
  };

  /** Null for a route that shows no products. What it gives is null when the page has nothing to tell. */
  describerOf(route: string): Describe | null {
    return this.fPages[route] ?? null;
  }

  async productShow(): Promise<TagParams | null> {
    const offer = await this.getProductShowOffer();
    if (!offer) return this.nothing('ProductShow', 'No offer found for product show.');
    // The menu's path follows the page later.
    const categories = this.getEcommerceCategory([...(offer.categories ?? [])].reverse());
    if (!categories) return this.nothing('ProductShow', 'No categories found for product show.');
    const price = formatPrice(offer.price_gross);
    return {
      ...categories,
      ecomm_pagetype: 'product',
      ecomm_pagename: 'sklep',
      ecomm_prodid: getOfferItemId(offer),
      ecomm_pvalue: price,
      ecomm_totalvalue: price,
      ecomm_brand: getOfferAttribute(offer, 'producer') ?? 'n',
      ecomm_model: getOfferAttribute(offer, 'model') ?? 'n',
      id2: String(getOfferEan(offer)),
      ecomm_pagetype2: 'KartaProduktu',
      ecomm_offer: this.isSellers(offer) ? AnalyticsConstants.MP : AnalyticsConstants.QXX,
    };
  }

  productCategory(): TagParams | null {
    const categories = this.getEcommerceCategory(this.gMenuTreeService.state.tree);
    if (!categories) return this.nothing('tBeforeCategoryPage', 'No categories found for product list.');
    return { ...categories, ecomm_pagetype: 'category', ecomm_pagename: 'sklep', ecomm_pagetype2: 'Kategoria' };
  }

  async productCategoryList(): Promise<TagParams | null> {
    const offers = await this.getProductCategoryListOffers();
    if (offers.length === 0) return this.nothing('ListPage', 'No offers found for product list.');
    const categories = this.getEcommerceCategory(this.gMenuTreeService.state.tree, offers[0]);
    if (!categories) this.nothing('ListPage', 'No categories found for product list.');
    return {
      ...categories,
      ecomm_pagetype: 'category',
      ecomm_pagename: 'sklep',
      ecomm_prodid: idsOf(offers),
      ecomm_pagetype2: 'KategoriaListing',
    };
  }

  async productCustomList(): Promise<TagParams | null> {
    const offers = await this.getProductCategoryListOffers();
    if (offers.length === 0) return this.nothing('CustomList', 'No offers found.');
    return {
      ecomm_pagetype: 'category',
      ecomm_category: 'ListaPromo',
      ecomm_pagename: 'sklep',
      ecomm_pagetype2: 'KategoriaListing',
      category1: 'ListaPromo',
      category2: 'ListaPromo',
      ecomm_prodid: idsOf(offers),
    };
  }

  productComparison(): TagParams {
    return {
      ecomm_pagetype: 'siteview',
      ecomm_pagename: 'compare',
      ecomm_pagetype2: 'produkty-porównanie',
      ecomm_prodid: (this.gUserStorage.get<string[]>(COMPARED_PRODUCTS) ?? []).join('|'),
    };
  }

  async searchResults(): Promise<TagParams | null> {
    const offers = await this.getProductCategoryListOffers();
    if (offers.length === 0) return this.nothing('SearchResults', 'No offers found for search list.');
    return {
      ecomm_pagetype: 'searchresults',
      ecomm_category: 'search',
      ecomm_pagename: 'sklep',
      category1: 'search',
      category2: 'search',
      ecomm_prodid: idsOf(offers),
      ecomm_pagetype2: 'Search Results',
      atttok: readTrackedView(this.gMainTabsService, 'attributionToken') ?? '',
    };
  }

  precartAccessories(): TagParams | null {
    const offer = readTrackedView(this.gMainTabsService, 'offer');
    if (!offer) return this.nothing('ProductShow', 'No offer found for precart.');
    const categories = offer.categories ?? [];
    const price = formatPrice(offer.price_gross);
    return {
      ecomm_category: categories[0]?.name ?? null,
      category1: categories.at(-1)?.name ?? null,
      category2: categories.at(-2)?.name ?? null,
      ecomm_category_id: categories[0]?.id ?? null,
      ecomm_pagetype: 'product',
      ecomm_pagename: 'sklep',
      ecomm_prodid: getOfferItemId(offer),
      ecomm_pvalue: price,
      ecomm_totalvalue: price,
      ecomm_brand: getOfferAttribute(offer, 'producer'),
      ecomm_model: getOfferAttribute(offer, 'model'),
      id2: getOfferEan(offer),
      ecomm_pagetype2: 'StronaAkcesoria',
    };
  }

  /** Waits for the page to have loaded them, ten seconds at most. */
  async getProductCategoryListOffers(): Promise<readonly Offer[]> {
    const read = () => readTrackedView(this.gMainTabsService, 'loadedOffers') ?? [];
    if (read().length === 0) await this.gEvents.waitFor(ProductListLoadedEvent);
    return read();
  }

  async getProductShowOffer(): Promise<Offer | null> {
    const offer = readTrackedView(this.gMainTabsService, 'offer');
    return offer ?? (await this.gEvents.waitFor(ProductViewTrackingEvent)).offer;
  }

  /** Of a path that begins with the department; null for an empty one. */
  getEcommerceCategory(path: readonly { id: number; name: string }[], offer?: Offer): TagParams | null {
    const [department, second] = path;
    if (!department) return null;
    return {
      ecomm_category:
        (offer && this.gGTMHelper.getCategoryNameByOffer(offer)) || path.at(path.length > 2 ? -2 : -1)!.name,
      category1: department.name,
      category2: second?.name ?? '',
      ecomm_category_id: String(path.at(-1)!.id),
    };
  }

  private listing(): Promise<TagParams | null> {
    return this.gGTMHelper.isSearchResult ? this.searchResults() : this.productCategoryList();
  }

  private isSellers(offer: Offer): boolean {
    const seller = getOfferSeller(offer);
    return Boolean(seller && seller.name !== 'Quendrix');
  }

  private nothing(page: string, message: string): null {
    this.gLogger.warn(`${TAG}:${page}`, message);
    return null;
  }
}

function idsOf(offers: readonly Offer[]): string {
  return offers.map(getOfferItemId).join('|');
}
