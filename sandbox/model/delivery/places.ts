import type { Place, World } from '../../world';
import { placesOf, TOWNS } from './postcodes';
import { fold } from '../text';

/** Where an address is: by its coordinates ("52.2,21.0"), a store's postcode, a town's name or any postcode. */
export function locate(world: World, address: string): Place | null {
  const coordinates = /^\s*(-?\d+(?:\.\d+)?)\s*,\s*(-?\d+(?:\.\d+)?)\s*$/.exec(address);
  if (coordinates) return { latitude: Number(coordinates[1]), longitude: Number(coordinates[2]) };
  const [postcode = ''] = /\d{2}-\d{3}/.exec(address) ?? [];
  const words = ` ${fold(address).replace(/[^a-z0-9]+/g, ' ')} `;
  return (
    Object.values(world.stores).find((store) => store.address.postcode === postcode) ??
    TOWNS.find(({ name }) => words.includes(` ${fold(name)} `)) ??
    TOWNS.find(({ name }) => name === placesOf(postcode)[0]) ??
    null
  );
}

export function kilometresBetween(a: Place, b: Place): number {
  const radians = Math.PI / 180;
  const height = Math.sin(((b.latitude - a.latitude) * radians) / 2) ** 2;
  const width = Math.sin(((b.longitude - a.longitude) * radians) / 2) ** 2;
  const across = Math.cos(a.latitude * radians) * Math.cos(b.latitude * radians) * width;
  return 12_742 * Math.asin(Math.sqrt(height + across));
}
