import type { SelectOption } from '../UI/Controls/UISelect.vue';
import { FieldPart } from './FieldPart';

/** A field that takes one of its options. */
export abstract class ChoicePart extends FieldPart {
  get choices(): SelectOption[] {
    return Object.entries(this.field.options ?? {}).map(([label, value]) => ({ label, value: String(value) }));
  }

  get isRequired() {
    return this.rules === 'required';
  }
}
