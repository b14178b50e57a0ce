/*
 * Drafts the products with fixed ids that show unusual states, next to the ordinary drafts it is
 * given. Each entry of the specials list states only what is unusual about it, and complete fills
 * the rest with a generated product of the same family. Some entries copy or refer to an ordinary
 * draft, so those drafts must exist first. One phone in fifteen variants is built apart by
 * fifteenVariants, and draftSpecials joins both lists and adds default sellers and promotions.
 */
import { DAY } from '../model/time';
import { rngFor } from '../rng';
import type { Moment } from '../world';
import { families, specsOf } from './families';
import { conditionOf, giftCardSpecial, pageSpecials } from './pageSpecials';
import { PASTED_BY_SELLER } from './pastedTexts';
import { draftVariants, makeModel, type ProductDraft } from './products';

/**
 * Only the id and the family are a must: the id also seeds the generated part, and the family says
 * what to generate. Any other field given here replaces the generated one, except attributes,
 * which are merged, and group, which is dropped.
 */
export type Special = Partial<Omit<ProductDraft, 'family'>> & { product_id: number; family: string };

/** 240 letters, as some sellers write them. */
const LONG_NAME =
  'Laptop Arcten Officea 15-520X 15,6" Orin 7 16 GB 1 TB SSD z podświetlaną klawiaturą, czytnikiem linii papilarnych, matową matrycą IPS, systemem VivOS Home, torbą, myszą bezprzewodową, trzyletnią gwarancją i bezpłatną konfiguracją na miejscu';

/** One product for every rare state of the shop, under a fixed id. */
export function draftSpecials(today: Moment, drafts: ProductDraft[]): ProductDraft[] {
  // Takes the earliest draft of the family, so the order of drafts decides which product is
  // copied. There must be one for each of the four families below, or reading its name or price
  // fails.
  const first = (family: string) => drafts.find((draft) => draft.family === family)!;
  const washer = first('pralki');
  const dryer = first('suszarki-do-ubran');
  const television = first('telewizory');
  const laptop = first('laptopy');

  // Where an entry starts with a spread draft, its own fields must come after it, or the copy
  // would keep the old id, name and price. traits are replaced whole, not merged: the outlet
  // television lists bulky again for that reason. Prices follow the copied drafts: a washer at
  // 2000 and a dryer at 3000 make a set at 5000 * 0.92 = 4600. Ids must stay unique across this
  // list, pageSpecials and fifteenVariants, which takes 9018 and 9101 to 9114.
  const specials: Special[] = [
    { product_id: 9001, family: 'sluchawki', stocked: 'none' },
    { product_id: 9002, family: 'smartfony', traits: { preorder: today + 14 * DAY }, stocked: 'plenty' },
    {
      ...television,
      product_id: 9003,
      name: `Outlet ${television.name}`,
      price: television.price * 0.78,
      traits: {
        bulky: true,
        outlet: {
          of: television.product_id,
          description: conditionOf('Powystawowy', 'Drobna rysa na tylnej obudowie'),
        },
      },
      stocked: 'last',
    },
    {
      ...washer,
      product_id: 9004,
      name: `Zestaw ${washer.name} + ${dryer.name}`,
      price: (washer.price + dryer.price) * 0.92,
      set_items: [washer, dryer].map(({ product_id }) => ({ product_id, quantity: 1 })),
      stocked: 'plenty',
    },
    giftCardSpecial(9005, 'older', 'eKarta', 'red'),
    ...pageSpecials(television, laptop),
    {
      product_id: 9006,
      family: 'karty-podarunkowe-i-kody',
      name: 'Kod doładowujący Joyvia 200 zł',
      producer: 'Joyvia',
      model: '200 zł',
      colour: 'blue',
      attributes: { Producent: ['Joyvia'], Wartość: ['200 zł'] },
      pictures: 2,
      price: 200,
      traits: { electronic: 'code' },
      stocked: 'plenty',
    },
    {
      product_id: 9007,
      family: 'gry',
      name: 'Gra Vexar Orion Krwawy Księżyc',
      model: 'Krwawy Księżyc',
      attributes: { Platforma: ['Vexar Orion'], Gatunek: ['Przygodowa'], Wiek: ['18+'] },
      traits: { adult: true },
      stocked: 'plenty',
    },
    { product_id: 9008, family: 'grille', description: PASTED_BY_SELLER, sellers: ['1003'], stocked: 'plenty' },
    {
      product_id: 9009,
      family: 'telewizory',
      name: 'Telewizor Lumivra Monument 163V999X 163" Micro LED 144 Hz',
      producer: 'Lumivra',
      model: 'Monument 163V999X',
      attributes: {
        Producent: ['Lumivra'],
        'Przekątna ekranu': ['163"'],
        Technologia: ['Micro LED'],
        Odświeżanie: ['144 Hz'],
      },
      price: 249_999,
      stocked: 'plenty',
    },
    {
      product_id: 9010,
      family: 'laptopy',
      name: LONG_NAME,
      producer: 'Arcten',
      model: 'Officea 15-520X',
      attributes: {
        Producent: ['Arcten'],
        'Przekątna ekranu': ['15,6"'],
        Procesor: ['Orin 7'],
        'Pamięć RAM': ['16 GB'],
        'Dysk SSD': ['1 TB'],
      },
      stocked: 'plenty',
    },
    { product_id: 9011, family: 'myszy', pictures: 0, stocked: 'plenty' },
    { product_id: 9012, family: 'wentylatory', traits: { store_only: true }, stocked: 'stores' },
    { product_id: 9013, family: 'soundbary', promotions: [505], stocked: 'plenty' },
    {
      product_id: 9014,
      family: 'konsole',
      traits: { preview: '<p>Premiera już wkrótce. Zostaw adres, a napiszemy, gdy ruszy sprzedaż.</p>' },
      stocked: 'none',
    },
    { product_id: 9015, family: 'aparaty', traits: { hidden_price: true }, stocked: 'plenty' },
    { product_id: 9016, family: 'czajniki', stocked: 'last' },
    { product_id: 9017, family: 'glosniki-bezprzewodowe', sellers: ['0', '1002', '1005'], stocked: 'plenty' },
    {
      ...laptop,
      product_id: 9019,
      name: `${laptop.name} odnowiony`,
      price: laptop.price * 0.7,
      traits: { renewed_of: laptop.product_id, for_teachers: true },
      stocked: 'plenty',
    },
    ...[3, 12].map(plusSubscription),
    ...['konsole', 'tablety', 'smartwatche', 'drony', 'monitory'].map((family, index): Special => ({
      product_id: 9031 + index,
      family,
      stocked: 'plenty',
    })),
    {
      product_id: 9050,
      family: 'wentylatory',
      name: 'Klimatyzator Zefiria Polar 3,5 kW z montażem',
      producer: 'Zefiria',
      model: 'Polar 3,5 kW',
      price: 2799,
      traits: { bulky: true, needs_installation: true },
      stocked: 'plenty',
    },
    { product_id: 9020, family: 'drukarki', traits: { archival: true }, stocked: 'none' },
  ];
  // The defaults stand before the spread, so a draft's own value wins: 9008 keeps seller 1003 and
  // 9013 keeps promotion 505. A key that is present but undefined would also win and leave no
  // default.
  return [...specials.map((special) => complete(special, today)), ...fifteenVariants(today)].map((draft) => ({
    sellers: ['0'],
    promotions: [],
    ...draft,
  }));
}

