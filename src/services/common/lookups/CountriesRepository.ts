import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';

export interface Country {
  /** As people read it: "Polska". */
  name: string;
  /** "PL". */
  iso_name: string;
  /** Patterns of the country's postcodes and tax numbers. */
  postcode_validation?: string[];
  tax_validation?: string[];
}

export class CountriesRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COUNTRIES;

  /** All countries, with those of the given codes first. */
  getCountries(firstCodes: string[]): Promise<Country[]> {
    return this.get({ url: '/countries', query: { filter: { move_top: firstCodes } } });
  }
}
