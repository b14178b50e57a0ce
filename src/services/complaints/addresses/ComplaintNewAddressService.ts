/*
 * Keeps three copies of both addresses: the platform's, the one the forms edit, and a local one
 * for a form above a modal. `loadData` fills the first two, `setFieldValues` changes an edited
 * copy, and `saveData` sends the form's copy and brings the platform's into line once that
 * succeeds. Countries are ISO codes in the state and names in requests, so they are translated on
 * the way in and on the way out. The flags for confirmed transports decide whether the client's
 * address may still be proposed for the pickup and what cancelling goes back to.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { isEqual } from '@/framework/utils/objects/isEqual';
import { Requests } from '@/framework/utils/requests/Requests';
import { Common } from '@/services/common/identifiers';
import type { CountriesService } from '@/services/common/lookups/CountriesService';
import type { PhoneService } from '@/services/common/lookups/PhoneService';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { ComplaintTransportType } from '../constants';
import { ComplaintResetStateEvent } from '../events';
import { Complaints } from '../identifiers';
import { ComplaintAddressCategory, ComplaintAddressCopy, ComplaintAddressType } from './addressConstants';
import { type DraftAddress, emptyAddress, type SavedAddresses } from './addressRecords';
import type { ComplaintAddressRepository } from './ComplaintAddressRepository';

const { CLIENT, COURIER_PICKUP } = ComplaintAddressCategory;
const { COURIER, HOME_SERVICE, PARCEL_LOCKER } = ComplaintTransportType;

/**
 * Makes new records on each call. The three copies must not share them, or typing into a form
 * would change what it is compared with.
 */
const noAddresses = (): Record<ComplaintAddressCategory, DraftAddress> => ({
  [CLIENT]: emptyAddress(),
  [COURIER_PICKUP]: emptyAddress(),
});

/**
 * `isLoading` is true from the start, before any request, so a view that is drawn before
 * `loadData` begins already sees a load.
 */
const atRest = () => ({
  isLoading: true,
  isSavingData: false,
  /** The platform had a pickup address already. */
  isTransportAddressFetched: false,
  wasDataFetched: false,
  /** By transport: the customer has confirmed the pickup address for it. */
  wasThisTransportAddressOnceSelectedAndSaved: {
    [PARCEL_LOCKER]: false,
    [COURIER]: false,
    [HOME_SERVICE]: false,
  } as Record<string, boolean>,
  /** A save has failed, and may have arrived all the same. */
  isUncertain: { [CLIENT]: false, [COURIER_PICKUP]: false },
  /** The form of the client's address doesn't pass. */
  isClientAddressError: false,
  /** By field, what the customer has typed into the client's address. */
  typed: {} as Record<string, string>,
  /** As the platform has them. */
  [ComplaintAddressCopy.ORIGINAL]: noAddresses(),
  /** As the forms edit and the tiles show them. */
  [ComplaintAddressCopy.TEMPORARY]: noAddresses(),
  /** For a form that opens above a modal with the same address. */
  [ComplaintAddressCopy.LOCAL]: noAddresses(),
});

