/*
 * Ties together the parts of a complaint, which lie in several services, on the platform and in
 * the kept copy. While the customer answers, watchers and navigation events write that copy;
 * `reopen` goes the other way and fills the services from it, with a new draft on the platform
 * where the former one is refused. After a change of product, `startOver` empties the services and
 * marks the platform's part as stale, and `untilClean` has to be awaited before anything new is
 * said. `fIsReopening` and the token keep these paths out of each other's way.
 */
import { watch } from 'vue';
import { isRefusal } from '@/api/ApiError';
import { OnEvent } from '@/framework/events/OnEvent';
import { OnInit } from '@/framework/events/OnInit';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { ViewStackNavigatedEvent } from '@/framework/navigation/events';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Requests } from '@/framework/utils/requests/Requests';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { ComplaintAddressCategory } from '../addresses/addressConstants';
import type { ComplaintNewAddressService } from '../addresses/ComplaintNewAddressService';
import type { ComplaintAttachmentsRepository } from '../ComplaintAttachmentsRepository';
import type { ComplaintAttachmentsService } from '../ComplaintAttachmentsService';
import type { ComplaintFieldsRepository } from '../ComplaintFieldsRepository';
import type { ComplaintFieldsService } from '../ComplaintFieldsService';
import type { ComplaintUtilsService } from '../ComplaintUtilsService';
import { ComplaintResetStateEvent } from '../events';
import { DynamicFieldCodes } from '../fieldConstants';
import { Complaints } from '../identifiers';
import type { ComplaintOrderNumberService } from '../start/ComplaintOrderNumberService';
import { STEP_VIEWS } from '../contract/stepViews';
import type { ComplaintSummaryStepService } from '../summary/ComplaintSummaryStepService';
import type { ComplaintTransportsRepository } from '../transports/ComplaintTransportsRepository';
import type { NewComplaintTransportsService } from '../transports/NewComplaintTransportsService';
import type { TransportChoiceService } from '../transports/TransportChoiceService';
import type { UnfinishedComplaint, UnfinishedComplaintService } from '../UnfinishedComplaintService';
import type { ComplaintCanNotFetchOrSaveToBackendAlertService } from './ComplaintCanNotFetchOrSaveToBackendAlertService';
import type { ComplaintProductsRepository } from './ComplaintProductsRepository';
import type { ComplaintProductsService } from './ComplaintProductsService';

const { CLIENT } = ComplaintAddressCategory;
const { BANK_ACCOUNT_NUMBER, COMPLAINT_AREA } = DynamicFieldCodes;
/** Those in which something is answered. */
const [FIRST_VIEW, ...ANSWERING_VIEWS] = STEP_VIEWS;
const TIME_TO_READ = 10_000;

