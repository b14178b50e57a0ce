import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';

/** Who complains, and where the product is fetched. */
export class PendingComplaintAddressService {
  resetState(): void {}
}

/** How the product gets to the service, and whom to write to. */
export class PendingComplaintTransportsService extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  resetState(): void {}

  resetSelectedTransport(): Promise<boolean> {
    return succeeds(this.delete('/refund-complaint/transports'));
  }

  saveContactDetails(details: {
    firstName: string;
    lastName: string;
    phonePrefix: string;
    phoneNumber: string;
    email: string;
  }): Promise<boolean> {
    return succeeds(this.put('/refund-complaint/contact-details', details));
  }
}

function succeeds(request: Promise<unknown>): Promise<boolean> {
  return request.then(
    () => true,
    () => false,
  );
}
