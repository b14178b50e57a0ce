import type { TransportFrontParameters } from './records';

/** The `type.code` of the retailer's transports, and the `type` of a seller's. */
export const TransportTypeCode = {
  POS: 'pos',
  COURIER: 'kurier',
  PARCEL_LOCKER: 'paczkomat',
  PICKUP_POINT: 'sendit_bliskapaczka',
  DHL_POINT: 'dhl_parcel_shop',
  DPD_POINT: 'dpd_pudo',
  DPD_POINT_LT: 'dpd_pickup_lt',
  ZWR: 'ZWR',
  ZWROT: 'zwrot',
  FAN_COURIER_PUDO: 'fan_courier_pudo_pickup_point',
  FAN_COURIER_PUDO_V2: 'fan_courier_pudo_pickup_point_v2',
  FAN_COURIER_SAME_DAY: 'fan_courier_same_day_pickup_point',
  ZASILKOVNA_PICKUP_POINT: 'zasilkovna_pickup_point',
  QX_BOX: 'qxbox',
  MAGYAR_ALL: 'magyar_all',
  OMNIVA_LT: 'omniva_lt',
  ECONT: 'econt_pickup_point',
  DPD_PUDO: 'dpd_pudo',
  ZABKA: 'dpd_pudo_zabka',
  ECONT_POINT: 'econt_pickup_point',
  CESKA_POSTA_ALL: 'ceska_posta_all',
  ORLEN_POINT: 'orlen_pickup_point',
  INPOST_SHIPX: 'inpost_shipx_pickup_point',
  VENIPAK: 'venipack_pickup_point',
  UKRPOSHTA: 'ukrposhta',
  NOVA_POSHTA: 'nova_poshta',
  PACKETA_ZBOX: 'packeta_zbox',
  MPS: 'mps',
} as const;

/** The `code` of the retailer's transports. */
export const TransportCode = {
  PICK_UP_IN_STORE_1H: 'ozg',
  PREPAID_PICK_UP_IN_STORE_1H: 'prepaid_ozg',
  INPOST: 'inpost',
  PICK_UP_IN_STORE: 'Odbior',
  PICK_UP_IN_STORE_PAYMENT_ONLINE: 'pws',
  DELIVERY_TODAY: 'delivery_today',
  SENDIT_PICKUP_POINT: 'sendit_pickup_point',
  E_CODE: 'ekod',
  COURIER: 'kurier',
  GIFTCARD: 'kp',
  COURIER_TOMORROW: 'Kurier jutro',
  SZS_XPRESS: 'szs_xpress',
  DPD_PICKUP: 'dpd_pickup',
  ORLEN_POINT: 'orlen_pickup_point',
  ZABKA: 'dpd_pudo_zabka',
  QX_BOX: 'qx_box',
  DPD_PUDO: 'dpd_pudo',
  DHLPL_EC_ZWROTY: 'DHLPL_EC_ZWROTY',
  ETRANSPORT: 'etransport',
} as const;

export const TransportDisplayName = {
  INPOST: 'Paczkomat InPOST',
  INPOST_PARCEL: 'INPOST',
  DHL_COURIER: 'DHL',
  DHL_PARCEL: 'DHL Parcel Shop',
  POCZTA_POLSKA: 'Poczta Polska',
  COURIER_EXPRESS: 'Kurier z dostawą ekspresową',
  PICK_UP_IN_STORE: 'Odbiór w sklepie',
  PICK_UP_IN_STORE_1H: 'Odbiór za godzinę',
  PERSONAL_PICK_UP: 'Odbiór osobisty',
  PICK_UP_IN_STORE_ONLINE: 'Odbiór w sklepie - płatność przez Internet',
  DELIVERY_TODAY: 'Dostawa dziś',
  QX_BOX: 'QX Box',
} as const;

export const PointTransportTypeCode = {
  INPOST: TransportTypeCode.PARCEL_LOCKER,
  ORLEN: TransportTypeCode.ORLEN_POINT,
} as const;

