import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import {
  ComplaintHarvesterEvents,
  ComplaintHarvesterLocations,
} from '@/services/analytics/harvester/complaintHarvesterEvents';
import type { HarvesterService } from '@/services/analytics/harvester/HarvesterService';
import { Analytics } from '@/services/analytics/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import type { ComplaintNewAddressService } from '../addresses/ComplaintNewAddressService';
import type { ComplaintFieldsService } from '../ComplaintFieldsService';
import type { ComplaintService } from '../ComplaintService';
import { Complaints } from '../identifiers';
import { STEP_VIEWS } from '../contract/stepViews';
import type { BankAccountModalService } from './BankAccountModalService';
import type { NewComplaintTransportsService } from '../transports/NewComplaintTransportsService';
import type { TransportChoiceService } from '../transports/TransportChoiceService';
import { transportRow } from '../transports/transportTable';
import type { ComplaintDatesService } from '../wizard/ComplaintDatesService';
import type { DescriptionModalService } from './DescriptionModalService';

/** Files the complaint that the summary shows. */
export class ComplaintSummaryStepService {
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;
  @inject(Complaints.BankAccountModalService) readonly gBankAccountModalService!: BankAccountModalService;
  @inject(Complaints.ComplaintDatesService) readonly gComplaintDatesService!: ComplaintDatesService;
  @inject(Complaints.ComplaintFieldsService) readonly gComplaintFieldsService!: ComplaintFieldsService;
  @inject(Complaints.ComplaintNewAddressService) readonly gComplaintNewAddressService!: ComplaintNewAddressService;
  @inject(Complaints.ComplaintService) readonly gComplaintService!: ComplaintService;
  @inject(Complaints.DescriptionModalService) readonly gDescriptionModalService!: DescriptionModalService;
  @inject(Complaints.NewComplaintTransportsService)
  readonly gComplaintTransportsService!: NewComplaintTransportsService;
  @inject(Complaints.TransportChoiceService) readonly gTransportChoiceService!: TransportChoiceService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  /** "unknown" after a lost answer: the complaint may have arrived. */
  @OfCustomer() @Reactive() private fState = { failure: null as 'dayPassed' | 'refused' | 'unknown' | null };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** On which the product is fetched; empty for a way that needs none. */
  get chosenDay(): string {
    return this.dateField ? this.gComplaintFieldsService.getFieldValueAsString(this.dateField) : '';
  }

  forgetFailure(): void {
    this.fState.failure = null;
  }

  /** Never fails: `state.failure` tells. */
  async processSummaryStep(): Promise<void> {
    const mayBeFiled = this.fState.failure === 'unknown';
    this.forgetFailure();
    // A complaint that has arrived takes no more answers, and is named when it is sent again.
    if (!(await this.settle()) && !mayBeFiled) {
      this.fState.failure = 'refused';
      return;
    }
    if (!mayBeFiled && (await this.hasDayPassed())) {
      this.fState.failure = 'dayPassed';
      return;
    }
    await this.gComplaintService.saveComplaint();
    const { isError, isAnswerLost, complaintInfo } = this.gComplaintService.state;
    this.gHarvesterService.sendEvent({
      eventType: ComplaintHarvesterEvents.COMPLAINT_SUMMARY_STEP_SUBMIT,
      location: ComplaintHarvesterLocations.COMPLAINT_SUMMARY_PAGE,
      data: { success: !isError },
    });
    if (isError) this.fState.failure = isAnswerLost ? 'unknown' : 'refused';
    else await this.showFiled(complaintInfo.hash);
  }

  /** What is filed is what the summary shows, also after changes that failed and were dropped. */
  private async settle(): Promise<boolean> {
    const parts = [
      this.gDescriptionModalService,
      this.gBankAccountModalService,
      this.gTransportChoiceService,
      this.gComplaintNewAddressService,
    ];
    const areSettled = [];
    for (const part of parts) areSettled.push(await part.settle());
    return !areSettled.includes(false);
  }

  /** Whoever finishes the complaint days later may have chosen one that nobody can come on any more. */
  private async hasDayPassed(): Promise<boolean> {
    const { chosenDay, dateField } = this;
    return dateField && chosenDay ? !(await this.gComplaintDatesService.isStillOffered(dateField, chosenDay)) : false;
  }

  private get dateField() {
    return transportRow(this.gComplaintTransportsService.selectedTransportCode).dateField;
  }

  /** There is no way back to the steps. */
  private async showFiled(hash: string): Promise<void> {
    const stack = this.gMainTabsService.getViewStackForTab(TabNames.TAB_ACCOUNT)!;
    await Promise.all([
      stack.push(ViewName.COMPLAINT_THANK_YOU_PAGE, { hash }),
      stack.removeBelow(({ viewName }) => STEP_VIEWS.includes(viewName)),
    ]);
  }
}
