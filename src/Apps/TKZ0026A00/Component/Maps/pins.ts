/*
 * Chooses the image and the spoken name of a map pin. Both go by which fields the point's record
 * has, as it carries no explicit type that is read here.
 */
import { isQXBox, pointDataOf } from '@/services/points/pointShapes';
import type { AnyPoint } from '@/services/points/contract/records';
import { streetOf } from '@/services/points/stores/storeTexts';

export const PIN_FOLDER = '/korvo-assets/images/';

interface Pin {
  normal: string;
  enlarged?: string;
}

const PINS = {
  inpost: { normal: 'pin-inpost.png', enlarged: 'pin-big-inpost.png' },
  dpd: { normal: 'pin-dpd.png' },
  zabka: { normal: 'pin-zabka.png', enlarged: 'pin-zabka-big.png' },
  orlen: { normal: 'pin-orlen_pickup_point.svg' },
  qxbox: { normal: 'pin-qxbox.png' },
  store: { normal: 'pin-qx.png' },
} satisfies Record<string, Pin>;

/** A point's record tells whose it is; only the two networks of DPD look alike. */
export function pinOf(point: AnyPoint, isZabka: boolean, isEnlarged: boolean): string {
  const pin: Pin = PINS[carrierOf(point, isZabka)];
  // A pin without an enlarged image keeps its normal one: an enlarged dpd stays pin-dpd.png, while
  // zabka becomes pin-zabka-big.png.
  return PIN_FOLDER + ((isEnlarged && pin.enlarged) || pin.normal);
}

/** What a screen reader says for the pin. */
export function pinName(point: AnyPoint): string {
  // Parts that are missing or empty drop out before joining, so no stray comma is spoken.
  if ('postcode' in point)
    return [isQXBox(point) && point.qx_box_data?.qx_box_code, streetOf(point), point.city].filter(Boolean).join(', ');
  const { id, street, number, town } = pointDataOf(point);
  return `${id}, ${street} ${number}, ${town}`;
}

function carrierOf(point: AnyPoint, isZabka: boolean): keyof typeof PINS {
  if ('town' in point) return 'inpost';
  // The flag counts for records with a zipcode only; for others it is ignored.
  if ('zipcode' in point) return isZabka ? 'zabka' : 'dpd';
  if ('address_city' in point) return 'orlen';
  return isQXBox(point) ? 'qxbox' : 'store';
}
