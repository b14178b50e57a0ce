import { CITIES } from '../seed/places';

/** Postcodes that several places share. Any other is a city's own, or nobody's. */
const SHARED: Record<string, string[]> = {
  '05-500': ['Chyliczki', 'Józefosław', 'Julianów', 'Piaseczno'],
  '32-020': ['Czarnochowice', 'Lednica Górna', 'Wieliczka'],
  '62-052': ['Komorniki', 'Walerianowo'],
};

export function placesOf(postcode: string): string[] {
  return SHARED[postcode] ?? CITIES.flatMap(([city, , area]) => (postcode.startsWith(`${area}-`) ? [city] : []));
}
