/*
 * Keeps in one reactive state the products a complaint can be about, the one chosen and the area
 * being shown. Reads go through load() and writes through write(); both clear isError, pass the
 * request to the shared Requests and put the outcome into that state, from which the getters
 * derive their answers. A save looks the chosen product up in the loaded list, so the list has to
 * be there first. It also marks outgoing requests for the shorter forms and explains why a product
 * is blocked.
 */
import { BeforeRequestEvent } from '@/api/events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { SIMPLIFIED_COOKIES, type ComplaintService } from '../ComplaintService';
import type { ComplaintUtilsService } from '../ComplaintUtilsService';
import { Area, ComplaintStatus } from '../constants';
import { ComplaintResetStateEvent } from '../events';
import { Complaints } from '../identifiers';
import type { ComplaintProduct } from '../records';
import { blockedTextKey } from './blockedTexts';
import type { ComplaintProductsRepository } from './ComplaintProductsRepository';

/**
 * A function, so that each reset gets a new object with its own empty array. The undefined key is
 * spelled out because Object.assign overwrites only the keys it is given.
 */
const atRest = () => ({
  products: [] as ComplaintProduct[],
  selectedProduct: undefined as ComplaintProduct | undefined,
  /** Whose products the customer chooses from. */
  selectedArea: Area.PRODUCT as string,
  isError: false,
  isProductsLoading: false,
});

