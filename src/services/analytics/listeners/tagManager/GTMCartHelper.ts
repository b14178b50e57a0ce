/*
 * Answers the analytics controllers in two ways: it maps the name of the current route to steps
 * and list names, and it looks up positions, names and sellers in the state of other modules'
 * services. Those services are injected late, so `current` can be empty, and the lookups then fall
 * back to 0, 1, null or an empty value. The one thing kept here is the offer stored by
 * `handleMCartOpenWarrantyModal`, which the cart route and the seller names rely on later.
 */
import type { AppService } from '@/framework/app/AppService';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { CartServiceType } from '@/services/cart/contract/constants';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import { Precart } from '@/services/precart/identifiers';
import type { PrecartService } from '@/services/precart/PrecartService';
import { getOfferAttribute, getOfferItemId, getOfferSeller } from '@/services/product/offer/OfferHelpers';
import { OfferServiceType } from '@/services/product/offer/offerValues';
import type { Offer } from '@/services/product/records';
import { ProductPage } from '@/services/productPage/identifiers';
import type { AccessoriesService } from '@/services/productPage/accessories/AccessoriesService';
import { ServiceInternalCode } from '@/services/productServices/constants';
import { ProductServices } from '@/services/productServices/identifiers';
import type { ServiceRecordV1, ServiceRecordV2 } from '@/services/productServices/contract/records';
import { lowerCodeOf } from '@/services/productServices/serviceRules';
import type { ServicesService } from '@/services/productServices/ServicesService';
import { Warranties } from '@/services/warranties/identifiers';
import type { WarrantyOfferV1, WarrantyOptionV2 } from '@/services/warranties/contract/records';
import type { WarrantiesGroupsService } from '@/services/warranties/WarrantiesGroupsService';
import type { WarrantiesService } from '@/services/warranties/WarrantiesService';
import { AnalyticsConstants } from '../../constants';
import { FORM_STEPS, MOBILE_STEPS, WEB_STEPS } from './checkoutSteps';
import { SERVICE, WARRANTY } from './itemValues';

const UNKNOWN = 'Unknown';
/**
 * The last part of a warranty list's name, by route. A route missing here makes
 * `getWarrantyListName` return `Unknown`.
 */
const WARRANTY_PLACES: Record<string, string | undefined> = {
  'Checkout:Cart': 'Koszyk',
  'Product:Show': 'KartaProduktu',
  'Product:List': 'KategoriaListing',
  'Product:Comparison': 'produkty-porównanie',
  'Customer:CompareShow': 'produkty-porównanie',
  'Customer:WishList': 'schowek',
  'Search:Results': 'Search Results',
};
/**
 * Routes on which the product being given a warranty is the one last added to the precart.
 */
const PRECART_ROUTES = [
  'Product:List',
  'Customer:WishList',
  'Product:CustomList',
  'Search:Results',
  'Product:Comparison',
  'Product:Show',
];

/** What analytics calls the steps of the checkout, and the lists from which something is added to a product. */
export class GTMCartHelper {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;
  @injectLater('ProductPage', ProductPage.AccessoriesService) readonly gAccessoriesService!: Later<AccessoriesService>;
  @injectLater('ProductServices', ProductServices.ServicesService) readonly gServicesService!: Later<ServicesService>;
  @injectLater('Precart', Precart.PrecartService) readonly gPrecartService!: Later<PrecartService>;
  @injectLater('Warranties', Warranties.WarrantiesGroupsService)
  readonly gWarrantiesGroupsService!: Later<WarrantiesGroupsService>;
  @injectLater('Warranties', Warranties.WarrantiesService) readonly gWarrantiesService!: Later<WarrantiesService>;

  /** The offer whose warranties were last opened from the small cart of a web host. */
  private fWarrantyModalOffer: Offer | null = null;

  get configSellerName(): string {
    return this.gAppService.getConfig().seller.name;
  }

  get getWarrantiesMainProdOffer(): Offer | null {
    return this.gWarrantiesGroupsService.current?.state.currentOffer ?? null;
  }

  private get route(): string {
    return this.gRouter.currentRoute.name;
  }

  /** In the web shop's numbers; 0 outside the checkout. */
  getCheckoutStep(warn = true): number {
    // `warn && …` gives either the name to put in the warning or `false`, which keeps `stepOf`
    // silent.
    return this.stepOf(WEB_STEPS, warn && 'getCheckoutStep');
  }

  getMobileAppCheckoutStep(warn = true): number {
    return this.stepOf(MOBILE_STEPS, warn && 'getCheckoutStep');
  }

  getFormStep(warn = true): number {
    return this.stepOf(FORM_STEPS, warn && 'getFormStep');
  }

  getActionFieldListForAccessory(): string {
    const { route } = this;
    if (route === 'Product:Show') return 'KP - akcesoria';
    if (route === 'Precart:Accessories') return 'Strona akcesoria';
    // Matches any route with `Checkout` in its name, not just the cart, so it stands after the
    // exact comparisons.
    if (route.includes('Checkout')) return 'Akcesoria - popup | Koszyk';
    return this.unknown('Unsupported context for actionFieldList for accessory, type');
  }

