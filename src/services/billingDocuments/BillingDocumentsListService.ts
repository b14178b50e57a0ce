import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { BillingDocumentsRepository } from './BillingDocumentsRepository';
import { BillingDocuments } from './identifiers';
import {
  type BillingDocumentsPage,
  type BillingDocumentSummary,
  BillingDocumentType,
  type DocumentsRequest,
} from './records';

interface DocumentsOption {
  label: string;
  /** As the platform knows it; empty for everything. */
  value: string;
}

/** The first of each is the one that a list begins with. */
const SORTS = [
  ['BillingDocuments.Sort.Date.Desc', '-date'],
  ['BillingDocuments.Sort.Date.Asc', 'date'],
  ['BillingDocuments.Sort.Price.Asc', 'amount_total'],
  ['BillingDocuments.Sort.Price.Desc', '-amount_total'],
] as const;
const FILTERS = [
  ['BillingDocuments.Filter.ReceiptsAndInvoices', ''],
  ['BillingDocuments.Filter.Receipts', BillingDocumentType.RECEIPT],
  ['BillingDocuments.Filter.Invoices', BillingDocumentType.INVOICE],
] as const;

const ALL_DOCUMENTS = 1000;

const atRest = () => ({
  documents: [] as readonly BillingDocumentSummary[],
  isLoading: false,
  /** The list, or its next page, couldn't be had. What is shown stays. */
  isError: false,
  /** An answer has come for the sort and filter that are chosen. */
  isLoaded: false,
  sort: SORTS[0][1] as string,
  filter: FILTERS[0][1] as string,
  /** `currentPage` is the last that has come. */
  pagination: { currentPage: 1, itemsPerPage: 10, totalPages: 0, totalCount: 0 },
});

/** The customer's receipts and invoices. */
export class BillingDocumentsListService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(BillingDocuments.BillingDocumentsRepository)
  readonly gBillingDocumentsRepository!: BillingDocumentsRepository;

  @OfCustomer() @Reactive() private fState = atRest();
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isLastPage(): boolean {
    return this.fState.pagination.currentPage >= this.fState.pagination.totalPages;
  }

  get isFilterActive(): boolean {
    return this.fState.filter !== '';
  }

  getSortOptions(): DocumentsOption[] {
    return SORTS.map(([key, value]) => ({ label: this.gTranslationService.translate(key), value }));
  }

  getFilterOptions(): DocumentsOption[] {
    return FILTERS.map(([key, value]) => ({ label: this.gTranslationService.translate(key), value }));
  }

  setCurrentSortOption(value: string): Promise<void> {
    return this.choose({ sort: value });
  }

  setCurrentFilterOption(value: string): Promise<void> {
    return this.choose({ filter: value });
  }

  /** Everything, the newest first. */
  setDefaults(): void {
    this.fRequests.cancel();
    this.fState = atRest();
  }

  setItemsPerPage(count: number): void {
    this.fState.pagination.itemsPerPage = count;
  }

  getLoadParams(page: number): DocumentsRequest {
    const { sort, filter, pagination } = this.fState;
    return {
      query: { ...(sort && { sort }), ...(filter && { filter: { type: filter } }) },
      context: { paginationLimit: pagination.itemsPerPage, paginationPage: page },
    };
  }

  /** From the first page. */
  loadDocuments(): Promise<void> {
    return this.fRequests.load(
      'loadDocuments',
      () => this.gBillingDocumentsRepository.getDocuments(this.getLoadParams(1)),
      (page) => this.take(page, 1),
      { message: 'Cannot load documents' },
    );
  }

  /** Behind what is shown, unless that is filtered or goes on below the first page. False when it fails. */
  async renewDocuments(): Promise<boolean> {
    if (this.isFilterActive || this.fState.pagination.currentPage > 1) return true;
    return this.fRequests.renew(
      'loadDocuments',
      () => this.fState.documents,
      () => this.gBillingDocumentsRepository.getDocuments(this.getLoadParams(1)),
      (page) => this.take(page, 1),
      { message: 'Cannot load documents' },
    );
  }

  /** Joins what is shown. One that failed can be asked for again; where all are there, it was a refresh that failed. */
  loadNextPage(): Promise<void> {
    if (this.isLastPage) return this.loadDocuments();
    const page = this.fState.pagination.currentPage + 1;
    return this.fRequests.share(
      'loadDocuments',
      () => this.gBillingDocumentsRepository.getDocuments(this.getLoadParams(page)),
      (answer) => this.take(answer, page),
      { message: 'Cannot load documents' },
    );
  }

  /** Asks the platform for all documents, whatever the list shows. */
  async isInAccount(number: string): Promise<boolean> {
    const context = { paginationLimit: ALL_DOCUMENTS, paginationPage: 1 };
    const { elements } = await this.gBillingDocumentsRepository.getDocuments({ context });
    return elements.some((document) => document.number === number.toUpperCase());
  }

  private choose(choice: { sort?: string; filter?: string }): Promise<void> {
    // What is shown would answer another question.
    Object.assign(this.fState, { ...choice, documents: [], isLoaded: false });
    return this.loadDocuments();
  }

  private take({ elements, total_count: totalCount }: BillingDocumentsPage, currentPage: number): void {
    // One added meanwhile moves others onto the next page.
    const held = currentPage === 1 ? [] : this.fState.documents;
    const added = elements.filter(({ id }) => !held.some((document) => document.id === id));
    const { itemsPerPage } = this.fState.pagination;
    const totalPages = Math.ceil(totalCount / itemsPerPage);
    Object.assign(this.fState, {
      documents: Object.freeze([...held, ...added]),
      pagination: { currentPage, itemsPerPage, totalPages, totalCount },
      isLoaded: true,
    });
  }
}
