/*
 * Holds what the screens with guides show: the menu, the page of a list, search results, groups by
 * category and the latest guides. A load first notes the order and page where it has them, then
 * asks the repository through Requests and writes the answer into the shared state. The menu
 * should be loaded first, since groups, category names, links and breadcrumbs are all looked up in
 * it. Order codes from addresses are translated into the platform's names before a request. Plain
 * lists and the fallback of an empty search write to the same guides field.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Requests } from '@/framework/utils/requests/Requests';
import { Menu } from '@/services/menu/identifiers';
import type { MenuRepository } from '@/services/menu/MenuRepository';
import type { MenuNode } from '@/services/menu/records';
import { Help } from '../identifiers';
import type { GuideRepository } from './GuideRepository';
import { GuideImageType, GuideSortCode, GuideStrategy } from './records';
import type { GuideGroup, GuideMenuItem, GuideOption, GuidePageOfList, GuideShort } from './records';

/**
 * Serves both as the limit of a request and as the divisor for the number of pages, so the two
 * can't drift apart.
 */
const PER_PAGE = 12;
const PER_CATEGORY_PAGE = 31;
const PER_GROUP = 5;
const LATEST = 4;
/**
 * Stands for no chosen category; setActiveFilterCategories falls back to it when no link matches.
 */
const ALL_CATEGORIES: GuideOption = { label: 'Wybierz porady z kategorii', value: '' };
/** The other ways to search are by a tag's number. */
const BY_PHRASE = 0;

/**
 * The Record type makes a new sort code fail to compile until it has a label here.
 */
const LABELS: Record<GuideSortCode, string> = {
  name_asc: 'Guide.list.sortNameAsc',
  name_desc: 'Guide.list.sortNameDesc',
  published_date_asc: 'Guide.list.sortDateAsc',
  published_date_desc: 'Guide.list.sortDateDesc',
};

