/*
 * Asks the platform about towns, streets, provinces and postcodes. Most questions go through
 * `lookUp`, which builds a dictionary's path and a filter, while two build their own path; all end
 * in `ask`, which rewords the errors of the API. The country in the dictionary paths comes from
 * the app's configuration, which has to be set before the first such question.
 */
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import type { ApiPath } from '@/api/records';
import { Repository } from '@/api/Repository';
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';

export interface City {
  name: string;
}

/** A town whose name begins with what was typed. */
export interface CityHint extends City {
  district: string;
  display_name: string;
}

export interface Postcode {
  code: string;
  city?: string;
}

/** Kilometres around a position within which its postcode is looked for. */
const NEARBY = 5;

export class PostCodeRepository extends Repository {
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  protected override readonly errorType = ApiErrorType.POST_CODE;

  /** Takes any text that holds a postcode. */
  getCitiesByPostcode(text: string): Promise<City[]> {
    // "00-950 Warszawa" gives "00-950". The first match counts, and a text without one leaves
    // `postcode` undefined in the filter.
    const [postcode] = /\d{2}-\d{3}/.exec(text) ?? [];
    return this.lookUp('cities by postcode', `${this.api.countryCode}/cities`, { postcode });
  }

  getCitiesByIncompleteName(city: string): Promise<CityHint[]> {
    return this.lookUp('cities by incomplete name', `${this.api.countryCode}/city-names`, { city });
  }

  getSuggestionsBySource(phrase: string, source: string): Promise<unknown[]> {
    return this.lookUp('suggestions by source', `${this.api.countryCode}/suggestions`, { phrase, source });
  }

  getStreetsByPostcodeAndCity(postcode: string, city: string): Promise<{ name: string }[]> {
    return this.lookUp('streets by postcode and city', `${this.api.countryCode}/streets`, { postcode, city });
  }

  /** The nearest first. */
  getPostcodeByGeolocationCoords(latitude: number, longitude: number): Promise<Postcode[]> {
    // Postcodes are looked for under `api.country` itself, whereas towns, streets and suggestions
    // have dictionaries of their own below `api.countryCode`.
    return this.lookUp('postcode by geolocation coords', this.api.country, { latitude, longitude, distance: NEARBY });
  }

  /** The postcodes that begin with the text. */
  getPostCodes(postcode: string): Promise<Postcode[]> {
    return this.lookUp('postcodes by incomplete postcode', this.api.country, { postcode });
  }

  getProvincesByPostcodeAndCity(postcode: string, city: string): Promise<{ name: string }[]> {
    const url = `/postcode/get_province/${pathSegment(postcode)}`;
    return this.ask('provinces by postcode and city', { url, query: { partial: { city } } });
  }

  getPostcodesByCity(city: string): Promise<Postcode[]> {
    return this.ask('postcodes by city', `/postcode/get_cities_with_postcode/${pathSegment(city)}`);
  }

  /**
   * Read anew for each question, so a configuration set later applies from the next question on.
   */
  private get api() {
    return this.gAppService.getConfig().api;
  }

  private lookUp<T>(subject: string, dictionary: string, filter: object): Promise<T> {
    return this.ask(subject, { url: `/postcode/${dictionary}`, query: { filter } });
  }

  private async ask<T>(subject: string, path: ApiPath): Promise<T> {
    try {
      // The `await` matters: without it a rejected request would leave the method before `catch`
      // could see it.
      return await this.get<T>(path);
    } catch (cause) {
      if (!(cause instanceof ApiError)) throw cause;
      const { type, code, data } = cause;
      // Type, code and data are carried over, so callers that tell errors apart by them notice no
      // difference. Only the message changes, for example to "unable to get cities by postcode",
      // and the first error remains as the cause.
      throw new ApiError({ type, code, data, cause, message: `unable to get ${subject}` });
    }
  }
}
