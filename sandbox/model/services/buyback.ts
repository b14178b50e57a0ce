import type { Grosze, Product } from '../../world';

/** The trade-in partner's item groups, by the family of the products that are bought new. */
const ITEM_GROUPS: Record<string, string> = { smartfony: '1', laptopy: '12' };

export interface OldDevice {
  id: number;
  group: string;
  brand: string;
  name: string;
  /** For one without a fault; 0 for one that is only recycled. */
  price: Grosze;
  picture: string;
}

const CATALOGUE: [group: string, outline: string, brand: string, models: [string, zloty: number, colour: string][]][] =
  [
    [
      '1',
      'phone',
      'Norvia',
      [
        ['N12 Pro 256 GB', 2150, 'blue'],
        ['N11 128 GB', 1180, 'black'],
        ['N8 64 GB', 340, 'red'],
      ],
    ],
    [
      '1',
      'phone',
      'Tessaro',
      [
        ['Orbit 9 Ultra', 1760, 'graphite'],
        ['Orbit 7', 620, 'mint'],
        ['Mini 3', 0, 'white'],
      ],
    ],
    [
      '12',
      'laptop',
      'Halden',
      [
        ['Book Air 14', 2890, 'silver'],
        ['Book 15', 1340, 'graphite'],
      ],
    ],
    ['12', 'laptop', 'Corvex', [['Raid G7', 2100, 'black']]],
  ];

export const OLD_DEVICES: OldDevice[] = CATALOGUE.flatMap(([group, outline, brand, models], brandIndex) =>
  models.map(([name, zloty, colour], index) => ({
    id: (brandIndex + 1) * 100 + index + 1,
    group,
    brand,
    name,
    price: zloty * 100,
    picture: `devices/${outline}-${colour}.svg`,
  })),
);

/** In the order in which they are asked, which is not that of their ids. A "no" takes `loss` percent off. */
export const QUESTIONS = [
  { id: 10, text: 'Czy urządzenie włącza się i działa?', loss: 70, hint: 'Uruchamia się, ładuje i łączy z siecią.' },
  { id: 14, text: 'Czy ekran jest cały?', loss: 40, hint: 'Bez pęknięć, plam i martwych pikseli.' },
  { id: 12, text: 'Czy obudowa jest w dobrym stanie?', loss: 15, hint: 'Drobne ryski nie obniżają wyceny.' },
  { id: 21, text: 'Czy bateria trzyma cały dzień?', loss: 10, hint: '' },
];

const NO = 1;
/** Even a broken device is worth its parts. */
const LEAST = 1000;

export function itemGroupOf({ family }: Product): string | undefined {
  return ITEM_GROUPS[family];
}

/** In whole złoty. */
export function quoteFor(device: OldDevice, answers: Map<number, number>): Grosze {
  const faults = QUESTIONS.filter(({ id }) => answers.get(id) === NO);
  const left = faults.reduce((price, { loss }) => (price * (100 - loss)) / 100, device.price);
  return Math.max(Math.floor(left / 100) * 100, LEAST);
}