  getActionListForWarrantyByContext(context?: string, isForSet = false): string {
    const { CART_WARRANTY, PRODUCT_SHOW_WARRANTY, MODAL_WARRANTY, DRAWER_WARRANTY } = AnalyticsConstants;
    const { route } = this;
    // Checked before the route, so the cart's context gets its name even when no route is known.
    // For a set that is `Gwarancje - popup | zestaw | Koszyk`.
    if (context === CART_WARRANTY) return this.getWarrantyListName('Checkout:Cart', 'popup', isForSet);
    if (!route) return UNKNOWN;
    // Both must match. A modal opened on the product page passes on to the next check and becomes
    // `Gwarancje - popup | KartaProduktu`.
    if (route === 'Product:Show' && context === PRODUCT_SHOW_WARRANTY) return `KP - gwarancje${setSuffix(isForSet)}`;
    if (context === MODAL_WARRANTY) return this.getWarrantyListName(route, 'popup', isForSet);
    if (context === DRAWER_WARRANTY) return this.getWarrantyListName(route, 'drawer', isForSet);
    return this.unknown('Unsupported context/route for actionFieldList for warranty impression, type');
  }

  getActionFieldListForWarranty(isForSet = false): string {
    return this.route
      ? this.getWarrantyListName(this.route, 'popup', isForSet)
      : this.unknown('Cannot get action field for warranty');
  }

  getWarrantyListName(route: string, kind = 'popup', isForSet = false): string {
    const suffix = setSuffix(isForSet);
    // Custom lists share one route, so the browser's path is what tells them apart. `kind` plays
    // no part in this name or the next.
    if (route === 'Product:CustomList') return `Listing - modal - ${location.pathname}${suffix}`;
    if (route === 'Content:LandingPage') return `Poradniki Eksperta${suffix}`;
    const place = WARRANTY_PLACES[route];
    // A route without a place gives `Unknown` here without a warning, unlike the callers' own
    // fallbacks.
    return place ? `Gwarancje - ${kind}${suffix} | ${place}` : UNKNOWN;
  }

  /** For which a warranty is being chosen. */
  getActiveOfferForWarranty(): Partial<Offer> | null {
    const { route } = this;
    // Null until a warranty modal has been opened from the small cart.
    if (route === 'Checkout:Cart') return this.fWarrantyModalOffer;
    if (PRECART_ROUTES.includes(route)) return this.gPrecartService.current?.state.addedItem ?? null;
    this.gLogger.warn('GTMCartHelper', `Unsupported route for ActiveOfferForWarranty, type: ${route}`);
    // An offer with just an empty name, so that callers can read the name on other routes too;
    // null is kept for the known routes that have no offer yet.
    return { name: '' };
  }

  /** Its place among all that can be chosen, from 1. */
  getWarrantyIndex(warranty: WarrantyOfferV1): number {
    const groups = this.gWarrantiesGroupsService.current?.state.periodGroups;
    // 0 means that no groups are loaded, which callers can tell apart from a position.
    if (!groups) return 0;
    // Flattens groups, then their periods, in the order of the state: with two warranties in the
    // first period and one in the second, the last has index 3.
    const all = groups.flatMap(({ periodOptions }) => periodOptions.flatMap((option) => option.warranty));
    // A warranty that isn't found gives -1 + 1 = 0, raised to 1, the same as the first one.
    return Math.max(all.findIndex(({ offer_id: id }) => id === warranty.offer_id) + 1, 1);
  }

  /** Among the accessories that were shown last, from 1. */
  getAccessoryIndex({ id }: Offer): number {
    // Before the accessories are loaded the list is empty and each index is 1.
    return placeOf(id, this.gAccessoriesService.current?.state.accessories ?? []);
  }

  /** Among the first generation's services as the cart lists them, from 1. */
  getServiceIndex({ id }: Pick<Offer, 'id'>, productId?: number): number {
    const services = this.gServicesService.current?.flatGroupedServices ?? [];
    // The filter matters only without a `productId`; with one, `getFinalServicesList` takes the
    // product's services from the cart instead.
    const offered = services.filter(({ type }) => type === OfferServiceType.CHECKBOX);
    return placeOf(id, this.getFinalServicesList(offered, [], productId));
  }

  /** The places of a product's services as its page lists them, from 1, by the service's id. */
  sortMultipleServiceTypes(
    services: readonly (ServiceRecordV1 | ServiceRecordV2)[],
    productId?: number,
  ): Map<number, number> {
    // Having `erp_index` is what marks the second generation. The two are separated because the
    // final list places them by different rules.
    const first = services.filter((service): service is ServiceRecordV1 => !('erp_index' in service));
    const second = services.filter((service): service is ServiceRecordV2 => 'erp_index' in service);
    const listed = this.getFinalServicesList(first, this.getServicesV2List(second), productId);
    // Store service 7, second-generation service 9 and home service 4 give 7 → 1, 9 → 2 and 4 → 3.
    // Should an id occur twice, the later position stays.
    return new Map(listed.map(({ id }, position) => [id, position + 1]));
  }

