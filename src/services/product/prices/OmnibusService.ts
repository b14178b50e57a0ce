/*
 * Collects the lowest prices of products in the cart and keeps them in reactive state. A load
 * picks the lines whose price isn't known yet, asks for them in one request and appends the
 * answer, which `getOmnibusPriceForce` then reads. Prices are only added, so one that has arrived
 * isn't asked for again, while one that failed is asked for at the next load.
 */
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { Customer } from '@/services/customer/identifiers';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Product } from '../identifiers';
import { getOfferItemId } from '../offer/OfferHelpers';
import type { OmnibusPriceForce, OmnibusRepository } from './OmnibusRepository';
import type { Offer } from '../records';

/** What is read of a line of the cart. */
interface OmnibusCartItem {
  currency?: string;
  system_data?: { elements?: { warehouse?: { data?: unknown } | null } | null } | null;
  _embedded?: { offer?: Offer | null } | null;
}

const TAG = 'OmnibusService:loadOmnibusPriceForce';

/** The lowest prices of 30 days for lines of the cart that cost less than their offer, which has none itself. */
export class OmnibusService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Product.OmnibusRepository) readonly gOmnibusRepository!: OmnibusRepository;

  readonly salesChannel = 'app';

  @Reactive() private fState = { omnibusPriceForceItems: [] as OmnibusPriceForce[], isLoading: false };
  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));

  /**
   * `Readonly` covers the two members but not the array's contents, so callers have to leave the
   * list alone.
   */
  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isEcatalogUser(): boolean {
    return this.gCustomerService.hasRole('ROLE_ECATALOG_OPERATOR');
  }

  /** By the offer's item identifier. */
  getOmnibusPriceForce(productIdentifier: string): number | undefined {
    // Undefined means not loaded, while 0 would be an answer; the load below therefore compares
    // with undefined and doesn't test for truth.
    return this.fState.omnibusPriceForceItems.find((item) => item.productIdentifier === productIdentifier)?.gross;
  }

  /**
   * The data is of unknown type, so a number becomes text, and anything falsy counts as no
   * warehouse.
   */
  warehouseId(cartItem: OmnibusCartItem): string | null {
    const warehouse = cartItem.system_data?.elements?.warehouse?.data;
    return warehouse ? String(warehouse) : null;
  }

  /** Never fails: a line then shows its old price. */
  async loadOmnibusPriceForce(cartElements: readonly { cart_item: OmnibusCartItem }[]): Promise<void> {
    if (this.isEcatalogUser) return;
    // The fallback comes before the conversion, since `String(undefined)` would be the text
    // 'undefined' and pass the check below.
    const websiteIdentifier = String(this.gAppService.getConfig().websiteId ?? '');
    if (!websiteIdentifier)
      return this.gLogger.error(TAG, 'Missing required data - websiteIdentifier or productIdentifiers');
    const productIdentifiers = cartElements
      .map(({ cart_item: item }) => getOfferItemId(item._embedded?.offer))
      .filter((identifier) => this.getOmnibusPriceForce(identifier) === undefined);
    // An empty cart ends here too, so there is a first line to read below.
    if (!productIdentifiers.length) return this.gLogger.info(TAG, 'Omnibus for all product ids already loaded');

    // One request carries one currency and one warehouse, and both come from the cart's first
    // line, even if that line's own price is already known.
    const [{ cart_item: first }] = cartElements;
    // Each product's answer is wanted, whichever comes last.
    await this.fRequests.load(
      productIdentifiers.join(),
      () =>
        this.gOmnibusRepository.getOmnibusForcePrice({
          websiteIdentifier,
          productIdentifiers,
          currency: first.currency || 'PLN',
          warehouseIdentifier: this.warehouseId(first) ?? '',
          salesChannel: this.salesChannel,
        }),
      (items) => this.fState.omnibusPriceForceItems.push(...items),
      { tag: TAG, message: 'Cannot load omnibus price force for cart item' },
    );
  }
}
