import { COMPLAINT_TOKEN_KEY } from '@/api/requestHeaders';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import { Deferred } from '@/framework/events/Deferred';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import type { DraftAddress } from './addresses/addressRecords';
import { DynamicFieldCodes } from './fieldConstants';
import type { FieldData } from './records';
import type { Purchase } from './start/ComplaintOrderNumberService';

const STORAGE_KEY = 'Complaints:unfinished';

/** Where somebody is in a complaint, and what they have answered. The platform has most of it too. */
export interface UnfinishedComplaint {
  /** 0 for a guest. */
  customerId: number;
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

/**
 * A complaint that was begun and not sent outlasts the application, and a lost session until somebody else logs in.
 * `ComplaintDraftService` writes it down and goes on with it.
 */
export class UnfinishedComplaintService {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;

  @Reactive() private fComplaint: UnfinishedComplaint | null = null;
  @Reactive() private fIsReplacementAsked = false;
  private fWish = new Deferred<WishForUnfinished>();
  private fFiledToken: string | null = null;

  /** That of whoever uses the application now. */
  get complaint(): UnfinishedComplaint | null {
    return this.fComplaint?.customerId === this.gCustomerService.userId ? this.fComplaint : null;
  }

  /** Of the complaint that the requests are about. */
  get token(): string | null {
    return this.gUserStorage.getAsPlain(COMPLAINT_TOKEN_KEY);
  }

  get isReplacementAsked(): boolean {
    return this.fIsReplacementAsked;
  }

  @OnEvent(FrontReadyEvent)
  readStored(): void {
    this.fComplaint = this.gUserStorage.get<UnfinishedComplaint>(STORAGE_KEY);
  }

  /** One for each phone: the former makes way. */
  keep(complaint: Omit<UnfinishedComplaint, 'customerId' | 'token'>): void {
    const { token } = this;
    if (!token || token === this.fFiledToken) return;
    // A session that is just being lost has no customer any more.
    const customerId = this.fComplaint?.token === token ? this.fComplaint.customerId : this.gCustomerService.userId;
    this.fComplaint = { ...complaint, customerId, token };
    this.store();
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

  @OnEvent(CustomerLeftEvent)
  onCustomerLeft({ isSessionLost }: CustomerLeftEvent): void {
    this.answerReplacement('none');
    if (!isSessionLost) this.drop();
  }

  /** With the session, the phone has forgotten it. */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  onCustomerLoaded({ profile }: CustomerAfterLoadUserProfileEvent): void {
    if (!profile || !this.fComplaint) return;
    if (profile.id === this.fComplaint.customerId) this.store();
    else this.drop();
  }

  private store(): void {
    this.gUserStorage.set(STORAGE_KEY, this.fComplaint, { ofCustomer: true });
  }

  private drop(): void {
    this.fComplaint = null;
    this.gUserStorage.remove(STORAGE_KEY);
  }
}
