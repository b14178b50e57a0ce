/*
 * Lists the services sold with products or for a whole cart, and tells what one costs below its
 * regular price. Entries are written out in full or made by small builders that fill in what a
 * kind of service has in common. Each carries its own test of the products it suits, while
 * `servicePriceOf` looks up the price for a family and the one for members without choosing
 * between them.
 */
import type { Grosze, Product } from '../../world';

/** Something that is done or packed for a product, sold together with it. */
export interface Service {
  id: number;
  code: string;
  name: string;
  type: 'product_hod' | 'product_courier' | 'at_shop' | 'material' | 'included_in_product' | 'simple_standalone';
  price: Grosze;
  /** For members of the loyalty plus programme. */
  plus?: Grosze;
  /** Lower prices with products of these families. */
  discounts?: Record<string, Grosze>;
  short: string;
  long?: string;
  picture: string;
  /** Of the services of a group a customer takes one. */
  group?: string;
  kind?: 'bag' | 'foil' | 'glass';
  isHighlighted?: boolean;
  /** Comes with the product, and can't be taken off. */
  isAutomatic?: boolean;
  /**
   * Looks at the product alone: neither `group` nor `isAutomatic` is considered here, so whoever
   * uses the list has to apply those rules.
   */
  fits: (product: Product) => boolean;
}

const isBulky = ({ traits }: Product) => Boolean(traits?.bulky);
const isGift = ({ traits }: Product) => !traits?.bulky && !traits?.electronic;
const hasScreen = ({ family }: Product) => ['smartfony', 'tablety', 'smartwatche'].includes(family);
/**
 * Phones and tablets pass `hasScreen` as well, so they fit both the screen protection and the
 * first start in a shop.
 */
const isComputer = ({ family }: Product) => ['laptopy', 'tablety', 'smartfony'].includes(family);
const needsPlumbing = ({ family }: Product) => ['pralki', 'zmywarki'].includes(family);

/**
 * Built when the module loads. The builders are hoisted functions and may stand below, but the
 * tests they read, such as `hasScreen`, are constants and must be set before this line.
 */
export const SERVICES: Service[] = [
  {
    id: 801,
    code: 'HOD-WNIES',
    name: 'Wniesienie do mieszkania',
    type: 'product_hod',
    price: 4900,
    plus: 2900,
    short: 'Wniesiemy sprzęt na wybrane piętro i ustawimy we wskazanym miejscu.',
    long: '<p>Dwie osoby wniosą sprzęt, ustawią go tam, gdzie wskażesz, i na życzenie zabiorą opakowanie.</p>',
    picture: 'categories/washer.svg',
    isHighlighted: true,
    fits: isBulky,
  },
  {
    id: 802,
    code: 'HOD-PODL',
    name: 'Wniesienie i podłączenie',
    type: 'product_hod',
    price: 14_900,
    plus: 9900,
    discounts: { zmywarki: 11_900 },
    short: 'Podłączymy sprzęt do istniejącej instalacji i sprawdzimy, czy działa.',
    long: '<p>Cena obejmuje wniesienie, podłączenie do istniejących przyłączy i próbne uruchomienie.</p>',
    picture: 'categories/washer.svg',
    group: 'Montaż',
    fits: needsPlumbing,
  },
  {
    id: 803,
    code: 'HOD-ODBIOR',
    name: 'Odbiór starego sprzętu',
    type: 'product_courier',
    price: 0,
    short: 'Przy dostawie bezpłatnie zabierzemy zużyty sprzęt tego samego rodzaju.',
    picture: 'categories/fridge.svg',
    fits: isBulky,
  },
  {
    id: 811,
    code: 'PF-FOLIA',
    name: 'Folia ochronna z montażem',
    type: 'material',
    price: 5900,
    plus: 3900,
    short: 'Docinana na miarę folia, która chroni ekran przed zarysowaniem.',
    long: '<p>Folię docinamy dokładnie do Twojego modelu i naklejamy bez pęcherzyków, zanim sprzęt do Ciebie trafi.</p>',
    picture: 'categories/phone.svg',
    group: 'Ochrona ekranu',
    kind: 'foil',
    isHighlighted: true,
    fits: hasScreen,
  },
  foil(812, 'PF-SZKLO', 'Szkło hartowane z montażem', 7900, 'Szkło o twardości 9H, naklejone bez pęcherzyków.'),
  foil(813, 'PF-MAT', 'Folia matowa z montażem', 6900, 'Nie odbija światła i nie zbiera odcisków palców.'),
  foil(814, 'PF-PRYW', 'Folia prywatyzująca z montażem', 9900, 'Ekran widzisz tylko Ty, z boku jest ciemny.'),
  {
    id: 821,
    code: 'SKL-START',
    name: 'Pierwsze uruchomienie w sklepie',
    type: 'at_shop',
    price: 9900,
    plus: 6900,
    discounts: { tablety: 7900 },
    short: 'Zaktualizujemy system, założymy konto i przeniesiemy dane.',
    long: '<p>Zostaw sprzęt w punkcie obsługi sklepu. Odbierzesz go tego samego dnia, gotowy do pracy.</p>',
    picture: 'categories/laptop.svg',
    fits: isComputer,
  },
  {
    id: 804,
    code: 'HOD-KGO',
    name: 'Ubezpieczenie na czas transportu',
    type: 'included_in_product',
    price: 0,
    short: 'Duży sprzęt jedzie do Ciebie ubezpieczony.',
    long: '<p>Jeśli sprzęt ucierpi w drodze, wymienimy go na nowy. Nic za to nie płacisz.</p>',
    picture: 'shields/tick-blue.svg',
    isAutomatic: true,
    fits: isBulky,
  },
  wrap(831, 'Czerwone ze złotą wstążką', 990, 'red-cream'),
  wrap(832, 'Miętowe z białą wstążką', 990, 'mint-white'),
  wrap(833, 'Granatowe pudełko premium', 1990, 'blue-silver'),
  standalone(841, 'SMS', 'Powiadomienia SMS o zamówieniu', 199, 'message'),
  standalone(842, 'APPLE', 'Muzyka bez reklam na 3 miesiące', 0, 'speaker'),
  standalone(843, 'POMOC', 'Zdalna pomoc techniczna na rok', 7900, 'headset'),
];

