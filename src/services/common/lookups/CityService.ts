/*
 * Holds the towns that address forms show, in a state that screens read while PostCodeRepository
 * supplies the answers. Look-ups by postcode gather one list per postcode, and look-ups by name
 * replace a single list of hints. Failures are logged and become flags in the state, so callers
 * must read the flag to tell a failure from an empty answer.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import { Common } from '../identifiers';
import type { City, CityHint, PostCodeRepository } from './PostCodeRepository';

/** Towns by their postcode or by the beginning of their name. No look-up fails: `state.isError` tells. */
export class CityService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.PostCodeRepository) readonly gPostCodeRepository!: PostCodeRepository;

  @Serializable('City:CityService.state') readonly state = {
    citiesByPostcode: [] as { postcode: string; cities: City[] }[],
    loadingPostcodeCities: [] as string[],
    citiesByIncompleteResult: [] as CityHint[],
    isError: { fetchCitiesByPostcode: false, getFirstCityByPostcode: false, fetchCitiesByIncompleteName: false },
  };

  private readonly fPostcodeLoads = new SharedRequests<void>();
  private readonly fNameLoads = new Latest();

  /** The field's mask stands for a missing digit with an underscore. */
  isFullPostcode(postcode: string | null | undefined): boolean {
    // Only the length counts: "00-95_" shrinks to five characters and is refused, "00-950" has six
    // and passes. Null and undefined count as empty text.
    return (postcode ?? '').replaceAll('_', '').length > 5;
  }

  /** Fetches the towns for `getCitiesByPostcode`, once for each postcode that has any. */
  async fetchCitiesByPostcode(postcode: string): Promise<void> {
    // An empty list looks the same here as a postcode never asked for, so a postcode without towns
    // is asked for again at the next call.
    if (!this.isFullPostcode(postcode) || this.getCitiesByPostcode(postcode).length > 0) return;
    await this.fPostcodeLoads.run(postcode, () => this.loadCities(postcode));
  }

  getCitiesByPostcode(postcode: string): City[] {
    return this.state.citiesByPostcode.find((pair) => pair.postcode === postcode)?.cities ?? [];
  }

  citiesOptionsForSelect(postcode: string): { value: string; label: string }[] {
    return this.getCitiesByPostcode(postcode).map(({ name }) => ({ value: name, label: name }));
  }

  isPostcodeCitiesLoading(postcode: string): boolean {
    return this.state.loadingPostcodeCities.includes(postcode);
  }

  /** Asks anew. Null after a failure. */
  async getFirstCityByPostcode(postcode: string): Promise<City | null | undefined> {
    try {
      // Neither reads nor fills `citiesByPostcode`. An empty answer makes `city` undefined, which
      // is how callers tell "no town" from the null of a failure.
      const [city] = await this.gPostCodeRepository.getCitiesByPostcode(postcode);
      this.state.isError.getFirstCityByPostcode = false;
      return city;
    } catch (error) {
      this.gLogger.error('CityService.getFirstCityByPostcode', 'Cannot load cities by postcode', error);
      this.state.isError.getFirstCityByPostcode = true;
      return null;
    }
  }

  async fetchCitiesByIncompleteName(name: string): Promise<void> {
    // Taken before the request starts, so the order of the calls decides which answer counts, not
    // the order in which answers arrive.
    const isLatest = this.fNameLoads.begin();
    try {
      const cities = await this.gPostCodeRepository.getCitiesByIncompleteName(name);
      if (!isLatest()) return;
      this.state.citiesByIncompleteResult = cities;
      this.state.isError.fetchCitiesByIncompleteName = false;
    } catch (error) {
      this.gLogger.error('PostcodeService.fetchCitiesByIncompleteName', 'Cannot load cities by incomplete name', error);
      // A failure of an older question is logged but leaves the flag to the newest one. The hints
      // found earlier stay in the state.
      if (isLatest()) this.state.isError.fetchCitiesByIncompleteName = true;
    }
  }

  private async loadCities(postcode: string): Promise<void> {
    const { state } = this;
    state.loadingPostcodeCities.push(postcode);
    // Turning the failure into null lets the steps below run in either case; otherwise the
    // postcode would stay in `loadingPostcodeCities` for good.
    const cities = await this.gPostCodeRepository.getCitiesByPostcode(postcode).catch((error: unknown) => {
      this.gLogger.error('CityService.fetchCitiesByPostcode', 'Cannot load cities by postcode', error);
      return null;
    });
    // Dropping the old pair first keeps at most one for each postcode. `getCitiesByPostcode` takes
    // the first match, so an earlier empty pair would hide the new towns.
    state.citiesByPostcode = state.citiesByPostcode.filter((pair) => pair.postcode !== postcode);
    if (cities) state.citiesByPostcode.push({ postcode, cities });
    // One flag serves all postcodes, so the load that ended last decides it. An empty array is
    // truthy, hence a postcode without towns is no error.
    state.isError.fetchCitiesByPostcode = !cities;
    state.loadingPostcodeCities = state.loadingPostcodeCities.filter((other) => other !== postcode);
  }
}
