/*
 * Turns remembered pickup points into the flat hints that are shown to a customer. `carrierHints`
 * and `storeHints` both build on `hintOf`, which fills the gaps of a record, and then adjust the
 * result for carriers or for stores. No state is kept, and the records passed in are not changed.
 */
import { capitalizeWords } from '@/framework/utils/text/capitalizeWords';
import type { RememberedPickupPoint } from '@/services/delivery/contract/records';
import { TransportTypeCode } from '@/services/delivery/contract/transportCodes';
import type { RememberedPointHint } from '../contract/records';

export const RememberedPointIntegrationCode = {
  INPOST: 'inpost',
  DPD_PUDO: 'dpd_pudo',
  POS: 'pos',
  QX_BOX: 'qx_box',
  ORLEN_POINT: 'orlen_pickup_point',
} as const;

/**
 * Typed as plain strings so that `includes` accepts any transport code, not just these three.
 */
const REMEMBERING: readonly string[] = [
  TransportTypeCode.PARCEL_LOCKER,
  TransportTypeCode.DPD_PUDO,
  TransportTypeCode.ORLEN_POINT,
];

export function carrierHints(type: string | null, points: RememberedPickupPoint[]): RememberedPointHint[] {
  if (!REMEMBERING.includes(type ?? '')) return [];
  const hints = points.map(hintOf);
  // This carrier writes its streets in capitals.
  const shouts = type === TransportTypeCode.ORLEN_POINT;
  return shouts ? hints.map((hint) => ({ ...hint, street: capitalizeWords(hint.street) })) : hints;
}

export function storeHints(points: RememberedPickupPoint[]): RememberedPointHint[] {
  // The spread comes first because the numeric `id` has to replace the one from `hintOf`.
  return points.map((point) => ({
    ...hintOf(point),
    id: Number(point.pickup_point_id),
    integration_code: point.integration_code ?? '',
    apartment_number: point.details.apartment_nr ?? '',
    qx_box_data: { display_as_qxbox: point.place_configuration?.display_as_qxbox ?? false },
  }));
}

function hintOf({ pickup_point_id, details }: RememberedPickupPoint): RememberedPointHint {
  // `||` lets an empty id fall back to the name, while `??` below keeps an empty text as it is.
  return {
    id: pickup_point_id || (details.name ?? ''),
    town: details.town ?? '',
    street: details.street ?? '',
    number: details.house_nr ?? details.house_no ?? '',
    post_code: details.post_code ?? '',
    description: details.description ?? '',
    latitude: details.lat,
    longitude: details.lng,
  };
}
