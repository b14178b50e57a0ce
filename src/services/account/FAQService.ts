import { ApiError, ApiErrorType } from '@/api/ApiError';
import { SSRAfterRenderEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { HTMLInjector } from '@/framework/storage/HTMLInjector';
import { Latest } from '@/framework/utils/requests/Latest';
import { Menu } from '@/services/menu/identifiers';
import type { MenuRepository } from '@/services/menu/MenuRepository';
import type { MenuNode } from '@/services/menu/records';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import { FAQ_PAGES, type FAQRepository } from './FAQRepository';
import { Account } from './identifiers';
import type { FAQEntry } from './records';

const SCHEMA_ID = 'schema-org-faq-page';

interface ListingQuestions {
  /** The identifiers of a listing's pages, by type of page. */
  data?: { pages?: Record<number, (number | string)[] | undefined> };
  categoryId?: number;
  filters?: unknown;
  page?: number;
}

/** The frequently asked questions of a screen, and the menu by which they are grouped. */
export class FAQService {
  @inject(Korvo.HTMLInjector) readonly gHTMLInjector!: HTMLInjector;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Account.FAQRepository) readonly gFAQRepository!: FAQRepository;
  @inject(Menu.MenuRepository) readonly gMenuRepository!: MenuRepository;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;

  @Serializable('FAQ:FAQService.state')
  private readonly fState = {
    homePageFAQ: [] as FAQEntry[],
    FAQ: [] as FAQEntry[],
    /** By category. */
    groupedFAQ: {} as Record<number, FAQEntry[]>,
    searchResults: [] as FAQEntry[],
    OpenedFaqId: 0,
    /** A list with the menu, whose children are the categories. */
    faqMenuCategory: [] as MenuNode[],
  };

  private readonly fLoads = new Latest();
  private readonly fSearches = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isQuestions(): boolean {
    return this.fState.FAQ.length > 0;
  }

  get openedFaqId(): number {
    return this.fState.OpenedFaqId;
  }

  get currentPath(): string {
    return this.gRouter.currentRoute.fullPath;
  }

  get currentMenuCategory(): MenuNode | null {
    return this.categories.find(({ link }) => link === this.currentPath) ?? null;
  }

  /** The answered questions as structured data for search engines; empty without any. */
  get questions(): string {
    if (!this.isQuestions) return '';
    const mainEntity = this.fState.FAQ.flatMap(({ name, content }) => {
      const text = content?.replace(/<[^>]*>/g, '');
      return content ? { '@type': 'Question', name, acceptedAnswer: { '@type': 'Answer', text } } : [];
    });
    return JSON.stringify({ '@context': 'https://schema.org', '@type': 'FAQPage', mainEntity });
  }

  private get categories(): readonly MenuNode[] {
    return this.fState.faqMenuCategory[0]?.children ?? [];
  }

  loadFAQ(categoryId?: number, limit?: number, term?: string): Promise<void> {
    return this.fill(this.gFAQRepository.getFAQ(categoryId, limit, term));
  }

  loadFAQbyIdentifiers(identifiers: (number | string)[]): Promise<void> {
    return this.fill(this.gFAQRepository.getFAQbyIdentifiers(identifiers));
  }

  /** The questions that a listing names, else those of its category, for its first page without filters. */
  async loadAllFAQ({ data, categoryId, filters, page = 1 }: ListingQuestions): Promise<void> {
    if (!data?.pages && !categoryId) return;
    const identifiers = data?.pages?.[FAQ_PAGES];
    if (identifiers) await this.loadFAQbyIdentifiers(identifiers);
    else if (!filters && page <= 1) await this.loadFAQ(categoryId);
  }

  /** Never fails. */
  async loadFAQByMenu(menuId?: number, limit?: number): Promise<void> {
    await this.fill(this.gFAQRepository.getFAQByMenu(menuId, limit)).catch((error: unknown) => {
      this.gLogger.warn('FAQ:FAQService.loadFAQByMenu()', 'Cannot load FAQ by menu id.', error);
    });
  }

  /** Never fails. */
  async searchQuestions(categoryId?: number, limit?: number, term?: string): Promise<void> {
    const isLatest = this.fSearches.begin();
    const results = await this.gFAQRepository.getFAQ(categoryId, limit, term).catch((error: unknown) => {
      this.gLogger.warn('FAQ:FAQService.searchQuestions()', 'Cannot load requested questions', error);
      return [];
    });
    if (isLatest()) this.fState.searchResults = results;
  }

  /** Never fails. */
  async loadFaqMenuCategoryById(id: number): Promise<void> {
    const menu = await this.gMenuRepository.getCategoryById(id);
    this.fState.faqMenuCategory = menu ? [menu] : [];
  }

  /** With a number, also picks that many of each category for the home page. */
  setGroupedQuestions(perCategory = 0): void {
    if (this.categories.length === 0) return;
    const groups = this.categories
      .map(({ id }) => [id, this.fState.FAQ.filter((entry) => entry.categories?.some((it) => it.id === id))] as const)
      .filter(([, entries]) => entries.length > 0);
    this.fState.groupedFAQ = Object.fromEntries(groups);
    if (!perCategory) return;
    const firsts = Object.values(this.fState.groupedFAQ).flatMap((entries) => entries.slice(0, perCategory));
    this.fState.homePageFAQ = [...new Set(firsts)];
  }

  getFAQCategory(id: number | string): { id: number } | null {
    return this.fState.FAQ.flatMap(({ categories }) => categories ?? []).find((it) => it.id === Number(id)) ?? null;
  }

  getCategoryIconUrlFromMenu(id: number | string): string {
    return this.categories.find((category) => String(category.id) === String(id))?.icon ?? '';
  }

  setOpenedFaqId(id: number): void {
    this.fState.OpenedFaqId = id;
  }

  @OnEvent(SSRAfterRenderEvent)
  injectSchemaOrg(): void {
    this.gHTMLInjector.remove(SCHEMA_ID);
    if (!this.isQuestions) return;
    // No question can end the element that it stands in.
    const data = this.questions.replaceAll('<', '\\u003c');
    this.gHTMLInjector.inject({ id: SCHEMA_ID, content: `<script type="application/ld+json">${data}</script>` });
  }

  private async fill(request: Promise<FAQEntry[]>): Promise<void> {
    const isLatest = this.fLoads.begin();
    const entries = await request.catch((cause: Error) => {
      throw new ApiError({ type: ApiErrorType.FAQ, code: 'SERVICE_ERROR', message: cause.message, cause });
    });
    if (isLatest()) this.fState.FAQ = entries;
  }
}