/**
 * Plain text that isn't derived from the `plus` prices above, so a change to those doesn't show up
 * here.
 */
export const PLUS_BENEFITS = [
  'Niższe ceny usług: wniesienia, montażu i ochrony ekranu',
  'Darmowa dostawa kurierem od 50 zł',
  'Cena Plus na ponad sto produktów',
  '60 dni na zwrot',
];

/** The prices below the regular one that a service has with a product. */
export function servicePriceOf(service: Service, product?: Product): { discount: Grosze | null; plus: Grosze | null } {
  // Null means that there is no such price, and `??` lets a price of 0 through. For 802 a
  // dishwasher gets a discount price of 11 900 and a plus price of 9900, against the regular 14
  // 900; a washing machine gets null and 9900. Without a product the discount is null, but the
  // plus price still comes back.
  return { discount: service.discounts?.[product?.family ?? ''] ?? null, plus: service.plus ?? null };
}

function foil(id: number, code: string, name: string, price: Grosze, short: string): Service {
  // `as const` keeps `kind` a literal; as a plain string it wouldn't fit the union in `Service`.
  // No `plus` or `discounts` are set, so `servicePriceOf` gives null for both.
  const look = { picture: 'categories/phone.svg', group: 'Ochrona ekranu', kind: 'foil' } as const;
  return { id, code, name, type: 'material', price, short, long: `<p>${short}</p>`, ...look, fits: hasScreen };
}

/**
 * All wraps share one name and one group, so `short` and the picture tell them apart, and a
 * customer takes one of them. The code comes from the id: 831 gives "TPSP-831".
 */
function wrap(id: number, short: string, price: Grosze, colours: string): Service {
  return {
    id,
    code: `TPSP-${id}`,
    name: 'Pakowanie na prezent',
    type: 'material',
    price,
    short,
    long: '<p>Zapakujemy produkt w wybrany papier, przewiążemy wstążką i dołączymy bilecik na życzenia.</p>',
    picture: `wraps/${colours}.svg`,
    group: 'Pakowanie na prezent',
    kind: 'bag',
    fits: isGift,
  };
}

/** Bought once for the whole cart. */
function standalone(id: number, code: string, name: string, price: Grosze, outline: string): Service {
  const picture = `categories/${outline}.svg`;
  // No product fits, so a search for the services of a product never brings these up; they have to
  // be picked by their type or id. `short` repeats the name because there is no other text.
  return { id, code, name, type: 'simple_standalone', price, short: name, picture, fits: () => false };
}
