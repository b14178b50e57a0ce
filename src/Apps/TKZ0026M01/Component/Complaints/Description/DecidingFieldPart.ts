import { nextTick } from 'vue';
import { BaseComponent, inject, Prop } from '@/framework/components';
import type { ComplaintFieldsService } from '@/services/complaints/ComplaintFieldsService';
import { Complaints } from '@/services/complaints/identifiers';
import type { ComplaintStepsLoadingService } from '@/services/complaints/wizard/ComplaintStepsLoadingService';

/** A question whose answer decides what else is asked: it is saved at once, and the questions come anew. */
export abstract class DecidingFieldPart extends BaseComponent {
  /** The question's code. */
  @Prop({ type: String, required: true }) readonly field!: string;

  @inject(Complaints.ComplaintFieldsService) readonly gComplaintFieldsService!: ComplaintFieldsService;
  @inject(Complaints.ComplaintStepsLoadingService)
  readonly gComplaintStepsLoadingService!: ComplaintStepsLoadingService;

  /** Questions whose answers say nothing after a new one to this. */
  protected readonly dependents: readonly string[] = [];

  get config() {
    return this.gComplaintFieldsService.getFieldByCode(this.field);
  }

  get value() {
    return this.gComplaintFieldsService.getFieldValueAsString(this.field);
  }

  get isLoading() {
    return this.gComplaintStepsLoadingService.isLoading;
  }

  /** Where it can't be saved, the answer stays in the form, and goes with all others at the end of the step. */
  async choose(value: string) {
    const { gComplaintFieldsService: fields, gComplaintStepsLoadingService: loading } = this;
    const focused = document.activeElement as HTMLElement | null;
    fields.setFormFieldValue(this.field, value);
    for (const code of this.dependents) fields.setFormFieldValue(code, '');
    loading.set(true);
    await fields.setFieldsByValues([{ fieldCode: this.field, data: value }]);
    await fields.fieldConfigs();
    loading.set(false);
    await nextTick();
    // What nobody could choose for a moment has lost it.
    if (document.activeElement === document.body) focused?.focus({ preventScroll: true });
  }
}
