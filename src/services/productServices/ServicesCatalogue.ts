/*
 * Loads a product's services in both generations and keeps them, with the customer's choice, in
 * one serializable state object. First-generation services are stored by group name,
 * second-generation ones in the answer they came in, and the getters derive flat lists, groups and
 * filters from these. Whenever a new answer is stored, ticks for services it doesn't hold are
 * dropped, so the list has to be in place before the choice is trimmed. Nothing here ticks a
 * service; that is left to the classes built on this one.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import type { ServicePlace } from '@/services/cart/contract/constants';
import { getOfferItemId, getServiceGroupName } from '@/services/product/offer/OfferHelpers';
import { OfferServiceType } from '@/services/product/offer/offerValues';
import { ServiceInternalCode, UNASSIGNED_GROUP } from './constants';
import { ProductServices } from './identifiers';
import type {
  GroupedServices,
  ServiceConfigurationGroup,
  ServicePromotion,
  ServiceRecordV1,
  ServiceRecordV2,
  ServicesV2Response,
} from './contract/records';
import {
  frontParametersOf,
  isGiftWrapV1,
  isGiftWrapV2,
  isScreenProtectionV2,
  lowerCodeOf,
  placeOf,
} from './serviceRules';
import type { ServicesRepository } from './ServicesRepository';

const { HOD, SKL, PROTECTIVE_FOIL, TPSP } = ServiceInternalCode;
/**
 * Compared with a service's code as it stands, unlike the group names below, which are in lower
 * case. `undefined` is in the type so that `includes` takes a service without a code.
 */
const LISTED_CODES: (string | undefined)[] = [HOD, SKL, PROTECTIVE_FOIL, TPSP];
/** Groups of which a customer may take several services. */
const OPEN_GROUPS = [HOD, SKL, PROTECTIVE_FOIL, TPSP, UNASSIGNED_GROUP].map((name) => name.toLowerCase());

/** The first layer of `ServicesService`: which services there are. */
export abstract class ServicesCatalogue {
  @inject(ProductServices.ServicesRepository) readonly gServicesRepository!: ServicesRepository;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  /**
   * The two getters inside read their sibling fields through `this`, so they follow the state
   * without being updated. A spread copy of this object would freeze their values.
   */
  @Serializable('Product:ServicesService.state') protected fState = {
    isLoading: false,
    isSaving: false,
    groupedServices: null as GroupedServices | null,
    areGroupedServices: false,
    servicesV2: null as ServicesV2Response | null,
    highlightedServices: [] as ServiceRecordV1[],
    /** The services that the platform marks, and those that are ticked. */
    get highlightedServicesV2(): ServiceRecordV2[] {
      const services = this.servicesV2?.services ?? [];
      return services.filter(
        (service) => frontParametersOf(service).highlighted || this.selectedServicesV2Ids.includes(service.id),
      );
    },

    selectedServicesIds: [] as number[],
    selectedServicesGroups: [] as string[],
    selectedPhoneFoil: null as ServiceRecordV1 | null,
    /** The one store of the second generation's choice, by offer id. */
    selectedServicesDataV2: {} as Record<number, ServiceRecordV2[]>,
    get selectedServicesV2Ids(): number[] {
      // One service may be chosen for several offers, so the ids are made unique: { 10: [1, 2],
      // 11: [2] } gives [1, 2].
      const chosen = Object.values<ServiceRecordV2[]>(this.selectedServicesDataV2).flat();
      return [...new Set(chosen.map(({ id }) => id))];
    },
    /** The analytics list in which each service was ticked, by its ERP index. */
    servicesSource: new Map<string, string>(),

    /** The working choice among the cart's standalone services. */
    additionalServices: [] as ServiceRecordV1[],
    additionalServicesV2: [] as ServiceRecordV2[],
    /** A product id. */
    serviceIdToRemove: null as number | null,
    serviceV2IdToRemove: null as number | null,
  };

