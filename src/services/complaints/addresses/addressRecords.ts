import type { ComplaintAddress } from '../records';
import type { ComplaintAddressCategory } from './addressConstants';

/** An address of the complaint being written. The platform takes its country by name, the forms by its ISO name. */
export type DraftAddress = Required<ComplaintAddress> & { country: string };

/** As the platform keeps them; further fields are its own. */
export type SavedAddresses = { [Category in ComplaintAddressCategory]?: Partial<DraftAddress> | null };

export const emptyAddress = (): DraftAddress => ({
  addressType: 'person',
  firstName: '',
  lastName: '',
  email: '',
  phoneNumber: '',
  phonePrefix: '',
  street: '',
  city: '',
  houseNumber: '',
  apartmentNumber: '',
  postCode: '',
  country: '',
  nip: '',
  company: '',
});
