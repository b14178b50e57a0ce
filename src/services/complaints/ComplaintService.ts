import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import { isNotDone } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import {
  ComplaintHarvesterEvents,
  ComplaintHarvesterLocations,
} from '@/services/analytics/harvester/complaintHarvesterEvents';
import type { HarvesterService } from '@/services/analytics/harvester/HarvesterService';
import { Analytics } from '@/services/analytics/identifiers';
import { Common } from '@/services/common/identifiers';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import type { ComplaintFieldsService } from './ComplaintFieldsService';
import type { ComplaintRepository, FiledComplaint } from './ComplaintRepository';
import { Area } from './constants';
import { AvailableComplaintPaths, DynamicFieldCodes, ExpectedSolutions } from './fieldConstants';
import { Complaints } from './identifiers';
import type { UnfinishedComplaintService } from './UnfinishedComplaintService';

/** Query parameters that switch the shorter forms on, and the cookies that remember them. */
export const SIMPLIFIED_COOKIES = {
  simplifiedProduct: 'simplified_product',
  simplifiedDelivery: 'simplified_delivery',
  simplifiedService: 'simplified_service',
} as const;

const atRest = () => ({
  isLoading: false,
  /** The last save, or discard, has failed. */
  isError: false,
  /** Nobody knows whether the complaint has arrived. */
  isAnswerLost: false,
  /** What the last draft has become. */
  complaintInfo: { hash: '', number: '' } as FiledComplaint,
  wasComplaintDataStepClickedToProceed: false,
  isCancelModalVisible: false,
});

/** The complaint being written as a whole: files it, or throws it away. */
export class ComplaintService {
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Complaints.ComplaintFieldsService) readonly gComplaintFieldsService!: ComplaintFieldsService;
  @inject(Complaints.ComplaintRepository) readonly gComplaintRepository!: ComplaintRepository;
  @inject(Complaints.UnfinishedComplaintService) readonly gUnfinishedComplaintService!: UnfinishedComplaintService;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;

  @OfCustomer() @Reactive() private fState = atRest();

  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isSimplifiedPath(): boolean {
    return this.hasAnswer(DynamicFieldCodes.SELECTED_PATH, AvailableComplaintPaths.SIMPLIFIED_COMPLAINT);
  }

  get isOnlineComplaintInStorePath(): boolean {
    const { ONLINE_COMPLAINT_IN_STORE } = AvailableComplaintPaths;
    return this.isComplaintQr || this.hasAnswer(DynamicFieldCodes.SELECTED_PATH, ONLINE_COMPLAINT_IN_STORE);
  }

  get isProductArea(): boolean {
    return this.hasAnswer(DynamicFieldCodes.COMPLAINT_AREA, Area.PRODUCT);
  }

  get isServiceArea(): boolean {
    return this.hasAnswer(DynamicFieldCodes.COMPLAINT_AREA, Area.SERVICE);
  }

  get isProductReplacementSolution(): boolean {
    return this.hasAnswer(DynamicFieldCodes.EXPECTED_SOLUTION, ExpectedSolutions.PRODUCT_REPLACEMENT);
  }

  get isProductMoneybackSolution(): boolean {
    return this.hasAnswer(DynamicFieldCodes.EXPECTED_SOLUTION, ExpectedSolutions.PRODUCT_MONEYBACK);
  }

  get isSimplifiedDeliveryEnabled(): boolean {
    return this.isOn(ControlPanelKeys.REFUND_COMPLAINT_SIMPLIFIED_FORM_TRANSPORT_ENABLED);
  }

  get isSimplifiedServiceEnabled(): boolean {
    return this.isOn(ControlPanelKeys.REFUND_COMPLAINT_SIMPLIFIED_FORM_SERVICE_ENABLED);
  }

  /** The address came from a code that was scanned in a store. */
  get isComplaintQr(): boolean {
    return Boolean(this.query.isComplaintQr);
  }

  get isComplaintInternalQr(): boolean {
    return Boolean(this.query.internaltest);
  }

  /** Files the draft. Never fails: `isError` tells, and `complaintInfo` what it has become. */
  async saveComplaint(): Promise<void> {
    Object.assign(this.fState, { isError: false, isAnswerLost: false });
    const { token } = this.gUnfinishedComplaintService;
    await this.fRequests.write('ComplaintService:saveComplaint', () => this.gComplaintRepository.saveComplaint(), {
      message: 'Cannot save complaint.',
      level: 'error',
      take: (filed) => {
        this.fState.complaintInfo = filed;
        this.gUnfinishedComplaintService.forgetFiled(token);
      },
      onError: (error) => {
        Object.assign(this.fState, { isError: true, isAnswerLost: !isNotDone(error) });
      },
    });
  }

  /** Throws the draft away, as far as the platform can be reached. */
  async clearStorage(): Promise<void> {
    this.gUnfinishedComplaintService.forget();
    await this.fRequests.write('ComplaintService:clearStorage', () => this.gComplaintRepository.clearStorage(), {
      message: 'Cannot clear storage.',
      onError: () => (this.fState.isError = true),
    });
  }

  sendHarvesterEvent(error?: unknown): void {
    this.gHarvesterService.sendEvent({
      eventType: ComplaintHarvesterEvents.COMPLAINT_DATA_STEP_SUBMIT,
      location: ComplaintHarvesterLocations.COMPLAINT_STEP_BUTTON,
      data: { success: !error, error },
    });
  }

  toggleCancelModal(isVisible: boolean): void {
    this.fState.isCancelModalVisible = isVisible;
  }

  setWasComplaintDataStepClickedToProceed(): void {
    this.fState.wasComplaintDataStepClickedToProceed = true;
  }

  /** Remembers for a day which of the shorter forms the address asks for. */
  setComplaintCookies(): void {
    for (const [parameter, cookie] of Object.entries(SIMPLIFIED_COOKIES)) {
      const value = this.query[parameter];
      if (value) this.gCookieStorage.set(cookie, value, value === '1' ? 1 : -1);
    }
  }

  private get query(): Record<string, string | undefined> {
    return this.gRouter.currentRoute.query;
  }

  private hasAnswer(code: string, answer: string): boolean {
    return this.gComplaintFieldsService.isFieldEqualToValue(code, answer);
  }

  private isOn(key: string): boolean {
    return this.gControlPanelService.getValueSync(key) === '1';
  }
}
