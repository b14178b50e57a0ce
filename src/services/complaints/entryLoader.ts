import type { Container } from '@/framework/ioc';
import { ComplaintUtilsService } from './ComplaintUtilsService';
import { Complaints } from './identifiers';

export function complaintsEntryLoader(container: Container): void {
  container.bind(Complaints.ComplaintUtilsService, ComplaintUtilsService);
}
