import type { AsyncContainerLoader } from '@/framework/app/AsyncContainerLoader';
import { injectLater, type Later } from '@/framework/app/injectLater';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import type { AdServerService } from '@/services/content/AdServerService';
import type { CMSService } from '@/services/content/CMSService';
import { Content } from '@/services/content/identifiers';
import { KeptForOffline } from '@/services/content/KeptForOffline';
import type { AdServerEntry, AdServerRequest } from '@/services/content/records';
import { Links } from '@/services/links/identifiers';
import type { RouteResolverService } from '@/services/links/RouteResolverService';
import { Menu } from '@/services/menu/identifiers';
import type { MainMenuService } from '@/services/menu/MainMenuService';
import type { MenuRepository } from '@/services/menu/MenuRepository';
import type { MenuNode } from '@/services/menu/records';
import { ProductGQL } from '@/services/product/identifiers';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import { Recommendations } from '@/services/recommendations/identifiers';
import type { ShopListService } from '@/services/recommendations/ShopListService';
import { CAROUSEL, CATEGORIES, ROUND_BANNERS } from './FirstSectionsService';
import { homeProductsShown } from './homeProductsShown';
import { RECOMMENDED_LIST } from './recommendedList';

const DEAL_FIELDS = ['EMBLEMS', 'HOT_DEALS', 'EXHAUSTED_PRICE_WITH_CODE_APP'] as const;

interface HomePageState {
  // Null until they are loaded.
  carousel: AdServerEntry[] | null;
  roundBanners: AdServerEntry[] | null;
  /** The root of the category slider. */
  categories: MenuNode | null;
  offerOfTheDay: Offer | null;
  /** Until then, whatever else is large lets them go first. */
  areProductsShown: boolean;

  smallBanners: AdServerEntry[];
  mainBanners: AdServerEntry[];
  /** The editors' blocks; each has its content once it was fetched. */
  adServerList: AdServerEntry[];
  /** Stands in place of the small banners. */
  showFindBestOffers: boolean;
  findBestOffersHeader: AdServerEntry | null;
  findBestOffersBanners: AdServerEntry[];
}

/**
 * What the home page shows, section by section. No loader fails: a section that can't be had is missing, but not for one
 * lost answer.
 */
