import type { Container } from '@/framework/ioc';
import { ComplaintAddressRepository } from './addresses/ComplaintAddressRepository';
import { ComplaintNewAddressService } from './addresses/ComplaintNewAddressService';
import { ComplaintNewAddressStateHandlerService } from './addresses/ComplaintNewAddressStateHandlerService';
import { ComplaintNewAddressValidationService } from './addresses/ComplaintNewAddressValidationService';
import { Complaints } from './identifiers';
import { BankAccountModalService } from './summary/BankAccountModalService';
import { ComplaintSummaryStepService } from './summary/ComplaintSummaryStepService';
import { DescriptionModalService } from './summary/DescriptionModalService';
import { ComplaintTransportsRepository } from './transports/ComplaintTransportsRepository';
import { NewComplaintTransportsService } from './transports/NewComplaintTransportsService';
import { TransportChoiceService } from './transports/TransportChoiceService';

/** The second half of a complaint's steps; `complaintWizardLoader` has the first. */
export function filingLoader(container: Container): void {
  container.bind(Complaints.ComplaintAddressRepository, ComplaintAddressRepository);
  container.bind(Complaints.ComplaintNewAddressService, ComplaintNewAddressService);
  container.bind(Complaints.ComplaintNewAddressStateHandlerService, ComplaintNewAddressStateHandlerService);
  container.bind(Complaints.ComplaintNewAddressValidationService, ComplaintNewAddressValidationService);
  container.bind(Complaints.BankAccountModalService, BankAccountModalService);
  container.bind(Complaints.ComplaintSummaryStepService, ComplaintSummaryStepService);
  container.bind(Complaints.DescriptionModalService, DescriptionModalService);
  container.bind(Complaints.ComplaintTransportsRepository, ComplaintTransportsRepository);
  container.bind(Complaints.NewComplaintTransportsService, NewComplaintTransportsService);
  container.bind(Complaints.TransportChoiceService, TransportChoiceService);
}
