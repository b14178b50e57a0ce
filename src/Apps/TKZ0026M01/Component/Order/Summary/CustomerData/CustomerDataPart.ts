import { inject } from '@/framework/components';
import { DEFAULT_COUNTRY } from '@/services/address/records';
import type { CountriesService } from '@/services/common/lookups/CountriesService';
import { Common } from '@/services/common/identifiers';
import type { PhoneService } from '@/services/common/lookups/PhoneService';
import { Order } from '@/services/order/identifiers';
import type { InfoBoxAddress } from '@/services/order/records';
import type { InfoBoxAddressesService } from '@/services/order/summary/InfoBoxAddressesService';
import { SummaryPart } from '../SummaryPart';

/** The base of the sections of the customer's data. */
export abstract class CustomerDataPart extends SummaryPart {
  @inject(Common.CountriesService) readonly gCountriesService!: CountriesService;
  @inject(Common.PhoneService) readonly gPhoneService!: PhoneService;
  @inject(Order.InfoBoxAddressesService) readonly gInfoBoxAddressesService!: InfoBoxAddressesService;

  get boxes() {
    return this.gInfoBoxAddressesService;
  }

  /** Street and town, and the country when it is another than the shop's. */
  protected postalRows(address: InfoBoxAddress | null): Row[] {
    const country = address?.country?.toLowerCase();
    return [
      this.boxes.getAddressRow(address),
      this.boxes.getCityAndPostcodeRow(address),
      country && country !== DEFAULT_COUNTRY ? this.gCountriesService.getCountryDataByISOName(country)?.name : '',
    ];
  }

  /** The buyer's own address, told once more, takes a single row. */
  protected shortened(rows: Row[], address: InfoBoxAddress | null): Row[] {
    const { boxes } = this;
    const read = (one: InfoBoxAddress | null) =>
      [boxes.getFullNameRow(one), boxes.getAddressRow(one), boxes.getCityAndPostcodeRow(one)].join();
    return address && read(address) === read(boxes.accountAddress) ? [rows.filter(Boolean).join(', ')] : rows;
  }

  protected phoneRow(address: InfoBoxAddress | null): Row {
    return address?.phone && this.gPhoneService.formatPhoneNumber(address.phone, address.phone_prefix ?? '');
  }
}

/** An empty one isn't shown. */
export type Row = string | null | undefined;
