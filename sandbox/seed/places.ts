/*
 * Makes up the stores and the parcel points around a fixed list of cities. Stores are made city by
 * city, as many as the list asks for, while points go round the cities one at a time until the
 * count is reached. Both take addresses and coordinates from the same two helpers, which draw from
 * the generator handed to them. Values therefore depend on the order of the draws, and one that is
 * added or moved can change those after it.
 */
import { between, pick, type Rng, rngFor, sample } from '../rng';
import type { Address, Place, Point, Store } from '../world';

/** City, letters of its parcel lockers, postcode, latitude, longitude, stores. */
export const CITIES: [string, string, string, number, number, number][] = [
  ['Warszawa', 'WAW', '00', 52.2297, 21.0122, 4],
  ['Kraków', 'KRA', '30', 50.0614, 19.9366, 3],
  ['Wrocław', 'WRO', '50', 51.1079, 17.0385, 2],
  ['Poznań', 'POZ', '60', 52.4064, 16.9252, 2],
  ['Gdańsk', 'GDA', '80', 54.352, 18.6466, 2],
  ['Łódź', 'LOD', '90', 51.7592, 19.456, 1],
  ['Katowice', 'KAT', '40', 50.2649, 19.0238, 1],
  ['Szczecin', 'SZC', '70', 53.4285, 14.5528, 1],
  ['Lublin', 'LUB', '20', 51.2465, 22.5684, 1],
  ['Bydgoszcz', 'BYD', '85', 53.1235, 18.0084, 1],
  ['Białystok', 'BIA', '15', 53.1325, 23.1688, 1],
  ['Rzeszów', 'RZE', '35', 50.0412, 21.9991, 1],
  ['Olsztyn', 'OLS', '10', 53.7784, 20.4801, 1],
  ['Toruń', 'TOR', '87', 53.0138, 18.5984, 1],
  ['Kielce', 'KIE', '25', 50.8661, 20.6286, 1],
  ['Gdynia', 'GDY', '81', 54.5189, 18.5305, 1],
];

const MALLS = 'Bursztynowa Słoneczna Zielona Północna Rzeczna Centralna Klonowa Zamkowa Kaszubska Nowa'.split(' ');
export const STREETS =
  'Lipowa Ogrodowa Kwiatowa Polna Słoneczna Leśna Szkolna Krótka Parkowa Brzozowa Akacjowa Spacerowa Wiosenna Jesionowa Dębowa Łąkowa'.split(
    ' ',
  );
const SPOTS = ['przy sklepie spożywczym', 'przy stacji paliw', 'obok paczkarni', 'na parkingu', 'przy szkole'];

/**
 * The pick runs once, as the argument of fill, so the first six entries of a store's hours are
 * equal; the seventh is null.
 */
export function seedStores(rng: Rng): Store[] {
  const stores = CITIES.flatMap(([city, , postcode, latitude, longitude, count]) =>
    sample(rng, MALLS, count).map((mall): Omit<Store, 'id' | 'qx_box'> => ({
      name: `${city}, Galeria ${mall}`,
      address: addressIn(city, postcode, rng),
      ...near(latitude, longitude, rng),
      phone: `+48 22 300 ${between(rng, 10, 99)} ${between(rng, 10, 99)}`,
      hours: [...Array<string>(6).fill(pick(rng, ['9:00-21:00', '10:00-21:00', '10:00-22:00'])), null],
      services: sample(rng, ['Serwis telefonów', 'Odbiór elektrośmieci', 'Raty na miejscu', 'Konfiguracja sprzętu'], 3),
    })),
  );
  // Ids follow the order of CITIES, so a city put in the middle or a changed count renumbers the
  // stores after it. The box goes to the first five of each twelve: ids 101 to 105, then 113 to
  // 117.
  return stores.map((store, index) => ({ id: 101 + index, ...store, qx_box: index % 12 < 5 }));
}

/** A city's points come in this order of carriers, again and again. */
const CARRIERS = ['inpost', 'inpost', 'dpd', 'zabka', 'orlen'] as const;

/**
 * The ## gives way to the city's letters and a number of two digits, so '##M' becomes KRA02M.
 */
const CARRIER_WAYS: Record<Point['kind'], { code: string; hours: string[]; spots: string[] }> = {
  inpost: { code: '##M', hours: ['24/7'], spots: SPOTS },
  dpd: { code: 'PL##', hours: ['Pn-Pt 8:00-20:00, Sb 9:00-14:00'], spots: ['w kiosku', 'w kwiaciarni', 'w pralni'] },
  zabka: { code: 'ZB##', hours: ['Codziennie 6:00-23:00'], spots: ['przy kasie'] },
  orlen: { code: 'OR##', hours: ['24/7', 'Pn-Sb 6:00-22:00'], spots: ['na stacji paliw', 'w kiosku'] },
};

/** They are numbered by city and carrier: WAW01M, PLWAW01, ZBWAW01, ORWAW01. Number 03 is always full. */
export function seedPoints(count: number, carriers: readonly Point['kind'][] = CARRIERS): Point[] {
  const rng = rngFor('points');
  // Counted by city and carrier together, so that each carrier starts at 01 in each city.
  const counts = new Map<string, number>();
  return Array.from({ length: count }, (_, index): Point => {
    const [city, letters, postcode, latitude, longitude] = CITIES[index % CITIES.length]!;
    // One round gives every city a point of the same carrier. With the default carriers, index 33
    // is Kraków in round 2, hence dpd and PLKRA01. A third inpost comes in round 5, from index 80
    // on.
    const round = Math.floor(index / CITIES.length);
    const kind = carriers[round % carriers.length];
    const number = (counts.get(city + kind) ?? 0) + 1;
    counts.set(city + kind, number);
    const { code, hours, spots } = CARRIER_WAYS[kind];
    return {
      code: code.replace('##', letters + String(number).padStart(2, '0')),
      kind,
      address: addressIn(city, postcode, rng),
      description: pick(rng, spots),
      hours: pick(rng, hours),
      cash_on_delivery: kind === 'inpost' && number % 2 === 1,
      is_full: number === 3,
      // The more a city has, the farther out they stand.
      ...near(latitude, longitude, rng, Math.max(Math.sqrt(round) / 6, 0.4)),
    };
  });
}

function addressIn(city: string, postcode: string, rng: Rng): Address {
  return {
    street: `ul. ${pick(rng, STREETS)}`,
    house: String(between(rng, 1, 120)),
    postcode: `${postcode}-${between(rng, 100, 999)}`,
    city,
  };
}

function near(latitude: number, longitude: number, rng: Rng, spread = 1): Place {
  // Called once for each coordinate, so the two move independently, by up to 0.03 degrees times
  // the spread. Longitude is stretched by 1.6 because its degrees are that much shorter than those
  // of latitude around 52° north.
  const shift = () => (between(rng, -300, 300) / 10_000) * spread;
  return {
    latitude: Number((latitude + shift()).toFixed(4)),
    longitude: Number((longitude + shift() * 1.6).toFixed(4)),
  };
}
