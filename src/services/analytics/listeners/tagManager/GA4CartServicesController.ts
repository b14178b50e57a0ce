/*
 * Reports to analytics the services that enter the cart, and standalone ones that leave it.
 * Services picked together with an offer are built by serviceWith, those added to a line already
 * in the cart by addToLine, and both end in service, which fills in shared defaults. Services sold
 * on their own go through standalone instead. The items are handed to report or reportItem of the
 * base controller, which send them later, so whatever depends on the current screen or cart is
 * mostly read before that hand-over.
 */
import { injectLater, type Later } from '@/framework/app/injectLater';
import type { TriggerContext } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { CartServiceType } from '@/services/cart/contract/constants';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import {
  AddAccountPlusServiceToCartTrackingEvent,
  AddServicesToCartTrackingEvent,
  AddServiceToCartTrackingEvent,
  AddServiceV2ToCartTrackingEvent,
} from '@/services/productServices/contract/events';
import { ProductServices } from '@/services/productServices/identifiers';
import type { ServiceRecordV1, ServiceRecordV2 } from '@/services/productServices/contract/records';
import type { ServicesRepository } from '@/services/productServices/ServicesRepository';
import type { ServicesService } from '@/services/productServices/ServicesService';
import { Analytics } from '../../identifiers';
import { GA4Controller } from './GA4Controller';
import type { GA4Item } from './GA4ItemBuilder';
import type { GTMCartHelper } from './GTMCartHelper';
import { getProductVariant, nameWith, SERVICE } from './itemValues';

/**
 * Exported so that the cart controller built on this class sends its own items under the same
 * event names.
 */
export const ADD = 'add_to_cart';
export const REMOVE = 'remove_from_cart';
/**
 * The list name of last resort, used when neither the caller nor the services module knows where a
 * service was picked.
 */
const UNDER_PRICE = 'KP - usługi pod cenówką';
const CART = 'Koszyk';
/**
 * Spread before the details in service, so a caller can replace them there, but after the built
 * item in standalone, where they win over what the builder set.
 */
const SERVICE_CATEGORIES = { item_category: SERVICE, item_category2: SERVICE };

type ChosenService = ServiceRecordV1 | ServiceRecordV2;
/**
 * Taken from the builder's own signature, so a change of its parameters shows up here as a type
 * error.
 */
type ServiceDetails = Parameters<GA4Controller['gGA4ItemBuilder']['service']>[0];

/**
 * Only the name is required. Without a ref_number the item gets a default id, and erp_id matters
 * only to the handlers for independent services.
 */
interface StandaloneService {
  name: string;
  ref_number?: string;
  erp_id?: string;
  priceGross?: number;
}

/** The first layer of `GA4EventsCartController`: services that go into the cart, with a product or by themselves. */
export abstract class GA4CartServicesController extends GA4Controller {
  @inject(Analytics.GTMCartHelper) readonly gGTMCartHelper!: GTMCartHelper;
  /**
   * Both of these may not be loaded yet: reading current can give undefined and needs a fallback,
   * while get must be awaited.
   */
  @injectLater('ProductServices', ProductServices.ServicesRepository)
  readonly gServicesRepository!: Later<ServicesRepository>;
  @injectLater('ProductServices', ProductServices.ServicesService) readonly gServicesService!: Later<ServicesService>;

  /** Second-generation services come first. */
  @OnEvent(AddServicesToCartTrackingEvent)
  addServiceFromProductCardToCartEvent(
    added: AddServicesToCartTrackingEvent & { listName?: string },
    { uid: uniqueid }: TriggerContext,
  ): void {
    const { selectedServicesIds, selectedServicesV2, offer, allServices, servicesSource, listName } = added;
    // Places are worked out over all services on offer, so the index of a chosen one is its
    // position among those shown, not among those picked.
    const places = this.gGTMCartHelper.sortMultipleServiceTypes(allServices);
    // chosenOf leaves out second-generation records, so one that is in allServices as well as in
    // selectedServicesV2 is not told twice. An empty source counts as unknown, because of the ||,
    // and the list is then looked up by listOf.
    const items = [...selectedServicesV2, ...chosenOf(allServices, selectedServicesIds)].map((service) =>
      this.serviceWith(service, offer, {
        uniqueid,
        list: servicesSource?.get(itemIdOf(service)) || this.listOf(service, listName),
        index: places.get(service.id),
      }),
    );
    // With nothing chosen there is no record at all, rather than one with an empty list.
    if (items.length > 0) this.report(ADD, () => ({ ecommerce: { items } }));
  }

