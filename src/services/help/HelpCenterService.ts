/*
 * Keeps the state of the help centre and searches its questions on the device. `loadMenu` brings
 * the tiles and `loadFAQ` the tree of categories; `loadQuestionsContent` needs that tree, and
 * fills the list that `search` goes through. A found question gets its address by climbing from
 * its category to a tile of the same name, so both menus have to be loaded before a search can
 * list anything with a page. Texts of single zones are loaded and cleared apart from this.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Busy } from '@/framework/utils/requests/Busy';
import { Requests } from '@/framework/utils/requests/Requests';
import type { CMSService } from '@/services/content/CMSService';
import { ContentPageType } from '@/services/content/enums';
import { Content } from '@/services/content/identifiers';
import type { PageRepository } from '@/services/content/PageRepository';
import type { CmsPage } from '@/services/content/records';
import type { DeepLinkingService } from '@/services/links/DeepLinkingService';
import { Links } from '@/services/links/identifiers';
import { Menu } from '@/services/menu/identifiers';
import type { MenuRepository } from '@/services/menu/MenuRepository';
import type { MenuNode } from '@/services/menu/records';
import { ContactTileSynonyms } from './contactTileSynonyms';
import { foldText } from './foldText';
import { HelpCenterCmsZone } from './records';
import type { HelpCenterQuestion, HelpCenterResult, HelpCenterZone } from './records';

const PLACE = 'shop';
/** Fewer letters stand in nearly every answer. */
const SHORTEST_QUERY = 3;
/**
 * With 4 listed questions `search` sets `showMore`, with 5 it clears it.
 */
const FIRST_QUESTIONS = 5;

/** A question with its texts as they are searched. */
interface SearchedQuestion {
  question: HelpCenterQuestion;
  name: string;
  /**
   * The answer's text without its HTML, so that a query can't hit the name of a tag.
   */
  answer: string;
}

