import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { ComplaintContactDetails, ComplaintTransport } from './transportRecords';

const TRANSPORTS = '/refund-complaint/transports';
const CONTACT_DETAILS = '/refund-complaint/contact-details';

/** How the product of the complaint being written is handed over. */
export class ComplaintTransportsRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  getTransports(): Promise<ComplaintTransport[]> {
    return this.get(TRANSPORTS);
  }

  getSelectedTransport(): Promise<ComplaintTransport | null> {
    return this.get('/refund-complaint/transport');
  }

  saveTransport(code: string): Promise<void> {
    return this.put(TRANSPORTS, { code });
  }

  removeTransport(): Promise<void> {
    return this.delete(TRANSPORTS);
  }

  getContactDetails(): Promise<ComplaintContactDetails> {
    return this.get(CONTACT_DETAILS);
  }

  saveContactDetails(details: ComplaintContactDetails): Promise<void> {
    return this.put(CONTACT_DETAILS, { ...details });
  }
}
