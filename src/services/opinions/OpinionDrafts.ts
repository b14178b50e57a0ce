import { Ondrel } from '@/api/identifiers';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { OpinionForm } from './records';

interface Draft {
  productId: number;
  form: OpinionForm;
}

const STORAGE_KEY = 'Opinions:drafts';
const MOST_DRAFTS = 20;

export const isWritten = ({ title, content, ratings }: OpinionForm) =>
  Boolean(title || content) || Object.values(ratings).some(Boolean);

/**
 * The opinions that were begun and not sent, by their products. They outlast their page and the application. While
 * somebody else is logged in in another window, what is stored is theirs.
 */
export class OpinionDrafts {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;

  find(productId: number): OpinionForm | undefined {
    if (this.gOndrelRequestStorage.isOtherCustomerStored) return undefined;
    return this.drafts.find((draft) => draft.productId === productId)?.form;
  }

  keep(productId: number, form: OpinionForm): void {
    if (this.gOndrelRequestStorage.isOtherCustomerStored) return;
    const others = this.draftsBeside(productId);
    this.store(isWritten(form) ? [{ productId, form }, ...others].slice(0, MOST_DRAFTS) : others);
  }

  /** It is sent. Who has logged in in another window meanwhile may be its author, and would find it again. */
  drop(productId: number): void {
    this.store(this.draftsBeside(productId));
  }

  private get drafts(): Draft[] {
    return this.gUserStorage.get<Draft[]>(STORAGE_KEY) ?? [];
  }

  private draftsBeside(productId: number): Draft[] {
    return this.drafts.filter((draft) => draft.productId !== productId);
  }

  private store(drafts: Draft[]): void {
    this.gUserStorage.set(STORAGE_KEY, drafts.length > 0 ? drafts : undefined, { isBegun: true });
  }
}
