import { inject } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { DEFAULT_COUNTRY } from '@/services/address/contract/records';
import type { CountriesService } from '@/services/common/lookups/CountriesService';
import { Common } from '@/services/common/identifiers';
import type { PhoneService } from '@/services/common/lookups/PhoneService';
import { Order } from '@/services/order/identifiers';
import type { InfoBoxAddress } from '@/services/order/contract/records';
import type { InfoBoxAddressesService } from '@/services/order/summary/InfoBoxAddressesService';
import { SummaryPart } from '../SummaryPart';

/** The base of the sections of the customer's data. */
export abstract class CustomerDataPart extends SummaryPart {
  @inject(Common.CountriesService) readonly gCountriesService!: CountriesService;
  @inject(Common.PhoneService) readonly gPhoneService!: PhoneService;
  @inject(Order.InfoBoxAddressesService) readonly gInfoBoxAddressesService!: InfoBoxAddressesService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  get boxes() {
    return this.gInfoBoxAddressesService;
  }

  /** Street and town, and the country when it is another than the shop's. */
  protected postalRows(address: InfoBoxAddress | null): Row[] {
    const country = address?.country?.toLowerCase();
    const rows = [
      this.boxes.getAddressRow(address),
      this.boxes.getCityAndPostcodeRow(address),
      country && country !== DEFAULT_COUNTRY ? this.gCountriesService.getCountryDataByISOName(country)?.name : '',
    ];
    return [rows.filter(Boolean).join(', ')];
  }

  /** The first thing that the card says. */
  get buyerRows(): Row[] {
    const address = this.boxes.accountAddress;
    const company = this.boxes.isCompany ? address?.company_name : '';
    return [
      company,
      this.boxes.getFullNameRow(address),
      ...this.postalRows(address),
      address?.email,
      this.phoneRow(address),
    ];
  }

  /** The buyer's own address isn't told again, only what is new about it. */
  protected withoutRepeats(rows: Row[], address: InfoBoxAddress | null): Row[] {
    const { buyerRows } = this;
    const [name = '', ...others] = rows.filter(Boolean);
    if (!buyerRows.includes(name) || !this.postalRows(address).every((row) => buyerRows.includes(row))) return rows;
    return [
      this.gTranslationService.translate('Marketplace.Summary.Common.SameAddress', { name }),
      ...others.filter((row) => !buyerRows.includes(row)),
    ];
  }

  protected phoneRow(address: InfoBoxAddress | null): Row {
    return address?.phone && this.gPhoneService.formatPhoneNumber(address.phone, address.phone_prefix ?? '');
  }
}

/** An empty one isn't shown. */
export type Row = string | null | undefined;
