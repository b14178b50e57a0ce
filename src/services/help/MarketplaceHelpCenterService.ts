/*
 * Keeps the state of a help section whose articles are grouped by the entries of a menu. The menu
 * has to be loaded before the articles, because the request for articles filters by the ids of the
 * menu's children. Both loads go through one private helper, which hands the request and the step
 * that stores its answer to Requests, and that reports isLoading back into the state. Grouping is
 * computed on reading from the menu and the articles. The recently viewed ids live in the user's
 * storage, apart from this state.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Requests } from '@/framework/utils/requests/Requests';
import type { CMSRepository } from '@/services/content/CMSRepository';
import { Content } from '@/services/content/identifiers';
import type { PageRepository, PageShort } from '@/services/content/PageRepository';
import type { CmsPage } from '@/services/content/records';
import { Menu } from '@/services/menu/identifiers';
import type { MenuRepository } from '@/services/menu/MenuRepository';
import type { MenuNode } from '@/services/menu/records';

const LAST_VIEWED = 'lastViewedArticles';
/**
 * Caps the list of recently viewed ids, despite the name: it has nothing to do with popularity.
 */
const MOST_VIEWED = 5;

interface ArticleGroup {
  category: string;
  icon: string;
  links: (Pick<PageShort, 'id' | 'link' | 'name' | 'content'> & { tags: string[] })[];
}

/** The help for those who buy from the marketplace's sellers: a menu of articles. */
export class MarketplaceHelpCenterService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Content.CMSRepository) readonly gCMSRepository!: CMSRepository;
  @inject(Content.PageRepository) readonly gPageRepository!: PageRepository;
  @inject(Menu.MenuRepository) readonly gMenuRepository!: MenuRepository;

  @Reactive() private readonly fState = {
    isLoading: false,
    helpCenterMenu: null as MenuNode | null,
    articles: [] as PageShort[],
    article: null as CmsPage | null,
    drawerArticle: null as unknown,
  };
  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get drawerArticle(): unknown {
    return this.fState.drawerArticle;
  }

  get childrenIds(): readonly number[] {
    return this.fState.helpCenterMenu?.children_ids ?? [];
  }

  /** The articles by the menu's entries. */
  get groupedArticles(): ArticleGroup[] {
    const { helpCenterMenu, articles } = this.fState;
    return (helpCenterMenu?.children ?? []).flatMap(({ name, icon }) => {
      // Only an article's first category counts, and it is matched by name, not by id. An article
      // in "Zwroty" and "Dostawa" shows under "Zwroty" alone.
      const own = articles.filter(({ categories }) => (categories?.[0]?.name ?? '') === name);
      const links = own.map(({ id, link, name, content, tags = [] }) => ({
        id,
        link,
        name,
        content,
        tags: tags.map((tag) => tag.name ?? ''),
      }));
      // The empty array makes flatMap drop an entry that has no articles.
      return links.length ? [{ category: name, icon: icon ?? '', links }] : [];
    });
  }

  async loadHelpCenterMenu(): Promise<void> {
    if (this.fState.helpCenterMenu) return;
    const ask = () => this.gMenuRepository.getMenuForPlaceAndZone('marketplace', 'helpCenter');
    await this.load('loadHelpCenterMenu', 'Cannot get menu', ask, (menu) => (this.fState.helpCenterMenu = menu));
  }

  async loadHelpCenterArticles(): Promise<void> {
    if (this.fState.articles.length > 0) return;
    // Without a loaded menu childrenIds is empty, so the request would name no categories.
    const ask = () => this.gPageRepository.getPageShorts({ categories: [...this.childrenIds] });
    await this.load('loadHelpCenterArticles', 'Cannot get articles', ask, (pages) => (this.fState.articles = pages));
  }

  async loadHelpCenterSingleArticle(id?: number | string, noRaw?: boolean): Promise<void> {
    const name = 'loadHelpCenterSingleArticle';
    // Zero and an empty string count as missing too; the article loaded before stays in the state.
    if (!id) return this.gLogger.warn(`MarketplaceHelpCenterService.${name}`, 'Invalid article ID');
    const ask = () => this.gCMSRepository.getPageById({ id, noRaw });
    await this.load(name, 'Cannot get article', ask, (article) => (this.fState.article = article));
  }

  /** The last one first. */
  saveLastViewedArticle(id: number): void {
    // Taking the id out first moves a repeated article to the front instead of listing it twice: 9
    // added to [4, 7, 9] gives [9, 4, 7]. With five others stored, the oldest falls off.
    const others = (this.gUserStorage.get<number[]>(LAST_VIEWED) ?? []).filter((other) => other !== id);
    this.gUserStorage.set(LAST_VIEWED, [id, ...others].slice(0, MOST_VIEWED));
  }

  setDrawerArticle(article: unknown): void {
    this.fState.drawerArticle = article;
  }

  private load<T>(name: string, message: string, ask: () => Promise<T>, take: (answer: T) => void): Promise<void> {
    return this.fRequests.load(name, ask, take, { message });
  }
}
