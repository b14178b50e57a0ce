import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Outcome, repeatIfLost } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { NAME_RULES, PHONE_RULES, STREET_RULES } from '@/services/address/addressRules';
import { Common } from '@/services/common/identifiers';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { AddressRelationType, type CustomerAddress, type CustomerAddressFields } from '@/services/customer/records';
import type { CustomerAddressRepository } from './CustomerAddressRepository';
import { Account } from './identifiers';

/** For each write: the warning in the log, and what it calls an address that the book doesn't manage. */
const WRITES = {
  addAddress: ['Cannot Add Address', 'address model'],
  updateAddresses: ['Cannot Update Address', 'address'],
  setDefaultAddress: ['Cannot Set Default Address', 'default address'],
  deleteAddress: ['Cannot Delete Address', 'deleting address'],
} as const;

/** For each kind, the control panel's key of how many the book takes. */
const LIMITS = {
  [AddressRelationType.TRANSPORT]: ControlPanelKeys.TRANSPORT_ADDRESS_LIMIT,
  [AddressRelationType.BILLING]: ControlPanelKeys.BILLING_ADDRESS_LIMIT,
};

/** The kinds of address that the customer manages. */
export type BookRelation = keyof typeof LIMITS;

/** The customer's addresses for deliveries and invoices. A write says how it ended. */
export class CustomerAddressService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Account.CustomerAddressRepository) readonly gCustomerAddressRepository!: CustomerAddressRepository;

  readonly rules = { address: { ...NAME_RULES, ...STREET_RULES, phone: PHONE_RULES, email: 'required|email' } };

  @OfCustomer() @Reactive() private readonly fState = {
    /** Null before the first load. A load that fails leaves the list as it was. */
    addresses: null as CustomerAddress[] | null,
    isLoadingFailed: false,
    isLoading: false,
    isAddressExceededModalOpen: false,
  };

  /** A limit that wasn't read is none; one that the shop hasn't set is null, and lets nothing in. */
  private readonly fLimits: { [Relation in BookRelation]?: string | null } = {};

  private readonly fLoads = new Requests(this, ({ isError }) => (this.fState.isLoadingFailed = isError));
  private readonly fWrites = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Default addresses come first. Never fails. */
  loadAddresses(useV2 = false): Promise<void> {
    return this.fLoads.load(
      'CustomerAddressService:loadAddresses',
      () => this.gCustomerAddressRepository.getAddresses(useV2),
      (addresses) => this.take(addresses),
      { message: 'Cannot load addresses', level: 'error' },
    );
  }

  getAddresses(relationType: AddressRelationType): CustomerAddress[] {
    return this.fState.addresses?.filter((address) => address.relation_type === relationType && address.enabled) ?? [];
  }

  /** For `isLimitReached`. */
  async loadLimits(): Promise<void> {
    const load = async ([relation, key]: [string, string]) => {
      const limit =
        this.gControlPanelService.getValueSync(key) ?? (await this.gControlPanelService.precache(key))?.value;
      if (limit !== undefined) this.fLimits[relation as BookRelation] = limit;
    };
    await Promise.all(Object.entries(LIMITS).map(load));
  }

  /** The book takes no more addresses of this kind. */
  isLimitReached(relation: BookRelation): boolean {
    const limit = this.fLimits[relation];
    return limit !== undefined && this.getAddresses(relation).length >= Number(limit);
  }

  /** The list stays as it is until it is loaded again. */
  addAddress(address: CustomerAddressFields): Promise<Outcome> {
    const repository = this.gCustomerAddressRepository;
    const known = this.fState.addresses?.map(({ id }) => id);
    const isNew = ({ id, relation_type }: CustomerAddress) =>
      relation_type === address.relation_type && !known?.includes(id);
    const add = async (isTransport: boolean) => {
      const fields = withPhone(address);
      await (isTransport ? repository.addTransportAddress(fields) : repository.addBillingAddress(fields));
    };
    return this.write('addAddress', address, add, known && ((addresses) => addresses.some(isNew)));
  }

  updateAddresses(address: CustomerAddress, changes: CustomerAddressFields): Promise<Outcome> {
    const repository = this.gCustomerAddressRepository;
    return this.write('updateAddresses', address, async (isTransport) => {
      const fields = withPhone(changes);
      await repeatIfLost(() =>
        isTransport
          ? repository.updateTransportAddress(address.id, fields)
          : repository.updateBillingAddress(address.id, fields),
      );
      await this.loadAddresses();
    });
  }

  setDefaultAddress({ id, ...address }: CustomerAddress): Promise<Outcome> {
    const repository = this.gCustomerAddressRepository;
    return this.write('setDefaultAddress', address, async (isTransport) => {
      const fields = { ...address, default: true };
      // The platform takes the default address for deliveries as the account's own.
      await repeatIfLost(() =>
        isTransport ? repository.updateAccountAddress(id, fields) : repository.updateBillingAddress(id, fields),
      );
      await this.loadAddresses();
    });
  }

  deleteAddress(address: CustomerAddress): Promise<Outcome> {
    const repository = this.gCustomerAddressRepository;
    const isOther = ({ id }: CustomerAddress) => id !== address.id;
    const remove = async (isTransport: boolean) => {
      await (isTransport ? repository.deleteTransportAddress(address) : repository.deleteBillingAddress(address));
      this.fState.addresses &&= this.fState.addresses.filter(isOther);
    };
    return this.write('deleteAddress', address, remove, (addresses) => addresses.every(isOther));
  }

  setIsAddressExceededModalOpen(isOpen: boolean): void {
    this.fState.isAddressExceededModalOpen = isOpen;
  }

  resetState(): void {
    this.fLoads.cancel();
    Object.assign(this.fState, { addresses: null, isAddressExceededModalOpen: false });
  }

  private take(addresses: CustomerAddress[]): void {
    const rank = (address: CustomerAddress) => Number(Boolean(address.default));
    this.fState.addresses = [...addresses].sort((a, b) => rank(b) - rank(a));
  }

  /** After a lost answer the book is loaded, where it can tell whether the write was done. */
  private async write(
    name: keyof typeof WRITES,
    { relation_type: type }: CustomerAddressFields,
    send: (isTransport: boolean) => Promise<void>,
    isDone?: (addresses: CustomerAddress[]) => boolean,
  ): Promise<Outcome> {
    const [message, subject] = WRITES[name];
    if (type !== AddressRelationType.TRANSPORT && type !== AddressRelationType.BILLING) {
      throw new Error(`CustomerAddressService.${name}() - ${subject} of type ${type} is not supported.`);
    }
    const ask = async () => {
      const addresses = await this.gCustomerAddressRepository.getAddresses();
      this.take(addresses);
      return isDone!(addresses);
    };
    const act = () => send(type === AddressRelationType.TRANSPORT);
    return this.fWrites.settle(`CustomerAddressService:${name}`, act, { message, isDone: isDone && ask });
  }
}

/** A number that was removed is removed in both. */
function withPhone(fields: CustomerAddressFields): CustomerAddressFields {
  return fields.phone_number === undefined ? fields : { ...fields, phone: fields.phone_number };
}
