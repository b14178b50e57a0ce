/*
 * Answers questions about a single service or a list of them: its kind, its place, its delivery
 * type and what a tile shows of it. The functions keep no state and change none of their
 * arguments. Second-generation services are judged by their type and by the merged result of
 * `frontParametersOf`, first-generation ones by their internal code, mostly through `lowerCodeOf`.
 * `isServiceV1` tells the generations apart for code that takes either.
 */
import {
  CartServiceType,
  CourierServiceTypes,
  ServiceAutoAdd,
  ServiceGroupType,
  ServicePlace,
  ShopServiceTypes,
} from '@/services/cart/contract/constants';
import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';
import { ServiceDeliveryType, ServiceInternalCode, ServicesTabs, ServiceTypeCode } from './constants';
import type { ServiceFrontParameters, ServiceRecordV1, ServiceRecordV2 } from './contract/records';

type WithFrontParameters = Pick<ServiceRecordV2, 'data' | 'frontParameters'>;

/** Of a service that is offered, or of one in the cart. */
export function frontParametersOf({ data, frontParameters }: WithFrontParameters): ServiceFrontParameters {
  // The later spread wins, so a parameter found in both places is taken from `frontParameters`.
  // Spreading undefined adds nothing, which makes a service without either give an empty object.
  return { ...data?.front_parameters, ...frontParameters?.front_parameter };
}

export function isGiftWrapV2(service: WithFrontParameters & { type: string }): boolean {
  return service.type === CartServiceType.MATERIAL && frontParametersOf(service).group_type === ServiceGroupType.BAG;
}

export function isScreenProtectionV2(service: ServiceRecordV2): boolean {
  // Both parts are needed: gift wraps are MATERIAL too and differ only in the group type.
  return service.type === CartServiceType.MATERIAL && frontParametersOf(service).group_type === ServiceGroupType.FOIL;
}

export function isStandalone({ type }: { type: string }): boolean {
  return type === CartServiceType.SIMPLE_STANDALONE;
}

export function isAddedAutomatically(service: Pick<ServiceRecordV2, 'data'> | null | undefined): boolean {
  // A missing service or missing data gives false.
  return service?.data?.auto_add === ServiceAutoAdd.ALWAYS;
}

export function placeOf(service: ServiceRecordV2): ServicePlace | null {
  // A place that the service names itself beats the one its type implies. A type in neither set
  // has no place, hence null.
  const named = frontParametersOf(service).front_group;
  if (named) return named;
  if (ShopServiceTypes.has(service.type)) return ServicePlace.SHOP;
  return CourierServiceTypes.has(service.type) ? ServicePlace.COURIER : null;
}

/** The services that can be bought with the offer. */
export function forOffer(services: ServiceRecordV2[], offerId: number | undefined): ServiceRecordV2[] {
  // Without an offer id the result is empty, not the full list. A service that lists no offers is
  // left out as well.
  return services.filter(({ related_offer_ids: ids }) => offerId !== undefined && ids?.includes(offerId));
}

export function isGiftWrapV1(service: Pick<ServiceRecordV1, 'internal_code'>): boolean {
  return service.internal_code === ServiceInternalCode.TPSP;
}

export function isFoilV1(service: ServiceRecordV1): boolean {
  return service.internal_code === ServiceInternalCode.PROTECTIVE_FOIL;
}

export function lowerCodeOf(service: ServiceRecordV1): string {
  return service.internal_code?.toLowerCase() ?? '';
}

/** The first-generation services that a cart line lists for a place; wraps come last, and only by courier. */
export function servicesV1For(place: ServicePlace, services: ServiceRecordV1[]): ServiceRecordV1[] {
  // Disabled services are dropped here, so that holds for every part of the lists below.
  const withCode = (isWanted: (code: string) => boolean) =>
    services.filter((service) => !service.should_be_disabled && isWanted(lowerCodeOf(service)));
  // Whatever is named here stays out of `others`. The lists below pick from these codes one by
  // one, so a code they don't pick isn't shown for that place.
  const known: string[] = [ServicesTabs.HOD, ...Object.values(ServiceTypeCode)];
  const others = withCode((code) => !known.includes(code));
  // In a shop the SKL services come first and then the others; those with the HOD or TPSP code
  // don't appear.
  if (place === ServicePlace.SHOP) return [...withCode((code) => code === ServicesTabs.SKL), ...others];
  return [
    ...withCode((code) => code === ServicesTabs.HOD),
    ...others,
    ...withCode((code) => code === ServiceTypeCode.TPSP),
  ];
}

/**
 * An empty string means that the code implies no delivery type.
 */
export function deliveryTypeOf(service: ServiceRecordV1): string {
  const code = lowerCodeOf(service);
  if (code === ServiceTypeCode.SKL) return ServiceDeliveryType.QXSK;
  return code === ServicesTabs.HOD || code === ServiceTypeCode.TPSP ? ServiceDeliveryType.QXKU : '';
}

export type AnyService = ServiceRecordV1 | ServiceRecordV2;

export function isServiceV1(service: AnyService): service is ServiceRecordV1 {
  // Tests for the key and not for its value, so a second-generation record must never carry
  // `product_id`.
  return 'product_id' in service;
}

/** What tiles show of a service, whichever its generation. The descriptions are HTML. */
export function describeService(service: AnyService): { short: string; long: string; picture: string | null } {
  if (isServiceV1(service)) {
    const short = getOfferAttribute(service, 'short_description') ?? '';
    return { short, long: service.description ?? '', picture: service.gallery?.[0] ?? null };
  }
  const { short_description: short, long_description: long, icon } = frontParametersOf(service);
  // An empty icon becomes null too, so a tile has one case to check for a missing picture.
  return { short: short ?? '', long: long ?? '', picture: icon || null };
}
