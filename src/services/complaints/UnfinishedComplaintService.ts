import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import { COMPLAINT_TOKEN_KEY } from '@/api/requestHeaders';
import { ChunkFailedEvent } from '@/framework/app/events';
import { Deferred } from '@/framework/events/Deferred';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent } from '@/services/customer/events';
import type { DraftAddress } from './addresses/addressRecords';
import { DynamicFieldCodes } from './fieldConstants';
import type { FieldData } from './records';
import type { Purchase } from './start/ComplaintOrderNumberService';

const STORAGE_KEY = 'Complaints:unfinished';

/** Where somebody is in a complaint, and what they have answered. The platform has most of it too. */
export interface UnfinishedComplaint {
  /** By which the platform finds it. */
  token: string;
  purchase: Purchase;
  /** The view of the last step that was open. */
  step: string;
  /** Without one, it is about a delivery or a pickup. */
  product?: { orderItemId: number; name: string };
  answers: Record<string, FieldData | undefined>;
  /** Whom it is from, once the customer has come to that. */
  address?: DraftAddress;
  /** Of the address, by field. Older records have none. */
  typed?: Record<string, string>;
}

/** What the customer wants when another complaint would take the place of the unfinished one. */
export type WishForUnfinished = 'replace' | 'resumed' | 'none';

/** A complaint that was begun and not sent. `ComplaintDraftService` writes it down and goes on with it. */
export class UnfinishedComplaintService {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;

  @Reactive() private fComplaint: UnfinishedComplaint | null = null;
  @Reactive() private fIsReplacementAsked = false;
  private fWish = new Deferred<WishForUnfinished>();
  private fFiledToken: string | null = null;

  get complaint(): UnfinishedComplaint | null {
    return this.fComplaint;
  }

  /** Of the complaint that the requests are about. */
  get token(): string | null {
    return this.gUserStorage.getAsPlain(COMPLAINT_TOKEN_KEY);
  }

  get isReplacementAsked(): boolean {
    return this.fIsReplacementAsked;
  }

  @OnEvent(CustomerAfterLoadUserProfileEvent)
  readStored(): void {
    this.fComplaint = this.gUserStorage.get<UnfinishedComplaint>(STORAGE_KEY);
  }

  /** One for each phone: the former makes way. */
  keep(complaint: Omit<UnfinishedComplaint, 'token'>): void {
    const { token } = this;
    if (!token || token === this.fFiledToken) return;
    this.fComplaint = { ...complaint, token };
    // The customer of another window would find it.
    if (this.gOndrelRequestStorage.isOtherCustomerStored) return;
    this.gUserStorage.set(STORAGE_KEY, this.fComplaint, { isBegun: true });
  }

  /** From now on the requests are about it. */
  takeUp({ token }: UnfinishedComplaint): void {
    this.gUserStorage.setAsPlain(COMPLAINT_TOKEN_KEY, token, { ofCustomer: true });
  }

  /** The complaint that the requests are about is thrown away. */
  forget(): void {
    if (this.fComplaint?.token === this.token) this.drop();
  }

  /** The platform has taken it. Its steps stay open a moment longer, and nothing of them is written down any more. */
  forgetFiled(token: string | null): void {
    this.fFiledToken = token;
    if (this.fComplaint?.token === token) this.drop();
  }

  /** Before another one begins. Nobody is asked about a complaint of which only the area is known. */
  async askToReplace(): Promise<WishForUnfinished> {
    const answers = Object.entries(this.complaint?.answers ?? {});
    if (!answers.some(([code, data]) => code !== DynamicFieldCodes.COMPLAINT_AREA && data?.length)) return 'replace';
    if (!this.fIsReplacementAsked) this.fWish = new Deferred();
    this.fIsReplacementAsked = true;
    return this.fWish.promise;
  }

  answerReplacement(wish: WishForUnfinished): void {
    this.fIsReplacementAsked = false;
    this.fWish.resolve(wish);
  }

  /** What is on the phone goes by itself. */
  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    this.answerReplacement('none');
    this.fComplaint = null;
  }

  /** It may be the question itself that couldn't be fetched, and every way into a complaint waits for its answer. */
  @OnEvent(ChunkFailedEvent)
  onChunkFailed(): void {
    this.answerReplacement('none');
  }

  private drop(): void {
    this.fComplaint = null;
    this.gUserStorage.remove(STORAGE_KEY);
  }
}
