/*
 * Derives from the state of `ServicesService` the lists of services that a product page puts
 * forward. Nearly all of it is computed on reading and so follows loads and ticks by itself; the
 * screen protection list is stored and changes only through its setters. Both generations are
 * covered, and a first-generation service gives way where the second has the same ERP index.
 */
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';
import { ProductServices } from './identifiers';
import type { ServiceRecordV1, ServiceRecordV2 } from './contract/records';
import { frontParametersOf, isFoilV1 } from './serviceRules';
import type { ServicesService } from './ServicesService';

/** The services that a product page shows without being asked: the ticked ones, then those that the shop marks. */
export class HighlightedServicesService {
  @inject(ProductServices.ServicesService) readonly gServicesService!: ServicesService;

  /**
   * Empty until `setDefaultScreenProtectionServicesV2` runs. A later load doesn't renew it, so the
   * setter has to run again after that.
   */
  @Reactive() private fScreenProtection: ServiceRecordV2[] = [];

  get sortedScreenProtectionServicesV2(): ServiceRecordV2[] {
    return this.fScreenProtection;
  }

  get servicesV2(): ServiceRecordV2[] {
    return this.gServicesService.cartServicesV2;
  }

  get servicesV2ErpIds(): Set<string> {
    return this.gServicesService.servicesV2ErpIds;
  }

  get selectedServicesIds(): number[] {
    return this.gServicesService.state.selectedServicesIds;
  }

  get highlightedServicesV2(): ServiceRecordV2[] {
    // Ticked services are left out here, or one that is both ticked and marked would be listed
    // twice.
    const others = this.servicesV2.filter(
      (service) => frontParametersOf(service).highlighted && !this.gServicesService.isSelectedV2(service),
    );
    return [...this.gServicesService.selectedServicesV2, ...others];
  }

  get selectedServicesV1(): ServiceRecordV1[] {
    const { flatGroupedServices, state } = this.gServicesService;
    const isSelected = ({ id }: ServiceRecordV1) => this.selectedServicesIds.includes(id);
    // Holds the marked services too, after the ticked ones. With 1 and 2 offered and marked, and 2
    // ticked, the first part gives 2 and the second gives 1, so the order is [2, 1]. Foils and
    // duplicates are taken out last, from both parts.
    return [
      ...flatGroupedServices.filter(isSelected),
      ...state.highlightedServices.filter((service) => !isSelected(service)),
    ].filter((service) => !isFoilV1(service) && !this.isDuplicate(service));
  }

  get showHighlightedServicesSection(): boolean {
    // The state's second-generation list already includes the ticked services, so they need no
    // check of their own.
    return this.selectedServicesV1.length > 0 || this.gServicesService.state.highlightedServicesV2.length > 0;
  }

  setDefaultScreenProtectionServices(): void {
    this.setDefaultScreenProtectionServicesV2();
  }

  setDefaultScreenProtectionServicesV2(): void {
    this.fScreenProtection = this.gServicesService.screenProtectionServicesV2;
  }

  /** The first-generation services with this code in lower case; null when there are none. */
  groupedServices(code: string): ServiceRecordV1[] | null {
    const groups = this.gServicesService.getServiceByInternalCodeFromGroupedServices(code);
    // The lookup gives null before any services are loaded; that and a code without a match both
    // end as null here.
    const services = Object.values(groups ?? {}).flat();
    return services.length > 0 ? services : null;
  }

  isDuplicate(service: ServiceRecordV1): boolean {
    return this.servicesV2ErpIds.has(getOfferAttribute(service, 'erp_id') ?? '');
  }
}
