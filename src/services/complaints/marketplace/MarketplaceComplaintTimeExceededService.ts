/*
 * Runs the short complaint form for a marketplace order whose complaint time has passed. `show`
 * loads the order details and products before it makes the form visible, and `createComplaint`
 * then saves the answers, product, contact email and attachments before the complaint itself. The
 * form, its flags and the outcome share one reactive state. What was typed, and what is known of
 * failed attempts, stays there until a success or `clearFormState`, because a retry depends on it.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { ComplaintAttachmentsService } from '../ComplaintAttachmentsService';
import type { ComplaintFieldsService } from '../ComplaintFieldsService';
import type { ComplaintService } from '../ComplaintService';
import { Area } from '../constants';
import { AttachmentType, AvailableComplaintPaths, ClaimType, DynamicFieldCodes } from '../fieldConstants';
import { Complaints } from '../identifiers';
import type { ComplaintCategoriesData } from '../records';
import type { ComplaintCategoriesRepository } from '../wizard/ComplaintCategoriesRepository';
import type { ComplaintProductsService } from '../wizard/ComplaintProductsService';
import type { NewComplaintTransportsService } from '../transports/NewComplaintTransportsService';
import { MarketplaceComplaintTimeExceededOpenEvent } from './events';

interface LateForm {
  description: string;
  email: string;
  orderItemId: number | null;
}

/**
 * Returns a new object each time, since `updateFormField` writes straight into the form; a shared
 * constant would carry one complaint's text into the next.
 */
const emptyForm = (): LateForm => ({ description: '', email: '', orderItemId: null });

const atRest = () => ({
  isVisible: false,
  isAttachmentsFieldVisible: false,
  /** Null until a complaint was sent, and while one is. */
  isCreateComplaintSuccess: null as boolean | null,
  form: emptyForm(),
  isLoading: { orderDetails: false, createComplaint: false, onShow: false },
  isError: false,
  orderDetails: null as ComplaintCategoriesData | null,
  /** An answer was lost: the complaint may be filed. */
  mayHaveArrived: false,
  /** Photos went to the platform with an attempt that failed. */
  areAttachmentsSent: false,
  /** What the purchase was named by. */
  orderEmail: null as string | null,
});

