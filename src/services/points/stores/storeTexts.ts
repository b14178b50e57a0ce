import { isQXBox } from '../pointShapes';
import type { PointOfSale } from '../contract/records';

/** Street and house of a store, or of its QXBox. */
export function streetOf(point: PointOfSale): string {
  if (!isQXBox(point)) return [point.street, point.house_number].filter(Boolean).join(' ');
  const { street, house_number, apartment_number } = point.qx_box_data?.qx_box_address ?? {};
  return [street, [house_number, apartment_number].filter(Boolean).join('/')].filter(Boolean).join(' ');
}

/** The store's address, with where in the building it is. */
export function placeOfStore(point: PointOfSale): string {
  return [streetOf(point), point.location_description].filter(Boolean).join(', ');
}

/** "1,50" */
export function kilometres(distance: number): string {
  return distance.toFixed(2).replace('.', ',');
}
