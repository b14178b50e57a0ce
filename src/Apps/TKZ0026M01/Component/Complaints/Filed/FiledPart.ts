import { BaseComponent, inject } from '@/framework/components';
import type { FiledComplaintService } from '@/services/complaints/filed/FiledComplaintService';
import { Complaints } from '@/services/complaints/identifiers';

/** The base of whatever shows a part of the filed complaint that the screen has loaded. */
export class FiledPart extends BaseComponent {
  @inject(Complaints.FiledComplaintService) readonly gFiledComplaintService!: FiledComplaintService;

  get complaintData() {
    return this.gFiledComplaintService.state.complaintData;
  }

  /** Empty where there is no answer. */
  answerTo(code: string): string {
    return String(this.gFiledComplaintService.getLoadedSavedFieldDataByCode(code) ?? '');
  }

  /** The label of an option, as far as the question and the option are known. */
  labelOf(code: string, answer?: string | null) {
    const { options = [] } = this.gFiledComplaintService.getFieldByCode(code) ?? {};
    return options.find(({ value }) => value === answer)?.label;
  }
}
