import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Latest } from '@/framework/utils/requests/Latest';
import { Content } from '@/services/content/identifiers';
import type { LandingPageService } from '@/services/content/LandingPageService';
import { hasClass, withClass } from './classText';
import type { DynamicFormHelperService } from './DynamicFormHelperService';
import type { DynamicFormRepository } from './DynamicFormRepository';
import { DynamicFormInvalidSubmitEvent, DynamicFormSubmittedEvent } from './events';
import { DynamicForms } from './identifiers';
import type { QueryBuilderService } from './QueryBuilderService';
import { DynamicFieldClass, LOST_PHOTOS } from './records';
import type {
  DynamicFieldRecord,
  DynamicFormErrors,
  DynamicFormPayload,
  DynamicFormRecord,
  DynamicFormResult,
  FormAttachment,
  FormFile,
  VerifyAnswer,
} from './records';

const CONSENT_GROUPS = ['consentForm'];
const ATTACHMENT_ERROR = 'attachments.';
/** The platform gives a hidden field its value, and takes the letters of a picture once. */
const NEVER_KEPT = ['hidden', 'captcha'];

const noAnswers = () => ({
  values: {} as Record<number, string[] | undefined>,
  consents: {} as Record<string, boolean | undefined>,
  errors: {} as DynamicFormErrors,
  result: null as DynamicFormResult | null,
  attachments: [] as FormAttachment[],
});

/** One form on screen: what the customer has entered, and what the platform says of it. `DynamicFormService` makes them. */
export class DynamicFormModel {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;
  @inject(DynamicForms.DynamicFormHelperService) readonly gDynamicFormHelperService!: DynamicFormHelperService;
  @inject(DynamicForms.DynamicFormRepository) readonly gDynamicFormRepository!: DynamicFormRepository;
  @inject(DynamicForms.QueryBuilderService) readonly gQueryBuilderService!: QueryBuilderService;

  /** The latest answer about the fields wins. */
  readonly updates = new Latest();

  @Reactive() private fAnswers = noAnswers();
  @Reactive() private fState = {
    id: 0,
    type: '',
    schema: { fields: [] } as DynamicFormRecord,
    isSubmitting: false,
    isAttachmentsEnabled: true,
    isSubmitDisabled: false,
  };
  /** Of the fields whose files are uploaded as soon as they are picked. Each tells whether all have arrived. */
  private readonly fUploads = new Map<number, () => Promise<boolean>>();
  /** As they were before the platform changed them. */
  private fFieldsWithModifications: DynamicFieldRecord[] = [];

  configure(id: number, type: string, schema: DynamicFormRecord): void {
    Object.assign(this.fState, { id, type, schema });
    this.reset();
  }

  get id(): number {
    return this.fState.id;
  }

  get type(): string {
    return this.fState.type;
  }

  get schema(): DynamicFormRecord {
    return this.fState.schema;
  }

  get method(): string | undefined {
    return this.schema.method;
  }

  get result(): DynamicFormResult | null {
    return this.fAnswers.result;
  }

  /** The fields that the form shows and sends. */
  get fields(): DynamicFieldRecord[] {
    return this.schema.fields.filter(({ name }) => !Number.isNaN(parseInt(name, 10)) || CONSENT_GROUPS.includes(name));
  }

  get isSubmitDisabled(): boolean {
    return this.fState.isSubmitDisabled;
  }

  get isAttachmentsEnabled(): boolean {
    return this.fState.isAttachmentsEnabled;
  }

  get isSubmitting(): boolean {
    return this.fState.isSubmitting;
  }

  get validationErrorsObject(): Readonly<DynamicFormErrors> {
    return this.fAnswers.errors;
  }

  get hasResult(): boolean {
    return this.result !== null;
  }

  /** The answer leads to another page, and has no text of its own. */
  get isRedirected(): boolean {
    return Boolean(this.result?.response_location?.location);
  }

  setSubmitDisabled(isDisabled: boolean): void {
    this.fState.isSubmitDisabled = isDisabled;
  }

  setIsAttachmentsEnabled(isEnabled: boolean): void {
    this.fState.isAttachmentsEnabled = isEnabled;
  }

  setSubmitting(isSubmitting: boolean): void {
    this.fState.isSubmitting = isSubmitting;
  }

  getValueMultiple(id: number): string[] {
    return this.fAnswers.values[id] ?? [];
  }

  setValueMultiple(id: number, values: string[]): void {
    this.fAnswers.values[id] = values;
  }

  getValue(id: number): string {
    return this.getValueMultiple(id)[0] ?? '';
  }

  setValue(id: number, value: string): void {
    this.setValueMultiple(id, [value]);
  }

  removeValue(id: number): void {
    delete this.fAnswers.values[id];
  }

  addAttachment(fieldId: number, file: FormFile, handle: string): void {
    this.fAnswers.attachments.push({ fieldId, file, handle });
  }

