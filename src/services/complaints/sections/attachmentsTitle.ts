import { ClaimType } from '../fieldConstants';
import type { ComplaintFieldConfig } from '../records';

/** Whether the first kind of claim is a statement of the service. */
export function isServiceStatement(claimType: ComplaintFieldConfig | null): boolean {
  return claimType?.options[0]?.value === ClaimType.SERVICE_STATEMENT;
}

export function attachmentsTitleKey(claimType: ComplaintFieldConfig | null): string {
  return isServiceStatement(claimType)
    ? 'Complaints.labels.serviceStatement.attachments'
    : 'Complaints.labels.attachments';
}
