import { BaseComponent, Prop } from '@/framework/components';
import type { DynamicFormModel } from '@/services/dynamicForms/DynamicFormModel';
import type { DynamicFieldRecord } from '@/services/dynamicForms/records';

/** The base of the components that show one field of a dynamic form each. */
export abstract class FieldPart extends BaseComponent {
  @Prop<DynamicFieldRecord>({ type: Object, required: true }) readonly field!: DynamicFieldRecord;
  @Prop<DynamicFormModel>({ type: Object, required: true }) readonly formModel!: DynamicFormModel;
  /** The form on screen, of which there may be several */
  @Prop({ type: String, default: '' }) readonly uuidForm!: string;
  @Prop({ type: Boolean }) readonly lowerCaseValidationMessage!: boolean;

  get id() {
    return Number(this.field.name);
  }

  get options() {
    return this.field.html_options ?? {};
  }

  get label() {
    return this.options.label ?? '';
  }

  get rules() {
    return this.formModel.getValidationRules(this.id);
  }

  /** What the form knows of the field, for its `FormElement`. */
  get element() {
    const { field, label, rules, formModel, lowerCaseValidationMessage } = this;
    const messages = formModel.getValidationMessages(this.id, lowerCaseValidationMessage);
    const customErrors = formModel.getValidationErrors(this.id);
    return { name: field.name, label, rules, messages, customErrors };
  }

  get entered() {
    return this.formModel.getValue(this.id);
  }

  /** What the platform said was about the value before. */
  set entered(value: string) {
    if (value !== this.entered) this.formModel.clearValidationErrors(this.id);
    this.formModel.setValue(this.id, value);
  }
}
