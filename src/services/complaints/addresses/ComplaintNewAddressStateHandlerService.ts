/*
 * Clears or fills the fields that depend on one that has just changed, such as the place after the
 * country. It holds no address itself: each change goes to `ComplaintNewAddressService`, into the
 * form's copy or, with `local`, into the local one. Nothing is sent to the platform from here.
 */
import { inject } from '@/framework/ioc';
import { Common } from '@/services/common/identifiers';
import type { GusCompany } from '@/services/common/lookups/GusRepository';
import type { PhoneService } from '@/services/common/lookups/PhoneService';
import { Complaints } from '../identifiers';
import { ComplaintAddressCategory } from './addressConstants';
import type { DraftAddress } from './addressRecords';
import type { ComplaintNewAddressService } from './ComplaintNewAddressService';

const { COURIER_PICKUP } = ComplaintAddressCategory;
const POLAND = 'PL';

/**
 * The country isn't among these, so clearing the place leaves it alone.
 */
const NO_PLACE = { city: '', street: '', houseNumber: '', apartmentNumber: '', postCode: '' };

/** What changes in an address together with the field that the customer has changed. */
export class ComplaintNewAddressStateHandlerService {
  @inject(Common.PhoneService) readonly gPhoneService!: PhoneService;
  @inject(Complaints.ComplaintNewAddressService) readonly gComplaintNewAddressService!: ComplaintNewAddressService;

  /**
   * Doesn't set the country, only clears what belonged to the former one. The person's names, the
   * email and the phone stay.
   */
  handleCountryChange(category: ComplaintAddressCategory, local = false): void {
    this.set(category, { ...NO_PLACE, nip: '', company: '' }, local);
  }

  resetPostCodeValue(category: ComplaintAddressCategory, local = false): void {
    this.set(category, { postCode: '' }, local);
  }

  resetPhoneNumberValue(category: ComplaintAddressCategory, local = false): void {
    this.set(category, { phoneNumber: '' }, local);
  }

  /** Of what the public register says. */
  handleNipLoaded(category: ComplaintAddressCategory, company: GusCompany, local = false): void {
    // Missing parts become empty strings, so that nothing of a former company stays in the form.
    // The street loses its prefix only at the beginning: `ul. Długa` becomes `Długa`.
    const { name, city, street, property_number, apartment_number, zip_code } = company;
    const address = {
      company: name,
      city,
      street: (street ?? '').replace(/^ul.\s/, ''),
      houseNumber: property_number ?? '',
      apartmentNumber: apartment_number ?? '',
      postCode: zip_code,
    };
    this.set(category, address, local);
  }

  /**
   * The `nip` stays as it was typed; only what was filled in by it is cleared.
   */
  handleNipError(category: ComplaintAddressCategory, local = false): void {
    this.set(category, { ...NO_PLACE, company: '' }, local);
  }

  /** A locker writes to Polish numbers only. */
  setParcelLockerDefaults(local = false): void {
    // With the default prefix already there, the number is kept. Otherwise it goes together with
    // the prefix it belonged to.
    const { defaultPhonePrefix } = this.gPhoneService;
    if (this.gComplaintNewAddressService.form[COURIER_PICKUP].phonePrefix === defaultPhonePrefix) return;
    this.set(COURIER_PICKUP, { phonePrefix: defaultPhonePrefix, phoneNumber: '' }, local);
  }

  /** Nothing is fetched abroad. */
  setTransportDefaults(local = false): void {
    // An address that is already in Poland keeps its place. For another, the country is set and
    // then the place is cleared, which doesn't touch the country.
    if (this.gComplaintNewAddressService.form[COURIER_PICKUP].country === POLAND) return;
    this.set(COURIER_PICKUP, { country: POLAND }, local);
    this.handleCountryChange(COURIER_PICKUP, local);
  }

  /**
   * The names and company details stay in the form, so they are still there if the customer
   * switches back. `bodyOf` chooses between them for the client's address.
   */
  handleAddressTypeChange(category: ComplaintAddressCategory, addressType: string, local = false): void {
    this.set(category, { addressType }, local);
  }

  private set(category: ComplaintAddressCategory, values: Partial<DraftAddress>, local: boolean): void {
    this.gComplaintNewAddressService.setFieldValues(category, values, local);
  }
}
