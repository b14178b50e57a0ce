/*
 * Holds the customer's saved addresses and sends changes of them to the account. `loadAddresses`
 * fills the one list in the state, and the getters filter it by relation each time they are read.
 * The writes differ in how they report: `addAddress` and `editAddress` go through `write`, which
 * throws, while `deleteAddress` returns an `Outcome` for the caller to check. Only a deletion
 * changes the list by itself; after an addition or an edit, `loadAddresses` has to be called to
 * show it.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import type { CustomerAddressRepository } from '@/services/account/CustomerAddressRepository';
import { Account } from '@/services/account/identifiers';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { AddressRelationType, type CustomerAddress, type CustomerAddressFields } from '@/services/customer/records';

/** The customer's address book, as the checkout uses it. A write that is refused fails. */
export class CustomerAddressManagementService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Account.CustomerAddressRepository) readonly gCustomerAddressRepository!: CustomerAddressRepository;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;

  @OfCustomer()
  @Serializable('Customer:CustomerAddressManagementService:state')
  readonly state = { isLoading: false, isError: false, addresses: [] as CustomerAddress[] };

  /**
   * Nothing else in this class writes `isLoading`, so its changes come through this callback. The
   * keys of the flags must match those of the state.
   */
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.state, flags));

  get transportAddresses(): CustomerAddress[] {
    return this.state.addresses.filter(({ relation_type }) => relation_type === AddressRelationType.TRANSPORT);
  }

  get billingAddresses(): CustomerAddress[] {
    return this.state.addresses.filter(({ relation_type }) => relation_type === AddressRelationType.BILLING);
  }

  /**
   * Leaves out the account's own address rather than naming the other two relations, so an entry
   * of any further relation would be included.
   */
  get transportAndBillingAddresses(): CustomerAddress[] {
    return this.state.addresses.filter(({ relation_type }) => relation_type !== AddressRelationType.ACCOUNT);
  }

  /** Never fails: the book is then empty, like a guest's. */
  loadAddresses(): Promise<void> {
    return this.fRequests.load(
      'CustomerAddressManagementService:loadAddresses',
      async () => (this.gCustomerService.isLoggedIn ? this.gCustomerAddressRepository.getAddresses() : []),
      (addresses) => (this.state.addresses = addresses),
      { message: 'Cannot load addresses', level: 'error', onError: () => (this.state.addresses = []) },
    );
  }

  /** The book stays as it is until it is loaded again. */
  addAddress(entry: CustomerAddressFields): Promise<void> {
    const repository = this.gCustomerAddressRepository;
    return this.write('addAddress', 'Cannot add address', async () => {
      if (entry.relation_type === AddressRelationType.TRANSPORT) await repository.addTransportAddress(entry);
      if (entry.relation_type === AddressRelationType.BILLING) await repository.addBillingAddress(entry);
    });
  }

  async editAddress(entry: Partial<CustomerAddress>): Promise<void> {
    const { id, relation_type: relation } = entry;
    // Without an id nothing is sent, and the call ends normally after the log entry: the caller
    // gets no error and `isError` stays as it was.
    if (!id)
      return this.gLogger.error('customeraddressmanagementservice:editaddress', 'cannot edit address without id');
    const repository = this.gCustomerAddressRepository;
    await this.write('editAddress', 'Cannot edit address', async () => {
      // An account address takes this one call. For any other relation the type is set first, then
      // the fields go to the call for that relation: a billing entry with id 7 runs
      // `changeAddressType`, then `updateBillingAddress`. If the second fails, the first has
      // already taken effect.
      if (relation === AddressRelationType.ACCOUNT) await repository.updateAccountAddress(id, entry);
      else if (relation) await repository.changeAddressType(id, relation);
      if (relation === AddressRelationType.TRANSPORT) await repository.updateTransportAddress(id, entry);
      if (relation === AddressRelationType.BILLING) await repository.updateBillingAddress(id, entry);
    });
  }

  async deleteAddress(entry: CustomerAddress): Promise<Outcome> {
    const repository = this.gCustomerAddressRepository;
    const isOther = ({ id }: CustomerAddress) => id !== entry.id;
    const isBilling = entry.relation_type === AddressRelationType.BILLING;
    const remove = () =>
      isBilling ? repository.deleteBillingAddress(entry) : repository.deleteTransportAddress(entry);
    const outcome = await this.fRequests.settle('CustomerAddressManagementService:deleteAddress', remove, {
      message: 'Cannot delete address',
      level: 'error',
      // Reads the book anew and finds the deletion done when no entry has the id any more. An
      // empty book counts as done too, since `every` is true for an empty list.
      isDone: async () => (await repository.getAddresses()).every(isOther),
      onError: () => (this.state.isError = true),
    });
    // The entry leaves the list without another load, and only on `DONE`; after any other outcome
    // it stays visible.
    if (outcome === Outcome.DONE) this.state.addresses = this.state.addresses.filter(isOther);
    return outcome;
  }

  private async write(operation: string, message: string, work: () => Promise<void>): Promise<void> {
    try {
      await this.fRequests.attempt(`CustomerAddressManagementService:${operation}`, work, { message, level: 'error' });
    } catch (error) {
      // Sets the flag for the screens and throws on, so that a caller who awaits the write does
      // not go on as if it had succeeded.
      this.state.isError = true;
      throw error;
    }
  }
}