  readonly useServicesV2 = true;

  /**
   * Both loads below run through this one helper, so `isLoading` stands for either of them.
   */
  protected readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));

  /**
   * Only the type is read-only: callers get the live object, not a copy.
   */
  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get servicesV2(): ServicesV2Response | null {
    return this.fState.servicesV2;
  }

  /** On a product page, those of the product. */
  get cartServicesV2(): ServiceRecordV2[] {
    // An empty list can mean that nothing is loaded or that nothing is offered; `servicesV2` is
    // null only in the first case.
    return this.servicesV2?.services ?? [];
  }

  get servicesV2ConfigurationGroups(): ServiceConfigurationGroup[] | null {
    return this.servicesV2?.configuration_groups ?? null;
  }

  get servicesV2ErpIds(): Set<string> {
    return new Set(this.cartServicesV2.map(({ erp_index }) => erp_index));
  }

  get flatGroupedServices(): ServiceRecordV1[] {
    return Object.values(this.fState.groupedServices ?? {}).flat();
  }

  get screenProtectionServicesV2(): ServiceRecordV2[] {
    return this.cartServicesV2.filter(isScreenProtectionV2);
  }

  get giftWrapServicesV2(): ServiceRecordV2[] {
    return this.cartServicesV2.filter(isGiftWrapV2);
  }

  /**
   * Leaves out the open groups and those in which each service has a second-generation twin. A
   * group that stays keeps all its services, duplicates included.
   */
  get onlyOneServiceCheckedAllowedGroups(): GroupedServices {
    return Object.fromEntries(
      Object.entries(this.fState.groupedServices ?? {}).filter(
        ([name, services]) =>
          !OPEN_GROUPS.includes(name.toLowerCase()) && services.some((service) => !this.isV1Duplicate(service)),
      ),
    );
  }

  async loadServices(productId: number, cartIndex?: number, withDestination?: boolean): Promise<void> {
    const request = () => this.gServicesRepository.getProductServices(productId, cartIndex, withDestination);
    await this.fRequests.load(
      'ServicesService:loadServices',
      request,
      (services) => {
        // Services keep their order within a group: 1, 2 and 3 with the group names A, B and A
        // give { A: [1, 3], B: [2] }. Types other than the checkbox are dropped, so they are
        // missing from everything that is derived from the groups.
        const groups = new Map<string, ServiceRecordV1[]>();
        for (const service of services.filter(({ type }) => type === OfferServiceType.CHECKBOX)) {
          const name = this.getGroupName(service);
          groups.set(name, [...(groups.get(name) ?? []), service]);
        }
        this.fState.groupedServices = Object.fromEntries(groups);
        // Has to follow the assignment, because it picks the ticked services out of the new
        // groups.
        this.untickWithdrawn();
      },
      { message: 'Cannot load services' },
    );
    // Worked out after the load, as it is a stored value taken from the groups and doesn't follow
    // them by itself.
    this.fState.areGroupedServices = this.flatGroupedServices.some((it) => LISTED_CODES.includes(it.internal_code));
    this.updateHighlightedServices();
  }

  async loadProductServicesV2(productId: number): Promise<ServiceRecordV2[]> {
    // Filled by the callback below. If the load ends without calling it, the caller gets an empty
    // list and not the services of an earlier load.
    let services: ServiceRecordV2[] = [];
    await this.fRequests.load(
      'servicesV2',
      () => this.gServicesRepository.getProductServicesV2(productId),
      (answer) => {
        this.fState.servicesV2 = answer;
        services = this.cartServicesV2;
        this.untickWithdrawnV2();
      },
      { tag: 'ServicesService:loadProductServicesV2', message: 'Cannot load servicesV2' },
    );
    return services;
  }

  /**
   * Services without a group name gather under one common name, which is also among the open
   * groups.
   */
  getGroupName(service: ServiceRecordV1): string {
    return getServiceGroupName(service) ?? UNASSIGNED_GROUP;
  }

  /** The second generation has the same service. */
  isV1Duplicate(service: ServiceRecordV1): boolean {
    return this.servicesV2ErpIds.has(getOfferItemId(service));
  }

  getServicesV2ByGroup(place: ServicePlace): ServiceRecordV2[] {
    return this.cartServicesV2.filter((service) => placeOf(service) === place);
  }

  /**
   * The first group that lists the service's id; null when none does or when no groups came with
   * the answer.
   */
  getServiceV2ConfigurationGroup({ id }: Pick<ServiceRecordV2, 'id'>): ServiceConfigurationGroup | null {
    return this.servicesV2ConfigurationGroups?.find(({ service_ids }) => service_ids.includes(id)) ?? null;
  }

  /** `codes` are in lower case: a list, or a text that holds them. */
  getServiceByInternalCodeFromGroupedServices(codes: string | string[]): GroupedServices | null {
    const { groupedServices } = this.fState;
    // Null means that nothing is loaded yet; loaded services without a match give an empty object
    // instead.
    if (!groupedServices) return null;
    // With a text, `includes` looks for a part of it, so 'abc' also takes in a service whose
    // lower-case code is 'ab'. With a list, the whole code has to match.
    const isWanted = (service: ServiceRecordV1) => service.internal_code && codes.includes(lowerCodeOf(service));
    return Object.fromEntries(
      Object.entries(groupedServices)
        .map(([name, services]) => [name, services.filter(isWanted)] as const)
        .filter(([, services]) => services.length > 0),
    );
  }

  /** The first one, whichever offer it is for; with an offer at hand, ask `promotionFor`. */
  getPromotions(holder: { promotions?: ServicePromotion[] } | null | undefined): ServicePromotion | null {
    // Null for a missing holder, a missing list and an empty one alike.
    return holder?.promotions?.[0] ?? null;
  }

  isGiftWrapService(service: ServiceRecordV1): boolean {
    return isGiftWrapV1(service);
  }

  isGiftWrapServiceV2(service: ServiceRecordV2): boolean {
    return isGiftWrapV2(service);
  }

  /** What isn't offered any more can't be unticked, so it must not be sold either. */
  private untickWithdrawn(): void {
    // The ids are rebuilt from the offered services and so take on their order: with 3 and 5
    // offered, a choice of [5, 9, 3] becomes [3, 5].
    const ticked = this.flatGroupedServices.filter(({ id }) => this.fState.selectedServicesIds.includes(id));
    const groups = ticked.map((service) => getServiceGroupName(service));
    this.fState.selectedServicesIds = ticked.map(({ id }) => id);
    // A group's name stays only while a ticked service of that group is left.
    this.fState.selectedServicesGroups = this.fState.selectedServicesGroups.filter((name) => groups.includes(name));
    // The foil is kept apart from the ticked ids, so it has to be cleared separately when its
    // service is no longer among them.
    if (!ticked.some(({ id }) => id === this.fState.selectedPhoneFoil?.id)) this.fState.selectedPhoneFoil = null;
  }

  private untickWithdrawnV2(): void {
    const offered = this.cartServicesV2.map(({ id }) => id);
    // Each offer's choice is cut down to what is offered, and an offer left with nothing loses its
    // entry: with only 1 offered, { 10: [1, 2], 11: [2] } becomes { 10: [1] }.
    const choices = Object.entries(this.fState.selectedServicesDataV2)
      .map(([offerId, services]) => [offerId, services.filter(({ id }) => offered.includes(id))] as const)
      .filter(([, services]) => services.length > 0);
    this.fState.selectedServicesDataV2 = Object.fromEntries(choices);
  }

  /** Those of the second generation follow the state by themselves. */
  private updateHighlightedServices(): void {
    // This list is stored, so it has to be set anew after each load of the first generation.
    this.fState.highlightedServices = this.flatGroupedServices.filter(({ flags }) => flags?.highlighted);
  }
}
