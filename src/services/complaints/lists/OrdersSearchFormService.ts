/*
 * Keeps the typed text apart from the search that `CustomerComplaintListService` loads with.
 * Submitting copies the text over before the orders are loaded, and clearing either empties the
 * box alone or loads the unfiltered orders too.
 */
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { Complaints } from '../identifiers';
import type { CustomerComplaintListService } from './CustomerComplaintListService';

/** The box above the orders. What is typed there counts once it is sent. */
export class OrdersSearchFormService {
  @inject(Complaints.CustomerComplaintListService)
  readonly gCustomerComplaintListService!: CustomerComplaintListService;

  @OfCustomer() @Reactive() private fState = { searchValue: '' };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isClearButtonVisible(): boolean {
    return this.fState.searchValue !== '';
  }

  setSearchValue(text: string): void {
    this.fState.searchValue = text;
  }

  async handleSubmit(): Promise<void> {
    const lists = this.gCustomerComplaintListService;
    lists.setSearchValue(this.fState.searchValue);
    // The text must be handed over first, as `isNewSearchValue` compares it with the last search.
    // Sending the same text again loads only after a failure.
    if (lists.isNewSearchValue || lists.state.isErrorOnlineOrders) await lists.loadOnlineOrders();
  }

  async handleClear(): Promise<void> {
    const { isLastSearchValueEmpty, state } = this.gCustomerComplaintListService;
    // With "abc" typed and no earlier search, the listed orders are unfiltered already, so no load
    // is needed.
    const wasNeverSent = isLastSearchValueEmpty && this.fState.searchValue !== (state.lastSearchValue ?? '');
    if (wasNeverSent) this.setSearchValue('');
    else await this.showAll();
  }

  /** All orders again. */
  async showAll(): Promise<void> {
    this.setSearchValue('');
    this.gCustomerComplaintListService.setSearchValue('');
    await this.gCustomerComplaintListService.loadOnlineOrders();
  }
}
