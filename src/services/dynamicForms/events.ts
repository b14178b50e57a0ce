import type { DynamicFieldRecord, DynamicFormResult, FieldValues } from './records';

interface FormAnswers {
  id: number;
  type: string;
  isSuccess: boolean;
  fields: DynamicFieldRecord[];
  values: FieldValues[];
}

/** The customer sees a form. */
export class DynamicFormShownEvent {
  id!: number;
  type!: string;
}

/** The platform has accepted a form, or refused it because of its fields. */
export class DynamicFormSubmittedEvent implements FormAnswers {
  id!: number;
  type!: string;
  isSuccess!: boolean;
  fields!: DynamicFieldRecord[];
  values!: FieldValues[];
  /** Of an accepted form. */
  result?: DynamicFormResult | null;
}

/** The customer tried to send a form with errors. */
export class DynamicFormInvalidSubmitEvent implements FormAnswers {
  id!: number;
  type!: string;
  isSuccess!: boolean;
  fields!: DynamicFieldRecord[];
  values!: FieldValues[];
}

/** The customer has finished with a field. */
export class DynamicFormValueChangeEvent {
  fieldId!: number;
}

/** The customer has closed the confirmation of a sent form: whoever showed that form goes on. */
export class CloseConfirmationEvent {
  /** Of the form. */
  id!: number;
}