/** A seller's order whose time for complaints is over has a short form, which files the complaint at once. */
export class MarketplaceComplaintTimeExceededService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Complaints.ComplaintAttachmentsService) readonly gComplaintAttachmentsService!: ComplaintAttachmentsService;
  @inject(Complaints.ComplaintCategoriesRepository)
  readonly gComplaintCategoriesRepository!: ComplaintCategoriesRepository;
  @inject(Complaints.ComplaintFieldsService) readonly gComplaintFieldsService!: ComplaintFieldsService;
  @inject(Complaints.ComplaintProductsService) readonly gComplaintProductsService!: ComplaintProductsService;
  @inject(Complaints.ComplaintService) readonly gComplaintService!: ComplaintService;
  @inject(Complaints.NewComplaintTransportsService)
  readonly gComplaintTransportsService!: NewComplaintTransportsService;

  readonly validationRules = { description: 'required|min:3|max:50000', email: 'required|email' };

  @OfCustomer() @Reactive() private fState = atRest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isVisible(): boolean {
    return this.fState.isVisible;
  }

  /**
   * Null and false both give false here, so a running attempt and a failed one show no success
   * message.
   */
  get isCreateMessageSuccessVisible(): boolean {
    return this.fState.isCreateComplaintSuccess === true;
  }

  /** The customer wants to attach something, and hasn't. */
  get isAttachmentsAlertVisible(): boolean {
    const { files, isFilesModified } = this.gComplaintAttachmentsService.state;
    return this.fState.isAttachmentsFieldVisible && files[AttachmentType.NORMAL].length === 0 && isFilesModified;
  }

  get isIncidentTimeExceeded(): boolean {
    return this.fState.orderDetails?.isIncidentTimeExceeded ?? false;
  }

  get isMarketplaceOrder(): boolean {
    return this.fState.orderDetails?.seller.is_marketplace ?? false;
  }

  /**
   * Only departures from the starting point count. An email equal to `orderEmail` is no change,
   * and neither is a product choice when there is just one product. Opening the attachments field
   * counts even before a file is added.
   */
  get isUserChangedDataOnDrawer(): boolean {
    const { form, isAttachmentsFieldVisible, orderEmail } = this.fState;
    const hasChosen = form.orderItemId !== null && !this.gComplaintProductsService.isOneProduct;
    return form.description !== '' || form.email !== (orderEmail ?? '') || hasChosen || isAttachmentsFieldVisible;
  }

  setOrderEmail(email: string | null): void {
    this.fState.orderEmail = email;
  }

  updateFormField<Name extends keyof LateForm>(name: Name, value: LateForm[Name]): void {
    this.fState.form[name] = value;
  }

  resetError(): void {
    this.fState.isError = false;
  }

  toggleVisibility(isVisible: boolean): void {
    this.fState.isVisible = isVisible;
  }

  toggleSuccessDrawerVisible(isVisible: boolean): void {
    this.fState.isCreateComplaintSuccess = isVisible;
  }

  toggleAttachmentsFieldVisible(isVisible: boolean): void {
    this.fState.isAttachmentsFieldVisible = isVisible;
  }

  /**
   * Also forgets the two facts about failed attempts, so the next complaint is not treated as a
   * retry. `orderEmail`, `orderDetails`, the visibility and the outcome stay, which lets
   * `createComplaint` call this just before it reports success.
   */
  clearFormState(): void {
    Object.assign(this.fState, {
      form: emptyForm(),
      isAttachmentsFieldVisible: false,
      mayHaveArrived: false,
      areAttachmentsSent: false,
    });
    this.gComplaintAttachmentsService.removeAllFiles();
  }

  /**
   * A failed request ends in false and `isError` instead of a rejection. Details from an earlier
   * load stay in the state then, so callers have to look at the result before they rely on the
   * getters that read `orderDetails`.
   */
  async loadOrderDetails(): Promise<boolean> {
    const { isLoading } = this.fState;
    isLoading.orderDetails = true;
    this.fState.isError = false;
    try {
      this.fState.orderDetails = await this.gComplaintCategoriesRepository.getCategoriesData();
      return true;
    } catch (error) {
      this.fState.isError = true;
      this.log('loadOrderDetails', 'Cannot fetch order details', error);
      return false;
    } finally {
      isLoading.orderDetails = false;
    }
  }

  /** True when the form has taken over; with `isError`, nobody can tell whether it has to. */
  async show(isWanted = () => true): Promise<boolean> {
    const { isLoading } = this.fState;
    isLoading.onShow = true;
    try {
      // The order matters: both getters read the details that the load has just stored. A failed
      // load returns false with `isError` set, whereas an order that is not from a marketplace, or
      // is still in time, returns false with `isError` unset.
      if (!(await this.loadOrderDetails()) || !this.isMarketplaceOrder || !this.isIncidentTimeExceeded) return false;
      if (!(await this.gComplaintProductsService.loadComplaintProducts())) throw new Error('There are no products');
      // Asked only after both loads, because the caller's wish may have changed while they ran.
      // Past this point the event is awaited before the form becomes visible; if the trigger
      // rejects, the form stays hidden and `isError` is set.
      if (!isWanted()) return false;
      await this.gEvents.trigger(MarketplaceComplaintTimeExceededOpenEvent);
      this.fState.isVisible = true;
      return true;
    } catch (error) {
      this.fState.isError = true;
      this.log('show', 'Cannot fetch importants', error);
      return false;
    } finally {
      isLoading.onShow = false;
    }
  }

  /** Fails with what went wrong; the form keeps what was typed. */
  async createComplaint(): Promise<void> {
    const { isLoading } = this.fState;
    isLoading.createComplaint = true;
    // Null takes away the previous outcome, so a retry after a failure does not show the old
    // result while it runs.
    Object.assign(this.fState, { isError: false, isCreateComplaintSuccess: null });
    try {
      await this.sendComplaint();
      // Reached only when `sendComplaint` has not thrown. Clearing any earlier would lose the
      // text, and `mayHaveArrived` with it, on a failed attempt.
      this.clearFormState();
      this.fState.isCreateComplaintSuccess = true;
    } catch (cause) {
      this.fState.isCreateComplaintSuccess = false;
      this.log('createComplaint', 'Cannot create complaint', cause);
      const message = `MarketplaceComplaintTimeExceededService:createComplaint: Cannot create complaint: ${String(cause)}`;
      // The caller gets an error that names the method and keeps the original as its `cause`;
      // `finally` still resets the loading flag.
      throw new Error(message, { cause });
    } finally {
      isLoading.createComplaint = false;
    }
  }

  saveComplaintTransportContactEmail(email: string): Promise<boolean> {
    // The form asks for an email alone, so the other contact fields go out as empty strings.
    const unknown = { firstName: '', lastName: '', phonePrefix: '', phoneNumber: '' };
    return this.gComplaintTransportsService.saveContactDetails({ ...unknown, email });
  }

  /**
   * Saves the fields first, since their result decides whether the rest may still be changed. If
   * they are refused, the attempt goes on only when an earlier answer was lost; otherwise it stops
   * before the complaint is filed.
   */
  private async sendComplaint(): Promise<void> {
    const { form } = this.fState;
    const answers = {
      [DynamicFieldCodes.DESCRIPTION]: form.description,
      [DynamicFieldCodes.SELECTED_PATH]: AvailableComplaintPaths.MARKETPLACE_INCIDENT_TIME_EXCEEDED,
      [DynamicFieldCodes.COMPLAINT_AREA]: Area.PRODUCT,
      [DynamicFieldCodes.CLAIM_TYPE]: ClaimType.MARKETPLACE_REPORT,
    };
    // The values go in before `setFields`, which is handed only the field codes.
    this.gComplaintFieldsService.setFormValue(answers);
    const isOpen = await this.gComplaintFieldsService.setFields(Object.keys(answers));
    // A complaint that has arrived takes no more answers. Asked to file it once more, the platform tells which it is.
    if (isOpen) await this.saveRest();
    else if (!this.fState.mayHaveArrived) this.refuse('fields');
    await this.gComplaintService.saveComplaint();
    const { isError, isAnswerLost } = this.gComplaintService.state;
    // Recorded before the throw below. On the next attempt this lets a refusal of the fields pass,
    // and filing is tried again instead of ending at "can not set fields".
    if (isAnswerLost) this.fState.mayHaveArrived = true;
    if (isError) throw new Error('The complaint could not be saved');
  }

  private async saveRest(): Promise<void> {
    const { form, isAttachmentsFieldVisible, areAttachmentsSent } = this.fState;
    await this.step('product', () => this.gComplaintProductsService.saveSelectedComplaintProduct(form.orderItemId!));
    await this.step('contact details', () => this.saveComplaintTransportContactEmail(form.email));
    // Three cases: an open field sends its files, a closed one after an earlier sending goes on to
    // replace them with none, and a closed one with nothing sent before skips the attachments.
    if (!isAttachmentsFieldVisible && !areAttachmentsSent) return;
    // Set before the request, because a request that fails may still have delivered photos. A
    // later attempt with the field closed then knows that it has to withdraw them.
    this.fState.areAttachmentsSent = true;
    const { files } = this.gComplaintAttachmentsService.state;
    // The customer has thought better of sending them. They stay listed.
    if (!isAttachmentsFieldVisible) this.gComplaintAttachmentsService.removeAllFiles();
    const areAttached = await this.gComplaintAttachmentsService.setAttachments(false);
    // Puts the list back before a refusal can throw, so the customer's files are still listed
    // after a failed attempt.
    this.gComplaintAttachmentsService.setFiles(files);
    if (!areAttached) this.refuse('attachments');
  }

  /**
   * Turns a false result into an error that names the step, which keeps the later steps from
   * running. A rejection from `save` passes through as it is.
   */
  private async step(name: string, save: () => Promise<boolean>): Promise<void> {
    if (!(await save())) this.refuse(name);
  }

  private refuse(name: string): never {
    throw new Error(`MarketplaceComplaintTimeExceededService: createComplaint, can not set ${name}`);
  }

  private log(method: string, message: string, error: unknown): void {
    this.gLogger.error(`MarketplaceComplaintTimeExceededService:${method}`, message, error);
  }
}
