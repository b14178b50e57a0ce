import { CITIES } from '../../seed/places';
import type { Place } from '../../world';

export interface Town extends Place {
  name: string;
  postcode: string;
  province: string;
}

const PROVINCES: Record<string, string> = {
  '0': 'mazowieckie',
  '10': 'warmińsko-mazurskie',
  '15': 'podlaskie',
  '20': 'lubelskie',
  '25': 'świętokrzyskie',
  '35': 'podkarpackie',
  '3': 'małopolskie',
  '4': 'śląskie',
  '5': 'dolnośląskie',
  '6': 'wielkopolskie',
  '7': 'zachodniopomorskie',
  '85': 'kujawsko-pomorskie',
  '87': 'kujawsko-pomorskie',
  '8': 'pomorskie',
  '9': 'łódzkie',
};

/** Postcodes that several places share, and where these are. Any other is a city's own, or nobody's. */
const SHARED: Record<string, [string[], number, number]> = {
  '05-500': [['Chyliczki', 'Józefosław', 'Julianów', 'Piaseczno'], 52.0815, 21.0238],
  '32-020': [['Czarnochowice', 'Lednica Górna', 'Wieliczka'], 49.9871, 20.0647],
  '62-052': [['Komorniki', 'Walerianowo'], 52.3387, 16.8106],
};

export const TOWNS: Town[] = [
  ...CITIES.map(([name, , area, latitude, longitude]) => town(name, `${area}-001`, latitude, longitude)),
  ...Object.entries(SHARED).flatMap(([postcode, [names, latitude, longitude]]) =>
    names.map((name) => town(name, postcode, latitude, longitude)),
  ),
];

export function placesOf(postcode: string): string[] {
  return SHARED[postcode]?.[0] ?? CITIES.flatMap(([city, , area]) => (postcode.startsWith(`${area}-`) ? [city] : []));
}

function town(name: string, postcode: string, latitude: number, longitude: number): Town {
  return { name, postcode, latitude, longitude, province: PROVINCES[postcode.slice(0, 2)] ?? PROVINCES[postcode[0]] };
}
