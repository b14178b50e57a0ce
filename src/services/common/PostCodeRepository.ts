/*
 * Looks up the cities that belong to a postcode, in the country that the app's configuration
 * names.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';

export interface City {
  name: string;
}

export class PostCodeRepository extends Repository {
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  protected override readonly errorType = ApiErrorType.POST_CODE;

  /** Takes any text that holds a postcode. */
  getCitiesByPostcode(text: string): Promise<City[]> {
    // Takes the first match, so "Lipowa 1, 00-950 Warszawa" gives "00-950". Without a match the
    // postcode is undefined, and the request is made all the same.
    const [postcode] = /\d{2}-\d{3}/.exec(text) ?? [];
    const { countryCode } = this.gAppService.getConfig().api;
    return this.get({ url: `/postcode/${countryCode}/cities`, query: { filter: { postcode } } });
  }
}
