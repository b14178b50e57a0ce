import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { Consent, ConsentInformation } from './records';

/** The consents that the shop's forms ask for. */
export class ConsentsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CONSENTS;

  getConsents(place: string): Promise<Consent[]> {
    return this.get({ url: '/consents', query: { filter: { place } } });
  }

  /** The hash is empty for a guest. */
  getConsentsListFormPage(place: string, userHash: string): Promise<ConsentInformation[]> {
    return this.get({ url: '/consents/forms', query: { filter: { place, user_hash: userHash } } });
  }

  /** The consent that governs the functionality, and whether the customer has given it. */
  checkConsentToFunctionality(functionality: string): Promise<{ consent_id: number; isAccepted: boolean }> {
    return this.get(`/consents/functionalities/${pathSegment(functionality)}`);
  }
}
