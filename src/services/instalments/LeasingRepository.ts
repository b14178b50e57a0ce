import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { LeaseLinkOffer, LeasingInformation, PkoLeasingAnswer, PkoLeasingItem } from './records';

const RATE_CALCULATOR = '/client-api/api/calculate-operational-leasing-rate';

const PARTNER_HEADERS = {
  accept: 'application/json, text/plain, */*',
  'accept-language': 'pl-PL,pl;q=0.9,en-US;q=0.8,en;q=0.7',
  'content-type': 'application/json',
  'sec-fetch-dest': 'empty',
  'sec-fetch-mode': 'cors',
  'sec-fetch-site': 'same-site',
};

/** Leasing with the two partners. */
export class LeasingRepository extends Repository {
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  protected override readonly errorType = ApiErrorType.INSTALMENTS;

  getLeasing(offerId: number): Promise<LeasingInformation> {
    return this.get(`/payments/leaselink/informations/${offerId}`);
  }

  /** Asks the partner itself, who gets nothing of the customer's session. Only the body says how it went. */
  async getLeasingOffer(body: string): Promise<{ Result?: LeaseLinkOffer }> {
    const { calculatorUrl, referrer } = this.gAppService.getConfig().leaseLink;
    const response = await fetch(calculatorUrl + RATE_CALCULATOR, {
      method: 'POST',
      body,
      headers: PARTNER_HEADERS,
      referrer,
      referrerPolicy: 'strict-origin',
      mode: 'cors',
      credentials: 'omit',
    });
    return (await response.json()) as { Result?: LeaseLinkOffer };
  }

  /** A refusal has a body too, which names what can't be leased. */
  async getLeasingOfferForPKO(items: PkoLeasingItem[]): Promise<PkoLeasingAnswer> {
    const { data } = await this.gOndrelApiService.post('/payment/pko-leasing-v2/installment-calculate', items);
    return data as PkoLeasingAnswer;
  }
}
