import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CustomerAddressRepository } from '@/services/account/CustomerAddressRepository';
import { Account } from '@/services/account/identifiers';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { AddressRelationType, type CustomerAddress, type CustomerAddressFields } from '@/services/customer/records';

/** The customer's address book, as the checkout uses it. A write that is refused fails. */
export class CustomerAddressManagementService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Account.CustomerAddressRepository) readonly gCustomerAddressRepository!: CustomerAddressRepository;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;

  @Serializable('Customer:CustomerAddressManagementService:state')
  readonly state = { isLoading: false, isError: false, addresses: [] as CustomerAddress[] };

  private readonly fLoads = new Latest();

  get transportAddresses(): CustomerAddress[] {
    return this.state.addresses.filter(({ relation_type }) => relation_type === AddressRelationType.TRANSPORT);
  }

  get billingAddresses(): CustomerAddress[] {
    return this.state.addresses.filter(({ relation_type }) => relation_type === AddressRelationType.BILLING);
  }

  get transportAndBillingAddresses(): CustomerAddress[] {
    return this.state.addresses.filter(({ relation_type }) => relation_type !== AddressRelationType.ACCOUNT);
  }

  /** Never fails: the book is then empty, like a guest's. */
  async loadAddresses(): Promise<void> {
    const isLatest = this.fLoads.begin();
    const load = async () => (this.gCustomerService.isLoggedIn ? this.gCustomerAddressRepository.getAddresses() : []);
    const addresses = await this.run('loadAddresses', 'Cannot load addresses', load).catch(() => []);
    if (isLatest()) this.state.addresses = addresses;
  }

  /** The book stays as it is until it is loaded again. */
  addAddress(entry: CustomerAddressFields): Promise<void> {
    const repository = this.gCustomerAddressRepository;
    return this.run('addAddress', 'Cannot add address', async () => {
      if (entry.relation_type === AddressRelationType.TRANSPORT) await repository.addTransportAddress(entry);
      if (entry.relation_type === AddressRelationType.BILLING) await repository.addBillingAddress(entry);
    });
  }

  async editAddress(entry: Partial<CustomerAddress>): Promise<void> {
    const { id, relation_type: relation } = entry;
    if (!id)
      return this.gLogger.error('customeraddressmanagementservice:editaddress', 'cannot edit address without id');
    const repository = this.gCustomerAddressRepository;
    await this.run('editAddress', 'Cannot edit address', async () => {
      if (relation === AddressRelationType.ACCOUNT) await repository.updateAccountAddress(id, entry);
      else if (relation) await repository.changeAddressType(id, relation);
      if (relation === AddressRelationType.TRANSPORT) await repository.updateTransportAddress(id, entry);
      if (relation === AddressRelationType.BILLING) await repository.updateBillingAddress(id, entry);
    });
  }

  deleteAddress(entry: CustomerAddress): Promise<void> {
    const repository = this.gCustomerAddressRepository;
    return this.run('deleteAddress', 'Cannot delete address', async () => {
      const isBilling = entry.relation_type === AddressRelationType.BILLING;
      await (isBilling ? repository.deleteBillingAddress(entry) : repository.deleteTransportAddress(entry));
      this.state.addresses = this.state.addresses.filter(({ id }) => id !== entry.id);
    });
  }

  @OnEvent(CustomerLeftEvent)
  forgetAddresses(): void {
    this.fLoads.cancel();
    this.state.addresses = [];
  }

  private async run<T>(operation: string, failure: string, work: () => Promise<T>): Promise<T> {
    Object.assign(this.state, { isLoading: true, isError: false });
    try {
      return await work();
    } catch (error) {
      this.state.isError = true;
      this.gLogger.error(`CustomerAddressManagementService:${operation}`, failure, error);
      throw error;
    } finally {
      this.state.isLoading = false;
    }
  }
}