/** The help centre: its tiles, the search through its questions, and the texts of its pages. */
export class HelpCenterService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Content.CMSService) readonly gCMSService!: CMSService;
  @inject(Content.PageRepository) readonly gPageRepository!: PageRepository;
  @inject(Links.DeepLinkingService) readonly gDeepLinkingService!: DeepLinkingService;
  @inject(Menu.MenuRepository) readonly gMenuRepository!: MenuRepository;

  @Reactive() private readonly fState = {
    isLoading: false,
    isError: false,
    isMultipleLoading: false,
    /** By zone; null for one that can't be had. */
    zoneCMSContent: {} as Partial<Record<HelpCenterZone, CmsPage | null>>,
    /** Its children are the tiles. */
    menu: null as MenuNode | null,
    questionsContent: [] as HelpCenterQuestion[],
    filteredQuestions: [] as HelpCenterResult[],
    isSearchResultsOpen: false,
    /** The categories of the questions: the tiles' names, below them the tabs of their pages. */
    faqMenu: null as MenuNode | null,
    /** Every question that was found is listed. */
    showMore: false,
    notFound: false,
    notFoundCMSContent: null as CmsPage | null,
    searchValue: '',
    /** The path of the page that was opened last. */
    activePath: '',
  };
  /**
   * Merges the flags of the requests straight into the state, so their names have to match its
   * fields.
   */
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));
  private readonly fZones = new Busy((isBusy) => (this.fState.isMultipleLoading = isBusy));
  /**
   * Replaced together with `questionsContent`. Until then it is empty, and a search finds no
   * question.
   */
  private fSearched: SearchedQuestion[] = [];

  /**
   * `Readonly` holds for the compiler only, and not for nested objects. Changes belong in the
   * methods below.
   */
  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get searchValue(): string {
    return this.fState.searchValue;
  }

  get menuItems(): readonly MenuNode[] {
    return this.fState.menu?.children ?? [];
  }

  /** The tile whose page was opened last. */
  get activeMenuItem(): MenuNode | null {
    // Whole strings are compared: with the path '/centrum-pomocy/zwroty/x' a tile for
    // '/centrum-pomocy/zwroty' isn't active.
    return this.menuItems.find(({ redirect }) => redirect?.url === this.fState.activePath) ?? null;
  }

  get pagePath(): string {
    return this.activeMenuItem?.redirect?.url ?? '';
  }

  get questionIds(): readonly number[] {
    return this.fState.faqMenu?.children_ids ?? [];
  }

  private get language(): string {
    return this.gTranslationService.currentLang;
  }

  loadMenu(): Promise<void> {
    const ask = () =>
      this.gMenuRepository.getMenuLandingPageForPlaceAndZone({ place: PLACE, zone: HelpCenterCmsZone.HELP_CENTER });
    return this.load('loadMenu', 'Failed to load the Help Center menu', ask, (menu) => (this.fState.menu = menu));
  }

  /**
   * Asks for the same place and zone as `loadMenu`, but by another request, whose tree
   * `findParentByChildId` walks.
   */
  loadFAQ(): Promise<void> {
    const ask = () => this.gMenuRepository.getMenuForPlaceAndZone(PLACE, HelpCenterCmsZone.HELP_CENTER);
    return this.load('loadFAQ', 'Failed to load the questions', ask, (menu) => (this.fState.faqMenu = menu));
  }

  /** In the categories of `loadFAQ`, without which no question has a page. */
  async loadQuestionsContent(): Promise<void> {
    // Without the categories no request is made and nothing is reported, so `loadFAQ` has to be
    // awaited first.
    if (!this.fState.faqMenu) return;
    const ask = () =>
      this.gPageRepository.getPageShorts({ pageType: ContentPageType.FAQ, categories: [...this.questionIds] });
    await this.load('loadFAQContent', 'Failed to load the FAQ content', ask, (questions) => {
      this.fState.questionsContent = questions;
      // `search` folds its query in the same way; a folded query wouldn't match texts left as they
      // are. A question without content is searched by its name.
      this.fSearched = questions.map((question) => ({
        question,
        name: this.fold(question.name),
        answer: this.fold(textOf(question.content ?? '')),
      }));
    });
  }

  async loadNotFoundCMSContent(): Promise<void> {
    this.fState.notFoundCMSContent = await this.loadCMSContent(HelpCenterCmsZone.HELP_CENTER_CONTACT_INFO);
  }

  /** Null when it can't be had. */
  loadCMSContent(zone: HelpCenterZone): Promise<CmsPage | null> {
    const message = `Failed to load the CMS Content for ${zone}`;
    const ask = () => this.gCMSService.getCmsContent({ place: PLACE, zone });
    const tag = 'HelpCenterService:loadCMSContent';
    // A rejected request becomes null here, so callers need no catch of their own.
    return this.fRequests.attempt(tag, ask, { message, level: 'error' }).catch(() => null);
  }

  async loadContentForZone(zone: HelpCenterZone, force = false): Promise<void> {
    // A stored null counts as not loaded, so a zone that failed is asked for again at the next
    // call.
    if (this.fState.zoneCMSContent[zone] && !force) return;
    this.fState.zoneCMSContent[zone] = await this.loadCMSContent(zone);
  }

  async loadContentForMultipleZones(zones: readonly HelpCenterZone[]): Promise<void> {
    // As a failed zone ends as null, it doesn't stop the others, and `isMultipleLoading` covers
    // the whole group.
    await this.fZones.during(() => Promise.all(zones.map((zone) => this.loadContentForZone(zone))));
  }

  /**
   * Removes the key, so the next `loadContentForZone` asks again even without `force`.
   */
  clearZoneContent(zone: HelpCenterZone): void {
    delete this.fState.zoneCMSContent[zone];
  }

  clearMultipleZonesContent(zones: readonly HelpCenterZone[]): void {
    for (const zone of zones) this.clearZoneContent(zone);
  }

  /**
   * Only stores the text; the results change when `search` is called.
   */
  setSearchValue(text: string): void {
    this.fState.searchValue = text;
  }

  setNotFound(isNotFound: boolean): void {
    this.fState.notFound = isNotFound;
  }

  setShowMore(isAllShown: boolean): void {
    this.fState.showMore = isAllShown;
  }

  setIsSearchResultsOpen(isOpen: boolean): void {
    this.fState.isSearchResultsOpen = isOpen;
  }

  /** Finds the questions for the search text, and the way to a person for who seems to want one. */
  search(): void {
    const query = this.fold(this.searchValue.trim());
    if (!query) {
      this.clearSearchResults();
      this.setNotFound(false);
      return;
    }
    // One or two letters leave the results and flags of the last search as they were.
    if (query.length < SHORTEST_QUERY) return;
    const found = this.fSearched.filter(({ name, answer }) => name.includes(query) || answer.includes(query));
    const results = found.map(({ question }) => this.resultOf(question));
    // `sort` works in place, so `results` itself is in order from here on.
    this.fState.filteredQuestions = results.sort((one, other) => this.sortByQueryAndName(one.name, other.name, query));
    // Comes after the sorting, so the tile stands last, and before `setNotFound`, so a query that
    // fits only the contact page counts as found.
    this.appendContactTile();
    // One without a page is neither listed nor leads to a tile.
    this.setNotFound(!this.fState.filteredQuestions.some(({ parentName }) => parentName));
    if (results.length === 0) return;
    // Counts only questions with a page; the contact tile and those without an address are left
    // out.
    this.setShowMore(results.filter(({ visibleAsQuestion }) => visibleAsQuestion).length < FIRST_QUESTIONS);
    this.setIsSearchResultsOpen(true);
  }

  getTilesRelatedToQuestions(): MenuNode[] {
    const names = new Set(this.fState.filteredQuestions.map(({ parentName }) => parentName));
    // `filter` makes a new array, so the sorting below doesn't disturb the order of the menu.
    const related = this.menuItems.filter(({ name }) => names.has(name));
    return related.sort((one, other) => this.sortByQueryAndName(one.name, other.name, this.searchValue));
  }

  /**
   * Leaves the search text and `notFound` alone; `handleClearSearch` resets those too.
   */
  clearSearchResults(): void {
    this.fState.filteredQuestions = [];
    this.setIsSearchResultsOpen(false);
  }

  handleClearSearch(): void {
    this.setSearchValue('');
    this.clearSearchResults();
    this.setNotFound(false);
  }

  setActiveMenuItemByPathname(path: string): void {
    this.fState.activePath = path;
  }

  async openHelpCenterViewByUrl(url: string): Promise<void> {
    await this.gDeepLinkingService.handleUrl(url);
  }

  /** The tile's category above a question's, with the name of the tab between them. */
  findParentByChildId(id?: number): (MenuNode & { subCategory?: string }) | undefined {
    if (!id) return undefined;
    const topics = (this.fState.faqMenu?.children ?? []).filter(({ children }) => children);
    // The search gives the node right above the id. Say tile 3 has no `parent_id`, tab 12 lies
    // below it and category 40 below the tab: 40 leads to 12 and from there to 3, with the name of
    // 12 as `subCategory`. The id 12 leads to 3 at once, without a `subCategory`.
    const category = this.searchForMenuItem(topics, id);
    const parent = category?.parent_id ? this.searchForMenuItem(topics, category.parent_id) : category;
    if (!parent) {
      const tag = 'HelpCenterService:findParentByChildId';
      this.gLogger.error(tag, 'Failed to find the parent menu item', id);
      return undefined;
    }
    // A copy, so that `subCategory` isn't written into the menu in the state.
    return category === parent ? parent : { ...parent, subCategory: category?.name };
  }

  /** The node with the id, or the one right above it. */
  searchForMenuItem(nodes: readonly MenuNode[], wanted: number): MenuNode | undefined {
    for (const node of nodes) {
      const children = node.children ?? [];
      // Checking the children here is what makes a parent win over the node itself. Only a node at
      // the top of the list can be returned for its own id.
      if (node.id === wanted || children.some(({ id }) => id === wanted)) return node;
      const below = this.searchForMenuItem(children, wanted);
      if (below) return below;
    }
    return undefined;
  }

  /** Names with the query come first, and Polish letters make no difference here either. */
  sortByQueryAndName(one: string, other: string, query: string): number {
    const isHit = (name: string) => this.fold(name).includes(this.fold(query));
    // For 'zwrot', 'Dostawa' against 'Jak zrobić zwrot' gives 1 - 0 = 1, so the second goes first.
    // Two hits or two misses give 0, and the alphabet decides.
    return Number(isHit(other)) - Number(isHit(one)) || one.localeCompare(other);
  }

  /** Without the marks of its letters, large ones included. */
  replaceChars(text: string): string {
    return [...text]
      .map((letter) => {
        // Folded one letter at a time, so that each capital can be made large again.
        const plain = this.fold(letter);
        return letter === letter.toLocaleLowerCase() ? plain : plain.toLocaleUpperCase();
      })
      .join('');
  }

  /** Shows the tile of the contact page among those of the results. */
  appendContactTile(): void {
    const synonyms = ContactTileSynonyms[this.language];
    // Each language that the shop can be switched to needs its own list of synonyms, or `search`
    // throws from here.
    if (!synonyms) throw new Error(`Locale ${this.language} is not supported.`);
    const query = this.fold(this.searchValue.trim());
    const tile = this.menuItems.find(({ name }) => name.toLowerCase().includes('kontakt'));
    // The synonym has to contain the query, not the other way round, so the beginning of a word is
    // enough: 'kon' would fit a synonym 'kontakt', 'kontakty' wouldn't.
    if (!tile || !synonyms.some((synonym) => this.fold(synonym).includes(query))) return;
    const { name } = tile;
    // Being its own parent lets `getTilesRelatedToQuestions` pick the tile, while
    // `visibleAsQuestion` keeps it out of the count of questions.
    this.fState.filteredQuestions.push({ id: 0, name, parentName: name, visibleAsQuestion: false });
  }

  /** A question whose page isn't known has no address, and isn't listed. */
  private resultOf(question: HelpCenterQuestion): HelpCenterResult {
    // Only the first category of a question decides where it leads.
    const parent = this.findParentByChildId(question.categories?.[0]?.id);
    const tile = this.menuItems.find(({ name }) => name.toLowerCase() === parent?.name.toLowerCase());
    if (!parent || !tile?.redirect?.url) return { ...question };
    // Question 17 on the tab 'Online' of '/centrum-pomocy/zwroty' gets
    // '/centrum-pomocy/zwroty?scrollTo=17&tab=Online'. `HelpCenterLinks` hands such parameters to
    // the page as `queryParams`. Without a tab the value is empty.
    const query = new URLSearchParams({ scrollTo: String(question.id), tab: parent.subCategory ?? '' });
    return { ...question, url: `${tile.redirect.url}?${query}`, parentName: parent.name, visibleAsQuestion: true };
  }

  private fold(text: string): string {
    return foldText(text, this.language);
  }

  /**
   * The name only completes the tag for the log: 'loadMenu' becomes 'HelpCenterService:loadMenu'.
   */
  private load<T>(name: string, message: string, ask: () => Promise<T>, take: (answer: T) => void): Promise<void> {
    return this.fRequests.load(`HelpCenterService:${name}`, ask, take, { message, level: 'error' });
  }
}

/**
 * Entities come out decoded. Words that only a tag separates run together, as no space is put in
 * its place.
 */
function textOf(html: string): string {
  return new DOMParser().parseFromString(html, 'text/html').body.textContent;
}