  /** What the platform said of the attachments counts them by their places, and goes too. */
  removeAttachment(handle: string): void {
    const { attachments, errors } = this.fAnswers;
    const places = Object.keys(errors).filter((key) => key.startsWith(ATTACHMENT_ERROR));
    for (const key of [...places, ...attachments.map(({ fieldId }) => fieldId)]) this.clearValidationErrors(key);
    this.fAnswers.attachments = attachments.filter((attachment) => attachment.handle !== handle);
  }

  /** The form is sent once these have ended; with null the field is gone. */
  setUploads(fieldId: number, untilUploaded: (() => Promise<boolean>) | null): void {
    if (untilUploaded) this.fUploads.set(fieldId, untilUploaded);
    else this.fUploads.delete(fieldId);
  }

  getAttachments(): FormAttachment[] {
    return this.fAnswers.attachments;
  }

  getAttachmentsForField(id: number): FormAttachment[] {
    return this.fAnswers.attachments.filter(({ fieldId }) => fieldId === id);
  }

  /** In bytes. */
  getAttachmentTotalSize(): number {
    return this.fAnswers.attachments.reduce((sum, { file }) => sum + file.size, 0);
  }

  getConsentValue(id: number | string): boolean | undefined {
    return this.fAnswers.consents[id];
  }

  setConsentValue(id: number | string, isGiven: boolean): void {
    this.fAnswers.consents[id] = isGiven;
  }

  getFieldById(id: number): DynamicFieldRecord | undefined {
    return this.fields.find(({ name }) => name === String(id));
  }

  getFieldsWithForceClass(): DynamicFieldRecord[] {
    return this.fields.filter(({ html_options }) => this.isFieldWithForceUpdateCssClass(html_options?.class));
  }

  isFormHaveForceUpdateFields(): boolean {
    return this.getFieldsWithForceClass().length > 0;
  }

  isFieldWithForceUpdateCssClass(classText?: string): boolean {
    return hasClass(classText, DynamicFieldClass.FORCE_UPDATE);
  }

  /** The name by which the platform wants to hear the value of a force-update field. */
  getCodeByFormCode(code?: string): string {
    if (!code) throw new Error('Not completed code property in ControlPanel for the force-update field!');
    return code === 'are_you_consumer' ? 'isConsumer' : code;
  }

  updateFieldsOnForce({ fields = [], updated_fields: updates = [] }: VerifyAnswer): void {
    const isUpdated = ({ name }: DynamicFieldRecord) => updates.some(({ id }) => id === Number(name));
    for (const record of this.fFieldsWithModifications.filter((record) => !isUpdated(record))) this.restore(record);
    this.fFieldsWithModifications = this.fFieldsWithModifications.filter(isUpdated);

    for (const update of updates) {
      const field = this.getFieldById(update.id);
      if (!field) {
        const message = `There is no field in the current model with the id "${update.id}" to update!`;
        this.gLogger.warn('DynamicFormModel', message);
        continue;
      }
      const { html_options: options = {} } = field;
      if ('visible' in update) {
        const className = withClass(options.class, DynamicFieldClass.HIDDEN, !update.visible);
        field.html_options = { ...options, class: className };
      }
      if (update.options) field.options = Object.fromEntries(update.options.map(({ name, value }) => [name, value]));
    }

    for (const { id } of updates) {
      const isThis = ({ name }: DynamicFieldRecord) => Number(name) === id;
      const record = fields.find(isThis);
      if (record && !this.fFieldsWithModifications.some(isThis)) this.fFieldsWithModifications.push(record);
    }
  }

  /** "required|email", or nothing. */
  getValidationRules(name: string | number): string {
    const field = this.findField(name);
    if (!field) return '';
    const { isRequired } = this.gQueryBuilderService.checkVisibilityByConditions(field, this);
    const rules = [field.required || isRequired ? 'required' : '', this.gDynamicFormHelperService.getRules(field)];
    return rules.filter(Boolean).join('|');
  }

  /** The texts by rule. */
  getValidationMessages(name: string | number, lowerCase = false): Record<string, string> {
    const { label = '', required_message } = this.findField(name)?.html_options ?? {};
    const parameters = { _field_: lowerCase ? label.toLowerCase() : label };
    const rules = this.getValidationRules(name).split('|').filter(Boolean);
    const messageOf = (rule: string) =>
      (rule === 'required' && required_message) ||
      this.gTranslationService.translate(`Form.validation.messages.${rule}`, parameters);
    return Object.fromEntries(rules.map((rule) => [rule, messageOf(rule)]));
  }

  hasValidationErrors(key: string | number): boolean {
    return Object.hasOwn(this.fAnswers.errors, key);
  }

  getValidationErrors(key: string | number): string[] {
    return this.hasValidationErrors(key) ? [this.fAnswers.errors[key]] : [];
  }

