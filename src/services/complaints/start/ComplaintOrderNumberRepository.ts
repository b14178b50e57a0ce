/*
 * Sends the platform the number of a purchase with its proof, an e-mail address or an amount,
 * after putting the number in upper case. Both ways go through send, which turns one kind of
 * failure, a failed precondition, into the complaint code for a wrong captcha.
 */
import { dataOf } from '@/api/answers';
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import { Repository } from '@/api/Repository';
import { ComplaintErrorCode } from '../constants';

/** Tells the platform what the next complaint is about. */
export class ComplaintOrderNumberRepository extends Repository {
  protected override readonly errorType = ApiErrorType.COMPLAINT;

  setOrderNumberByNumberAndEmail(orderNumber: string, email: string): Promise<void> {
    return this.send('/refund-complaint/order-email', { orderNumber: orderNumber.toUpperCase(), email });
  }

  /** The amount in grosze. */
  setOrderNumberByNumberAndSum(documentNumber: string, amount: number): Promise<void> {
    return this.send('/refund-complaint/document-amount', { documentNumber: documentNumber.toUpperCase(), amount });
  }

  private async send(path: string, body: object): Promise<void> {
    try {
      await dataOf(this.gOndrelApiService.put(path, body), this.errorType);
    } catch (error) {
      // Error codes are text, so the status has to become a string before it is compared.
      const isCaptchaWrong = error instanceof ApiError && error.code === String(HttpStatusCode.PRECONDITION_FAILED);
      if (!isCaptchaWrong) throw error;
      const { message, type, data } = error;
      // Only the code changes; the first error stays reachable as the cause.
      throw new ApiError({ message, type, data, code: ComplaintErrorCode.BAD_CAPTCHA, cause: error });
    }
  }
}