/** What was bought, as far as complaints can be about it, and what the customer has chosen of it. */
export class ComplaintProductsService {
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Complaints.ComplaintProductsRepository) readonly gComplaintProductsRepository!: ComplaintProductsRepository;
  @inject(Complaints.ComplaintService) readonly gComplaintService!: ComplaintService;
  @inject(Complaints.ComplaintUtilsService) readonly gComplaintUtilsService!: ComplaintUtilsService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;

  @OfCustomer() @Reactive() private fState = atRest();

  /**
   * Reads and writes share this one, so the single cancel() in the reset addresses both.
   */
  private readonly fRequests = new Requests(this);

  /**
   * Readonly holds for the compiler only, and one level deep: the products array itself can still
   * be changed through it.
   */
  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get productsBySelectedArea(): ComplaintProduct[] {
    return this.getProductsByArea(this.fState.selectedArea);
  }

  /**
   * Blocked products count too: one open and one blocked product in the area give a length of 2,
   * so this is false.
   */
  get isOneProduct(): boolean {
    return this.productsBySelectedArea.length === 1;
  }

  get isMoreThenOneProduct(): boolean {
    return this.productsBySelectedArea.length > 1;
  }

  /** Nothing is left to complain about. */
  get isEveryProductComplained(): boolean {
    // An empty list also gives true, so this holds before the products are loaded and for an area
    // that has none.
    return this.productsBySelectedArea.every(({ disabled }) => disabled);
  }

  @OnEvent(ComplaintResetStateEvent)
  onComplaintResetState(): void {
    // An answer that came in after the reset would otherwise fill the emptied state again.
    this.fRequests.cancel();
    // Copies the resting values into the existing state object instead of replacing it.
    Object.assign(this.fState, atRest());
  }

  /** Whoever tries the shorter forms tells so with every request. */
  @OnEvent(BeforeRequestEvent)
  handleBeforeRequest({ requestData: { headers } }: BeforeRequestEvent): void {
    const { isSimplifiedServiceEnabled, isSimplifiedDeliveryEnabled } = this.gComplaintService;
    // A truthy cookie value is enough, whatever it says; it isn't compared with anything.
    const isTried = (cookie: string) => Boolean(this.gCookieStorage.get(cookie));
    if (isSimplifiedServiceEnabled || isTried(SIMPLIFIED_COOKIES.simplifiedService)) {
      headers?.set('X-FF-SIMPLIFIED-FORM-SERVICE', '1');
    }
    if (isSimplifiedDeliveryEnabled || isTried(SIMPLIFIED_COOKIES.simplifiedDelivery)) {
      headers?.set('X-FF-SIMPLIFIED-FORM-TRANSPORT', '1');
    }
  }

  getProductsByArea(area: string): ComplaintProduct[] {
    return this.fState.products.filter(({ indexType }) => indexType === area);
  }

  setSelectedProductArea(area: string): void {
    // Only the area changes: the getters by area follow at once, while selectedProduct stays as it
    // was.
    this.fState.selectedArea = area;
  }

  async loadComplaintProducts(): Promise<boolean> {
    await this.load(
      'loadComplaintProducts',
      'Cannot load complaints products ',
      () => this.gComplaintProductsRepository.loadComplaintProducts(),
      (products) => (this.fState.products = products),
    );
    // load() passes no result on, so success is read from isError, which was cleared at its start
    // and is raised by onError.
    return !this.fState.isError;
  }

  /** The complaint's own; none when it is about none. */
  async loadSelectedComplaintProduct(): Promise<void> {
    // Shows the wait for the chosen product only; loading the whole list leaves this flag alone.
    this.fState.isProductsLoading = true;
    // An answer of null is stored as undefined, so that "nothing chosen" has one form in the
    // state.
    await this.load(
      'loadSelectedComplaintProduct',
      'Cannot load selected product',
      () => this.gComplaintProductsRepository.loadSelectedComplaintProduct(),
      (product) => (this.fState.selectedProduct = product ?? undefined),
    );
    this.fState.isProductsLoading = false;
  }

  /**
   * The request carries only the id; the full record comes from the loaded list. With items 11 and
   * 12 loaded, saving 12 selects the second record, while an id outside the list leaves
   * selectedProduct undefined.
   */
  saveSelectedComplaintProduct(orderItemId: number): Promise<boolean> {
    return this.write(
      'saveSelectedComplaintProduct',
      'Cannot save complaint product',
      () => this.gComplaintProductsRepository.saveSelectedComplaintProduct(orderItemId),
      () => this.fState.products.find((product) => product.orderItemId === orderItemId),
    );
  }

  /**
   * The boolean from write() is dropped here, so callers learn of a failure from state.isError.
   */
  async deleteSelectedComplaintProduct(): Promise<void> {
    await this.write(
      'deleteSelectedComplaintProduct',
      'Cannot delete selected product',
      () => this.gComplaintProductsRepository.deleteSelectedComplaintProduct(),
      () => undefined,
    );
  }

  /** HTML: why this can't be complained about. */
  getAlertTextByProduct(
    product: ComplaintProduct,
    { productType, isMarketplaceOrder }: { productType?: string; isMarketplaceOrder?: boolean } = {},
  ): string {
    const { disabledReasonMessage, disabledReasonCode, indexType } = product;
    // A ready-made message wins over the texts chosen by code, and is returned as it came.
    if (disabledReasonMessage) return disabledReasonMessage;
    const email = this.gTranslationService.translate(
      isMarketplaceOrder ? 'Common.contact.marketplace' : 'Common.contact.quendrix',
    );
    // With || an empty productType also falls back to indexType. Without a productType,
    // Area.DELIVERY and the reason ORDER give 'Complaints.delivery.alert.order'.
    const key = blockedTextKey(productType || indexType, disabledReasonCode);
    return this.gTranslationService.translateHtml(key, { email });
  }

  /** Whether a complaint that the customer can open stands in the way. */
  productHasComplaintLink(product: ComplaintProduct): boolean {
    const { disabledReasonObject, disabledReasonCode, disabledReasonMessage } = product;
    const isComplaint = disabledReasonCode === ComplaintStatus.REFUND_COMPLAINT;
    // A product with its own message gets no link, even if the code and the object point to a
    // complaint.
    return Boolean(disabledReasonObject) && isComplaint && !disabledReasonMessage;
  }

  /** A guest proves by number and e-mail address that the complaint is theirs. */
  handleProductComplaintLinkClick({ disabledReasonObject }: ComplaintProduct): Promise<void> {
    if (!this.gCustomerService.isLoggedIn) return this.gComplaintUtilsService.openComplaintSearch();
    // The assertion relies on productHasComplaintLink() having been true for this product; for a
    // guest the object isn't read at all.
    return this.gComplaintUtilsService.openComplaintDetailsView(disabledReasonObject!);
  }

  /**
   * Clears the error of an earlier request first, so that isError speaks of this one. The name is
   * prefixed with the class before it goes to Requests.
   */
  private load<T>(name: string, message: string, ask: () => Promise<T>, take: (answer: T) => void): Promise<void> {
    this.fState.isError = false;
    const onError = () => (this.fState.isError = true);
    return this.fRequests.load(`ComplaintProductsService:${name}`, ask, take, { message, level: 'error', onError });
  }

  private write(
    name: string,
    message: string,
    act: () => Promise<void>,
    chosen: () => ComplaintProduct | undefined,
  ): Promise<boolean> {
    this.fState.isError = false;
    // The action is passed as a function, not as a promise already running, so that repeatIfLost
    // can start it itself, and again if needed.
    return this.fRequests.write(`ComplaintProductsService:${name}`, (isWanted) => repeatIfLost(act, isWanted), {
      message,
      level: 'error',
      // chosen() runs only here, so a save searches the list as it is when the write is taken
      // over, not as it was at the call.
      take: () => (this.fState.selectedProduct = chosen()),
      onError: () => (this.fState.isError = true),
    });
  }
}
