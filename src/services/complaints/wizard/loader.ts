/*
 * Registers the services and repositories of the complaint wizard in the container that it is
 * given, each class under the identifier by which others inject it. It also passes the container
 * to filingLoader.
 */
import type { Container } from '@/framework/ioc';
import { filingLoader } from '../filingLoader';
import { DateUtilsService } from '@/services/ui/DateUtilsService';
import { UI } from '@/services/ui/identifiers';
import { Complaints } from '../identifiers';
import { MarketplaceComplaintTimeExceededService } from '../marketplace/MarketplaceComplaintTimeExceededService';
import { ComplaintCanNotFetchOrSaveToBackendAlertService } from './ComplaintCanNotFetchOrSaveToBackendAlertService';
import { ComplaintCategoriesRepository } from './ComplaintCategoriesRepository';
import { ComplaintCategoriesService } from './ComplaintCategoriesService';
import { ComplaintDatesDraftService } from './ComplaintDatesDraftService';
import { ComplaintDatesRepository } from './ComplaintDatesRepository';
import { ComplaintDatesService } from './ComplaintDatesService';
import { ComplaintDraftService } from './ComplaintDraftService';
import { ComplaintModalsService } from './ComplaintModalsService';
import { ComplaintProductsRepository } from './ComplaintProductsRepository';
import { ComplaintProductsService } from './ComplaintProductsService';
import { ComplaintStepsLoadingService } from './ComplaintStepsLoadingService';
import { ComplaintWarrantyRepository } from './ComplaintWarrantyRepository';
import { ComplaintWarrantyService } from './ComplaintWarrantyService';

/**
 * Classes are handed over, not instances: nothing is constructed here by the function itself.
 */
export function complaintWizardLoader(container: Container): void {
  container.bind(
    Complaints.ComplaintCanNotFetchOrSaveToBackendAlertService,
    ComplaintCanNotFetchOrSaveToBackendAlertService,
  );
  container.bind(Complaints.ComplaintCategoriesRepository, ComplaintCategoriesRepository);
  container.bind(Complaints.ComplaintCategoriesService, ComplaintCategoriesService);
  container.bind(Complaints.ComplaintDatesDraftService, ComplaintDatesDraftService);
  container.bind(Complaints.ComplaintDatesRepository, ComplaintDatesRepository);
  container.bind(Complaints.ComplaintDatesService, ComplaintDatesService);
  // One part opens these modals and another holds them, so both must receive the same instance
  // from the container.
  container.bind(Complaints.ComplaintModalsService, ComplaintModalsService);
  container.bind(Complaints.ComplaintProductsRepository, ComplaintProductsRepository);
  container.bind(Complaints.ComplaintProductsService, ComplaintProductsService);
  // One part raises the loading flag and another awaits untilLoaded(); with separate instances the
  // waiting part would go on at once.
  container.bind(Complaints.ComplaintStepsLoadingService, ComplaintStepsLoadingService);
  container.bind(Complaints.ComplaintWarrantyRepository, ComplaintWarrantyRepository);
  // Depends on the repository bound before it, in the same way as the products do.
  container.bind(Complaints.ComplaintWarrantyService, ComplaintWarrantyService);
  // Bound under an identifier of UI, not of Complaints, so it isn't a name private to the wizard.
  container.bind(UI.DateUtilsService, DateUtilsService);
  // Gets the same container, not a new one, so whatever it registers stands beside the wizard's
  // own services.
  filingLoader(container);
  container.bind(Complaints.MarketplaceComplaintTimeExceededService, MarketplaceComplaintTimeExceededService);
  container.bind(Complaints.ComplaintDraftService, ComplaintDraftService);
}