/** Whom the complaint is from, and where its product is fetched. */
export class ComplaintNewAddressService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.CountriesService) readonly gCountriesService!: CountriesService;
  @inject(Common.PhoneService) readonly gPhoneService!: PhoneService;
  @inject(Complaints.ComplaintAddressRepository) readonly gComplaintAddressRepository!: ComplaintAddressRepository;

  @OfCustomer() @Reactive() private fState = atRest();

  /**
   * Loads and saves are tracked apart, so that saving one address doesn't look like loading.
   * Deletions go through this one and so count as loading. The callback looks up `fState` when it
   * is called, and therefore writes into the present state even after a reset.
   */
  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));
  private readonly fSaves = new Requests(this, ({ isLoading }) => (this.fState.isSavingData = isLoading));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** A form may write into these. A record gives way to a new one, so nobody keeps it. */
  get form(): Record<ComplaintAddressCategory, DraftAddress> {
    return this.fState.temporary;
  }

  get localForm(): Record<ComplaintAddressCategory, DraftAddress> {
    return this.fState.local;
  }

  get isLoading(): boolean {
    return this.fState.isLoading;
  }

  get isSavingData(): boolean {
    return this.fState.isSavingData;
  }

  get wasAnyTransportAddressSaved(): boolean {
    return Object.values(this.fState.wasThisTransportAddressOnceSelectedAndSaved).includes(true);
  }

  /**
   * Names and company together, whatever the address type, just as `bodyOf` sends them for a
   * pickup.
   */
  get partialTransportData(): Partial<DraftAddress> {
    const { firstName, lastName, company } = this.form[COURIER_PICKUP];
    return { firstName, lastName, company };
  }

  /**
   * Only what belongs to the address type. Everything that isn't a person is treated as a company.
   */
  get partialClientData(): Partial<DraftAddress> {
    const { addressType, firstName, lastName, company, nip } = this.form[CLIENT];
    return addressType === ComplaintAddressType.PERSON ? { firstName, lastName } : { company, nip };
  }

  @OnEvent(ComplaintResetStateEvent)
  onComplaintResetState(): void {
    this.resetState();
  }

  /**
   * Requests are cancelled before the state is replaced, because their answers belong to the
   * complaint that is being left.
   */
  resetState(): void {
    this.fRequests.cancel();
    this.fSaves.cancel();
    this.fState = atRest();
  }

  isPolandPrefix(category: ComplaintAddressCategory): boolean {
    return this.form[category].phonePrefix === this.gPhoneService.defaultPhonePrefix;
  }

  isPolandCountry(category: ComplaintAddressCategory): boolean {
    // The form holds codes such as `PL`, so the case is lowered to compare it with `pl`.
    return this.form[category].country.toLowerCase() === this.gCountriesService.defaultCountryCode;
  }

  getAddressTypeByCategory(category: ComplaintAddressCategory, local = false): string {
    return this.copyOf(local)[category].addressType;
  }

  /**
   * Fields that `values` doesn't name stay as they are, while an empty string clears one: `{ city:
   * '' }` empties the city and leaves the street.
   */
  setFieldValues(category: ComplaintAddressCategory, values: Partial<DraftAddress>, local = false): void {
    const copy = this.copyOf(local);
    copy[category] = { ...copy[category], ...values };
  }

  /** Against what the platform has; the local copy, against what it was made of. */
  hasChanges(category: ComplaintAddressCategory, local = false): boolean {
    const { original, temporary } = this.fState;
    return local
      ? !isEqual(temporary[category], this.localForm[category])
      : !isEqual(original[category], temporary[category]);
  }

  setClientAddressError(isError: boolean): void {
    this.fState.isClientAddressError = isError;
  }

  /**
   * False also for a transport that the state has no entry for.
   */
  getWasThisTransportAddressOnceSelectedAndSaved(transport: string): boolean {
    return this.fState.wasThisTransportAddressOnceSelectedAndSaved[transport] ?? false;
  }

  setWasThisTransportAddressOnceSelectedAndSaved(transport: string, wasSaved = true): void {
    this.fState.wasThisTransportAddressOnceSelectedAndSaved[transport] = wasSaved;
  }

  /** Once for each complaint; false when something of it couldn't be had, and the next call tries again. */
  async loadData(): Promise<boolean> {
    // The answer is read from the flag that `keepAddresses` sets last, so it is true only when
    // both addresses are in place.
    if (this.fState.wasDataFetched) return true;
    await this.fRequests.share(
      'ComplaintNewAddressService:loadData',
      () => this.fetchAddresses(),
      (saved) => this.keepAddresses(saved),
      { message: 'Cannot fetch properly data from API' },
    );
    return this.fState.wasDataFetched;
  }

  /** What was typed stays when this fails. */
  saveData(category: ComplaintAddressCategory): Promise<boolean> {
    // Copied before the request, because the customer may go on typing. If the city is sent as `A`
    // and changed to `B` meanwhile, the original gets `A`, the form keeps `B`, and `hasChanges` is
    // still true.
    const sent = { ...this.form[category] };
    return this.fSaves.write(
      'ComplaintNewAddressService:saveData',
      () => this.gComplaintAddressRepository.saveAddress(this.bodyOf(sent, category), category),
      {
        message: `Cannot save ${category} data`,
        take: () => {
          Object.assign(this.fState.original[category], sent);
          this.fState.isUncertain[category] = false;
        },
        onError: () => (this.fState.isUncertain[category] = true),
      },
    );
  }

  /** Sends again what is shown where the platform may have something else. */
  async settle(): Promise<boolean> {
    // Sends what the form holds now, which may differ from what failed before. With nothing
    // uncertain there is no request and the result is true.
    const uncertain = [CLIENT, COURIER_PICKUP].filter((category) => this.fState.isUncertain[category]);
    const areSaved = await Promise.all(uncertain.map((category) => this.saveData(category)));
    return !areSaved.includes(false);
  }

  async deleteAddress(category: ComplaintAddressCategory): Promise<void> {
    await this.fRequests.write(
      'ComplaintNewAddressService:deleteAddress',
      () => this.gComplaintAddressRepository.deleteAddress(category),
      { message: 'Cannot delete address.' },
    );
  }

  /** Proposes the client's own address as the one where the product is fetched, while there is no other. */
  setInitialTransportAddress(): void {
    // Written into both copies, so that the proposal doesn't count as a change by the customer.
    // Each gets its own record, apart from the client's.
    if (this.fState.isTransportAddressFetched || this.wasAnyTransportAddressSaved) return;
    for (const copy of [this.fState.temporary, this.fState.original]) copy[COURIER_PICKUP] = { ...this.form[CLIENT] };
  }

  /**
   * Goes back to what the platform has, except for a pickup address that no transport was
   * confirmed with: that one becomes empty. The original has to be emptied first, since the form
   * is then copied from it. After that `setInitialTransportAddress` may propose the client's
   * address again.
   */
  cancelChanges(category: ComplaintAddressCategory): void {
    const { original, temporary } = this.fState;
    if (category === COURIER_PICKUP && !this.wasAnyTransportAddressSaved) {
      original[category] = emptyAddress();
      // Else the next transport would begin with nothing.
      this.fState.isTransportAddressFetched = false;
      this.fState.isUncertain[category] = false;
    }
    temporary[category] = { ...original[category] };
    this.setClientAddressError(false);
  }

  /**
   * Call it before the local form opens. `saveLocalData` then brings the edits back into the
   * form's copy, and `cancelLocalChanges` throws them away; neither sends anything.
   */
  setLocalData(category: ComplaintAddressCategory): void {
    this.localForm[category] = { ...this.form[category] };
  }

  saveLocalData(category: ComplaintAddressCategory): void {
    this.form[category] = { ...this.localForm[category] };
  }

  cancelLocalChanges(category: ComplaintAddressCategory): void {
    this.localForm[category] = emptyAddress();
  }

  private copyOf(local: boolean): Record<ComplaintAddressCategory, DraftAddress> {
    return local ? this.localForm : this.form;
  }

  /** Without the countries, an address abroad would pass for a Polish one. */
  private async fetchAddresses(): Promise<SavedAddresses> {
    // The three run side by side, and one that rejects fails the whole load. `keepAddresses` needs
    // the countries and prefixes to be there already.
    const [saved] = await Promise.all([
      this.gComplaintAddressRepository.getSavedAddresses(),
      this.gCountriesService.loadCountriesData(),
      this.gPhoneService.phonePrefixesValidators(),
    ]);
    if (!this.gCountriesService.state.countriesData) throw new Error('There is no list of countries');
    return saved;
  }

  private keepAddresses(saved: SavedAddresses): void {
    const { original } = this.fState;
    for (const category of [CLIENT, COURIER_PICKUP]) {
      // Empty values and names that the record doesn't have are left out, so a `null` from the
      // platform can't replace the empty string that a form expects.
      const fields = Object.entries(saved[category] ?? {});
      const known = fields.filter(([name, value]) => value && name in original[category]);
      const address: DraftAddress = { ...original[category], ...Object.fromEntries(known) };
      // From here on the country is a code, which `isPolandCountry` and `bodyOf` rely on.
      address.country = this.gCountriesService.getCountryISONameByCountryName(address.country);
      // An address without a prefix gets the first one on offer. As it goes into both copies, it
      // doesn't count as a change.
      address.phonePrefix ||= this.gPhoneService.phoneSelectOptions[0].value;
      original[category] = address;
      this.form[category] = { ...address };
      // Counts the fields as they came, before the empty ones were left out.
      if (category === COURIER_PICKUP && fields.length > 0) this.fState.isTransportAddressFetched = true;
    }
    // Set after both addresses: if something above throws, the next `loadData` fetches again.
    this.fState.wasDataFetched = true;
  }

  /**
   * The client's address goes with either the names or the company and `nip`, by its type; a
   * pickup address has names and company but never `nip`. The country goes by its name, and is
   * left out when the list has none for the code. So a company that was a person before doesn't
   * send the names still in the form.
   */
  private bodyOf(address: DraftAddress, category: ComplaintAddressCategory): Partial<DraftAddress> {
    const { firstName, lastName, nip, company, country, ...shared } = address;
    const name = this.gCountriesService.getCountryDataByISOName(country)?.name;
    const isPerson = address.addressType === ComplaintAddressType.PERSON;
    const who = isPerson ? { firstName, lastName } : { company, nip };
    return {
      ...shared,
      ...(name && { country: name }),
      ...(category === CLIENT ? who : { firstName, lastName, company }),
    };
  }
}