export class HomePageService {
  @inject(Korvo.AsyncContainerLoader) readonly gChunks!: AsyncContainerLoader;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Content.AdServerService) readonly gAdserverService!: AdServerService;
  @inject(Content.CMSService) readonly gCMSService!: CMSService;
  @inject(Links.RouteResolverService) readonly gRouteResolverService!: RouteResolverService;
  @inject(Menu.MainMenuService) readonly gMainMenuService!: MainMenuService;
  @inject(Menu.MenuRepository) readonly gMenuRepository!: MenuRepository;
  @injectLater('Offers', ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: Later<ProductGQLRepository>;
  @injectLater('Offers', Recommendations.ShopListService) readonly gShopListService!: Later<ShopListService>;

  /** Where the editors name the offer of the day. */
  readonly zoneName = 'daily_deal_app';

  @Reactive() private fState: HomePageState = {
    carousel: null,
    roundBanners: null,
    categories: null,
    offerOfTheDay: null,
    areProductsShown: false,
    smallBanners: [],
    mainBanners: [],
    adServerList: [],
    showFindBestOffers: false,
    findBestOffersHeader: null,
    findBestOffersBanners: [],
  };

  private readonly fFirstLoad = new SharedRequests<unknown>();

  get state(): Readonly<HomePageState> {
    return this.fState;
  }

  /** What is seen first, as far as it isn't there yet. */
  async loadFirstSections(): Promise<void> {
    const { carousel, categories, roundBanners } = this.fState;
    await this.fFirstLoad.run('', () =>
      Promise.all([
        !carousel && this.loadCarousel(),
        !categories && this.loadMenuCategorySlider(),
        !roundBanners && this.loadRoundBanners(),
      ]),
    );
  }

  /** The first products are asked for, and their code fetched, while the page above them is being drawn. */
  async expectProducts(): Promise<void> {
    void this.gRouteResolverService.expectRoute(RECOMMENDED_LIST);
    void homeProductsShown(this.gEvents).then(() => {
      this.fState.areProductsShown = true;
      void this.gMainMenuService.expectRoutes(this.fState.categories?.children ?? []);
    });
    await this.gChunks.loadChunk('Offers');
    this.gShopListService.current?.expect(RECOMMENDED_LIST);
  }

  async loadCarousel(): Promise<void> {
    this.fState.carousel = await this.gAdserverService.getAdserverList(CAROUSEL);
  }

  async loadMenuCategorySlider(): Promise<void> {
    try {
      this.fState.categories = await repeatIfLost(() => this.getCategories());
    } catch (error) {
      this.gLogger.warn('HomepageService:loadMenuCategorySlider - Cannot load menu category slider', error);
      this.fState.categories = null;
    }
  }

  async loadRoundBanners(): Promise<void> {
    this.fState.roundBanners = await this.gAdserverService.getAdserverList(ROUND_BANNERS);
  }

  async loadSmallBanners(): Promise<void> {
    this.fState.smallBanners = await this.getBanners('banners3', { endpointType: 'list' });
  }

  async loadMainBanners(): Promise<void> {
    this.fState.mainBanners = await this.getBanners('banners1_V2');
  }

  /** Which blocks there are, without their content. */
  async loadNewEditorAdserversMeta(): Promise<void> {
    const request = { place: 'main', zone: 'new_editor', addDestinationHeader: true } as const;
    this.fState.adServerList = await this.gAdserverService.getAdserversMeta(request);
  }

  /** Fetches one of the editors' blocks whole. One that can't be had is left out. */
  async fetchAdserverContent(id: number): Promise<void> {
    const entry = await this.gAdserverService.getAdserverById(id);
    this.fState.adServerList = this.fState.adServerList
      .map((other) => (entry && other.id === id ? entry : other))
      .filter((other) => other.id !== id || other.content);
  }

  async loadFindBestOffersBanners(): Promise<void> {
    const [[header = null], banners] = await Promise.all([
      this.getBanners('find_best_offers_header'),
      this.getBanners('find_best_offers_banners'),
    ]);
    this.fState.findBestOffersHeader = header;
    this.fState.findBestOffersBanners = banners;
  }

  async setFindBestOffersSectionState(): Promise<void> {
    this.fState.showFindBestOffers = await this.gControlPanelService.getBooleanValue(
      ControlPanelKeys.HOMEPAGE_BEST_OFFERS,
    );
  }

  /** False after a failure. */
  async loadOfferOfTheDay(): Promise<boolean> {
    try {
      // Past the cache, which just after midnight may still name yesterday's product.
      const page = await this.gCMSService.getCmsContent({ place: 'main', zone: this.zoneName, type: 'simple' }, true);
      const [productId] = (page.widget_configuration?.[0]?.products as number[] | undefined) ?? [];
      if (!productId) return true;
      const [repository, { ProductGQLScopeTable }, { ProductIdentifierType }] = await Promise.all([
        this.gProductGQLRepository.get(),
        import('@/services/product/queries/productScopes'),
        import('@/services/product/offer/offerValues'),
      ]);
      const fields = [...ProductGQLScopeTable.SYNERISE_OFFER_SIMPLE, ...DEAL_FIELDS];
      const [offer] = await repository.getProductOffersByProduct(ProductIdentifierType.PRODUCT_ID, [productId], fields);
      if (offer) this.fState.offerOfTheDay = offer;
      return true;
    } catch (error) {
      this.gLogger.warn('HomepageService:loadOfferOfTheDay - Cannot load product', error);
      return false;
    }
  }

  forgetOfferOfTheDay(): void {
    this.fState.offerOfTheDay = null;
  }

  private getBanners(zone: string, options: Partial<AdServerRequest> = {}): Promise<AdServerEntry[]> {
    const request = { place: 'main', endpointType: 'very_simple', addDestinationHeader: true } as const;
    return this.gAdserverService.getAdserverList({ ...request, zone, ...options });
  }

  @KeptForOffline('TKZ0026M01:HomePageService.getCategories')
  private getCategories(): Promise<MenuNode | null> {
    return this.gMenuRepository.getMenuForPlaceAndZone(...CATEGORIES);
  }
}