/**
 * Called through map, so index is the place in [3, 12]: 3 months becomes 9029 and 12 becomes 9030.
 * A third length would get 9031, which the list of consoles, tablets and others already starts
 * with.
 */
function plusSubscription(months: number, index: number): Special {
  // Polish needs another plural from five on: 3 miesiące, but 12 miesięcy.
  const period = `${months} ${months < 5 ? 'miesiące' : 'miesięcy'}`;
  return {
    product_id: 9029 + index,
    family: 'karty-podarunkowe-i-kody',
    name: `Konto Plus na ${period}`,
    producer: 'Quendrix',
    model: `Plus na ${period}`,
    colour: 'red',
    attributes: { Producent: ['Quendrix'], Wartość: [period] },
    pictures: 1,
    price: months < 12 ? 19 : 49,
    traits: { electronic: 'code', plus_months: months },
    stocked: 'plenty',
  };
}

/**
 * Generates an ordinary product of the family and lays the special's fields over it. An entry with
 * just an id and a family thus still gets a name, a price and attributes.
 */
function complete(special: Special, today: Moment): ProductDraft {
  // Seeded by the product's own id, so adding or moving one special doesn't change what is
  // generated for the others.
  const rng = rngFor('special', special.product_id);
  const model = makeModel(families[special.family]!, 0.6, rng);
  // No other code ends so, and no two products may have one name.
  model.code += 'Z';
  // Comes after the change of code, because the spread copies the model as it is now. The colour
  // is the first in the family's space-separated list, unless the model has a colour of its own,
  // which would win.
  const variant = { colour: families[special.family]!.colours.split(' ')[0]!, ...model };
  const [draft] = draftVariants(model, [variant], { today, rng });
  // Merged key by key: 9009 replaces the attributes it names, and any other that was generated
  // stays. Without attributes in the special, the generated ones remain as they are.
  const attributes = { ...draft!.attributes, ...special.attributes };
  // The order decides who wins. The popularity of 0.3 is only a default, so a copied draft that
  // has its own keeps it. The merged attributes come after the special, which would otherwise put
  // back its partial set. group is cleared last, so that a copy of a television or laptop doesn't
  // join the variants of its original.
  return { ...draft!, popularity: 0.3, ...special, attributes, group: undefined };
}

/** 9018 and the 14 others of its group: five colours, three sizes of memory. */
function fifteenVariants(today: Moment): ProductDraft[] {
  // One generator serves the whole group, as all fifteen are variants of a single model.
  const rng = rngFor('special', 9018);
  const model = makeModel(families.smartfony!, 0.8, rng);
  // Changed before draftVariants runs, so that all the variants are drafted from the altered code.
  model.code += 'Z';
  // Found by its Polish name, so renaming that attribute in the family's specs would leave nothing
  // here and break the next step.
  const memory = specsOf.smartfony!.find(({ name }) => name === 'Pamięć wbudowana')!;
  // The Set drops repeated sizes but keeps their order, so that each colour has a size once and
  // the price steps don't skip. With a base price of 2000 the three sizes cost 2000, 2400 and 2800
  // in every colour. All sizes of black come first, then those of blue.
  const variants = ['black', 'blue', 'green', 'pink', 'silver'].flatMap((colour) =>
    [...new Set(memory.values)].map((value, index) => ({
      colour,
      attributes: { ...model.attributes, [memory.name]: value },
      price: model.price + index * 400,
    })),
  );
  // The first draft gets 9018, the id that the showcase opinions are written for; the others get
  // 9101 to 9114. The id and the stock stand after the spread to replace what draftVariants gave.
  return draftVariants(model, variants, { group: 'fifteen', today, rng }).map((draft, index) => ({
    ...draft,
    product_id: index === 0 ? 9018 : 9100 + index,
    stocked: 'plenty',
  }));
}
