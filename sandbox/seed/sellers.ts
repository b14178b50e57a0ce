/*
 * Builds the shop's sellers: the retailer itself, written out by hand, and the marketplace
 * sellers, derived row by row from TABLE. DEPARTMENTS is joined to TABLE by identifier, so a new
 * row needs an entry in both. seedSellers fills what the table leaves out from the identifier, the
 * name and the random generator, while sellersOf answers from the two constants alone and needs no
 * seeded world.
 */
import { slug } from '../model/text';
import { between, type Rng } from '../rng';
import type { Moment, Seller } from '../world';
import { DAY } from '../model/time';

/** Identifier, name, city, days to ship, shipping in grosze, rating, what it says about itself. */
const TABLE: [string, string, string, number, number, number, string][] = [
  [
    '1001',
    'AGD Express',
    'Poznań',
    1,
    1499,
    4.8,
    'Od 2009 roku wysyłamy sprzęt AGD z własnego magazynu pod Poznaniem.',
  ],
  [
    '1002',
    'Audio Zakątek',
    'Kraków',
    2,
    999,
    4.9,
    'Rodzinny sklep z dźwiękiem. Każdy głośnik odsłuchujemy przed wysyłką.',
  ],
  ['1003', 'Dom i Taras', 'Łódź', 3, 2499, 4.5, 'Grille, meble i wszystko, co umila popołudnie w ogrodzie.'],
  ['1004', 'GSM Paka', 'Katowice', 1, 899, 4.2, 'Etui, szkła i ładowarki do ponad tysiąca modeli telefonów.'],
  ['1005', 'Mega Okazje24', 'Warszawa', 5, 1299, 3.7, 'Końcówki serii i nadwyżki magazynowe w niskich cenach.'],
  ['1006', 'Foto Ostrowski', 'Gdańsk', 2, 1599, 4.9, 'Doradzamy fotografom od trzech pokoleń.'],
  ['1007', 'Pixel Komputery', 'Wrocław', 2, 1499, 4.6, 'Składamy, konfigurujemy i serwisujemy komputery.'],
  ['1008', 'Zdrowy Uśmiech', 'Lublin', 4, 0, 4.4, 'Szczoteczki, irygatory i akcesoria polecane przez higienistki.'],
];

/** The departments that a seller's goods are from. */
const DEPARTMENTS: Record<string, string[]> = {
  '1001': ['agd', 'male-agd'],
  '1002': ['rtv-i-audio'],
  '1003': ['dom-i-ogrod'],
  '1004': ['telefony-i-smartwatche'],
  '1005': ['agd', 'male-agd', 'rtv-i-audio', 'telefony-i-smartwatche', 'komputery-i-tablety'],
  '1006': ['foto-i-kamery'],
  '1007': ['komputery-i-tablety', 'gry-i-konsole'],
  '1008': ['zdrowie-i-uroda'],
};

/**
 * Gives identifiers in table order: 'agd' gives 1001 and 1005, an unknown department an empty
 * list. The retailer, '0', is never among them, as it has no row. A row without an entry in
 * DEPARTMENTS would throw here.
 */
export function sellersOf(department: string): string[] {
  return TABLE.map(([identifier]) => identifier).filter((id) => DEPARTMENTS[id]!.includes(department));
}

export function seedSellers(now: Moment, rng: Rng): Seller[] {
  const retailer: Seller = {
    identifier: '0',
    name: 'Quendrix',
    link: '/',
    company: 'Quendrix S.A.',
    nip: '5250001009',
    address: 'ul. Magazynowa 1, 02-001 Warszawa',
    email: 'pomoc@quendrix.example',
    phone: '+48 22 300 10 00',
    description: 'Elektronika i AGD w 24 sklepach i przez internet.',
    days_to_ship: 1,
    shipping_price: 1499,
    free_shipping_from: 20_000,
    rating: 4.8,
    ratings: 48_210,
    joined: now - 9000 * DAY,
  };
  // For each row the generator is asked for the phone, then the ratings, then the joining date, so
  // a new or moved draw changes the numbers after it. Link and e-mail both come from slug(name),
  // so two names with the same slug would share them. A shipping price of 0, as for 1008, leaves
  // free_shipping_from undefined, since there is nothing to waive.
  const others = TABLE.map(([identifier, name, city, days_to_ship, shipping_price, rating, description]): Seller => ({
    identifier,
    name,
    link: `/sprzedawca-marketplace/${slug(name)}`,
    company: `${name} sp. z o.o.`,
    nip: nipFrom(`78${identifier}00${identifier.at(-1)}`),
    address: `ul. Handlowa ${identifier.slice(-1)}, ${identifier.slice(-1)}0-100 ${city}`,
    email: `kontakt@${slug(name)}.example`,
    phone: `+48 500 ${identifier.slice(-3)} ${between(rng, 100, 999)}`,
    description,
    days_to_ship,
    shipping_price,
    free_shipping_from: shipping_price ? 30_000 : undefined,
    rating,
    ratings: between(rng, 80, 9000),
    joined: now - between(rng, 200, 2500) * DAY,
  }));
  return [retailer, ...others];
}

/** Nine digits and the check digit that follows from them. */
function nipFrom(digits: string): string {
  // For 1001 the digits are 781001001, the weighted sum is 42 + 40 + 7 + 4 + 7 = 100, and 100 % 11
  // = 1 is appended. The weights fit exactly nine digits, which takes a four-character identifier.
  const sum = [6, 5, 7, 2, 3, 4, 5, 6, 7].reduce((total, weight, index) => total + weight * Number(digits[index]), 0);
  return digits + (sum % 11 === 10 ? 0 : sum % 11);
}
