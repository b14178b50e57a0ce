/*
 * Turns calls about gift cards into requests to the platform and gives back plain records. Lists
 * that come as null become empty, so callers can go through them without a check. Failures are
 * thrown, and `CustomerGiftCardService` turns them into state.
 */
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type {
  CustomerGiftCard,
  GiftCardBalance,
  GiftCardCheck,
  GiftCardHistoryEntry,
  GiftCardPinChange,
} from './records';

/** The gift cards of the account. Their numbers and PINs stand in no address, where they would be logged. */
export class CustomerGiftCardRepository extends Repository {
  /**
   * The PDF request below also uses this type for the error it builds itself.
   */
  protected override readonly errorType = ApiErrorType.GIFT_CARD;

  async getGiftCards(): Promise<CustomerGiftCard[]> {
    return (await this.get<CustomerGiftCard[] | null>('/giftcards/profiles/cards')) ?? [];
  }

  async getGiftCardHistory(id: number | string): Promise<GiftCardHistoryEntry[]> {
    return (await this.get<GiftCardHistoryEntry[] | null>(`/giftcards/profiles/${pathSegment(id)}/histories`)) ?? [];
  }

  /**
   * Takes the three fields out by name, so that anything else the form object holds isn't sent.
   */
  registerGiftCard({ number, pin, captcha }: GiftCardCheck): Promise<void> {
    return this.put('/giftcards/profiles', { number, pin, captcha });
  }

  changePinGiftCard(body: GiftCardPinChange): Promise<void> {
    return this.put('/giftcards/profiles/pins', body);
  }

  /** With the code that `verifyPinGiftCard` has sent. */
  changePinGiftCardV2(body: GiftCardPinChange & { verification_code: string }): Promise<void> {
    return this.put('/giftcards/profiles/pins', body, { version: 'v2' });
  }

  /** Also sends a code to the customer's e-mail address. */
  verifyPinGiftCard(body: GiftCardPinChange): Promise<void> {
    return this.post('/giftcards/profiles/pins/verify', body);
  }

  /**
   * A POST although it only reads, since the number and the PIN have to travel in the body.
   */
  getGiftCardBalance({ number, pin, captcha }: GiftCardCheck): Promise<GiftCardBalance> {
    return this.post('/giftcards/profiles/balances', { number, pin, captcha });
  }

  /**
   * The blob request reports a refusal by `isOk`, so the error is thrown here by hand, with the
   * HTTP status as its code and the response as its message.
   */
  async getGiftCardPdf(id: number | string): Promise<{ filename: string; blob: Blob }> {
    const path = `/giftcards/profiles/${pathSegment(id)}/0/pdfs` as const;
    const response = await this.gOndrelApiService.requestAsBlob('get', path);
    const { isOk, status, filename, blob } = response;
    if (isOk) return { filename, blob };
    throw new ApiError({ type: this.errorType, code: String(status), message: JSON.stringify(response) });
  }
}
