import { injectLater, type Later } from '@/framework/app/injectLater';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { ViewStackNavigatedEvent } from '@/framework/navigation/events';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Latest } from '@/framework/utils/requests/Latest';
import { AddToCartTrackingEvent } from '@/services/cart/contract/events';
import { CartStorageKey } from '@/services/cart/contract/storageKeys';
import { CustomerLeftEvent } from '@/services/customer/events';
import { AddToCompareEvent, CompareProductsClearedEvent, RemoveFromCompareEvent } from '@/services/comparison/events';
import { RootViewTabChangedEvent } from '@/services/navigation/events';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ProductGQL } from '@/services/product/identifiers';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import {
  WishListAddEvent,
  WishListClearEvent,
  WishListReadyEvent,
  WishListRemoveEvent,
} from '@/services/wishList/events';
import { WishList } from '@/services/wishList/identifiers';
import type { WishListManagerService } from '@/services/wishList/WishListManagerService';
import { AnalyticsConstants } from '../../constants';
import { CustomPageViewEvent } from '../../events';
import { Analytics } from '../../identifiers';
import type { GoogleAnalyticsService } from './GoogleAnalyticsService';
import type { GoogleTagParamsCartController } from './GoogleTagParamsCartController';
import type { GoogleTagParamsProductController } from './GoogleTagParamsProductController';
import { COMPARED_PRODUCTS, WISH_LIST_PRODUCTS } from './tagStorage';

type TagParams = Record<string, unknown>;

interface WishedProduct {
  productId: number;
  sku: string;
}

const OF_CUSTOMER = { ofCustomer: true };
const WISH_LISTS = ['Customer:WishList', 'Account:Wishlist'];
/** Nobody describes these; the parameters of the page before stay. */
const UNDESCRIBED = [
  'Home:HomePage',
  'Content:LandingPage',
  'Home:GuidePage',
  'Home:GuideListPage',
  'Home:GuideCategoryListPage',
];
const OTHER_PAGES: Record<string, TagParams | undefined> = {
  'Manuals:ManualsProducer': { ecomm_pagetype2: 'Landingpage' },
  'Manuals:ManualsProducerList': { ecomm_pagetype2: 'Landingpage' },
  'Manuals:ManualsProducerShow': { ecomm_pagetype2: 'Landingpage' },
  'Content:GiftCard': { ecomm_pagetype2: 'siteview' },
  'Content:TrackingOrders': { ecomm_pagetype2: 'status_zamowienia' },
  Returns: { ecomm_pagetype2: 'zwroty' },
  'Search:Empty': { ecomm_pagetype2: 'Search Results' },
  'Order:OrderPaymentSuccess': { ecomm_pagetype: 'cart', ecomm_pagetype2: 'checkout' },
  'Order:OrderPaymentError': { ecomm_pagetype: 'cart', ecomm_pagetype2: 'checkout' },
  'Order:OrderPaymentTPayCard': { ecomm_pagetype: 'cart', ecomm_pagetype2: 'checkout' },
};

