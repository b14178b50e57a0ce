import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import type { CountriesRepository, Country } from './CountriesRepository';
import { Common } from '../identifiers';

/** The countries for address forms, loaded once. Before that every look-up finds nothing. */
export class CountriesService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.CountriesRepository) readonly gCountriesRepository!: CountriesRepository;

  readonly defaultCountryCode = 'pl';

  @Serializable('Core:CountriesService:state') readonly state = {
    isLoading: false,
    isError: false,
    countriesData: null as Country[] | null,
  };

  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.state, flags));

  /** Never fails: `state.isError` tells whether it did, and the next call tries again. */
  async loadCountriesData(): Promise<void> {
    if (this.state.countriesData) return;
    await this.fRequests.share(
      'CountriesService:loadCountriesData',
      () => this.gCountriesRepository.getCountries([this.defaultCountryCode]),
      (countries) => (this.state.countriesData = countries),
      { message: 'Cannot load countries data' },
    );
  }

  get defaultCountryName(): string | null {
    return this.getCountryDataByISOName(this.defaultCountryCode)?.name ?? null;
  }

  isDefaultCountry(name: string): boolean {
    return this.defaultCountryName?.toLowerCase() === name.toLowerCase();
  }

  getCountryDataByISOName(code: string): Country | null {
    return this.find(({ iso_name }) => iso_name.toLowerCase() === code.toLowerCase());
  }

  /** The platform's code of a country is its ISO name. */
  getCountryDataByCode(code: string): Country | null {
    return this.getCountryDataByISOName(code);
  }

  /** Takes the country's name or code exactly as the platform writes it. */
  getCountryDataByName(text: string): Country | null {
    return this.find(({ name, iso_name }) => name === text || iso_name === text);
  }

  getCountryISONameByCountryName(name: string): string {
    return this.getCountryDataByName(name)?.iso_name ?? this.defaultCountryCode;
  }

  private find(predicate: (country: Country) => boolean): Country | null {
    return this.state.countriesData?.find(predicate) ?? null;
  }
}
