import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { NAME_RULES, nipRulesOf, optional, postcodeRulesOf, STREET_RULES } from '@/services/address/addressRules';
import { Common } from '@/services/common/identifiers';
import type { CountriesService } from '@/services/common/lookups/CountriesService';
import type { Rules } from '@/services/forms/rules/parseRules';
import { Complaints } from '../identifiers';
import { ComplaintAddressCategory, ComplaintAddressType } from './addressConstants';
import type { DraftAddress } from './addressRecords';
import type { ComplaintNewAddressService } from './ComplaintNewAddressService';

type AddressRules = Record<Exclude<keyof DraftAddress, 'addressType'>, Rules>;

const NAMES = { firstName: NAME_RULES.first_name, lastName: NAME_RULES.last_name };

const CITY_MIN_LENGTH = 2;

const baseRules = () => ({
  street: 'required|min:2|max:65|illegal_street_chars',
  houseNumber: STREET_RULES.house_number,
  apartmentNumber: STREET_RULES.apartment_number,
  phonePrefix: 'required',
  phoneNumber: 'required',
  city: `${STREET_RULES.city}|min:${CITY_MIN_LENGTH}`,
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
    [ComplaintAddressType.COMPANY]: {
      firstName: optional(NAMES.firstName),
      lastName: optional(NAMES.lastName),
      company: 'required',
    },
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
    if (field === 'postCode') return postcodeRulesOf(country);
    return field === 'nip' ? nipRulesOf(country, false) : { required: true };
  }

  updatePhoneRule(rule: string, category: ComplaintAddressCategory): void {
    this.validationRules[category].phoneNumber = rule ? `required|${rule}` : 'required';
  }
}
