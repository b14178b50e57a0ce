import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Latest } from '@/framework/utils/requests/Latest';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import { IS_MARKETPLACE_ACTIVE } from '@/services/cart/contract/constants';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';
import { ProductGQL } from '@/services/product/identifiers';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import { Search } from './identifiers';
import {
  type SearchLink,
  SearchRedirectType,
  type SuggestedOffer,
  type SuggestionAnswer,
  type Suggestions,
} from './records';
import type { SearchCensoredService } from './SearchCensoredService';
import type { SearchSuggesterRepository } from './SearchSuggesterRepository';

export const RECENTLY_SEARCHED = 'RECENTLY_SEARCHED';
const RECENT_SEARCHES_KEPT = 4;

// prettier-ignore
const OFFER_BLOCKS: OfferBlocks = [
  'BASE', 'GALLERY', 'CATEGORIES', 'AVAILABILITY', 'FLAGS', 'PRICE', 'OPINIONS', 'OZG', 'PICKUP_DATE', 'EMBLEMS',
  'ATTRIBUTES_SYSTEM', 'PROMOTION_PRICES_SALES_CHANNEL',
  // These say whether a picture is for adults and whether a price may be shown.
  'MENU_ITEM_ATTRIBUTES_SIMPLE', 'SWITCHES',
];

const initialState = () => ({
  /** What stands in the search field. */
  searchInput: '',
  results: null as Suggestions | null,
  isLoading: false,
  /** The last search was refused. */
  isCensored: false,
  /** The last suggestions were none. */
  isNotResult: false,
  /** The listing in front shows the results of a search. */
  isResultsPage: false,
});