/** The lists of guides. Each screen with lists has a service of its own. */
export class GuideService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Help.GuideRepository) readonly gGuideRepository!: GuideRepository;
  @inject(Menu.MenuRepository) readonly gMenuRepository!: MenuRepository;

  @Serializable('Guide:GuideService.state')
  private readonly fState = {
    isLoading: false,
    isError: false,
    menu: [] as GuideMenuItem[],
    selectedMenuId: 0,
    mobileMenuTitle: '',
    recommended: [] as GuideShort[],
    latestGuideCategoryPromotions: [] as unknown[],
    /** The page of the list in front. */
    guides: [] as GuideShort[],
    latestGuides: [] as GuideShort[],
    guideCategories: [] as GuideGroup[],
    sort: null as GuideOption | null,
    categoryName: '',
    guidesTotalPages: 0,
    guidesTotal: 0,
    currentPage: 0,
    /** The category that the address names. */
    sortMainCategoryActive: null as GuideOption | null,
    sortMainCategories: [] as GuideOption[],
    searchValue: null as string | null,
    searchGuides: [] as GuideShort[],
    guidesType: 'CATEGORY_LIST' as 'CATEGORY_LIST' | 'SEARCH_RESULT' | 'SEARCH_RESULT_TAG',
    newestGuideCategories: [] as unknown[],
  };
  /**
   * Copies the reported flags into the state under their own names.
   */
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  sortingOptions(): GuideOption[] {
    return Object.entries(GuideSortCode).map(([code, value]) => ({
      label: this.gTranslationService.translate(LABELS[code as GuideSortCode]),
      value,
    }));
  }

  codeSortType(value: string): GuideSortCode {
    // Looks the code up by the platform's name, so '-name' gives name_desc. An unknown value falls
    // back to the newest first.
    const [code = 'published_date_desc'] = Object.entries(GuideSortCode).find((entry) => entry[1] === value) ?? [];
    return code as GuideSortCode;
  }

  decodeSortType(code: string): string | undefined {
    // The code can be any text, so only own keys count: 'constructor' would otherwise find an
    // inherited member. An unknown code gives undefined, which leaves the request without an
    // order.
    return Object.hasOwn(GuideSortCode, code) ? GuideSortCode[code as GuideSortCode] : undefined;
  }

  loadMenu(activeLink?: string, level?: number): Promise<void> {
    const ask = () => this.gMenuRepository.getMenuForPlaceAndZone('guide', 'menu_guide', level);
    return this.fRequests.load('loadMenu', ask, (tree) => {
      // The order of these steps matters: the filter options are built from the new menu, and the
      // active option is then looked up among those options. A missing tree gives an empty menu.
      this.fState.menu = (tree?.children ?? []).map(menuItemOf);
      this.fState.sortMainCategories = this.fState.menu.map(({ name, link }) => ({ label: name, value: link }));
      if (activeLink) this.fState.sortMainCategoryActive = this.setActiveFilterCategories(activeLink);
    });
  }

  setActiveFilterCategories(link = ''): GuideOption {
    // A link matches when the address contains it, so an article's address finds its category. If
    // both '/poradniki' and '/poradniki/kawa' are in the menu in that order,
    // '/poradniki/kawa/ekspres' matches both and the later one wins.
    const matching = this.fState.sortMainCategories.filter(({ value }) => link.includes(value));
    return matching.at(-1) ?? ALL_CATEGORIES;
  }

  getCategoryNameById(id: string): string {
    // Also stores the name in the state, so this isn't a mere lookup; an unknown id clears it.
    return (this.fState.categoryName = this.findCategory(id)?.name ?? '');
  }

  getCategoryNameByLink(link: string): string {
    return this.fState.menu.find((category) => category.link === link)?.name ?? '';
  }

  getCategoryLinkById(id: number): string {
    return this.findCategory(String(id))?.link ?? '';
  }

  /** The category with up to two above it, the uppermost first. */
  getCategoryBreadcrumbs(id: string): MenuNode[] {
    // The top entries are GuideMenuItem objects, which carry parentId and no parent_id; the nodes
    // below them are still the menu's own. That suffices here, as parents are sought only for
    // nodes of level 2 or 3.
    const categories = this.fState.menu as unknown as MenuNode[];
    // A node without a parent searches for an empty id, which no numeric id equals, so the result
    // is null.
    const parentOf = (node: MenuNode | null) => node && this.findNested(categories, String(node.parent_id ?? ''));
    const category = this.findNested(categories, id);
    const level = category?.level ?? 1;
    // For node 30 of level 3 under 20, which is under 10, the parent is 20, the grandparent 10 and
    // the result [10, 20, 30]. A missing level counts as 1 and yields the category alone.
    const parent = level === 2 || level === 3 ? parentOf(category) : null;
    const grandparent = level === 3 ? parentOf(parent) : null;
    // An id that isn't in the menu leaves three nulls, hence an empty list.
    return [grandparent, parent, category].filter((node) => node !== null);
  }

  findNested(nodes: readonly MenuNode[], id: string): MenuNode | null {
    for (const node of nodes) {
      // Goes depth first: a node is tried before its children, and its whole branch before the
      // next sibling.
      const found = String(node.id) === id ? node : this.findNested(node.children ?? [], id);
      if (found) return found;
    }
    return null;
  }

  getTagName({ tags }: GuideShort, id: number): string | undefined {
    return tags?.find((tag) => tag.id === id)?.name;
  }

  /** Puts guides with a large picture first; otherwise they keep their order. */
  sortGuidesByMiniature(guides: GuideShort[]): GuideShort[] {
    const hasPicture = ({ images }: GuideShort) =>
      Number(images?.some(({ type }) => type === GuideImageType.PageImageBigMiniature) ?? false);
    // Sorts the given array in place and returns that same array, so callers that must keep their
    // order pass a copy. The sort is stable, which keeps equal guides in sequence.
    return guides.sort((one, other) => hasPicture(other) - hasPicture(one));
  }

  loadGuides(sortCode: string, page: number, categoryId?: number | string): Promise<void> {
    // Runs before the request, so the state already shows the new page and order while the guides
    // are still the old ones.
    const sort = this.begin(sortCode, page);
    const ask = () => this.gGuideRepository.getGuides(sort, PER_PAGE, page, categoryId);
    return this.load('guides', 'Cannot load recommended guides', ask, (list) => this.showPage(list, PER_PAGE));
  }

  loadGuideCategory(
    sortCode: string,
    page: number,
    categoryId: number | string,
    strategy: GuideStrategy,
  ): Promise<void> {
    const sort = this.begin(sortCode, page);
    const ask = () => this.gGuideRepository.getGuides(sort, PER_CATEGORY_PAGE, page, categoryId, strategy);
    return this.load('guides', 'Cannot load guides for category', ask, (list) =>
      this.showPage(list, PER_CATEGORY_PAGE),
    );
  }

  /** By a phrase, or by the number of a tag. Nothing found suggests the latest ones. */
  async loadSearchGuides(sortCode: string, value: string, page: number, mode: number): Promise<void> {
    // Decides how value is read: as the phrase itself, or as text holding a tag's number.
    const isPhrase = mode === BY_PHRASE;
    const sortOption = this.begin(sortCode, page);
    this.fState.guidesType = isPhrase ? 'SEARCH_RESULT' : 'SEARCH_RESULT_TAG';
    this.fState.searchValue = value;
    const search = { sortOption, itemsPerPage: PER_PAGE, showPage: page };
    const ask = async () => {
      const found = await this.gGuideRepository.loadSearchGuides({
        ...search,
        ...(isPhrase ? { searchValue: value } : { pageTag: Number(value) }),
      });
      const isEmpty = found.guides.length === 0;
      // The fallback is fetched within the same request step, so results and suggestions reach the
      // state together. If this second call fails, the empty result isn't stored either.
      return { found, latest: isEmpty ? await this.gGuideRepository.getGuides('-published_date', LATEST, 1) : null };
    };
    await this.load('search', 'Cannot load recommended guides', ask, ({ found: { guides, count }, latest }) => {
      // In a tag search the state first holds the number as typed. The name comes from the first
      // guide found, so '7952' turns into that tag's name, or into an empty string when nothing
      // carries it.
      if (!isPhrase) this.fState.searchValue = (guides[0] && this.getTagName(guides[0], Number(value))) ?? '';
      this.fState.searchGuides = guides;
      // An unknown count leaves the earlier totals. A count of 25 gives three pages of up to 12.
      if (count !== null) {
        Object.assign(this.fState, { guidesTotal: count, guidesTotalPages: Math.ceil(count / PER_PAGE) });
      }
      // Suggestions go into guides, not searchGuides, so the result itself stays empty. After a
      // search with hits, guides keeps what it had.
      if (latest) this.fState.guides = latest.guides;
    });
  }

  /** The first guides of each category of the menu. */
  async loadGuideGroups(sortCode: string, page: number): Promise<void> {
    this.fState.guidesType = 'CATEGORY_LIST';
    const sort = this.decodeSortType(sortCode);
    // Sends one request per top category at the same time. The groups keep the menu's order
    // whichever answer comes first, a single failure rejects them all, and an empty menu gives no
    // groups.
    const ask = () =>
      Promise.all(
        this.fState.menu.map(async ({ id, name, link }) => {
          const { guides } = await this.gGuideRepository.getGuides(sort, PER_GROUP, page, id);
          // The copy keeps the in-place sort away from the repository's array.
          const data = this.sortGuidesByMiniature([...guides]);
          return { category: name, categoryLink: link, categoryId: String(id), data };
        }),
      );
    await this.load('groups', 'Cannot load guides for category', ask, (groups) => {
      this.fState.guideCategories = groups;
    });
  }

  loadLatestGuides(): Promise<void> {
    const ask = () => this.gGuideRepository.getGuides('-published_date,-id', LATEST, 1);
    return this.load('latest', 'Cannot load latest guides', ask, ({ guides }) => {
      // Lists a guide under its first category only and adds that category's link from the menu.
      // If the category isn't among the top entries, or the menu isn't loaded, the link is an
      // empty string. Copies are made so that the received guides stay unchanged.
      const latest = guides.map((guide) => {
        const [category] = guide.categories ?? [];
        return category
          ? { ...guide, categories: [{ ...category, link: this.getCategoryLinkById(category.id) }] }
          : guide;
      });
      this.fState.latestGuides = this.sortGuidesByMiniature(latest);
    });
  }

  loadRecommendedGuides(filter: object, limit: number, options?: { sort?: string }): Promise<void> {
    const ask = () => this.gGuideRepository.loadRecommendedGuides(filter, limit, options);
    const name = 'GuideService:loadRecommendedGuides';
    return this.load(name, 'Cannot load recommended guides', ask, (guides) => (this.fState.recommended = guides));
  }

  loadLatestGuideCategoryPromotions(id: number | string): Promise<void> {
    const ask = () => this.gGuideRepository.loadLatestGuideCategoryPromotions(id);
    const name = 'GuideService:loadLatestGuideCategoryPromotions';
    return this.load(name, 'Cannot load promotions for current guide category', ask, (promotions) => {
      this.fState.latestGuideCategoryPromotions = promotions;
    });
  }

  setSearchValue(value: string): void {
    this.fState.searchValue = value;
  }

  setSelectedMenuId(id: number): void {
    this.fState.selectedMenuId = id;
  }

  /**
   * Searches the top entries only, unlike findNested, and compares ids as text because addresses
   * supply them so.
   */
  private findCategory(id: string): GuideMenuItem | undefined {
    return this.fState.menu.find((category) => String(category.id) === id);
  }

  /** Gives the platform's name of the order. */
  private begin(sortCode: string, page: number): string | undefined {
    const sort = this.decodeSortType(sortCode);
    this.fState.currentPage = page;
    // An unknown code matches no option, so the state gets null rather than the previous order.
    this.fState.sort = this.sortingOptions().find(({ value }) => value === sort) ?? null;
    return sort;
  }

  private showPage({ guides, count }: GuidePageOfList, perPage: number): void {
    this.fState.guides = guides;
    // Rounds up so that a partly filled last page counts: 13 guides at 12 per page make 2. Without
    // a count the earlier number stays.
    if (count !== null) this.fState.guidesTotalPages = Math.ceil(count / perPage);
  }

  private load<T>(name: string, message: string, ask: () => Promise<T>, take: (answer: T) => void): Promise<void> {
    return this.fRequests.load(name, ask, take, { message });
  }
}

/**
 * Fills the gaps of a menu node. The link uses || so that an empty one becomes '#' too; an empty
 * string is contained in every address and would match each time in setActiveFilterCategories.
 * Children are passed on unconverted.
 */
function menuItemOf(node: MenuNode): GuideMenuItem {
  const { id, parent_id, icon, name, link, level, children } = node;
  return {
    id,
    name,
    parentId: parent_id || 0,
    icon: icon ?? '',
    link: link || '#',
    level: level ?? 0,
    children: children ?? [],
  };
}
