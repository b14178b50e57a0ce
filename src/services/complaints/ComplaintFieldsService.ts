/*
 * Holds the questions of a complaint, the answers in the form, and the answers as the platform
 * last told them. Comparing the two sets of answers shows what the customer has typed since, which
 * a load must not overwrite. Requests go through `load` or `write`, which report a failure in
 * `isError` and by answering false. Those that can change the questions run in a group of their
 * own and show as busy rather than loading. The validation rules and their messages are worked out
 * from the current form and the attachments.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { MessageParams } from '@/framework/translation/formatMessage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { deepCopy } from '@/framework/utils/objects/deepCopy';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { ComplaintAttachmentsService } from './ComplaintAttachmentsService';
import type { ComplaintFieldsRepository } from './ComplaintFieldsRepository';
import { ComplaintResetStateEvent } from './events';
import { AttachmentType, AvailableComplaintPaths, DynamicFieldCodes } from './fieldConstants';
import { Complaints } from './identifiers';
import type { ComplaintFieldConfig, ComplaintFieldValue, FieldData } from './records';

/**
 * A code without an entry hasn't been answered; `getFieldValueAsString` reads it as empty text.
 */
type Form = Record<string, FieldData | undefined>;

const {
  AGREE_TO_REPAIR,
  AGREE_TO_REPLACEMENT,
  BANK_ACCOUNT_NUMBER,
  BANK_ACCOUNT_NUMBER_NOT_EXISTS,
  CLAIM_TYPE,
  DESCRIPTION,
  DIGITAL_PRODUCT_ISSUE,
  EXPECTED_SOLUTION,
  FAULT_DATE,
  PREFERRED_ONSITE_REPAIR_DATE,
  PREFERRED_PICKUP_DATE,
  SELECTED_PATH,
  SERIAL_NUMBER,
  SERIAL_NUMBER_NOT_EXISTS,
} = DynamicFieldCodes;

/**
 * `rules` marks these as required whether or not they are being asked at the moment.
 */
const REQUIRED_FIELDS = [
  CLAIM_TYPE,
  EXPECTED_SOLUTION,
  AGREE_TO_REPAIR,
  AGREE_TO_REPLACEMENT,
  DIGITAL_PRODUCT_ISSUE,
  FAULT_DATE,
  PREFERRED_PICKUP_DATE,
  PREFERRED_ONSITE_REPAIR_DATE,
];

/** Saved with their step: whoever goes back from it has them in the form alone. */
const KEPT_FIELDS: string[] = [
  DESCRIPTION,
  DIGITAL_PRODUCT_ISSUE,
  FAULT_DATE,
  SERIAL_NUMBER,
  BANK_ACCOUNT_NUMBER,
  BANK_ACCOUNT_NUMBER_NOT_EXISTS,
];

const atRest = () => ({
  fields: [] as ComplaintFieldConfig[],
  /** The answers, by field code. */
  form: {} as Form,
  /** As the platform last told them. */
  savedForm: {} as Form,
  /** What was asked for by itself. */
  fieldsData: {} as Record<string, ComplaintFieldValue | undefined>,
  isLoading: false,
  isBusy: false,
  isError: false,
  isFieldLoading: {} as Record<string, boolean>,
  isDescriptionOptional: false,
  hasNoSerialNumber: false,
});

