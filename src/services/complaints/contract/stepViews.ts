import { ViewName } from '@/services/navigation/viewNames';

/** The screens in which a complaint is written, in their order. */
export const STEP_VIEWS: string[] = [
  ViewName.COMPLAINT_CATEGORIES,
  ViewName.COMPLAINT_REASON_STEP,
  ViewName.COMPLAINT_DESCRIPTION_STEP,
  ViewName.COMPLAINT_DATA_STEP,
  ViewName.COMPLAINT_SUMMARY_STEP,
];
