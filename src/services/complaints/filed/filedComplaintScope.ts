import type { Container } from '@/framework/ioc';
import { Complaints } from '../identifiers';
import { ComplaintCloseService } from './ComplaintCloseService';
import { FiledComplaintService } from './FiledComplaintService';

/** What a screen of one complaint binds for itself. */
export function filedComplaintScope(container: Container): void {
  container.bind(Complaints.FiledComplaintService, FiledComplaintService);
  container.bind(Complaints.ComplaintCloseService, ComplaintCloseService);
}