/** Has each page that the customer comes to described, and describes those that are neither checkout nor products. */
export class GoogleTagParamsGlobalController {
  @inject(Analytics.GoogleAnalyticsService) readonly gGoogleAnalyticsService!: GoogleAnalyticsService;
  @inject(Analytics.GoogleTagParamsCartController) readonly gCartController!: GoogleTagParamsCartController;
  @inject(Analytics.GoogleTagParamsProductController) readonly gProductController!: GoogleTagParamsProductController;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;
  @injectLater('Product', ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: Later<ProductGQLRepository>;
  @injectLater('WishList', WishList.WishListManagerService)
  readonly gWishListManagerService!: Later<WishListManagerService>;

  private readonly fWishes = new Latest();

  /** The first of these tells of the page that is in front when this arrives. */
  @OnEvent(FrontReadyEvent)
  @OnEvent(ViewStackNavigatedEvent)
  @OnEvent(RootViewTabChangedEvent)
  onNavigated(): void {
    this.onRouteEnteredEvent(this.gRouter.currentRoute.name);
  }

  @OnEvent(CustomPageViewEvent)
  onCustomRouteEvents({ name }: CustomPageViewEvent): void {
    if (name) this.onRouteEnteredEvent(this.gRouter.router.mapViewName(name));
  }

  onRouteEnteredEvent(route: string): void {
    this.gGoogleAnalyticsService.setGoogleTagParams(this.describe(route));
  }

  /** By the first that knows the page. Products that come when the customer has left are no longer its own. */
  private async describe(route: string): Promise<TagParams | null> {
    if (this.gCartController.isStep(route)) return this.gCartController.describeStep(route);
    const describe = this.gProductController.describerOf(route);
    if (!describe) return this.otherPage(route);
    const isInFront = this.gMainTabsService.watchPage();
    try {
      const params = await describe();
      return isInFront() ? params : null;
    } catch (error) {
      if (isInFront()) this.gLogger.warn('GoogleTagParams', `Cannot describe ${route}`, error);
      return null;
    }
  }

  otherPage(route: string): TagParams | null {
    if (!route || UNDESCRIBED.includes(route)) return null;
    const page = { ecomm_pagetype: 'siteview', ecomm_pagename: 'sklep' };
    if (WISH_LISTS.includes(route)) return { ...page, ...this.customerWishList() };
    return { ...page, ...(this.checkAccountRoute(route) ? { ecomm_pagetype2: 'account' } : OTHER_PAGES[route]) };
  }

  checkAccountRoute(route: string): boolean {
    return route.startsWith('Customer') && !WISH_LISTS.includes(route);
  }

  customerWishList(): TagParams {
    const skus = this.wishedProducts.map(({ sku }) => sku);
    return { ecomm_pagetype2: 'schowek', ecomm_prodid: skus.length > 0 ? skus.join('|') : undefined };
  }

  /** Once the list is open, those that were added elsewhere are looked up. */
  @OnEvent(WishListReadyEvent)
  async handleWishListReady(): Promise<void> {
    if (!WISH_LISTS.includes(this.gRouter.currentRoute.name)) return;
    const products = this.gWishListManagerService.current?.defaultWishListProducts ?? [];
    const ids = products.map(Number).filter(Boolean);
    const known = this.wishedProducts;
    if (ids.every((id) => known.some(({ productId, sku }) => productId === id && sku))) return;
    const isLatest = this.fWishes.begin();
    const offers = await (
      await this.gProductGQLRepository.get()
    ).getProductOffersByProduct(ProductIdentifierType.PRODUCT_ID, ids, [
      'PRODUCT_ID',
      ['ATTRIBUTES_SYSTEM', { originalName: ['erp_id', 'pre_index'] }],
    ]);
    if (!isLatest()) return;
    this.keepWished(offers.map(wished));
    this.onNavigated();
  }

  /** What is still being looked up is nobody's any more. */
  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    this.fWishes.cancel();
  }

  @OnEvent(WishListAddEvent)
  handleWishListAdd({ offer }: WishListAddEvent): void {
    if (offer) this.keepWished([wished(offer), ...this.wishedProducts]);
  }

  @OnEvent(WishListRemoveEvent)
  handleWishListRemove({ offer }: WishListRemoveEvent): void {
    this.keepWished(this.wishedProducts.filter(({ productId }) => productId !== offer.product_id));
  }

  @OnEvent(WishListClearEvent)
  handleWishListClear(): void {
    this.keepWished([]);
  }

  @OnEvent(AddToCartTrackingEvent)
  addToCart(): void {
    this.gUserStorage.setAsPlain(CartStorageKey.IS_FULL, AnalyticsConstants.YES, OF_CUSTOMER);
  }

  @OnEvent(AddToCompareEvent)
  saveCompareProduct({ productSKU }: AddToCompareEvent): void {
    this.keepCompared([...this.comparedProducts, String(productSKU)]);
  }

  @OnEvent(RemoveFromCompareEvent)
  removeCompareProduct({ productSKU }: RemoveFromCompareEvent): void {
    this.keepCompared(this.comparedProducts.filter((sku) => sku !== String(productSKU)));
  }

  @OnEvent(CompareProductsClearedEvent)
  removeAllComparisonProducts(): void {
    this.keepCompared([]);
  }

  private get wishedProducts(): WishedProduct[] {
    return this.gUserStorage.get(WISH_LIST_PRODUCTS) ?? [];
  }

  private get comparedProducts(): string[] {
    return this.gUserStorage.get(COMPARED_PRODUCTS) ?? [];
  }

  private keepWished(products: WishedProduct[]): void {
    this.keep(WISH_LIST_PRODUCTS, products);
  }

  private keepCompared(products: string[]): void {
    this.keep(COMPARED_PRODUCTS, products);
  }

  /** Lists are also emptied because their customer has left, of whom nothing stays. */
  private keep(key: string, products: readonly unknown[]): void {
    if (products.length > 0) this.gUserStorage.set(key, products, OF_CUSTOMER);
    else this.gUserStorage.remove(key);
  }
}

function wished(offer: Offer): WishedProduct {
  return { productId: offer.product_id, sku: getOfferItemId(offer) };
}