/** The complaint being written as a whole: the platform has a part of it, and so has each of the services. */
export class ComplaintDraftService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Complaints.ComplaintAttachmentsRepository)
  readonly gComplaintAttachmentsRepository!: ComplaintAttachmentsRepository;
  @inject(Complaints.ComplaintAttachmentsService) readonly gComplaintAttachmentsService!: ComplaintAttachmentsService;
  @inject(Complaints.ComplaintCanNotFetchOrSaveToBackendAlertService)
  readonly gCanNotFetchOrSaveToBackendAlertService!: ComplaintCanNotFetchOrSaveToBackendAlertService;
  @inject(Complaints.ComplaintFieldsRepository) readonly gComplaintFieldsRepository!: ComplaintFieldsRepository;
  @inject(Complaints.ComplaintFieldsService) readonly gComplaintFieldsService!: ComplaintFieldsService;
  @inject(Complaints.ComplaintNewAddressService) readonly gComplaintNewAddressService!: ComplaintNewAddressService;
  @inject(Complaints.ComplaintOrderNumberService) readonly gComplaintOrderNumberService!: ComplaintOrderNumberService;
  @inject(Complaints.ComplaintProductsRepository) readonly gComplaintProductsRepository!: ComplaintProductsRepository;
  @inject(Complaints.ComplaintProductsService) readonly gComplaintProductsService!: ComplaintProductsService;
  @inject(Complaints.ComplaintSummaryStepService) readonly gComplaintSummaryStepService!: ComplaintSummaryStepService;
  @inject(Complaints.ComplaintTransportsRepository)
  readonly gComplaintTransportsRepository!: ComplaintTransportsRepository;
  @inject(Complaints.ComplaintUtilsService) readonly gComplaintUtilsService!: ComplaintUtilsService;
  @inject(Complaints.NewComplaintTransportsService)
  readonly gComplaintTransportsService!: NewComplaintTransportsService;
  @inject(Complaints.TransportChoiceService) readonly gTransportChoiceService!: TransportChoiceService;
  @inject(Complaints.UnfinishedComplaintService) readonly gUnfinishedComplaintService!: UnfinishedComplaintService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  private readonly fRequests = new Requests(this);
  /**
   * While this is set, `keep` writes nothing and `recover` doesn't start, as the services are only
   * partly filled.
   */
  private fIsReopening = false;
  /** The platform still has answers about what the customer doesn't complain about any more. */
  private fIsStale = false;
  /**
   * The cleaning under way, shared by whoever waits for it.
   */
  private fCleaning: Promise<boolean> | null = null;

  @OnInit()
  watchAnswers(): void {
    const { gComplaintFieldsService: fields, gComplaintNewAddressService: addresses } = this;
    const answers = () => [fields.state.form, addresses.form[CLIENT], addresses.state.typed];
    // Deep, because answers change inside these objects. The getter reads them anew each time, so
    // an object that was replaced is followed too.
    watch(answers, () => this.keep(), { deep: true });
    const hasFailed = () =>
      this.gCanNotFetchOrSaveToBackendAlertService.isAlertVisible ||
      this.gComplaintSummaryStepService.state.failure === 'refused';
    // Runs when the condition turns true, not again while the alert stays visible.
    watch(hasFailed, (isSo) => isSo && void this.recover());
  }

  @OnEvent(ViewStackNavigatedEvent)
  keep(): void {
    const { form } = this.gComplaintFieldsService.state;
    const open = this.gMainTabsService.getViewStackForTab(TabNames.TAB_ACCOUNT)?.viewsParams ?? [];
    // The topmost answering step counts even if another view lies above it.
    const step = open.filter(({ viewName }) => ANSWERING_VIEWS.includes(viewName)).at(-1)?.viewName;
    // An empty form means that nothing is loaded or that the state was just cleared. Keeping it
    // would overwrite the stored answers with nothing.
    if (this.fIsReopening || !step || Object.keys(form).length === 0) return;
    // The account number is taken out here, so it never gets into the kept copy. After reopening,
    // it can only come from the platform.
    const { [BANK_ACCOUNT_NUMBER]: _secret, ...answers } = form;
    const { selectedProduct } = this.gComplaintProductsService.state;
    const { state, form: addresses } = this.gComplaintNewAddressService;
    this.gUnfinishedComplaintService.keep({
      purchase: this.gComplaintOrderNumberService.state.purchase,
      step,
      product: selectedProduct && { orderItemId: selectedProduct.orderItemId, name: selectedProduct.name },
      answers,
      address: state.wasDataFetched ? addresses[CLIENT] : undefined,
      typed: state.typed,
    });
  }

  @OnEvent(ComplaintResetStateEvent)
  onComplaintResetState(): void {
    // After a reset there is no former product left whose answers would have to be removed.
    this.fIsStale = false;
  }

  /** Another product is another complaint: nothing that was said of this one stays, whoever has it. */
  startOver(): void {
    this.gUnfinishedComplaintService.forget();
    this.gComplaintAttachmentsService.clearAttachment();
    this.gComplaintFieldsService.clearState();
    this.gComplaintNewAddressService.resetState();
    this.gComplaintTransportsService.resetState();
    // Has to be set before the call below, which would otherwise find nothing to clean. That call
    // isn't awaited: if it fails, the complaint stays stale and the next `untilClean` tries again.
    this.fIsStale = true;
    void this.untilClean();
  }

  /** Before anything new is said. False when the platform can't be told to forget. */
  untilClean(): Promise<boolean> {
    if (!this.fIsStale) return Promise.resolve(true);
    // Callers that come during a cleaning get the same promise. It is dropped at the end, whatever
    // the result, so that a failed cleaning can be repeated.
    this.fCleaning ??= this.clean().finally(() => (this.fCleaning = null));
    return this.fCleaning;
  }

  /**
   * Names the unfinished complaint as the one that the requests are about, or begins it again with its answers where the
   * platform hasn't kept it. Fails when nobody can tell; `state.isError` of the other says that it is refused.
   */
  async reopen(numbers: ComplaintOrderNumberService): Promise<string> {
    const complaint = this.gUnfinishedComplaintService.complaint;
    if (!complaint) throw new Error('There is no unfinished complaint');
    this.fIsReopening = true;
    try {
      // The `await` matters: without it `finally` would lift the flag while the work is still
      // going on.
      return await this.bringBack(complaint, numbers);
    } finally {
      this.fIsReopening = false;
    }
  }

  /**
   * Returns the view to go on with. A kept draft leads to the step where the customer was. One
   * begun again leads at most to the description step: a step at index 2 or later of the answering
   * views is set back to it, while those at 0 and 1 stay.
   */
  private async bringBack(complaint: UnfinishedComplaint, numbers: ComplaintOrderNumberService): Promise<string> {
    // Comes before the check, because the requests are about the complaint whose token is taken up
    // here.
    this.gUnfinishedComplaintService.takeUp(complaint);
    numbers.takeUp(complaint.purchase);
    if (await this.isKept()) {
      await this.load(complaint);
      return complaint.step;
    }
    const { number, email, total = 0 } = complaint.purchase;
    // A purchase without an email is named by its number and sum, any other by number and email.
    if (email === undefined) await numbers.setOrderNumberByNumberAndSum(number, total, false);
    else await numbers.setOnlineOrderNumberByNumberAndEmail(number, email);
    // A refused purchase is found out first, so no answers are sent for it.
    if (numbers.state.isError || !(await this.answerAgain(complaint))) return FIRST_VIEW;
    await this.load(complaint);
    const message = this.gTranslationService.translate('Complaints.unfinished.begunAgain');
    this.gSnackbarService.info({ message, timeout: TIME_TO_READ });
    // Its photos are gone, and whoever only sees the later steps would send it without them.
    return ANSWERING_VIEWS.indexOf(complaint.step) > 1 ? ViewName.COMPLAINT_DESCRIPTION_STEP : complaint.step;
  }

  /** Whether the platform still has what the requests are about. Fails when it can't be asked. */
  private async isKept(): Promise<boolean> {
    try {
      // Only asked to see whether it succeeds; the answers themselves are dropped. A refusal means
      // that the draft is gone, while any other failure is passed on, since the draft may still
      // exist.
      await this.gComplaintFieldsRepository.loadFieldsData();
      return true;
    } catch (error) {
      if (isRefusal(error)) return false;
      throw error;
    }
  }

  /** False when it can't be about that any more: the first step says why. */
  private async answerAgain({ product, answers }: UnfinishedComplaint): Promise<boolean> {
    try {
      if (product) await this.gComplaintProductsRepository.saveSelectedComplaintProduct(product.orderItemId);
      // Empty answers are left out: of a filled description and an empty reason only the
      // description is sent.
      const given = Object.entries(answers).flatMap(([fieldCode, data]) => (data?.length ? { fieldCode, data } : []));
      await this.gComplaintFieldsRepository.setFieldsData(given);
      return true;
    } catch (error) {
      if (isRefusal(error)) return false;
      throw error;
    }
  }

  /** What the steps before the last one would have loaded, and what was only typed. */
  private async load({ answers, address, typed }: UnfinishedComplaint): Promise<void> {
    const { gComplaintFieldsService: fields, gComplaintNewAddressService: addresses } = this;
    const { gComplaintProductsService: products, gComplaintTransportsService: transports } = this;
    const areLoaded = await Promise.all([
      fields.fieldConfigs(),
      fields.loadFieldsData(),
      products.loadComplaintProducts(),
      products.loadSelectedComplaintProduct(),
      ...(address ? [addresses.loadData(), transports.loadTransports()] : []),
    ]);
    // One failed load fails the whole, so that the customer isn't led into steps that are half
    // filled.
    if (areLoaded.includes(false)) throw new Error('Cannot load the unfinished complaint');
    // The kept answers lie over the loaded ones, so a text that was typed but never saved wins.
    // Fields missing from the kept copy, such as the account number, keep the platform's value.
    fields.setFormValue({ ...fields.state.form, ...answers });
    if (!address) return;
    // Set after the address data was loaded, so that the kept address has the last word.
    addresses.setFieldValues(CLIENT, address);
    Object.assign(addresses.state.typed, typed);
    if (addresses.state.isTransportAddressFetched) this.gTransportChoiceService.confirm();
  }

  private async clean(): Promise<boolean> {
    // Remembered at the start, to notice when the customer has moved on to another complaint in
    // the meantime.
    const { token } = this.gUnfinishedComplaintService;
    // What is asked later would be about the next complaint.
    const isOver = () => this.gUnfinishedComplaintService.token !== token;
    const isClean = await this.fRequests.write('clean', async () => {
      await Promise.all([
        this.gComplaintProductsService.deleteSelectedComplaintProduct(),
        this.gComplaintTransportsRepository.removeTransport(),
        this.gComplaintAttachmentsRepository.setAttachments([], () => !isOver()),
      ]);
      // The deletion reports its failure in the state and not by throwing, so it is turned into an
      // error here to make the cleaning fail.
      if (this.gComplaintProductsService.state.isError)
        throw new Error('The complaint is still about the former product');
      // Ends as a success: the former complaint is no longer the one in hand, and emptying answers
      // now would hit the new one.
      if (isOver()) return;
      const answers = await this.gComplaintFieldsRepository.loadFieldsData();
      // The area stays, as it isn't tied to the product. With an area, a description and an empty
      // reason, only the description is overwritten with ''.
      const given = answers.filter(({ fieldCode, data }) => fieldCode !== COMPLAINT_AREA && data.length > 0);
      // Checked again, because the token may have changed while the answers were loading.
      if (given.length === 0 || isOver()) return;
      await this.gComplaintFieldsRepository.setFieldsData(given.map(({ fieldCode }) => ({ fieldCode, data: '' })));
    });
    // After a failure the mark stays, so the next `untilClean` starts another cleaning.
    if (isClean) this.fIsStale = false;
    return isClean;
  }

  /** A step has failed. Where the platform has dropped the complaint, trying again would help nobody. */
  private async recover(): Promise<void> {
    const { complaint, token } = this.gUnfinishedComplaintService;
    // The failure only concerns the kept complaint if the requests are about that one, hence the
    // comparison of tokens.
    if (this.fIsReopening || !complaint || complaint.token !== token) return;
    // If the platform can't be asked, the draft counts as kept, and the customer stays in the step
    // with its alert. Only a refusal leads to resuming.
    if (!(await this.isKept().catch(() => true))) await this.gComplaintUtilsService.resumeComplaint();
  }
}