  @OnEvent(AddServiceToCartTrackingEvent)
  gtmAddToCartServicesCart({ data }: AddServiceToCartTrackingEvent, { uid }: TriggerContext): void {
    const { service, id } = data;
    // An index of 0 from the event is kept, since ?? replaces only null and undefined. An id that
    // is missing, zero or not a number reaches the helper as undefined instead of NaN or 0.
    this.addToLine(data, uid, {
      index: data.index ?? this.gGTMCartHelper.getServiceIndex(service, Number(id) || undefined),
      item_list_id: String(service.categories?.[0]?.id ?? ''),
      item_variant: getProductVariant(service),
    });
  }

  @OnEvent(AddServiceV2ToCartTrackingEvent)
  gtmAddToCartServicesV2Cart({ data }: AddServiceV2ToCartTrackingEvent, { uid }: TriggerContext): void {
    // These records are given no variant or category here, so the list id stays blank and the
    // index falls back to 0.
    this.addToLine(data, uid, { index: data.index ?? 0, item_list_id: '' });
  }

  @OnEvent(AddAccountPlusServiceToCartTrackingEvent)
  gtmAddCartAccountPlusServiceToCart(
    { offer, quantity, listName: list }: AddAccountPlusServiceToCartTrackingEvent,
    { uid }: TriggerContext,
  ): void {
    const { name, price_gross: price } = offer;
    // The explicit undefined is deliberate in effect: spread over the defaults in service, it
    // removes the configured seller name. A quantity of 0 or none becomes 1.
    const more = { index: 1, quantity: quantity || 1, seller_name: undefined };
    const item = this.service({ uniqueid: uid, id: getOfferItemId(offer), name, list, price, ...more });
    this.reportItem(ADD, () => item);
  }

  // No screen of the application reaches these.

  addServiceToCart(
    {
      selectedServicesIds,
      offer,
      listName,
      allServices,
    }: { selectedServicesIds: (number | string)[]; offer: Offer; listName?: string; allServices?: ServiceRecordV1[] },
    { uid: uniqueid }: TriggerContext,
  ): void {
    // Until the services module has loaded, and if the caller passes no services, this is an empty
    // list and nothing is reported.
    const all = allServices ?? this.gServicesService.current?.flatGroupedServices ?? [];
    const items = chosenOf(all, selectedServicesIds).map((service) =>
      this.serviceWith(service, offer, {
        uniqueid,
        list: this.listOf(service, listName),
        index: this.gGTMCartHelper.getServiceIndex(service),
      }),
    );
    if (items.length > 0) this.report(ADD, () => ({ ecommerce: { items } }));
  }

  addServiceToCartSimple(
    { offer, quantity }: { offer: Offer; quantity: number },
    { uid: uniqueid }: TriggerContext,
  ): void {
    // Built at once rather than inside the callback, so the index is the one at the moment of the
    // call.
    const item = this.service({
      uniqueid,
      id: getOfferItemId(offer),
      name: offer.name,
      list: 'LP',
      price: offer.price_gross,
      index: this.gGTMCartHelper.getServiceIndex(offer),
      item_list_id: String(offer.categories?.[0]?.id ?? ''),
      item_variant: getProductVariant(offer),
      quantity,
    });
    this.reportItem(ADD, () => item);
  }

  /** Each with the product that it was bought for. */
  addMultipleServicesToCart(
    {
      services,
      offers,
      listName: list = '',
    }: {
      services: { id: number; product_id?: number; erp_id?: string; name: string; price?: number }[];
      offers: Offer[];
      listName?: string;
    },
    { uid: uniqueid }: TriggerContext,
  ): void {
    const places = this.gGTMCartHelper.sortMultipleServiceTypes(offers);
    const items = services.map(({ id, product_id: product, erp_id, name, price }) => {
      const offer = offers.find((one) => one.product_id === product);
      // A service whose product is not among the offers gets '0' here, where the other handlers
      // use an empty string.
      const item_list_id = String(offer?.categories?.[0]?.id ?? 0);
      const details = { uniqueid, id: erp_id, name: nameWith(name, offer), list, price };
      return this.service({ ...details, index: places.get(id), item_list_id });
    });
    if (items.length > 0) this.report(ADD, () => ({ ecommerce: { items } }));
  }

  /**
   * The services are fetched inside the callback, so the caller does not wait for them. An unknown
   * serviceId gives null, which drops the record, and a failed fetch ends as the warning that
   * report logs.
   */
  gtmAddToCartPromotedIndependentService({ serviceId }: { serviceId: number }): void {
    this.report(ADD, async () => {
      const repository = await this.gServicesRepository.get();
      const { services } = await repository.getCartServicesV2([CartServiceType.INDEPENDENT]);
      const service = services.find(({ id }) => id === serviceId);
      if (!service) return null;
      const { erp_index: item_id, name, price_gross: priceGross } = service;
      // No ref_number is passed, so standalone first uses its default id; the item_id given here
      // then replaces it.
      return { ecommerce: { items: [this.standalone({ name, priceGross }, { item_id, item_list_name: 'LP' })] } };
    });
  }

