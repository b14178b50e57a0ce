import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { Catalogue } from '../identifiers';
import { NO_CATEGORY, type QuickFilter } from '../records';
import type { QuickFiltersRepository } from './QuickFiltersRepository';

/** The choices that customers of a category make most often, each with a picture. */
export class QuickFiltersService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Catalogue.QuickFiltersRepository) readonly gQuickFiltersRepository!: QuickFiltersRepository;

  @Reactive() private fState = { quickFilters: [] as QuickFilter[], isLoading: false };
  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));

  private fCategoryId = NO_CATEGORY;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Once for a category. Never fails: the other filters do without them. */
  async loadQuickFilters(categoryId: number): Promise<void> {
    if (categoryId <= 0 || categoryId === this.fCategoryId) return;
    this.fCategoryId = categoryId;
    await this.fRequests.load(
      'QuickFiltersService:loadQuickFilters',
      () => this.gQuickFiltersRepository.getQuickFilters(categoryId),
      (filters) => (this.fState.quickFilters = [...filters].sort((one, other) => one.order - other.order)),
      {
        message: 'Cannot load quick filters',
        onError: () => {
          this.fCategoryId = NO_CATEGORY;
          this.fState.quickFilters = [];
        },
      },
    );
  }
}