/** The phrase, its suggestions, the recent searches, and the screens on which a search may end. */
export class SearchService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  @inject(Search.SearchCensoredService) readonly gSearchCensoredService!: SearchCensoredService;
  @inject(Search.SearchSuggesterRepository) readonly gSearchSuggesterRepository!: SearchSuggesterRepository;

  readonly isMarketPlaceActive: boolean = IS_MARKETPLACE_ACTIVE;
  readonly offerBlocks = OFFER_BLOCKS;

  @Reactive() private fState = initialState();
  /** Null until the list was changed in this run. */
  @Reactive() private fRecent: string[] | null = null;

  private readonly fLoads = new Latest();
  private readonly fRequests = new SharedRequests<Suggestions | null>();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isOnlyOneSellerResult(): boolean {
    const { results } = this.fState;
    return this.isMarketPlaceActive && results?.seller?.length === 1 && results.offers.length === 0;
  }

  /** Of the interaction records that the parts of a listing publish. */
  get listingEventCategory(): string {
    return this.fState.isResultsPage ? 'Search Results' : 'KategoriaListing';
  }

  /** The newest first. They stay on the phone when a customer logs out. */
  get recentlySearched(): readonly string[] {
    const phrases = this.fRecent ?? this.gUserStorage.get<string[]>(RECENTLY_SEARCHED);
    return Array.isArray(phrases) ? phrases : [];
  }

  setSearchValue(text: string): void {
    this.fState.searchInput = text;
  }

  setResultsPage(isResultsPage: boolean): void {
    this.fState.isResultsPage = isResultsPage;
  }

  setCensored(isCensored: boolean): void {
    this.fState.isCensored = isCensored;
  }

  setNotResult(isNotResult: boolean): void {
    this.fState.isNotResult = isNotResult;
  }

  clear(): void {
    this.clearResults();
    this.fState.searchInput = '';
  }

  /** Also those that are on their way. */
  clearResults(): void {
    this.fLoads.cancel();
    Object.assign(this.fState, { results: null, isLoading: false, isCensored: false, isNotResult: false });
  }

  @OnEvent(CustomerLeftEvent)
  clearState(): void {
    this.fLoads.cancel();
    this.fState = initialState();
  }

  /** Loads the suggestions for the phrase. Never fails: the customer can search without them. */
  async makeSearchRequest(phrase: string): Promise<void> {
    const isLatest = this.fLoads.begin();
    this.fState.isLoading = true;
    const held = this.fState.results;
    const results =
      held?.phrase === phrase ? held : await this.fRequests.run(phrase, () => this.loadSuggestions(phrase));
    if (!isLatest()) return;
    const isNotResult = results !== null && !results.offers.length && !results.seller?.length;
    Object.assign(this.fState, { results, isNotResult, isLoading: false, isCensored: false });
  }

  /** Today's prices for the suggestions that are shown. */
  async renewResults(): Promise<void> {
    const held = this.fState.results;
    const results = held?.phrase && (await this.loadSuggestions(held.phrase));
    if (results && this.fState.results === held) this.fState.results = results;
  }

  /** Takes the phrase that was sent: the field may hold another one by now. */
  setRecentlySearched(sent: string): void {
    const phrase = sent.trim();
    const recent = this.recentlySearched;
    if (!phrase || recent.some((other) => other.toLowerCase() === phrase.toLowerCase())) return;
    this.fRecent = [phrase, ...recent].slice(0, RECENT_SEARCHES_KEPT);
    this.gUserStorage.set(RECENTLY_SEARCHED, this.fRecent);
  }

  removeRecentlySearched(): void {
    this.fRecent = [];
    this.gUserStorage.remove(RECENTLY_SEARCHED);
  }

  /** On top of the active tab, unless the search belongs to another stack. */
  async redirectToView(
    phrase: string,
    kind: SearchRedirectType,
    offer?: Offer,
    stack = this.gMainTabsService.getViewStackForActiveTab(),
  ): Promise<void> {
    this.setCensored(kind === SearchRedirectType.CENSORED);
    if (!stack?.size()) return;
    const params = { searchValue: phrase, viewStackName: stack.name };
    switch (kind) {
      case SearchRedirectType.CENSORED:
        await this.gSearchCensoredService.loadMenu();
        return stack.push(ViewName.SEARCH_CENSORED, params, { animated: false });
      case SearchRedirectType.EMPTY:
        return stack.push(ViewName.SEARCH_EMPTY, params, { animated: false });
      case SearchRedirectType.PRODUCT_CARD:
        if (!offer) return;
        return stack.push(ViewName.PRODUCT_SHOW, {
          productId: offer.product_id,
          productName: offer.name,
          viewStackName: stack.name,
        });
      case SearchRedirectType.MARKETPLACE_LIST:
        this.setRecentlySearched(phrase);
        return this.openSeller(phrase, this.fState.results?.seller?.[0]);
    }
  }

  async openSeller(searchQuery: string, seller?: SearchLink): Promise<void> {
    this.setCensored(false);
    if (seller)
      await this.gMainTabsService
        .getViewStackForActiveTab()
        ?.push(ViewName.MARKETPLACE_PRODUCT_LIST, { searchQuery, seller });
  }

  /** From the screen on which a search has ended, past its listing: to the search screen, or to where its link was. */
  async redirectToSearchView(stack: ViewStackInstance): Promise<void> {
    if (!stack.popToView(ViewName.SEARCH)) await stack.popTo(Math.max(stack.size() - 3, 0));
  }

  private async loadSuggestions(phrase: string): Promise<Suggestions | null> {
    try {
      const answer = await this.gSearchSuggesterRepository.searchV2(phrase, true);
      return answer && Object.freeze({ ...answer, phrase, offers: await this.fetchSuggestionsByGQL(answer) });
    } catch (error) {
      this.gLogger.warn('SearchService:makeSearchRequest', 'Cannot load result', error);
      return null;
    }
  }

  private async fetchSuggestionsByGQL({ products }: SuggestionAnswer): Promise<SuggestedOffer[]> {
    const offers = await this.gProductGQLRepository.getProductOffersByProduct(
      'productId',
      products?.product_ids ?? [],
      OFFER_BLOCKS,
    );
    return offers.map((offer) => ({
      ...offer,
      highlight: { name: products?.highlights?.[offer.product_id] },
      recommendation: offer.product_id === products?.recommendation ? 1 : 0,
    }));
  }
}
