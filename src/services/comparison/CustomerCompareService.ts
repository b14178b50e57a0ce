import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Latest } from '@/framework/utils/requests/Latest';
import { CustomerLeftEvent } from '@/services/customer/events';
import { ProductGQL } from '@/services/product/identifiers';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { productIdsOf } from './CompareGroups';
import type { CompareGroupsService } from './CompareGroupsService';
import type { CompareProductsService } from './CompareProductsService';
import type { CustomerCompareRepository } from './CustomerCompareRepository';
import { Comparison } from './identifiers';
import { loadComparedOffers } from './loadComparedOffers';
import type { CompareGroup, SavedComparison } from './records';

const GROUP_KEY = 'activeComparisonGroup';
const PRODUCTS_KEY = 'activeComparisonGroupProducts';

const defaultState = () => ({
  /** Of the list; true until its first load has ended. */
  isLoading: true,
  /** The last load of the list failed. */
  isError: false,
  comparisons: [] as SavedComparison[],
  /** The one opened last; without offers until they are there. */
  showComparison: { id: 0, offers: [] as Offer[] },
});

/** The comparisons saved in the customer's account. */
export class CustomerCompareService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Comparison.CompareGroupsService) readonly gCompareGroupsService!: CompareGroupsService;
  @inject(Comparison.CompareProductsService) readonly gCompareProductsService!: CompareProductsService;
  @inject(Comparison.CustomerCompareRepository) readonly gCustomerCompareRepository!: CustomerCompareRepository;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @Reactive() private fState = defaultState();
  private readonly fListLoads = new Latest();
  private readonly fOfferLoads = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** The template of the group that the next save takes. */
  get groupToSave(): number | null {
    return this.gUserStorage.get<number>(GROUP_KEY);
  }

  getProductsToSave(): number[] {
    return this.gUserStorage.get<string>(PRODUCTS_KEY)?.split(';').map(Number) ?? [];
  }

  /** Kept on the phone, since a login may come between this and the save. */
  setGroupToSave(group: CompareGroup): void {
    this.gUserStorage.set(PRODUCTS_KEY, productIdsOf(group).join(';'));
    this.gUserStorage.set(GROUP_KEY, group.template_id);
  }

  /** Moves the group from the comparison to the account. Fails only when it wasn't saved. */
  async saveTheComparison(title: string): Promise<void> {
    const templateId = this.groupToSave;
    if (templateId === null) throw new Error('No group was chosen to be saved');
    await this.gCustomerCompareRepository.saveTheComparison(this.getProductsToSave(), title);
    this.forgetGroupToSave();
    // Told as a failure, a group that stays behind would be saved twice.
    await this.gCompareGroupsService.removeGroup({ template_id: templateId }).catch(() => undefined);
    void this.gCompareProductsService.loadProducts();
    const message = this.gTranslationService.translate('Comparison.Account.ComparisonSaved.Snackbar');
    this.gSnackbarService.info({ message });
  }

  async loadUserComparisons(): Promise<void> {
    const isLatest = this.fListLoads.begin();
    Object.assign(this.fState, { isLoading: true, isError: false });
    try {
      const comparisons = await this.gCustomerCompareRepository.getCustomerComparisons();
      if (isLatest()) Object.assign(this.fState, { comparisons, isLoading: false });
    } catch (error) {
      this.gLogger.warn('CustomerCompareService:loadUserComparisons', 'Could not load the comparison list', error);
      if (isLatest()) Object.assign(this.fState, { isError: true, isLoading: false });
    }
  }

  async removeCustomerComparison(comparison: SavedComparison): Promise<void> {
    try {
      await this.gCustomerCompareRepository.removeCustomerComparison(comparison);
    } catch (error) {
      this.gLogger.warn(
        'CustomerCompareService:removeCustomerComparison',
        'The comparison could not be removed',
        error,
      );
      throw error;
    }
    this.fState.comparisons = this.fState.comparisons.filter(({ id }) => id !== comparison.id);
  }

  /** Never fails, and never leaves the offers of another comparison. */
  async showUserComparison(id: number): Promise<void> {
    const isLatest = this.fOfferLoads.begin();
    const comparison = this.fState.comparisons.find((each) => each.id === id);
    if (this.fState.showComparison.id !== id) this.fState.showComparison = { id, offers: [] };
    try {
      const offers = await loadComparedOffers(this.gProductGQLRepository, comparison ? productIdsOf(comparison) : []);
      if (isLatest()) this.fState.showComparison = { id, offers };
    } catch (error) {
      this.gLogger.warn('CustomerCompareService:showUserComparison', error);
    }
  }

  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    this.fListLoads.cancel();
    this.fOfferLoads.cancel();
    this.fState = defaultState();
    this.forgetGroupToSave();
  }

  private forgetGroupToSave(): void {
    this.gUserStorage.remove(GROUP_KEY);
    this.gUserStorage.remove(PRODUCTS_KEY);
  }
}
