import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { UserLoggedOutEvent } from '@/services/customer/events';
import { OfCustomer } from '@/services/customer/OfCustomer';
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

  @OfCustomer() @Reactive() private fState = defaultState();
  /** Outlasts a lost session: the customer logs in again, and saves on. */
  private fGroupToSave: CompareGroup | null = null;
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));
  /** No flag tells of these. */
  private readonly fOthers = new Requests(this);

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** The template of the group that the next save takes. */
  get groupToSave(): number | null {
    return this.gUserStorage.get<number>(GROUP_KEY) ?? this.fGroupToSave?.template_id ?? null;
  }

  getProductsToSave(): number[] {
    const stored = this.gUserStorage.get<string>(PRODUCTS_KEY)?.split(';').map(Number);
    return stored ?? (this.fGroupToSave ? productIdsOf(this.fGroupToSave) : []);
  }

  /** Kept on the phone, since a login may come between this and the save. */
  setGroupToSave(group: CompareGroup): void {
    this.fGroupToSave = group;
    this.gUserStorage.set(PRODUCTS_KEY, productIdsOf(group).join(';'), { ofCustomer: true });
    this.gUserStorage.set(GROUP_KEY, group.template_id, { ofCustomer: true });
  }

  /** Moves the group from the comparison to the account. Fails when it wasn't saved, or nobody knows. */
  async saveTheComparison(title: string): Promise<void> {
    const templateId = this.groupToSave;
    if (templateId === null) throw new Error('No group was chosen to be saved');
    const products = this.getProductsToSave();
    try {
      await this.gCustomerCompareRepository.saveTheComparison(products, title);
    } catch (error) {
      if (isNotDone(error) || !(await this.isSaved(title, products))) throw error;
    }
    this.forgetGroupToSave();
    // Told as a failure, a group that stays behind would be saved twice.
    await this.gCompareGroupsService.removeGroup({ template_id: templateId }).catch(() => undefined);
    void this.gCompareProductsService.loadProducts();
    const message = this.gTranslationService.translate('Comparison.Account.ComparisonSaved.Snackbar');
    this.gSnackbarService.info({ message });
  }

  /** Asks the platform; false when it can't say. */
  private async isSaved(title: string, products: number[]): Promise<boolean> {
    const saved = await this.gCustomerCompareRepository.getCustomerComparisons().catch(() => []);
    return saved.some((each) => each.title === title && productIdsOf(each).every((id) => products.includes(id)));
  }

  loadUserComparisons(): Promise<void> {
    return this.fRequests.load(
      'CustomerCompareService:loadUserComparisons',
      () => this.gCustomerCompareRepository.getCustomerComparisons(),
      (comparisons) => (this.fState.comparisons = comparisons),
      { message: 'Could not load the comparison list' },
    );
  }

  async removeCustomerComparison(comparison: SavedComparison): Promise<void> {
    await this.fOthers.attempt(
      'CustomerCompareService:removeCustomerComparison',
      () => this.gCustomerCompareRepository.removeCustomerComparison(comparison),
      { message: 'The comparison could not be removed' },
    );
    this.fState.comparisons = this.fState.comparisons.filter(({ id }) => id !== comparison.id);
  }

  /** Never fails, and never leaves the offers of another comparison. */
  showUserComparison(id: number): Promise<void> {
    const comparison = this.fState.comparisons.find((each) => each.id === id);
    if (this.fState.showComparison.id !== id) this.fState.showComparison = { id, offers: [] };
    return this.fOthers.load(
      'CustomerCompareService:showUserComparison',
      () => loadComparedOffers(this.gProductGQLRepository, comparison ? productIdsOf(comparison) : []),
      (offers) => (this.fState.showComparison = { id, offers }),
    );
  }

  @OnEvent(UserLoggedOutEvent)
  forgetGroupToSave(): void {
    this.fGroupToSave = null;
    this.gUserStorage.remove(GROUP_KEY);
    this.gUserStorage.remove(PRODUCTS_KEY);
  }
}