/** Whether a transport reaches a postcode. */
export const TransportAvailabilityStatus = {
  UNKNOWN: 'UNKNOWN',
  NOT_AVAILABLE: 'NOT_AVAILABLE',
  AVAILABLE: 'AVAILABLE',
} as const;

/** The `error_code` of a refused postcode. */
export const PostcodeErrorCode = {
  TRANSPORT_NOT_AVAILABLE_FOR_POSTCODE: 'TRANSPORT_NOT_AVAILABLE_FOR_POSTCODE',
  POSTCODE_NOT_EXIST: 'POSTCODE_NOT_EXIST',
} as const;

export const PosListConstants = {
  PosListContext: { CART: 'CART', OTHER: 'OTHER' },
  PosOpenHours: { ROUND_THE_CLOCK: '24/7' },
  PosKind: { OZG: 'ozg', QXBOX: 'qxbox' },
} as const;
export const { PosListContext, PosOpenHours, PosKind } = PosListConstants;

type Codes = readonly string[];

export const OneHourPickupCodes: Codes = [TransportCode.PICK_UP_IN_STORE_1H, TransportCode.PREPAID_PICK_UP_IN_STORE_1H];

export const PosTransportCodes: Codes = [
  TransportCode.PICK_UP_IN_STORE_1H,
  TransportCode.PICK_UP_IN_STORE,
  TransportCode.PICK_UP_IN_STORE_PAYMENT_ONLINE,
  TransportCode.QX_BOX,
];
export const InpostTransportCodes: Codes = [TransportTypeCode.PARCEL_LOCKER, TransportCode.INPOST];
export const DpdTransportCodes: Codes = [TransportCode.DPD_PICKUP, TransportCode.DPD_PUDO, TransportCode.ZABKA];
export const PickupPointTransportCodes: Codes = [TransportCode.ORLEN_POINT];

/** Picked up, or sent by e-mail: nobody brings these to an address. */
export const NonDeliverableTransportCodes: Codes = [
  ...PosTransportCodes,
  TransportCode.PREPAID_PICK_UP_IN_STORE_1H,
  TransportCode.INPOST,
  ...DpdTransportCodes,
  ...PickupPointTransportCodes,
  TransportCode.E_CODE,
  TransportCode.ETRANSPORT,
];

/** The codes above as tiles have them, where a seller's transport has its type for a code. */
export const NonDeliverableOptionCodes: Codes = [...NonDeliverableTransportCodes, TransportTypeCode.PARCEL_LOCKER];

/** These carriers send their pickup codes to Polish numbers only. */
export const PhonePrefixBlockingTransportTypes: Codes = [PointTransportTypeCode.INPOST, PointTransportTypeCode.ORLEN];

export type PointKind = 'store' | 'inpost' | 'dpd' | 'pickupPoint';

const CODES_BY_KIND: [PointKind, Codes][] = [
  ['store', PosTransportCodes],
  ['inpost', InpostTransportCodes],
  ['dpd', DpdTransportCodes],
  ['pickupPoint', PickupPointTransportCodes],
];

/** Where a transport of this code or type is picked up; null for one that needs no point. */
export function pointKindOf(code: string | null | undefined): PointKind | null {
  return CODES_BY_KIND.find(([, codes]) => codes.includes(code ?? ''))?.[0] ?? null;
}

export function isOneHourPickup(code: string | null | undefined): boolean {
  return OneHourPickupCodes.includes(code ?? '');
}

/** A day is chosen for it, where the cart's goods can be given one. */
export function takesDay(transport: { front_parameters?: TransportFrontParameters } | undefined): boolean {
  return transport?.front_parameters?.calendar_required === 'true';
}

export function isDeliverable(code: string | null | undefined): boolean {
  return Boolean(code) && !NonDeliverableOptionCodes.includes(code ?? '');
}
