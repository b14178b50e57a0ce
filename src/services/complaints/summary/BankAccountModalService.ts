import { FirstShowVisibility } from '@/framework/events/FirstShowVisibility';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { ComplaintFieldsService } from '../ComplaintFieldsService';
import { ComplaintResetStateEvent } from '../events';
import { DynamicFieldCodes } from '../fieldConstants';
import { Complaints } from '../identifiers';

const { BANK_ACCOUNT_NUMBER, BANK_ACCOUNT_NUMBER_NOT_EXISTS } = DynamicFieldCodes;

/** The account for a refund, or the word that there is none: one answer in two fields. */
export class BankAccountModalService {
  @inject(Complaints.ComplaintFieldsService) readonly gComplaintFieldsService!: ComplaintFieldsService;

  readonly visibilityState = FirstShowVisibility.immediate();

  @OfCustomer() @Reactive() private fState = { isSaving: false, isUncertain: false, former: { number: '', none: '' } };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get hasDataChanged(): boolean {
    const { number, none } = this.answers;
    return number !== this.fState.former.number || none !== this.fState.former.none;
  }

  @OnEvent(ComplaintResetStateEvent)
  onComplaintResetState(): void {
    this.fState.isUncertain = false;
  }

  show(): void {
    this.fState.former = this.answers;
    this.visibilityState.show();
  }

  hide(): void {
    this.visibilityState.hide();
  }

  /** Both fields each time, or the complaint would go on saying what was true before. */
  async saveData(): Promise<boolean> {
    const { number, none } = this.answers;
    this.fState.isSaving = true;
    const isSaved = await this.gComplaintFieldsService.setFieldsByValues([
      { fieldCode: BANK_ACCOUNT_NUMBER, data: none ? '' : number },
      { fieldCode: BANK_ACCOUNT_NUMBER_NOT_EXISTS, data: none },
    ]);
    Object.assign(this.fState, { isSaving: false, isUncertain: !isSaved });
    return isSaved;
  }

  /** What couldn't be saved may have arrived all the same: what is shown is sent again, so that it holds. */
  settle(): Promise<boolean> {
    return this.fState.isUncertain ? this.saveData() : Promise.resolve(true);
  }

  restoreData(): void {
    const { number, none } = this.fState.former;
    this.gComplaintFieldsService.setFormFieldValue(BANK_ACCOUNT_NUMBER, number);
    this.gComplaintFieldsService.setFormFieldValue(BANK_ACCOUNT_NUMBER_NOT_EXISTS, none);
  }

  private get answers(): { number: string; none: string } {
    return {
      number: this.gComplaintFieldsService.getFieldValueAsString(BANK_ACCOUNT_NUMBER),
      none: this.gComplaintFieldsService.getFieldValueAsString(BANK_ACCOUNT_NUMBER_NOT_EXISTS),
    };
  }
}
