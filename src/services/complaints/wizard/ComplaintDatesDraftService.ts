/*
 * Holds a date answer twice, so that a modal can change it while the complaint's form stays as it
 * is. `setInitialData` fills both copies, changes go into the draft, and either `revertChanges`
 * takes them back or `persist` saves them and makes them the new original.
 */
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { deepCopy } from '@/framework/utils/objects/deepCopy';
import { isEqual } from '@/framework/utils/objects/isEqual';
import { isRecord } from '@/framework/utils/objects/records';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { ComplaintFieldsService } from '../ComplaintFieldsService';
import type { EDynamicFieldDateCodes } from '../fieldConstants';
import { Complaints } from '../identifiers';

/** A day that is being changed inside a modal: as it was, and as it will be once the customer confirms it. */
export class ComplaintDatesDraftService {
  @inject(Complaints.ComplaintFieldsService) readonly gComplaintFieldsService!: ComplaintFieldsService;

  @OfCustomer() @Reactive() private fState = { original: null as unknown, draft: null as unknown };

  get original(): unknown {
    return this.fState.original;
  }

  get draft(): unknown {
    return this.fState.draft;
  }

  setOriginal(value: unknown): void {
    // Copied, so that a later change to the caller's object doesn't reach the original.
    this.fState.original = deepCopy(value);
  }

  setDraft(value: unknown): void {
    this.fState.draft = deepCopy(value);
  }

  setInitialData(value: unknown): void {
    this.setOriginal(value);
    this.setDraft(value);
  }

  reset(): void {
    this.setInitialData(null);
  }

  revertChanges(): void {
    // Goes through the setter for the sake of its copy: with one shared object,
    // `setDraftDataByKey` would change the original too.
    this.setDraft(this.original);
  }

  commitChanges(): void {
    this.setOriginal(this.draft);
  }

  hasChanges(): boolean {
    return !isEqual(this.original, this.draft);
  }

  setDraftDataByKey(key: string, value: unknown): void {
    // Does nothing while the draft is null or a plain text.
    if (isRecord(this.draft)) this.draft[key] = value;
  }

  /** Makes the day the complaint's answer. False when it couldn't be saved; the draft stays then. */
  async persist(fieldCode: EDynamicFieldDateCodes): Promise<boolean> {
    const data = (this.draft as string | null) ?? '';
    // Saved first, then put into the form, then committed. After a failure the form and the
    // original are therefore unchanged. A null draft is sent as '', an empty answer.
    const isSaved = await this.gComplaintFieldsService.setFieldsByValues([{ fieldCode, data }]);
    if (!isSaved) return false;
    this.gComplaintFieldsService.setFormFieldValue(fieldCode, data);
    this.commitChanges();
    return true;
  }
}
