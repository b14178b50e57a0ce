interface ComplaintStep {
  key: 'ComplaintReasonStep' | 'ComplaintDescriptionStep' | 'ComplaintDataStep' | 'ComplaintSummaryStep';
  title: string;
  /** Going back loses answers. */
  asksBeforeLeaving?: boolean;
}

export type ComplaintStepKey = ComplaintStep['key'];

/** The counted steps, in their order. The choice of what the complaint is about comes before, and isn't counted. */
export const COMPLAINT_STEPS: ComplaintStep[] = [
  {
    key: 'ComplaintReasonStep',
    title: 'Complaints.steps.reason.title',
    asksBeforeLeaving: true,
  },
  {
    key: 'ComplaintDescriptionStep',
    title: 'Complaints.steps.description.title',
  },
  { key: 'ComplaintDataStep', title: 'Complaints.steps.data.title' },
  { key: 'ComplaintSummaryStep', title: 'Complaints.steps.summary.title' },
];