  /** Services of a store, the second generation, and services at home. None stands there twice. */
  getFinalServicesList(
    services: readonly ServiceRecordV1[],
    servicesV2: readonly ServiceRecordV2[],
    productId?: number,
  ): (ServiceRecordV1 | ServiceRecordV2)[] {
    // Empty when the services aren't loaded or the cart has no entry for this product.
    const ofProduct = this.gServicesService.current?.fCartServices?.products[productId ?? 0]?.additionals ?? [];
    // With a `productId` the `services` argument is ignored in favour of the cart's. A
    // first-generation service drops out when its item id equals the `erp_index` of a
    // second-generation one, so the newer record is the one listed.
    const own = (productId ? ofProduct : services).filter(
      (service) => !servicesV2.some(({ erp_index: index }) => index === getOfferItemId(service)),
    );
    // Codes are compared in lower case on both sides. A service with any other code than the two
    // below is left out of the result.
    const ofKind = (code: string) => own.filter((service) => lowerCodeOf(service) === code.toLowerCase());
    return [...ofKind(ServiceInternalCode.SKL), ...servicesV2, ...ofKind(ServiceInternalCode.HOD)];
  }

  /** The services done at home; the ones that rule each other out come first. */
  getServicesV2List(services = this.gServicesService.current?.cartServicesV2 ?? []): ServiceRecordV2[] {
    // The default comes from the cart; `sortMultipleServiceTypes` passes its own services instead.
    // Other types are dropped, so they get no position.
    const atHome = services.filter(({ type }) => type === CartServiceType.PRODUCT_HOD);
    const isGrouped = ({ id }: ServiceRecordV2) => this.isServiceV2Grouped(id);
    // Two filters over the same list keep the original order within each half.
    return [...atHome.filter(isGrouped), ...atHome.filter((service) => !isGrouped(service))];
  }

  isServiceV2Grouped(id: number): boolean {
    // False as well while the services aren't loaded, and then the order in `getServicesV2List`
    // stays as it came.
    return Boolean(this.gServicesService.current?.getServiceV2ConfigurationGroup({ id }));
  }

  getSelectedWarrantyGroupName({ relation }: WarrantyOptionV2): string {
    // An empty string covers an option without a relation, a service that isn't loaded and a group
    // without a name.
    return (relation && this.gWarrantiesService.current?.selectedWarrantyGroup(relation)?.name) || '';
  }

  /** Of the product, or the item of a set, that the warranty protects. */
  getProductCodeForWarrantyV2(warranty: WarrantyOptionV2): string {
    return this.gWarrantiesService.current?.productCodeOf(warranty) ?? '';
  }

  getSellerNameFromOffer(offer?: Offer | null, useWarrantyModalOffer = false): string {
    // Tries the given offer, then the modal's offer if the caller allows it, and then the
    // configured seller. Warranty clicks pass null and `true`, so for them the modal's offer is
    // the first source.
    const seller = getOfferSeller(offer) ?? (useWarrantyModalOffer ? getOfferSeller(this.fWarrantyModalOffer) : null);
    return seller?.name ?? this.configSellerName;
  }

  getBrandForOffer(offer: Offer): string {
    // Services have no producer, so their type decides; for products a missing producer becomes an
    // empty string.
    return offer.type === 'SERVICE'
      ? this.getServiceBrand(offer.service_type)
      : (getOfferAttribute(offer, 'producer') ?? '');
  }

  getServiceBrand(type?: string | null): string {
    // Any type but `WARRANTY`, null included, counts as a service.
    return type === 'WARRANTY' ? WARRANTY : SERVICE;
  }

  handleMCartOpenWarrantyModal({ offer }: { offer: Offer }): void {
    // Kept until the next modal replaces it, since nothing here clears it.
    // `getActiveOfferForWarranty` and `getSellerNameFromOffer` read it, so it must be set before
    // they are called for the cart.
    this.fWarrantyModalOffer = offer;
  }

  private stepOf(steps: Record<string, number | undefined>, operation: string | false): number {
    const step = steps[this.route];
    // A step of 0 is treated like a missing one and warned about, unless `operation` is `false`.
    if (!step && operation) {
      this.gLogger.warn('GTMCartHelper', `Unsupported route for ${operation} for checkout events, type: ${this.route}`);
    }
    return step ?? 0;
  }

  private unknown(message: string): string {
    this.gLogger.warn('GTMCartHelper', `${message}: ${this.route}`);
    return UNKNOWN;
  }
}

/** From 1, also for what isn't there. */
function placeOf(id: number, all: readonly { id: number }[]): number {
  // An id at index 2 gives 3. A missing one gives -1 + 1 = 0, which is raised to 1, so callers
  // can't tell it from the first.
  return Math.max(all.findIndex((one) => one.id === id) + 1, 1);
}

function setSuffix(isForSet: boolean): string {
  // Brings its own separator, so names can be joined without checking whether there is a suffix.
  return isForSet ? ' | zestaw' : '';
}
