import { ViewName } from '@/services/navigation/viewNames';

/** The counted steps, in their order. The choice of what the complaint is about comes before, and isn't counted. */
export const COMPLAINT_STEPS = [
  { key: 'ComplaintReasonStep', title: 'Complaints.steps.reason.title', view: ViewName.COMPLAINT_REASON_STEP },
  {
    key: 'ComplaintDescriptionStep',
    title: 'Complaints.steps.description.title',
    view: ViewName.COMPLAINT_DESCRIPTION_STEP,
  },
  { key: 'ComplaintDataStep', title: 'Complaints.steps.data.title', view: ViewName.COMPLAINT_DATA_STEP },
  { key: 'ComplaintSummaryStep', title: 'Complaints.steps.summary.title', view: ViewName.COMPLAINT_SUMMARY_STEP },
] as const;

export type ComplaintStepKey = (typeof COMPLAINT_STEPS)[number]['key'];
