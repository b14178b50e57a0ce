/*
 * Keeps two lists of discount codes in one state, with the sort choice and the flags for loading
 * and failure. A load asks the repository, and `load` then stores the answer, or an empty list,
 * along with that list's own failure mark. The sort choice doesn't start a request: it takes
 * effect when a caller hands `getPromoCodesQuery()` to `loadPromoCodes`, or on the next `renew`.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { CustomerPromotionsRepository } from './CustomerPromotionsRepository';
import { Coupons } from './identifiers';
import {
  type AssignedCoupon,
  type CustomerPromoCode,
  type PromoCodesQuery,
  PromoCodesSort,
  type PromoCodesSortOption,
} from './records';

/**
 * A function, so that each call makes new objects; `renew` takes fresh `failed` marks from it
 * without touching those in use.
 */
const initialState = () => ({
  /** Either list is on its way. */
  isLoading: false,
  /** The last load of either list failed. */
  isError: false,
  promoCodes: [] as readonly CustomerPromoCode[],
  assignedCoupons: [] as readonly AssignedCoupon[],
  /** The lists that couldn't be had, which is not the same as having none. */
  failed: { promoCodes: false, assignedCoupons: false },
  sort: { promoCodesSortOption: null as PromoCodesSortOption | null },
});

/** The discount codes for everybody, and those of the customer alone. */
export class CustomerPromotionsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Coupons.CustomerPromotionsRepository) readonly gCustomerPromotionsRepository!: CustomerPromotionsRepository;

  @OfCustomer() @Serializable('Customer:PromotionsService.state') private fState = initialState();
  /**
   * The callback looks up `fState` when flags arrive, so they land in the state object that is
   * current then.
   */
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /**
   * Built anew on each read, so the labels come from the translations as they are at that moment.
   */
  get sortOptionsForPromoCodes(): PromoCodesSortOption[] {
    const label = (key: string) => this.gTranslationService.translate(key);
    return [
      {
        label: label('DiscountCoupons.Sort.SelectOptions.StartDateAsc'),
        value: PromoCodesSort.START_DATE_ASC,
        isDefault: true,
      },
      { label: label('DiscountCoupons.Sort.SelectOptions.StartDateDesc'), value: PromoCodesSort.START_DATE_DESC },
      { label: label('DiscountCoupons.Sort.SelectOptions.ValidDateAsc'), value: PromoCodesSort.VALID_DATE_ASC },
      { label: label('DiscountCoupons.Sort.SelectOptions.ValidDateDesc'), value: PromoCodesSort.VALID_DATE_DESC },
    ];
  }

  /**
   * Finds the option marked `isDefault`, here `start_date`; the first option stands in if none is
   * marked.
   */
  getDefaultSortOptionForPromoCode(): PromoCodesSortOption {
    const options = this.sortOptionsForPromoCodes;
    return options.find(({ isDefault }) => isDefault) ?? options[0];
  }

  setDefaultPromoCodesSortOption(): void {
    this.setPromoCodesSortOption(this.getDefaultSortOptionForPromoCode());
  }

  /** An option, or the value of one. */
  setPromoCodesSortOption(option: PromoCodesSortOption | string): void {
    // A string is looked up among the options: '-valid_date' gives the whole option, and an
    // unknown value gives null, which clears the choice.
    this.fState.sort.promoCodesSortOption =
      typeof option === 'string'
        ? (this.sortOptionsForPromoCodes.find(({ value }) => value === option) ?? null)
        : option;
  }

  /**
   * With 'valid_date' chosen this is `{ sort: 'valid_date' }`; with no choice it is empty, so no
   * order is asked for.
   */
  getPromoCodesQuery(): PromoCodesQuery {
    const option = this.fState.sort.promoCodesSortOption;
    return option ? { sort: option.value } : {};
  }

  /**
   * Without a query the codes are asked for unsorted, even when an option has been chosen.
   */
  loadPromoCodes(query?: PromoCodesQuery): Promise<void> {
    return this.load('promoCodes', 'loadPromoCodes', 'Can not get promo codes', () =>
      this.gCustomerPromotionsRepository.getPromoCodes(query),
    );
  }

  loadAssignedCoupons(): Promise<void> {
    return this.load('assignedCoupons', 'loadAssignedCoupons', 'Can not get assigned promo codes', () =>
      this.gCustomerPromotionsRepository.loadAssignedCoupons(),
    );
  }

  /** Both lists once more, in the chosen order; false when that fails. */
  renew(): Promise<boolean> {
    const repository = this.gCustomerPromotionsRepository;
    // `Promise.all` rejects as soon as one request fails, so the new lists are stored together or
    // not at all. Success also clears both failure marks, because both lists are fresh by then.
    return this.fRequests.renew(
      'Customer:PromotionsService.loadPromoCodes',
      () => this.fState.promoCodes,
      () => Promise.all([repository.getPromoCodes(this.getPromoCodesQuery()), repository.loadAssignedCoupons()]),
      ([promoCodes, assignedCoupons]) =>
        Object.assign(this.fState, { promoCodes, assignedCoupons, failed: initialState().failed }),
    );
  }

  /**
   * The type parameter binds `ask` to the chosen list, so codes of one kind can't end up in the
   * other list.
   */
  private load<List extends 'promoCodes' | 'assignedCoupons'>(
    list: List,
    name: string,
    message: string,
    ask: () => Promise<(typeof this.fState)[List]>,
  ): Promise<void> {
    const take = (coupons: (typeof this.fState)[List], hasFailed: boolean) => {
      this.fState[list] = coupons;
      this.fState.failed[list] = hasFailed;
    };
    return this.fRequests.load(`Customer:PromotionsService.${name}`, ask, (coupons) => take(coupons, false), {
      message,
      // The old codes go when a load fails; the mark tells this empty list from a true answer of
      // none. The other list and its mark stay.
      onError: () => take([], true),
    });
  }
}
