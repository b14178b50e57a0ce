/*
 * Lists the extra services that can go with a product, each with a fixed price and a test of the
 * products it suits. Some tests go by the product's family, others by its traits, and a product
 * may pass several. The list is plain data: choosing from it is left to whoever reads it.
 */
import type { Grosze, Product } from '../world';

/** Something that is done or packed for a product, sold together with it. */
export interface Service {
  id: number;
  code: string;
  name: string;
  type: 'product_hod' | 'product_courier' | 'at_shop' | 'material' | 'included_in_product' | 'informational';
  /**
   * 4900 is 49 zł; 0 is a service that costs nothing, such as taking old equipment away.
   */
  price: Grosze;
  short: string;
  long?: string;
  /** Of the drawing that stands for it. */
  outline: string;
  /** Of the services of a group a customer takes one. */
  group?: string;
  kind?: 'bag' | 'foil' | 'glass';
  isHighlighted?: boolean;
  fits: (product: Product) => boolean;
}

const isBulky = ({ traits }: Product) => Boolean(traits?.bulky);
/**
 * A product without traits passes, since neither flag is set.
 */
const isGift = ({ traits }: Product) => !traits?.bulky && !traits?.electronic;
/**
 * Tablets pass both this and `isComputer`, so they fit the foil, the glass and the first start in
 * a shop.
 */
const hasScreen = ({ family }: Product) => ['smartfony', 'tablety', 'smartwatche'].includes(family);
const isComputer = ({ family }: Product) => ['laptopy', 'tablety'].includes(family);
/**
 * Goes by family and not by `bulky`, so a washing machine fits the connection service even without
 * that trait.
 */
const needsPlumbing = ({ family }: Product) => ['pralki', 'zmywarki'].includes(family);

/**
 * The tests are constants that are read while this array is built, so they have to stay above it.
 * A bulky washing machine fits 801, 802 and 803, but not the gift bag, which leaves bulky products
 * out.
 */
export const SERVICES: Service[] = [
  {
    id: 801,
    code: 'HOD-WNIES',
    name: 'Wniesienie do mieszkania',
    type: 'product_hod',
    price: 4900,
    short: 'Wniesiemy sprzęt na wybrane piętro i ustawimy we wskazanym miejscu.',
    long: '<p>Dwie osoby wniosą sprzęt, ustawią go tam, gdzie wskażesz, i na życzenie zabiorą opakowanie.</p>',
    outline: 'washer',
    isHighlighted: true,
    fits: isBulky,
  },
  {
    id: 802,
    code: 'HOD-PODL',
    name: 'Wniesienie i podłączenie',
    type: 'product_hod',
    price: 14_900,
    short: 'Podłączymy sprzęt do istniejącej instalacji i sprawdzimy, czy działa.',
    long: '<p>Cena obejmuje wniesienie, podłączenie do istniejących przyłączy i próbne uruchomienie.</p>',
    outline: 'washer',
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
    outline: 'fridge',
    fits: isBulky,
  },
  {
    id: 811,
    code: 'PF-FOLIA',
    name: 'Folia ochronna z montażem',
    type: 'material',
    price: 5900,
    short: 'Docinana na miarę folia, która chroni ekran przed zarysowaniem.',
    outline: 'phone',
    group: 'Ochrona ekranu',
    kind: 'foil',
    isHighlighted: true,
    fits: hasScreen,
  },
  {
    id: 812,
    code: 'PF-SZKLO',
    name: 'Szkło hartowane z montażem',
    type: 'material',
    price: 7900,
    short: 'Szkło o twardości 9H, naklejone bez pęcherzyków.',
    outline: 'phone',
    group: 'Ochrona ekranu',
    kind: 'glass',
    fits: hasScreen,
  },
  {
    id: 821,
    code: 'SKL-START',
    name: 'Pierwsze uruchomienie w sklepie',
    type: 'at_shop',
    price: 9900,
    short: 'Zaktualizujemy system, założymy konto i przeniesiemy dane.',
    long: '<p>Zostaw sprzęt w punkcie obsługi sklepu. Odbierzesz go tego samego dnia, gotowy do pracy.</p>',
    outline: 'laptop',
    fits: isComputer,
  },
  {
    id: 831,
    code: 'TPSP-PREZENT',
    name: 'Torba prezentowa',
    type: 'material',
    price: 990,
    short: 'Dołączymy ozdobną torbę i bilecik.',
    outline: 'giftCard',
    kind: 'bag',
    fits: isGift,
  },
];
