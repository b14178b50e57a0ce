import type { Container } from '@/framework/ioc';
import { Complaints } from '../identifiers';
import { ComplaintAddressService } from './ComplaintAddressService';

/** For a host whose forms remember an address for each transport. No chunk of the phone has it. */
export function formerAddressLoader(container: Container): void {
  container.bind(Complaints.ComplaintAddressService, ComplaintAddressService);
}
