import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Common } from '@/services/common/identifiers';
import type { CountriesService } from '@/services/common/lookups/CountriesService';
import type { Rules } from '@/services/forms/rules/parseRules';
import { Complaints } from '../identifiers';
import { ComplaintAddressCategory, ComplaintAddressType } from './addressConstants';
import type { DraftAddress } from './addressRecords';
import type { ComplaintNewAddressService } from './ComplaintNewAddressService';

type AddressRules = Record<Exclude<keyof DraftAddress, 'addressType'>, Rules>;

const FIRST_NAME = 'min:2|max:20|illegal_chars';
const LAST_NAME = 'min:2|max:65|illegal_chars';
const NAMES = { firstName: `required|${FIRST_NAME}`, lastName: `required|${LAST_NAME}` };

const CITY_MIN_LENGTH = 2;

const baseRules = () => ({
  street: 'required|min:2|max:65|illegal_street_chars',
  houseNumber: 'required|max:10|illegal_house_number_chars',
  apartmentNumber: 'max:10|illegal_house_number_chars',
  phonePrefix: 'required',
  phoneNumber: 'required',
  city: `required|select_required|min:${CITY_MIN_LENGTH}`,
  email: 'required|email_without_dot_at_start|email_without_domain|required_sign:@|email_multi_sign|email|max:256',
  country: 'required',
});

/** What the forms of both addresses accept, and what they say otherwise. */
export class ComplaintNewAddressValidationService {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Common.CountriesService) readonly gCountriesService!: CountriesService;
  @inject(Complaints.ComplaintNewAddressService) readonly gComplaintNewAddressService!: ComplaintNewAddressService;

  /** One for each category, since each has a phone of its own. */
  @Reactive() readonly validationRules = {
    [ComplaintAddressCategory.CLIENT]: baseRules(),
    [ComplaintAddressCategory.COURIER_PICKUP]: baseRules(),
  };

  readonly validationRulesByAddressType = {
    default: { ...NAMES, company: 'required' },
    [ComplaintAddressType.PERSON]: { ...NAMES, company: '' },
    [ComplaintAddressType.COMPANY]: { firstName: FIRST_NAME, lastName: LAST_NAME, company: 'required' },
  };

  /** By field and rule. */
  get messages(): Partial<Record<keyof DraftAddress, Record<string, string>>> {
    const text = (name: string, params?: Record<string, number>) =>
      this.gTranslationService.translate(`Complaints.form.address.validation.${name}`, params);
    return {
      firstName: { required: text('firstName.required') },
      lastName: { required: text('lastName.required') },
      nip: { required: text('nip.required'), multiple_regex: text('nip.multiple_regex') },
      company: { required: text('company.required') },
      street: { required: text('street.required') },
      houseNumber: { required: text('houseNumber.required') },
      postCode: { required: text('postCode.required') },
      city: { required: text('city.required'), min: text('city.min', { length: CITY_MIN_LENGTH }) },
      email: { required: text('email.required') },
      phoneNumber: { required: text('phoneNumber.required') },
    };
  }

  getRulesByAddressCategory(category: ComplaintAddressCategory, addressType?: string, local = false): AddressRules {
    const isKnown = addressType === ComplaintAddressType.PERSON || addressType === ComplaintAddressType.COMPANY;
    return {
      ...this.validationRules[category],
      ...this.validationRulesByAddressType[isKnown ? addressType : 'default'],
      postCode: this.getCustomRules(category, 'postCode', local),
      nip: this.getCustomRules(category, 'nip', local),
    };
  }

  /** As the address's country has them. */
  getCustomRules(category: ComplaintAddressCategory, field: string, local = false): Rules {
    const { form, localForm } = this.gComplaintNewAddressService;
    const country = this.gCountriesService.getCountryDataByISOName((local ? localForm : form)[category].country);
    const patterns = { postCode: country?.postcode_validation, nip: country?.tax_validation }[field];
    return patterns?.length ? { required: true, multiple_regex: [...patterns] } : { required: true };
  }

  updatePhoneRule(rule: string, category: ComplaintAddressCategory): void {
    this.validationRules[category].phoneNumber = rule ? `required|${rule}` : 'required';
  }
}
