import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import type { OpinionForm } from './records';

interface Draft {
  productId: number;
  /** 0 for a guest. */
  customerId: number;
  form: OpinionForm;
}

const STORAGE_KEY = 'Opinions:drafts';
const MOST_DRAFTS = 20;

export const isWritten = ({ title, content, ratings }: OpinionForm) =>
  Boolean(title || content) || Object.values(ratings).some(Boolean);

/**
 * The opinions that were begun and not sent, by their products. They outlast their page and the application, and a lost
 * session too, for the same customer.
 */
export class OpinionDrafts {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;

  private fDrafts: Draft[] | null = null;

  find(productId: number): OpinionForm | undefined {
    return this.drafts.find((draft) => draft.productId === productId && this.isOwn(draft))?.form;
  }

  keep(productId: number, form: OpinionForm): void {
    this.drop(productId);
    if (!isWritten(form)) return;
    const draft = { productId, customerId: this.gCustomerService.userId, form };
    this.fDrafts = [draft, ...this.drafts].slice(0, MOST_DRAFTS);
    this.store();
  }

  /** It is sent, or nothing of it is left. */
  drop(productId: number): void {
    this.fDrafts = this.drafts.filter((draft) => draft.productId !== productId || !this.isOwn(draft));
    this.store();
  }

  /** What is on the phone goes by itself. */
  @OnEvent(CustomerLeftEvent)
  onCustomerLeft({ isSessionLost }: CustomerLeftEvent): void {
    if (!isSessionLost) this.fDrafts = [];
  }

  @OnEvent(CustomerAfterLoadUserProfileEvent)
  onCustomerLoaded({ profile }: CustomerAfterLoadUserProfileEvent): void {
    if (!profile) return;
    this.fDrafts = this.drafts.filter((draft) => this.isOwn(draft));
    this.store();
  }

  private get drafts(): Draft[] {
    return (this.fDrafts ??= this.gUserStorage.get<Draft[]>(STORAGE_KEY) ?? []);
  }

  private store(): void {
    const own = this.drafts.filter((draft) => this.isOwn(draft));
    if (own.length === 0) this.gUserStorage.remove(STORAGE_KEY);
    else this.gUserStorage.set(STORAGE_KEY, own, { ofCustomer: true });
  }

  /** Whoever logs in goes on with what they began as a guest. */
  private isOwn({ customerId }: Draft): boolean {
    return customerId === 0 || customerId === this.gCustomerService.userId;
  }
}