  gtmAddToCartStandaloneServicesCart({ service }: { service: StandaloneService }, { uid }: TriggerContext): void {
    this.reportItem(ADD, () => this.standalone(service, { uniqueid: uid }));
  }

  sendRemoveFromCartStandaloneService({ service }: { service: StandaloneService }): void {
    this.reportItem(REMOVE, () => this.standalone(service, { index: '' }));
  }

  /**
   * The item_id from erp_id is spread last, so it takes precedence over the ref_number that
   * standalone would use. The same holds for the quantity, which replaces the default of 1.
   */
  gtmAddToCartIndependentService({ service, quantity }: { service: StandaloneService; quantity: number }): void {
    this.reportItem(ADD, () => this.standalone(service, { item_id: service.erp_id, quantity }));
  }

  gtmRemoveFromCartIndependentService({ service, quantity }: { service: StandaloneService; quantity: number }): void {
    this.reportItem(REMOVE, () => this.standalone(service, { item_id: service.erp_id, quantity }));
  }

  /** To a line that is in the cart. */
  private addToLine(
    {
      service,
      list = CART,
      quantity,
      mainProductId,
    }: Pick<AddServiceToCartTrackingEvent['data'], 'quantity' | 'mainProductId'> & {
      service: ChosenService;
      list?: string;
    },
    uniqueid: string,
    more: GA4Item,
  ): void {
    // The part after the bar ties the service to its main product. Without a mainProductId the bar
    // stays, with nothing after it.
    const name = `${service.name} | ${mainProductId ?? ''}`;
    // A service without a price counts as 0, which keeps the product from becoming NaN.
    const price = (service.price_gross ?? 0) * quantity;
    // The caller's extra values come last, so they win over everything set here.
    const item = this.service({ uniqueid, id: itemIdOf(service), name, list, price, quantity, ...more });
    this.reportItem(ADD, () => item);
  }

  /** Chosen together with the offer. */
  private serviceWith(service: ChosenService, offer: Offer, more: Omit<ServiceDetails, 'name'>): GA4Item {
    // Second-generation records get a fixed variant, as getProductVariant is used here only for
    // those of the first. Whatever is in more overrides these values.
    return this.service({
      id: itemIdOf(service),
      name: nameWith(service.name, offer),
      price: service.price_gross,
      item_list_id: String(offer.categories?.[0]?.id ?? ''),
      item_variant: isSecondGeneration(service) ? 'produkt' : getProductVariant(service),
      ...more,
    });
  }

  /** Where the service was chosen, as far as anybody knows. */
  private listOf({ id }: ChosenService, listName?: string): string {
    // A name from the caller wins unless it is empty, then the list noted for this service id,
    // then the constant. The constant also serves while the services module is not loaded.
    return listName || (this.gServicesService.current?.list[id] ?? UNDER_PRICE);
  }

  private service(details: ServiceDetails): GA4Item {
    const seller_name = this.gGTMCartHelper.configSellerName;
    // Order matters: categories, quantity and seller are defaults, and details may replace each of
    // them, even with undefined.
    return this.gGA4ItemBuilder.service({ ...SERVICE_CATEGORIES, quantity: 1, seller_name, ...details });
  }

  private standalone({ name, ref_number: id = 'SKU-default', priceGross }: StandaloneService, more: GA4Item): GA4Item {
    const item = this.gGA4ItemBuilder.service({ id, name, list: CART, price: priceGross, item_list_id: '' });
    // The overrides are applied to the finished item, not passed to the builder. A quantity of 3
    // in more therefore beats the 1 before it.
    return { ...item, ...SERVICE_CATEGORIES, quantity: 1, ...more };
  }
}

/**
 * The generations are told apart by the presence of the key alone, whatever its value. A
 * first-generation record must not carry erp_index, or it would be treated as the second.
 */
function isSecondGeneration(service: ChosenService): service is ServiceRecordV2 {
  return 'erp_index' in service;
}

function itemIdOf(service: ChosenService): string {
  return isSecondGeneration(service) ? service.erp_index : getOfferItemId(service);
}

/** Of the first generation. */
function chosenOf(services: readonly ChosenService[], ids: readonly (number | string)[]): ServiceRecordV1[] {
  // Ids come as numbers or strings, so both sides are compared as text: '12' matches 12. The
  // result follows the order of services, not of ids, and ids that match nothing are passed over.
  const chosen = ids.map(String);
  return services.filter(
    (service): service is ServiceRecordV1 => !isSecondGeneration(service) && chosen.includes(String(service.id)),
  );
}
