/*
 * Ticks and unticks second-generation services for one offer and tells the rest of the program
 * through events. It keeps no choice itself: reads and writes go to `selectedServicesDataV2` in
 * the state of `gServicesService`, keyed by offer id. A tap passes through `toggleServiceV2`,
 * which lets that service tell the customer and then publishes the event here; the other setters
 * work without a message. Before a service is stored, `rivalIdsOf` finds those it must displace.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { SCREEN_PROTECTION_STORAGE_KEY } from './constants';
import { ServiceV2SelectedEvent, ServiceV2UnselectedEvent } from './contract/events';
import { ProductServices } from './identifiers';
import type {
  ScreenProtectionServicesProvider,
  ServiceConfigurationGroup,
  ServicePromotion,
  ServiceRecordV2,
  ServiceSelectionParams,
} from './contract/records';
import type { ServicesService } from './ServicesService';

/** A product page's choice of second-generation services, offer by offer. Its `ServicesService` stores it. */
export class ServicesV2Service {
  @inject(ProductServices.ServicesService) readonly gServicesService!: ServicesService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;
  /**
   * Null where none is bound; `rivalIdsOf` then names no foils, and nothing but the service's own
   * earlier entry is displaced.
   */
  @injectOptional(ProductServices.ScreenProtectionServicesService)
  readonly gScreenProtectionServicesService!: ScreenProtectionServicesProvider | null;

  get servicesV2Advantages(): unknown {
    return this.gServicesService.servicesV2?.advantages ?? null;
  }

  getSelectedServicesV2(offerId: number): ServiceRecordV2[] {
    return this.gServicesService.state.selectedServicesDataV2[offerId] ?? [];
  }

  getSelectedServicesV2Ids(offerId: number): number[] {
    return this.getSelectedServicesV2(offerId).map(({ id }) => id);
  }

  /**
   * Looks under this offer's key alone: a service kept for another offer, or under 0 for none,
   * counts as unticked here.
   */
  isServiceV2Selected(offerId: number, serviceId: number): boolean {
    return this.getSelectedServicesV2Ids(offerId).includes(serviceId);
  }

  /** What a tap on a tile does; the customer is told. Says whether the service is ticked now. */
  toggleServiceV2(service: ServiceRecordV2, offerId: number): boolean {
    if (this.isServiceV2Selected(offerId, service.id)) {
      // Unticks the service for every offer, not just this one, so the call after it finds nothing
      // to drop and serves to publish the event.
      this.gServicesService.unsetServiceV2(service);
      this.unsetServiceV2(service, { contextOfferId: offerId });
      return false;
    }
    // Goes first because it checks `isSelectedV2` before writing and stays silent for a ticked
    // service. The second call stores the service again without doubling it, since
    // `storeServiceV2` drops the same id beforehand.
    this.gServicesService.setProductServiceV2(service, undefined, offerId);
    this.setProductServiceV2(service, { contextOfferId: offerId, allowOnlyOneFromGroup: true });
    return true;
  }

  setProductServiceV2(service: ServiceRecordV2, params: ServiceSelectionParams): void {
    this.gEvents.publish(ServiceV2SelectedEvent, { service, params });
    this.gServicesService.list[service.id] = params.listName ?? '';
    // Without an offer, or with 0, the event and the list entry are all that happens;
    // `unsetServiceV2` does not even publish then.
    if (!params.contextOfferId) return;
    // With rivals [5, 6] and 5 ticked for offer 10, storing 6 drops both ids under keys 0 and 10,
    // then leaves [6] under 10.
    this.gServicesService.storeServiceV2(service, params.contextOfferId, this.rivalIdsOf(service, params));
  }

  unsetServiceV2(service: ServiceRecordV2, params: ServiceSelectionParams): void {
    if (!params.contextOfferId) return;
    this.gEvents.publish(ServiceV2UnselectedEvent, { service, params });
    this.gServicesService.dropServicesV2(params.contextOfferId, [service.id]);
  }

  removeSelectedServicesV2(offerId: number): void {
    this.gServicesService.dropServicesV2(offerId);
  }

  /** Ticks the foil that was ticked for the offer on a listing. */
  selectServiceV2FromUserStorage(services: ServiceRecordV2[], offerId?: number | string): void {
    const stored = this.gUserStorage.get<{ contextOfferId?: number | string; selectedServiceId?: number }>(
      SCREEN_PROTECTION_STORAGE_KEY,
    );
    // Either id may be a number or a string, so 12 must match "12". With nothing stored the left
    // side is "undefined", which equals no numeric id.
    if (!offerId || String(stored?.contextOfferId) !== String(offerId)) return;
    const service = services.find(({ id }) => id === stored?.selectedServiceId);
    if (service) this.gServicesService.storeServiceV2(service, Number(offerId));
  }

  getServiceV2ConfigurationGroup(service: ServiceRecordV2): ServiceConfigurationGroup | null {
    return this.gServicesService.getServiceV2ConfigurationGroup(service);
  }

  getPromotions(holder: { promotions?: ServicePromotion[] } | null | undefined): ServicePromotion | null {
    return this.gServicesService.getPromotions(holder);
  }

  private rivalIdsOf(service: ServiceRecordV2, { productId }: ServiceSelectionParams): number[] {
    // A listing may still be the route while a product page slides in, and then names no product.
    if (productId && this.gRouter.currentRoute.name === ViewName.PRODUCT_LIST) {
      const foils = this.gScreenProtectionServicesService?.getScreenProtectionServices(productId);
      return foils?.screenProtectionServicesV2.map(({ id }) => id) ?? [];
    }
    return this.getServiceV2ConfigurationGroup(service)?.service_ids ?? [];
  }
}
