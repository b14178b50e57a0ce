/** A form of the contact centre has been sent. */
export class DynamicFormSendEvent {
  /** The form's type. */
  name!: string;
  data!: {
    id: number;
    /** Each named by its number. */
    formFields: { name: string; options?: Record<string, string> }[];
    /** The values, by the number of their field. */
    formDump: Record<string, unknown[] | undefined>;
  };
}
