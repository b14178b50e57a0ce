import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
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

  private fLoading?: Promise<void>;

  /** Never fails: `state.isError` tells whether it did, and the next call tries again. */
  async loadCountriesData(): Promise<void> {
    if (this.state.countriesData) return;
    this.fLoading ??= this.load();
    await this.fLoading;
    this.fLoading = undefined;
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

  private async load(): Promise<void> {
    Object.assign(this.state, { isError: false, isLoading: true });
    try {
      this.state.countriesData = await this.gCountriesRepository.getCountries([this.defaultCountryCode]);
    } catch (error) {
      this.state.isError = true;
      this.gLogger.warn('CountriesService:loadCountriesData', 'Cannot load countries data', error);
    } finally {
      this.state.isLoading = false;
    }
  }
}
