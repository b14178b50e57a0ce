/*
 * Loads, checks and saves the client's and the pickup address, and keeps for each transport code
 * the pickup address last stored for it. A load fills the saved addresses and the form models
 * together; a save checks the type and the required fields first, and changes the saved address
 * only once the request has succeeded. A pickup save then goes into the cache by transport too,
 * which takes only addresses in the default country. Failed loads and deletions are logged, while
 * failed saves are thrown to the caller.
 */
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { PhonePrefixCode } from '@/services/address/contract/records';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { Complaints } from '../identifiers';
import { ComplaintAddressCategory, ComplaintAddressType } from './addressConstants';
import type { DraftAddress, SavedAddresses } from './addressRecords';
import type { ComplaintAddressRepository } from './ComplaintAddressRepository';

const { CLIENT, COURIER_PICKUP } = ComplaintAddressCategory;

/** As the platform writes the country where products are fetched. */
const DEFAULT_COUNTRY_NAME = 'Polska';

/**
 * Any field may be missing here, so the checks below have to reckon with `undefined` as well as
 * with an empty string.
 */
export type CachedAddress = Partial<DraftAddress> & { metadata?: Record<string, unknown> };

/** What it knows of the transports, where somebody binds them. */
export interface ChosenTransports {
  readonly state: {
    readonly selectedTransport: { readonly code: string } | null;
    readonly temporarySelectedTransport: { readonly code: string } | null;
  };
}

/**
 * What is sent for the client is picked from this list, so a field that is missing here, such as
 * `metadata`, never reaches the platform with the client's address.
 */
const SHARED_FIELDS = [
  ...(['addressType', 'email', 'phoneNumber', 'phonePrefix', 'street', 'city'] as const),
  ...(['houseNumber', 'apartmentNumber', 'postCode', 'country'] as const),
];
/**
 * `apartmentNumber` isn't among them because an address may do without it. `addressType` isn't
 * either: `saveAddress` checks it by itself, before these.
 */
const REQUIRED_FIELDS = [
  ...(['email', 'phoneNumber', 'phonePrefix', 'street', 'city', 'houseNumber', 'postCode', 'country'] as const),
];

/**
 * A function and not a constant, so that each state gets its own map and nested records and
 * nothing written into one shows in another.
 */
const atRest = () => ({
  isLoading: false,
  isError: false,
  isLoadingAddresses: false,
  isTriedProceedWithNoAddress: { [CLIENT]: false, [COURIER_PICKUP]: false },
  addresses: {
    [CLIENT]: { formModel: null as CachedAddress | null, validationState: { isValid: true } },
    [COURIER_PICKUP]: { formModel: null as CachedAddress | null, validationState: { isValid: true } },
  },
  savedAddresses: { [CLIENT]: null, [COURIER_PICKUP]: null } as Record<ComplaintAddressCategory, CachedAddress | null>,
  /** By transport. */
  transportAddressesCache: new Map<string, CachedAddress>(),
  isTransportAddressesCacheChanged: false,
});

/**
 * Both addresses of a complaint for forms that remember a pickup address for each transport. The phone's forms don't,
 * and have `ComplaintNewAddressService`; see `formerAddressLoader`.
 */
