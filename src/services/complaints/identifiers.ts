import { createServiceIdentifier } from '@/framework/ioc';
import type { ComplaintAddressRepository } from './addresses/ComplaintAddressRepository';
import type { ChosenTransports, ComplaintAddressService } from './addresses/ComplaintAddressService';
import type { ComplaintNewAddressService } from './addresses/ComplaintNewAddressService';
import type { ComplaintNewAddressStateHandlerService } from './addresses/ComplaintNewAddressStateHandlerService';
import type { ComplaintNewAddressValidationService } from './addresses/ComplaintNewAddressValidationService';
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
import type { MarketplaceComplaintSellerContactService } from './marketplace/MarketplaceComplaintSellerContactService';
import type { MarketplaceComplaintTimeExceededService } from './marketplace/MarketplaceComplaintTimeExceededService';
import type { RefundFlagService } from './marketplace/RefundFlagService';
import type { BankAccountModalService } from './summary/BankAccountModalService';
import type { ComplaintSummaryStepService } from './summary/ComplaintSummaryStepService';
import type { DescriptionModalService } from './summary/DescriptionModalService';
import type { ComplaintTransportsRepository } from './transports/ComplaintTransportsRepository';
import type { NewComplaintTransportsService } from './transports/NewComplaintTransportsService';
import type { TransportChoiceService } from './transports/TransportChoiceService';
import type { UnfinishedComplaintService } from './UnfinishedComplaintService';
import type { ComplaintCanNotFetchOrSaveToBackendAlertService } from './wizard/ComplaintCanNotFetchOrSaveToBackendAlertService';
import type { ComplaintCategoriesRepository } from './wizard/ComplaintCategoriesRepository';
import type { ComplaintCategoriesService } from './wizard/ComplaintCategoriesService';
import type { ComplaintDatesDraftService } from './wizard/ComplaintDatesDraftService';
import type { ComplaintDatesRepository } from './wizard/ComplaintDatesRepository';
import type { ComplaintDatesService } from './wizard/ComplaintDatesService';
import type { ComplaintDraftService } from './wizard/ComplaintDraftService';
import type { ComplaintModalsService } from './wizard/ComplaintModalsService';
import type { ComplaintProductsRepository } from './wizard/ComplaintProductsRepository';
import type { ComplaintProductsService } from './wizard/ComplaintProductsService';
import type { ComplaintStepsLoadingService } from './wizard/ComplaintStepsLoadingService';
import type { ComplaintWarrantyRepository } from './wizard/ComplaintWarrantyRepository';
import type { ComplaintWarrantyService } from './wizard/ComplaintWarrantyService';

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
  UnfinishedComplaintService: createServiceIdentifier<UnfinishedComplaintService>(
    'Complaints:UnfinishedComplaintService',
  ),

  // What follows comes with the steps in which a complaint is written, in the chunk "ComplaintWizard".
  ComplaintCanNotFetchOrSaveToBackendAlertService:
    createServiceIdentifier<ComplaintCanNotFetchOrSaveToBackendAlertService>(
      'TKZ0026M01:ComplaintCanNotFetchOrSaveToBackendAlertService',
    ),
  ComplaintCategoriesRepository: createServiceIdentifier<ComplaintCategoriesRepository>(
    'Complaints:ComplaintCategoriesRepository',
  ),
  ComplaintCategoriesService: createServiceIdentifier<ComplaintCategoriesService>(
    'Complaints:ComplaintCategoriesService',
  ),
  ComplaintDatesDraftService: createServiceIdentifier<ComplaintDatesDraftService>(
    'TKZ0026A00:ComplaintDatesDraftService',
  ),
  ComplaintDatesRepository: createServiceIdentifier<ComplaintDatesRepository>('TKZ0026A00:ComplaintDatesRepository'),
  ComplaintDatesService: createServiceIdentifier<ComplaintDatesService>('TKZ0026A00:ComplaintDatesService'),
  ComplaintDraftService: createServiceIdentifier<ComplaintDraftService>('Complaints:ComplaintDraftService'),
  ComplaintModalsService: createServiceIdentifier<ComplaintModalsService>('TKZ0026M01:ComplaintModalsService'),
  ComplaintProductsRepository: createServiceIdentifier<ComplaintProductsRepository>(
    'Complaints:ComplaintProductsRepository',
  ),
  ComplaintProductsService: createServiceIdentifier<ComplaintProductsService>('Complaints:ComplaintProductsService'),
  ComplaintStepsLoadingService: createServiceIdentifier<ComplaintStepsLoadingService>(
    'TKZ0026M01:ComplaintStepsLoadingService',
  ),
  ComplaintWarrantyRepository: createServiceIdentifier<ComplaintWarrantyRepository>(
    'TKZ0026A00:ComplaintWarrantyRepository',
  ),
  ComplaintWarrantyService: createServiceIdentifier<ComplaintWarrantyService>('TKZ0026A00:ComplaintWarrantyService'),
  MarketplaceComplaintTimeExceededService: createServiceIdentifier<MarketplaceComplaintTimeExceededService>(
    'TKZ0026A00:MarketplaceComplaintTimeExceededService',
  ),
  /** Not bound for customers, like the next. */
  MarketplaceComplaintSellerContactService: createServiceIdentifier<MarketplaceComplaintSellerContactService>(
    'TKZ0026A00:MarketplaceComplaintSellerContactService',
  ),
  RefundFlagService: createServiceIdentifier<RefundFlagService>('Complaints:RefundFlagService'),

  // Whom it is from, how its product is handed over, and the summary: see `filingLoader`.
  BankAccountModalService: createServiceIdentifier<BankAccountModalService>('TKZ0026M01:BankAccountModalService'),
  ComplaintAddressRepository: createServiceIdentifier<ComplaintAddressRepository>(
    'Complaints:ComplaintAddressRepository',
  ),
  /** No chunk has it, see `formerAddressLoader`; it does without the next. */
  ComplaintAddressService: createServiceIdentifier<ComplaintAddressService>('Complaints:ComplaintAddressService'),
  ComplaintTransportsService: createServiceIdentifier<ChosenTransports>('Complaints:ComplaintTransportsService'),
  ComplaintNewAddressService: createServiceIdentifier<ComplaintNewAddressService>(
    'Complaints:ComplaintNewAddressService',
  ),
  ComplaintNewAddressStateHandlerService: createServiceIdentifier<ComplaintNewAddressStateHandlerService>(
    'Complaints:ComplaintNewAddressStateHandlerService',
  ),
  ComplaintNewAddressValidationService: createServiceIdentifier<ComplaintNewAddressValidationService>(
    'Complaints:ComplaintNewAddressValidationService',
  ),
  ComplaintSummaryStepService: createServiceIdentifier<ComplaintSummaryStepService>(
    'TKZ0026M01:ComplaintSummaryStepService',
  ),
  ComplaintTransportsRepository: createServiceIdentifier<ComplaintTransportsRepository>(
    'Complaints:ComplaintTransportsRepository',
  ),
  DescriptionModalService: createServiceIdentifier<DescriptionModalService>('TKZ0026M01:DescriptionModalService'),
  NewComplaintTransportsService: createServiceIdentifier<NewComplaintTransportsService>(
    'NewComplaints:ComplaintTransportsService',
  ),
  TransportChoiceService: createServiceIdentifier<TransportChoiceService>('Complaints:TransportChoiceService'),
};