  setValidationErrors(key: string | number, message: string): void {
    this.fAnswers.errors[key] = message;
  }

  clearValidationErrors(key: string | number): void {
    delete this.fAnswers.errors[key];
  }

  /** The values by the numbers of their fields. */
  getFormData(): Record<number, string[] | undefined> {
    return this.fAnswers.values;
  }

  /** Whether the customer has given it a value of their own. */
  isFilledIn({ name, value }: DynamicFieldRecord): boolean {
    return !['', value].includes(this.getValue(Number(name)));
  }

  /** What the customer has filled in, by the numbers of the fields. An account's number is never written down. */
  getKeptValues(): Record<string, string> {
    const kept = this.fields.filter(
      (field) =>
        this.isFilledIn(field) &&
        !NEVER_KEPT.includes(field.type ?? '') &&
        this.gDynamicFormHelperService.getRules(field) !== 'account_number',
    );
    const values = Object.fromEntries(kept.map(({ name }) => [name, this.getValue(Number(name))]));
    const hasPhotos = this.isAttachmentsEnabled && this.fAnswers.attachments.length > 0;
    return hasPhotos ? { ...values, [LOST_PHOTOS]: '1' } : values;
  }

  /** Back to the form as it came. */
  reset(): void {
    this.fAnswers = noAnswers();
    for (const { name, value } of this.fields) if (value) this.setValue(Number(name), value);
  }

  resetResult(): void {
    this.fAnswers.result = null;
  }

  resetAttachments(): void {
    this.fAnswers.attachments = [];
  }

  /** True when the platform accepts the form; with false the errors are at their fields. */
  async submit(): Promise<boolean> {
    this.setSubmitting(true);
    this.resetResult();
    // The former answer's; the form would lead to them, past what is wrong now.
    this.fAnswers.errors = {};
    const answers = this.fAnswers;
    try {
      const uploads = this.isAttachmentsEnabled ? [...this.fUploads.values()] : [];
      const areUploaded = await Promise.all(uploads.map((untilUploaded) => untilUploaded()));
      // Whoever has logged out meanwhile sends nothing.
      if (!areUploaded.every(Boolean) || answers !== this.fAnswers) return false;
      const payload = this.buildFormData();
      const answer = await this.gDynamicFormRepository.submitForm(this.id, this.type, payload);
      const { id, type, fields } = this;
      this.gEvents.publish(DynamicFormSubmittedEvent, {
        id,
        type,
        fields,
        isSuccess: answer.status,
        values: payload.values,
        ...(answer.status && { result: answer.result }),
      });
      if (answer.status) this.accept(answer.result ?? {});
      else this.takeErrors(answer.errors);
      return answer.status;
    } finally {
      this.setSubmitting(false);
    }
  }

  buildFormData(): DynamicFormPayload {
    const isVisible = (field: DynamicFieldRecord) =>
      this.gQueryBuilderService.checkVisibilityByConditions(field, this).isVisible;
    const sent = this.fields.filter((field) => !CONSENT_GROUPS.includes(field.name) && isVisible(field));
    const attachments = this.isAttachmentsEnabled ? this.fAnswers.attachments : [];
    return {
      values: sent.map(({ name }) => ({
        form_field_id: parseInt(name, 10),
        values: [...this.getValueMultiple(parseInt(name, 10))],
      })),
      attachments: attachments.map(({ file, handle }) => ({ filename: file.name, resource: handle })),
      consents: Object.keys(this.fAnswers.consents).filter((id) => this.fAnswers.consents[id]),
    };
  }

  handleInvalidSubmit(): void {
    const { id, type, fields } = this;
    const { values } = this.buildFormData();
    this.gEvents.publish(DynamicFormInvalidSubmitEvent, { id, type, isSuccess: false, fields, values });
  }

  private accept(result: DynamicFormResult): void {
    this.fAnswers.result = result;
    const location = result.response_location?.location;
    if (location) void this.gLandingPageService.open(location, { checkStartUrl: true });
  }

  /** An attachment's error is shown at its field. */
  private takeErrors(errors: DynamicFormErrors): void {
    this.fAnswers.errors = { ...errors };
    for (const [key, message] of Object.entries(errors)) {
      if (!key.startsWith(ATTACHMENT_ERROR)) continue;
      const attachment = this.fAnswers.attachments[parseInt(key.slice(ATTACHMENT_ERROR.length), 10)];
      if (attachment) this.setValidationErrors(attachment.fieldId, message);
    }
  }

  private restore({ name, options, html_options }: DynamicFieldRecord): void {
    const field = this.getFieldById(Number(name));
    if (!field) return;
    field.options = options;
    field.html_options = { ...field.html_options, class: html_options?.class };
  }

  private findField(name: string | number): DynamicFieldRecord | undefined {
    return this.schema.fields.find((field) => field.name === String(name));
  }
}
