import { nextTick } from 'vue';
import type { FieldResult } from '@/services/forms/ValidationService';

/** What a form asks of its fields. */
export interface FormField {
  /** By which `setErrors` finds the field. */
  readonly fieldId: string;
  readonly result: FieldResult;
  readonly errors: string[];
  /** What stands in the field is the customer's own, and didn't come by itself. */
  readonly isTyped: boolean;
  validate(): Promise<FieldResult>;
  setErrors(errors: string[]): void;
  reset(): void;
}

/** The fields of one form, as its submit handler and the screen around it may use them. */
export class FormObserver {
  readonly fields = new Set<FormField>();

  get invalid(): boolean {
    return [...this.fields].some(({ result }) => !result.valid);
  }

  /** The shown errors by field. */
  get errors(): Record<string, string[]> {
    return Object.fromEntries([...this.fields].map(({ fieldId, errors }) => [fieldId, errors]));
  }

  /** Whether what stands in the field is the customer's own. */
  hasTyped(id: string): boolean {
    return [...this.fields].some(({ fieldId, isTyped }) => isTyped && fieldId === id);
  }

  /** Tells whether all fields pass, and shows the errors of those that don't. */
  async validate({ silent = false } = {}): Promise<boolean> {
    await nextTick();
    if (silent) return !this.invalid;
    const results = await Promise.all([...this.fields].map((field) => field.validate()));
    return results.every(({ valid }) => valid);
  }

  /** Shows the platform's errors at their fields, each until its field changes. */
  setErrors(errors: Record<string, string | string[]>): void {
    for (const field of this.fields) {
      if (field.fieldId in errors) field.setErrors([errors[field.fieldId]].flat());
    }
  }

  /** The fields look as if nobody had touched them. */
  reset(): void {
    for (const field of this.fields) field.reset();
  }
}
