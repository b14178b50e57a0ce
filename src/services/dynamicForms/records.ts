/** Words in a field's class text by which the platform steers the form. */
export const DynamicFieldClass = {
  HIDDEN: 'is-hidden',
  /** Its value decides what other fields look like, so the platform is asked after each change. */
  FORCE_UPDATE: 'force-update',
} as const;

export const ConditionAction = {
  SHOW: 'show',
  HIDE: 'hide',
  REQUIRE: 'require',
  SHOW_AND_REQUIRE: 'show_and_require',
} as const;

export const ConditionJoin = { AND: 'AND', OR: 'OR' } as const;

/** Among the kept values of a form: it had photos, which aren't kept. */
export const LOST_PHOTOS = 'photos';

export interface ConditionRule {
  /** The number of the field that is looked at. */
  field: number | string;
  /** "equal", "not_equal", "is_empty" or "is_not_empty" */
  operator: string;
  value?: unknown;
}

/** What a field does while a condition on other fields holds. */
export interface FieldConditions {
  action?: string;
  conditions?: { condition?: string; rules?: ConditionRule[] };
}

/** A field of a form, as the editors of the contact centre made it. */
export interface DynamicFieldRecord {
  /** Its number, or "consentForm" for the group of consents. */
  name: string;
  type?: string;
  required?: boolean;
  value?: string;
  /** The values by their labels. */
  options?: Record<string, string>;
  /** The consents of the group. */
  fields?: DynamicFieldRecord[];
  html_options?: {
    type?: string;
    label?: string;
    placeholder?: string;
    class?: string;
    required_message?: string;
    conditions?: FieldConditions;
    field_code?: string;
    additional_information?: string;
    consent_id?: number | string;
    consent_display_type?: number;
    content?: string;
    shortContent?: string;
    operatorContent?: string;
  };
}

export interface DynamicFormRecord {
  fields: DynamicFieldRecord[];
  method?: string;
}

/** A file that belongs to the form's answers. */
export interface FormFile {
  name: string;
  size: number;
}

export interface FormAttachment<F extends FormFile = FormFile> {
  fieldId: number;
  file: F;
  /** The platform's name for the uploaded file. */
  handle: string;
}

export interface FieldValues {
  form_field_id: number;
  values: string[];
}

export interface DynamicFormPayload {
  values: FieldValues[];
  attachments: { filename: string; resource: string }[];
  consents: string[];
}

export interface DynamicFormResult {
  response_location?: { location: string | null } | null;
  response_text?: string;
}

/** One text by the name of its field, or by "attachments." and the attachment's place. */
export type DynamicFormErrors = Record<string, string>;

export type SubmitAnswer =
  { status: true; result: DynamicFormResult | null } | { status: false; errors: DynamicFormErrors };

/** What the form's fields are to look like for the values that were told. */
export interface VerifyAnswer {
  /** The fields that it changes, as they were. */
  fields?: DynamicFieldRecord[];
  updated_fields?: { id: number; visible?: boolean; options?: { name: string; value: string }[] }[];
}

/** Values of force-update fields, by the codes of the fields. */
export type VerifyFilter = Record<string, string>;
