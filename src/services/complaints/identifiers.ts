import { createServiceIdentifier } from '@/framework/ioc';
import type { ComplaintAttachmentsRepository } from './ComplaintAttachmentsRepository';
import type { ComplaintAttachmentsService } from './ComplaintAttachmentsService';
import type { ComplaintFieldsRepository } from './ComplaintFieldsRepository';
import type { ComplaintFieldsService } from './ComplaintFieldsService';
import type { ComplaintRepository } from './ComplaintRepository';
import type { ComplaintService } from './ComplaintService';
import type { ComplaintTranslationService } from './ComplaintTranslationService';
import type { ComplaintUtilsService } from './ComplaintUtilsService';
import type { ComplaintCloseService } from './filed/ComplaintCloseService';
import type { FiledComplaintService } from './filed/FiledComplaintService';
import type { ComplaintListRepository } from './lists/ComplaintListRepository';
import type { CustomerComplaintListService } from './lists/CustomerComplaintListService';
import type { OrdersSearchFormService } from './lists/OrdersSearchFormService';
import type { ComplaintDetailsRepository } from './start/ComplaintDetailsRepository';
import type { ComplaintDetailsService } from './start/ComplaintDetailsService';
import type { ComplaintDrawersService } from './start/ComplaintDrawersService';
import type { ComplaintGuarantorServicesDrawerService } from './start/ComplaintGuarantorServicesDrawerService';
import type { ComplaintOrderNumberRepository } from './start/ComplaintOrderNumberRepository';
import type { ComplaintOrderNumberService } from './start/ComplaintOrderNumberService';
import type { GuarantorsRepository } from './start/GuarantorsRepository';
import type { ReportComplaintInQXModalService } from './start/ReportComplaintInQXModalService';

export const Complaints = {
  ComplaintAttachmentsRepository: createServiceIdentifier<ComplaintAttachmentsRepository>(
    'Complaints:ComplaintAttachmentsRepository',
  ),
  ComplaintAttachmentsService: createServiceIdentifier<ComplaintAttachmentsService>(
    'Complaints:ComplaintAttachmentsService',
  ),
  /** Bound by each screen of a complaint, as is the next. */
  ComplaintCloseService: createServiceIdentifier<ComplaintCloseService>('Complaints:ComplaintCloseService'),
  FiledComplaintService: createServiceIdentifier<FiledComplaintService>('Complaints:FiledComplaintService'),
  ComplaintDetailsRepository: createServiceIdentifier<ComplaintDetailsRepository>(
    'TKZ0026A00:ComplaintDetailsRepository',
  ),
  ComplaintDetailsService: createServiceIdentifier<ComplaintDetailsService>('TKZ0026A00:ComplaintDetailsService'),
  ComplaintDrawersService: createServiceIdentifier<ComplaintDrawersService>('TKZ0026A00:ComplaintDrawersService'),
  ComplaintFieldsRepository: createServiceIdentifier<ComplaintFieldsRepository>('Complaints:ComplaintFieldsRepository'),
  ComplaintFieldsService: createServiceIdentifier<ComplaintFieldsService>('Complaints:ComplaintFieldsService'),
  ComplaintGuarantorServicesDrawerService: createServiceIdentifier<ComplaintGuarantorServicesDrawerService>(
    'TKZ0026A00:ComplaintGuarantorServicesDrawerService',
  ),
  ComplaintListRepository: createServiceIdentifier<ComplaintListRepository>('TKZ0026A00:ComplaintListRepository'),
  ComplaintOrderNumberRepository: createServiceIdentifier<ComplaintOrderNumberRepository>(
    'TKZ0026A00:ComplaintOrderNumberRepository',
  ),
  ComplaintOrderNumberService: createServiceIdentifier<ComplaintOrderNumberService>(
    'TKZ0026A00:ComplaintOrderNumberService',
  ),
  ComplaintRepository: createServiceIdentifier<ComplaintRepository>('Complaints:ComplaintRepository'),
  ComplaintService: createServiceIdentifier<ComplaintService>('Complaints:ComplaintService'),
  ComplaintTranslationService: createServiceIdentifier<ComplaintTranslationService>(
    'Complaints:ComplaintTranslationService',
  ),
  /** Comes without the rest, in the chunk "ComplaintsEntry". */
  ComplaintUtilsService: createServiceIdentifier<ComplaintUtilsService>('TKZ0026A00:ComplaintUtilsService'),
  CustomerComplaintListService: createServiceIdentifier<CustomerComplaintListService>(
    'TKZ0026A00:CustomerComplaintListService',
  ),
  GuarantorsRepository: createServiceIdentifier<GuarantorsRepository>('Complaints:GuarantorsRepository'),
  OrdersSearchFormService: createServiceIdentifier<OrdersSearchFormService>('TKZ0026M01:OrdersSearchFormService'),
  ReportComplaintInQXModalService: createServiceIdentifier<ReportComplaintInQXModalService>(
    'TKZ0026M01:ReportComplaintInQXModalService',
  ),
};
