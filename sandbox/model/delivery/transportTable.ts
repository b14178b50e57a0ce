import type { Grosze, Point } from '../../world';

/** A way in which the retailer delivers. The app chooses it by its group's id, never by its method's. */
export interface Transport {
  group: number;
  method: number;
  code: string;
  type: string;
  name: string;
  description: string;
  /** The longer explanation. */
  details?: string;
  price: Grosze;
  /** What is told in its place of goods that fit no QXBox. */
  forBulky?: { description: string; details: string };
  /** For members of the plus programme. */
  plusPrice?: Grosze;
  /** Costs nothing from the amount on that the retailer promises free delivery for. */
  isFreeAbove?: boolean;
  /** Where it is picked up. */
  pickup?: 'store' | Point['kind'];
  calendar?: 'courier' | 'locker' | 'store';
  /** The order is there on the day on which it is placed. */
  isSameDay?: boolean;
  takesBulky?: boolean;
  /** The only ones that it goes to. */
  cities?: string[];
  parameters?: Record<string, string>;
}

export const TRANSPORTS: Transport[] = [
  {
    group: 11,
    method: 21,
    code: 'kurier',
    type: 'kurier',
    name: 'Kurier',
    description: 'W wybranym dniu i godzinach',
    details:
      '<p>Kurier przywiezie zamówienie w dniu, który wybierzesz, od poniedziałku do soboty.</p><ul><li>Rano dostaniesz SMS z numerem telefonu kuriera.</li><li>Zawartość paczki możesz sprawdzić przy odbiorze.</li></ul>',
    price: 1499,
    plusPrice: 0,
    isFreeAbove: true,
    calendar: 'courier',
    takesBulky: true,
    parameters: { postcode_required: 'true', transport_name: 'kurierem' },
  },
  {
    group: 12,
    // The two kinds of ids are counted apart, so a method may have another group's.
    method: 13,
    code: 'delivery_today',
    type: 'kurier',
    name: 'Dostawa dziś',
    description: '<b>Jeszcze dziś</b>, między 18:00 a 22:00',
    details: '<p>Jeszcze dziś dowozimy zamówienia w Warszawie, Krakowie, Wrocławiu, Poznaniu i Gdańsku.</p>',
    price: 2999,
    plusPrice: 1499,
    isSameDay: true,
    cities: ['Warszawa', 'Kraków', 'Wrocław', 'Poznań', 'Gdańsk'],
    parameters: {
      postcode_required: 'true',
      check_post_code_address_2_0: '1',
      transport_name: 'jeszcze dziś',
      delivery_additional_text: 'Tylko w wybranych miastach',
    },
  },
  {
    group: 13,
    method: 23,
    code: 'inpost',
    type: 'paczkomat',
    name: 'Paczkomat InPost',
    description: 'Odbiór przez całą dobę',
    details: '<p>Paczka czeka w skrytce 48 godzin. Kod odbioru dostaniesz SMS-em i e-mailem.</p>',
    price: 999,
    plusPrice: 0,
    isFreeAbove: true,
    pickup: 'inpost',
    calendar: 'locker',
  },
  {
    group: 14,
    method: 24,
    code: 'Odbior',
    type: 'pos',
    name: 'Odbiór w sklepie',
    description: 'W sklepie albo w automacie QX Box',
    details:
      '<p>Zamówienie czeka w sklepie 48 godzin. Przy części sklepów stoi automat QX Box, z którego odbierzesz je sam.</p>',
    price: 0,
    pickup: 'store',
    calendar: 'store',
    takesBulky: true,
    forBulky: { description: 'W sklepie, który wybierzesz', details: '<p>Zamówienie czeka w sklepie 48 godzin.</p>' },
    parameters: { show_qx_box: '1' },
  },
  {
    group: 15,
    method: 25,
    code: 'ozg',
    type: 'pos',
    name: 'Odbiór za godzinę',
    description: 'W sklepie, który ma towar na miejscu',
    price: 0,
    pickup: 'store',
    isSameDay: true,
    takesBulky: true,
  },
  {
    group: 16,
    method: 26,
    code: 'dpd_pickup',
    type: 'dpd_pudo',
    name: 'Punkt DPD Pickup',
    description: 'Do odbioru w 1-2 dni robocze',
    price: 899,
    isFreeAbove: true,
    pickup: 'dpd',
  },
  {
    group: 17,
    method: 27,
    code: 'dpd_pudo_zabka',
    type: 'dpd_pudo_zabka',
    name: 'Sklep Żabka',
    description: 'Do odbioru w 1-2 dni robocze',
    price: 699,
    isFreeAbove: true,
    pickup: 'zabka',
  },
  {
    group: 18,
    method: 28,
    code: 'orlen_pickup_point',
    type: 'orlen_pickup_point',
    name: 'ORLEN Paczka',
    description: 'Na stacji albo w kiosku',
    price: 799,
    isFreeAbove: true,
    pickup: 'orlen',
  },
  {
    group: 19,
    method: 29,
    code: 'szs_xpress',
    type: 'kurier',
    name: 'Wysyłka ze sklepu',
    description: 'Prosto ze sklepu, który ma towar',
    price: 1999,
    parameters: { postcode_required: 'true', show_realize_pos: 'true' },
  },
  {
    group: 20,
    method: 30,
    code: 'ekod',
    type: 'etransport',
    name: 'Wysyłka e-mailem',
    description: 'Zaraz po opłaceniu zamówienia',
    price: 0,
    parameters: { digital_transport: '1' },
  },
];

/** What sellers deliver by, at their own prices. Their transports have their type for a code. */
export const SELLER_TRANSPORTS: Transport[] = ['kurier', 'inpost', 'dpd_pickup', 'orlen_pickup_point'].map(
  (code, index) => {
    const { type, name, pickup, takesBulky } = transportByCode(code)!;
    const description = pickup ? 'Odbiór w wybranym punkcie' : 'Pod wskazany adres';
    return { group: 0, method: 51 + index, code: type, type, name, description, price: 0, pickup, takesBulky };
  },
);

export function transportByCode(code: string): Transport | undefined {
  return TRANSPORTS.find((transport) => transport.code === code);
}