export class ComplaintAddressService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Complaints.ComplaintAddressRepository) readonly gComplaintAddressRepository!: ComplaintAddressRepository;
  /**
   * Null where nobody binds it. Both getters of transport codes then give null, and nothing is
   * cached by transport on a load or a save.
   */
  @injectOptional(Complaints.ComplaintTransportsService) readonly gComplaintTransportsService!: ChosenTransports | null;

  @OfCustomer() @Reactive() private fState = atRest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get selectedTransportCode(): string | null {
    return this.gComplaintTransportsService?.state.selectedTransport?.code ?? null;
  }

  get temporarySelectedTransportCode(): string | null {
    return this.gComplaintTransportsService?.state.temporarySelectedTransport?.code ?? null;
  }

  /**
   * Takes the language for a country: `pl` is looked up as `PL`. It is undefined for a language
   * whose code is no key of the prefixes.
   */
  get nationalPhonePrefix(): string | undefined {
    const country = this.gTranslationService.currentLang.toUpperCase();
    return (PhonePrefixCode as Record<string, string | undefined>)[country];
  }

  prepareCompanyAddress(address: CachedAddress): CachedAddress {
    return pick(address, [...SHARED_FIELDS, 'nip', 'company']);
  }

  preparePersonAddress(address: CachedAddress): CachedAddress {
    return pick(address, [...SHARED_FIELDS, 'firstName', 'lastName']);
  }

  /**
   * Whatever isn't a company is treated as a person, even without a type. `saveAddress` refuses a
   * missing type before it comes to this.
   */
  prepareClientAddress(address: CachedAddress): CachedAddress {
    const isCompany = address.addressType === ComplaintAddressType.COMPANY;
    return isCompany ? this.prepareCompanyAddress(address) : this.preparePersonAddress(address);
  }

  resetAddressesFormModel(category: ComplaintAddressCategory): void {
    this.fState.addresses[category].formModel = null;
  }

  setTriedProceedWithNoAddress(category: ComplaintAddressCategory, isTried: boolean): void {
    this.fState.isTriedProceedWithNoAddress[category] = isTried;
  }

  setFormModel(address: CachedAddress | null, category: ComplaintAddressCategory): void {
    this.fState.addresses[category].formModel = address;
  }

  setValidationResult(category: ComplaintAddressCategory, isValid: boolean): void {
    this.fState.addresses[category].validationState = { isValid };
  }

  clearError(): void {
    this.fState.isError = false;
  }

  /** Also of fields that it doesn't know, none may be empty. */
  isAddressInvalid(address: CachedAddress | null | undefined): boolean {
    // Looks only at the fields that are there: `{ city: '' }` is invalid, while a record without
    // `city` isn't invalid for that. Use `checkForEmptyValues` to find missing ones. Without a
    // type, the address is judged as a company's, so empty names pass.
    if (!address) return true;
    const isPerson = address.addressType === ComplaintAddressType.PERSON;
    const unneeded = isPerson ? ['company', 'nip'] : ['firstName', 'lastName'];
    const optional = ['country', 'apartmentNumber', 'metadata', ...unneeded];
    return Object.entries(address).some(([field, value]) => !value && !optional.includes(field));
  }

  /** The required fields without a value. */
  checkForEmptyValues(address: CachedAddress): string[] {
    // Goes by the list and not by the record, so a missing field counts like an empty one. A
    // person with everything but a last name gives `['lastName']`.
    const isCompany = address.addressType === ComplaintAddressType.COMPANY;
    const who = isCompany ? (['nip', 'company'] as const) : (['firstName', 'lastName'] as const);
    return [...REQUIRED_FIELDS, ...who].filter((field) => !address[field]);
  }

  /**
   * Resolves after a failure too, so callers can't tell from the promise whether there are
   * addresses.
   */
  async loadAddresses(): Promise<void> {
    Object.assign(this.fState, { isLoading: true, isLoadingAddresses: true });
    try {
      this.keep(await this.gComplaintAddressRepository.getSavedAddresses());
    } catch (error) {
      this.gLogger.warn('ComplaintAddressService:loadAddresses', 'Cannot load addresses.', error);
    } finally {
      // Runs after a failure as well, and then takes the pickup address that was saved before, if
      // there is one.
      const pickup = this.fState.savedAddresses[COURIER_PICKUP];
      if (this.selectedTransportCode && pickup) this.storeTransportAddressInCache(pickup, this.selectedTransportCode);
      Object.assign(this.fState, { isLoading: false, isLoadingAddresses: false });
    }
  }

  /**
   * The error from `saveAddress` is wrapped once more, so its message names both methods and its
   * `cause` leads back to the first error.
   */
  async saveClientAddress(address: CachedAddress): Promise<void> {
    try {
      await this.saveAddress(address, CLIENT);
    } catch (error) {
      throw failureOf('saveClientAddress', error);
    }
  }

  async saveCourierPickupAddress(address: CachedAddress): Promise<void> {
    // Read before the request: if the customer selects another transport meanwhile, the address is
    // still cached for the one that was sent in `metadata`.
    const transport = this.selectedTransportCode;
    const sent = { ...address, metadata: { ...address.metadata, transport } };
    try {
      await this.saveAddress(sent, COURIER_PICKUP);
    } catch (error) {
      this.fState.isError = true;
      throw failureOf('saveCourierPickupAddress', error);
    }
    // The temporary selection is read only now, after the request. When both codes are the same,
    // the second write merely repeats the first, and a null code is skipped.
    for (const code of [this.temporarySelectedTransportCode, transport]) {
      if (code) this.storeTransportAddressInCache(sent, code);
    }
    this.setTriedProceedWithNoAddress(COURIER_PICKUP, false);
    this.clearError();
  }

  /**
   * Both checks come before the request, so an address without a type or a required value is never
   * sent. The client's address is cut down to the fields of its type for the request, but
   * `savedAddresses` keeps a copy of the whole.
   */
  async saveAddress(address: CachedAddress, category: ComplaintAddressCategory): Promise<void> {
    this.fState.isLoading = true;
    try {
      const { addressType } = address;
      if (addressType !== ComplaintAddressType.PERSON && addressType !== ComplaintAddressType.COMPANY)
        throw new Error('ComplaintAddressService:saveAddress - AddressType is empty');
      const empty = this.checkForEmptyValues(address).join(',');
      if (empty) throw new Error(`ComplaintAddressService:saveAddress - Values: ${empty} can not be empty`);
      const sent = category === CLIENT ? this.prepareClientAddress(address) : address;
      await this.gComplaintAddressRepository.saveAddress(sent, category);
      this.fState.savedAddresses[category] = { ...address };
    } catch (error) {
      throw failureOf('saveAddress', error);
    } finally {
      Object.assign(this.fState, { isTransportAddressesCacheChanged: false, isLoading: false });
    }
  }

  /**
   * A failure is only logged, and the promise resolves either way.
   */
  async deleteAddress(category: ComplaintAddressCategory): Promise<void> {
    this.fState.isLoading = true;
    try {
      await this.gComplaintAddressRepository.deleteAddress(category);
    } catch (error) {
      this.gLogger.warn('ComplaintAddressService:deleteAddress', 'Cannot delete address.', error);
    } finally {
      this.fState.isLoading = false;
    }
  }

  /** The product is fetched where the client lives, until they say otherwise. */
  updateTransportAddress(): void {
    // A saved pickup address wins over the client's. The copies matter: with the same objects,
    // editing the pickup form would change the client's form too.
    const { addresses, savedAddresses } = this.fState;
    if (savedAddresses[COURIER_PICKUP]) return;
    const { formModel, validationState } = addresses[CLIENT];
    addresses[COURIER_PICKUP] = { formModel: formModel && { ...formModel }, validationState: { ...validationState } };
  }

  /**
   * The client's address stands in for a pickup address that is missing or invalid, but only from
   * the default country. With no pickup address and a client in `Polska`, the client's is stored
   * under `code`; with a client elsewhere, nothing is.
   */
  copyCourierPickupAddressToCache(code: string): void {
    const { [CLIENT]: client, [COURIER_PICKUP]: pickup } = this.fState.savedAddresses;
    const address = this.isAddressInvalid(pickup) && isInDefaultCountry(client) ? client : pickup;
    if (address) this.storeTransportAddressInCache(address, code);
  }

  /**
   * An address from another country is passed over silently, and what the cache had for `code`
   * stays. The copy keeps later edits of `address` out of the cache.
   */
  storeTransportAddressInCache(address: CachedAddress, code: string): void {
    if (isInDefaultCountry(address)) this.fState.transportAddressesCache.set(code, { ...address });
  }

  /**
   * The client's address is shown even when it is invalid, but then the pickup address is left as
   * it was, as it is when neither address is in the default country. A missing pickup address puts
   * the client's into the pickup form, yet the validation result is about the pickup address
   * itself. So a good client's address with no pickup address gives a filled form that counts as
   * not valid.
   */
  private keep({ [CLIENT]: client = null, [COURIER_PICKUP]: pickup = null }: SavedAddresses): void {
    const { savedAddresses } = this.fState;
    savedAddresses[CLIENT] = client;
    this.setFormModel(client, CLIENT);
    this.setValidationResult(CLIENT, !this.isAddressInvalid(client));
    if (this.isAddressInvalid(client) || ![client, pickup].some(isInDefaultCountry)) return;
    savedAddresses[COURIER_PICKUP] = pickup;
    this.setFormModel(this.isAddressInvalid(pickup) ? client : pickup, COURIER_PICKUP);
    this.setValidationResult(COURIER_PICKUP, !this.isAddressInvalid(pickup));
  }
}

function pick(address: CachedAddress, fields: (keyof DraftAddress)[]): CachedAddress {
  return Object.fromEntries(fields.map((field) => [field, address[field]]));
}

/**
 * The comparison is exact: `polska` or `PL` doesn't pass, nor does a missing address.
 */
function isInDefaultCountry(address: CachedAddress | null): boolean {
  return address?.country === DEFAULT_COUNTRY_NAME;
}

/**
 * Keeps the first error as `cause`, and its message at the end of the new one. What was thrown
 * without being an `Error` is turned into text.
 */
function failureOf(method: string, error: unknown): Error {
  const reason = error instanceof Error ? error.message : String(error);
  return new Error(`ComplaintAddressService:${method} - Cannot save address. ${reason}`, { cause: error });
}