/** The questions of the complaint being written, and the customer's answers. */
export class ComplaintFieldsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  /**
   * The two services inject each other, so each file imports the other's class as a type alone.
   */
  @inject(Complaints.ComplaintAttachmentsService) readonly gComplaintAttachmentsService!: ComplaintAttachmentsService;
  @inject(Complaints.ComplaintFieldsRepository) readonly gComplaintFieldsRepository!: ComplaintFieldsRepository;

  readonly descriptionMinLength = 3;
  readonly descriptionMaxLength = 50_000;

  @OfCustomer() @Reactive() private fState = atRest();

  /**
   * Keeps `isLoading` in step with the requests of this group; the next one does so for `isBusy`.
   */
  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));
  /** Those after which other questions are asked. */
  private readonly fBusyRequests = new Requests(this, ({ isLoading }) => (this.fState.isBusy = isLoading));
  /**
   * Names of loads whose last attempt failed. `load` takes its answer from here, and
   * `ensureFieldConfigs` decides by it whether to ask again.
   */
  private readonly fFailedLoads = new Set<string>();

  get state(): typeof this.fState {
    return this.fState;
  }

  /**
   * Busy wins: while questions are being fetched this is false, even if an ordinary request runs
   * too.
   */
  get isLoading(): boolean {
    return this.fState.isLoading && !this.fState.isBusy;
  }

  get isError(): boolean {
    return this.fState.isError;
  }

  get isMarketplaceOrderItem(): boolean {
    return this.isFieldEqualToValue(DynamicFieldCodes.ORDER_ITEM_SOURCE, 'marketplace');
  }

  /** What explains the kinds of claims. */
  get claimTypeField(): ComplaintFieldConfig | null {
    return this.getFieldByCode(DynamicFieldCodes.CLAIM_TYPE_INFO);
  }

  get complaintReasonLabel(): string {
    return this.labelOfAnswer(DynamicFieldCodes.COMPLAINT_REASON);
  }

  /**
   * True until the customer says otherwise, since a missing answer reads as empty.
   */
  get clientHasBankAccount(): boolean {
    return !this.getFieldValueAsString(BANK_ACCOUNT_NUMBER_NOT_EXISTS);
  }

  get isSelectedPathProductNotWorking(): boolean {
    return this.isFieldEqualToValue(SELECTED_PATH, AvailableComplaintPaths.PRODUCT_NOT_WORKING);
  }

  get isOnlineComplaintInStorePath(): boolean {
    return this.isFieldEqualToValue(SELECTED_PATH, AvailableComplaintPaths.ONLINE_COMPLAINT_IN_STORE);
  }

  /**
   * Looks at the paths on offer, not at the one chosen. Without the question there are no options,
   * and the answer is false.
   */
  get isAvailableMarketplaceTimeExceededPath(): boolean {
    const { MARKETPLACE_INCIDENT_TIME_EXCEEDED } = AvailableComplaintPaths;
    const paths = this.getFieldByCode(SELECTED_PATH)?.options ?? [];
    return paths.some(({ value }) => value === MARKETPLACE_INCIDENT_TIME_EXCEEDED);
  }

  /** Rules of the form's fields, by code. */
  get rules(): Record<string, string> {
    const hasSerialNumberPhoto = this.gComplaintAttachmentsService.state.files[AttachmentType.SERIAL_NUMBER].length > 0;
    // Either a ticked "not exists" answer or a newly added photo of the number makes typing it
    // unnecessary.
    const needsSerialNumber = !this.getFieldValueAsString(SERIAL_NUMBER_NOT_EXISTS) && !hasSerialNumberPhoto;
    return {
      [DESCRIPTION]: `required|min:${this.descriptionMinLength}`,
      ...Object.fromEntries(REQUIRED_FIELDS.map((code) => [code, 'required'])),
      [BANK_ACCOUNT_NUMBER]: this.clientHasBankAccount ? 'required|account_number_min_length:26|account_number' : '',
      [SERIAL_NUMBER]: needsSerialNumber ? 'required' : '',
    };
  }

  get validationMessages(): Record<string, Record<string, string>> {
    const text = (key: string, params?: MessageParams) => this.gTranslationService.translate(key, params);
    // Shared by both rules of the description, so an empty text and one of two characters get the
    // same message.
    const description = text('Complaints.field.description.min', { min: this.descriptionMinLength });
    return {
      [DESCRIPTION]: { required: description, min: description },
      [BANK_ACCOUNT_NUMBER]: {
        required: text('Complaints.field.bankAccount.required'),
        account_number_min_length: text('Complaints.field.bankAccount.min'),
        account_number: text('Complaints.field.bankAccount.correctness'),
      },
      [FAULT_DATE]: { required: text('Complaints.field.faultDate.required') },
      [PREFERRED_PICKUP_DATE]: { required: text('Complaints.field.pickupDate.required') },
      [PREFERRED_ONSITE_REPAIR_DATE]: { required: text('Complaints.field.onsiteRepairDate.required') },
    };
  }

  @OnEvent(ComplaintResetStateEvent)
  onComplaintResetState(): void {
    this.clearState();
  }

  /** An answer that is on its way belongs to the former complaint. */
  clearState(): void {
    this.fRequests.cancel();
    this.fBusyRequests.cancel();
    Object.assign(this.fState, { fields: [], form: {}, savedForm: {}, fieldsData: {} });
  }

  /**
   * Keeps the questions and lets running requests go on, unlike `clearState`.
   */
  clearForm(): void {
    Object.assign(this.fState, { form: {}, savedForm: {} });
  }

  getFieldByCode(code: string): ComplaintFieldConfig | null {
    return this.fState.fields.find((field) => field.code === code) ?? null;
  }

  /**
   * A question is visible when the current list of fields has it.
   */
  isFieldVisible(code: string): boolean {
    return this.getFieldByCode(code) !== null;
  }

  /**
   * Puts another object in place of the form. A `loadFieldsData` on its way notices that and no
   * longer treats differences from its own copy as newer answers.
   */
  setFormValue(values: Form): void {
    this.fState.form = values;
  }

  setFormFieldValue(code: string, value: FieldData): void {
    this.fState.form[code] = value;
  }

  /**
   * Several choices become one text: ['a', 'b'] reads as "a, b". A missing answer and an empty one
   * both read as empty text, and comparisons here rely on that.
   */
  getFieldValueAsString(code: string, values: Form = this.fState.form): string {
    const value = values[code] || '';
    return Array.isArray(value) ? value.join(', ') : value;
  }

  isFieldEqualToValue(code: string, value: string): boolean {
    return this.getFieldValueAsString(code) === value;
  }

  setIsDescriptionOptional(isOptional: boolean): void {
    this.fState.isDescriptionOptional = isOptional;
  }

  /** The field's title, and the label of what was chosen. */
  getComplaintSolutions(code: string): { name: string; description: string } {
    return { name: this.getFieldByCode(code)?.name ?? '', description: this.labelOfAnswer(code) };
  }

  /**
   * Goes to `fieldsData` alone; the answer in the form stays as it is.
   */
  setFieldData(code: string, value: ComplaintFieldValue): void {
    this.fState.fieldsData[code] = value;
  }

  // What follows asks the platform, and answers whether that went well.

  /** Which questions there are; without a complaint, those that the landing explains. */
  fieldConfigs(): Promise<boolean> {
    // Runs in the busy group, because the screen waits for other questions.
    return this.load(
      'fieldConfigs',
      'Cannot get field configs',
      () => this.gComplaintFieldsRepository.fieldsConfigs(),
      (fields) => (this.fState.fields = fields),
      this.fBusyRequests,
    );
  }

  /** Asks again where the questions couldn't be had after an answer: nobody can go on without the ones that are new. */
  ensureFieldConfigs(): Promise<boolean> {
    return this.fFailedLoads.has('fieldConfigs') ? this.fieldConfigs() : Promise.resolve(true);
  }

  /** Answers that the platform doesn't have stay, and so do those of which it has an older one. */
  loadFieldsData(): Promise<boolean> {
    const { form } = this.fState;
    // A copy, because the form is changed in place while the request is on its way.
    const asked = { ...form };
    // With "ab" in the form when asking and "abc" when the answer comes, the field is newer and
    // "abc" stays. If the form itself was replaced meanwhile, nothing counts as newer.
    const isNewer = (code: string) => this.fState.form === form && !this.isSame(code, asked);
    return this.load(
      'fieldsData',
      'Cannot get fields data',
      () => this.gComplaintFieldsRepository.loadFieldsData(),
      (values) => {
        const saved = Object.fromEntries(values.map(({ fieldCode, data }) => [fieldCode, data]));
        for (const { fieldCode, data } of values) {
          // Two things protect an answer: a kept field that differs from what was last saved, even
          // from before this request, and any field changed since the request went out.
          if (!this.isTyped(fieldCode) && !isNewer(fieldCode)) this.setFormFieldValue(fieldCode, data);
          this.fState.isFieldLoading[fieldCode] = false;
        }
        // The platform's values win here, even where the form kept a newer one, so that field
        // still counts as typed at the next load. The deep copy keeps later edits of the form out
        // of it.
        this.fState.savedForm = deepCopy({ ...this.fState.form, ...saved });
      },
    );
  }

  /** Saves these answers; by default all that are asked for, but for some. */
  setFields(codes?: string[], excludedCodes: string[] = []): Promise<boolean> {
    const asked = this.fState.fields.map(({ code }) => code).filter((code) => !excludedCodes.includes(code));
    // `excludedCodes` narrows the default choice alone; codes given by the caller are taken as
    // they are.
    const selection = codes ?? asked;
    // Goes through the form, so a chosen code without an entry there isn't sent. An entry that is
    // undefined goes out as empty text.
    const values = Object.entries(this.fState.form)
      .filter(([code]) => selection.includes(code))
      .map(([fieldCode, data = '']) => ({ fieldCode, data }));
    return this.write('setFields', 'Cannot set fields', () => this.gComplaintFieldsRepository.setFieldsData(values));
  }

  /** Without a value, the answer that stands in the form. */
  setField(code: string, value?: FieldData): Promise<boolean> {
    // An empty text or an empty list counts as no value, so the form's answer is sent instead. To
    // empty an answer, change the form first.
    const hasValue = Boolean(value?.length);
    const data = hasValue ? value! : (this.fState.form[code] ?? '');
    return this.write(
      'setField',
      `Cannot set field: ${code}`,
      async () => {
        await this.gComplaintFieldsRepository.setFieldData({ fieldCode: code, data });
        // Comes after the platform has taken the value, so a failed request leaves the form as it
        // was.
        if (hasValue) this.setFormFieldValue(code, data);
      },
      [code],
    );
  }

  /**
   * Leaves the form alone; a caller that wants the values there sets them itself. Runs in the busy
   * group, since other questions may follow.
   */
  setFieldsByValues(values: ComplaintFieldValue[]): Promise<boolean> {
    return this.write(
      'setFieldsByValues',
      'Cannot set fields values',
      () => this.gComplaintFieldsRepository.setFieldsData(values),
      values.map(({ fieldCode }) => fieldCode),
      this.fBusyRequests,
    );
  }

  /**
   * A read, but it goes through `write`, which marks the field as loading and repeats a lost
   * request.
   */
  loadFieldData(code: string): Promise<boolean> {
    return this.write(
      'getFieldData',
      `Cannot get field: ${code}`,
      async () => this.setFieldData(code, await this.gComplaintFieldsRepository.getFieldData(code)),
      [code],
    );
  }

  deleteFieldData(code: string): Promise<boolean> {
    return this.write('deleteFieldData', `Cannot delete field: ${code}`, () =>
      this.gComplaintFieldsRepository.deleteFieldData(code),
    );
  }

  /** Tells the platform that there is no serial number, or that there is one after all. */
  async updateSerialNumberNotExists(): Promise<void> {
    const { hasNoSerialNumber } = this.fState;
    // Nothing to send when the form already says the same: "1" stands for no serial number, and
    // anything else for having one.
    if (this.isFieldEqualToValue(SERIAL_NUMBER_NOT_EXISTS, '1') === hasNoSerialNumber) return;
    const data = hasNoSerialNumber ? '1' : '';
    await this.setFieldsByValues([{ fieldCode: SERIAL_NUMBER_NOT_EXISTS, data }]);
    this.setFormFieldValue(SERIAL_NUMBER_NOT_EXISTS, data);
    // With a serial number after all, the customer still has to give it, so there is nothing to
    // remove.
    if (!hasNoSerialNumber) return;
    // Photos and the typed number contradict the new answer, so both go: the photos from the local
    // lists, the number from the platform and then from the form.
    this.gComplaintAttachmentsService.removeAllAttachmentsByType(AttachmentType.SERIAL_NUMBER);
    await this.deleteFieldData(SERIAL_NUMBER);
    this.setFormFieldValue(SERIAL_NUMBER, '');
  }

  /**
   * With "A1" in the form and nothing saved, the serial number is typed and a load leaves it
   * alone. Fields outside `KEPT_FIELDS` don't get this protection.
   */
  private isTyped(code: string): boolean {
    return KEPT_FIELDS.includes(code) && !this.isSame(code, this.fState.savedForm);
  }

  /**
   * Compares as text, so a missing answer and an empty one are the same.
   */
  private isSame(code: string, values: Form): boolean {
    return this.getFieldValueAsString(code) === this.getFieldValueAsString(code, values);
  }

  /**
   * Empty when the question isn't asked, or when no option has the answer as its value.
   */
  private labelOfAnswer(code: string): string {
    const answer = this.getFieldValueAsString(code);
    return this.getFieldByCode(code)?.options.find(({ value }) => value === answer)?.label ?? '';
  }

  private async load<T>(
    name: string,
    message: string,
    ask: () => Promise<T>,
    take: (answer: T) => void,
    requests = this.fRequests,
  ): Promise<boolean> {
    this.fState.isError = false;
    // Forgets the former failure first; otherwise a load that now succeeds would still answer
    // false.
    this.fFailedLoads.delete(name);
    const onError = () => {
      this.fFailedLoads.add(name);
      this.fState.isError = true;
    };
    // `onError` has run by the time this is done, so the set tells how the load ended.
    await requests.load(`ComplaintFieldsService:${name}`, ask, take, { message, onError });
    return !this.fFailedLoads.has(name);
  }

  /** Sent twice, an answer of the draft is still the same. */
  private async write(
    name: string,
    message: string,
    act: () => Promise<void>,
    codes: string[] = [],
    requests = this.fRequests,
  ): Promise<boolean> {
    // Held from the start, so the marks are taken off the same object they were put on.
    const { isFieldLoading } = this.fState;
    this.fState.isError = false;
    for (const code of codes) isFieldLoading[code] = true;
    const onError = () => (this.fState.isError = true);
    // Wraps the whole action, so whatever `act` does besides the request must also bear being done
    // twice.
    const send = () => repeatIfLost(act);
    const isDone = await requests.write(`ComplaintFieldsService:${name}`, send, { message, onError });
    // Reached after a reported failure too, so the fields don't stay marked as loading.
    for (const code of codes) isFieldLoading[code] = false;
    return isDone;
  }
}
