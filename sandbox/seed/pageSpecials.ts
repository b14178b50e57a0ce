/*
 * Describes special products whose pages differ from ordinary ones, and ties the newer gift cards
 * together as variants. The first part only builds descriptions, with outlet and renewed pieces
 * copied from a television and a laptop that the caller passes in. `addGiftCardVariants` works on
 * the finished world and so must run after its products exist. Both parts share the attribute
 * names `KIND` and `LOOK`, which are plain names in a draft and codes in a product.
 */
import { attributeCode } from '../model/text';
import type { Product, ProductTraits, World } from '../world';
import { PASTED_BY_EDITORS } from './pastedTexts';
import type { ProductDraft } from './products';
import type { Special } from './specials';

const KIND = 'Rodzaj karty';
const LOOK = 'Wzór';
const LOOKS = { red: 'Klasyczny', green: 'Świąteczny', pink: 'Urodzinowy' };

/** The main card of the older generation is 9005. */
const GIFT_CARDS = [
  [9061, 'older', 'eKarta', 'green'],
  [9062, 'older', 'eKarta', 'pink'],
  [9063, 'older', 'Plastikowa', 'red'],
  [9065, 'newer', 'eKarta', 'red'],
  [9066, 'newer', 'eKarta', 'green'],
  [9067, 'newer', 'Plastikowa', 'red'],
  [9068, 'newer', 'Plastikowa', 'green'],
] as const;

export function giftCardSpecial(
  product_id: number,
  generation: NonNullable<ProductTraits['gift_card']>,
  kind: 'eKarta' | 'Plastikowa',
  colour: keyof typeof LOOKS,
): Special {
  // The series is also the model and opens the name: newer, Plastikowa and red give "Karta
  // prezentowa plastikowa, wzór klasyczny".
  const series = generation === 'older' ? 'Karta podarunkowa' : 'Karta prezentowa';
  return {
    product_id,
    family: 'karty-podarunkowe-i-kody',
    name: `${series} ${kind === 'eKarta' ? kind : 'plastikowa'}, wzór ${LOOKS[colour].toLowerCase()}`,
    producer: 'Quendrix',
    model: series,
    colour,
    attributes: {
      Producent: ['Quendrix'],
      Wartość: ['100 zł'],
      Forma: [kind === 'eKarta' ? 'Elektroniczna' : kind],
      [KIND]: [kind],
      [LOOK]: [LOOKS[colour]],
    },
    pictures: 2,
    price: 100,
    traits: { gift_card: generation, ...(kind === 'eKarta' && { electronic: 'gift-card' }) },
    stocked: 'plenty',
  };
}

/** As the platform writes an outlet piece's condition. */
export function conditionOf(state: string, wear: string): string {
  return `<p>Stan:&nbsp;<strong>${state}</strong></p><p>Ślady użycia:&nbsp;<strong>${wear}</strong></p><p><strong>Pełna gwarancja producenta</strong></p>`;
}

/** What only a product's page tells apart: the looks of gift cards, several promotions, more pieces of one product. */
export function pageSpecials(television: ProductDraft, laptop: ProductDraft): Special[] {
  // Starts from the whole television and overrides what differs. `traits` is replaced and not
  // merged, so the television's own traits don't carry over. `of` holds the original's id, by
  // which `addRelations` links the two both ways; a share of 0.7 turns 1000 zł into 700.
  const outlet = (
    product_id: number,
    share: number,
    state: string,
    wear: string,
    stocked: 'last' | 'none',
  ): Special => ({
    ...television,
    product_id,
    name: `Outlet ${television.name}, ${state.toLowerCase()}`,
    price: television.price * share,
    traits: { bulky: true, outlet: { of: television.product_id, description: conditionOf(state, wear) } },
    stocked,
  });
  return [
    ...GIFT_CARDS.map(([id, generation, kind, colour]) => giftCardSpecial(id, generation, kind, colour)),
    {
      product_id: 9075,
      family: 'roboty-kuchenne',
      description: PASTED_BY_EDITORS,
      promotions: [501, 504],
      stocked: 'plenty',
    },
    { product_id: 9076, family: 'myszy', traits: { gratis: true }, stocked: 'plenty' },
    outlet(9071, 0.7, 'Po naprawie', 'Wymieniony zasilacz, zastępcze opakowanie', 'last'),
    outlet(9072, 0.6, 'Ze zwrotu', 'Wgniecenie na ramce', 'none'),
    {
      ...laptop,
      product_id: 9073,
      name: `${laptop.name} odnowiony, klasa B`,
      price: laptop.price * 0.62,
      traits: { renewed_of: laptop.product_id },
      stocked: 'plenty',
    },
  ];
}

/**
 * Works only for gift cards: another product has no such attribute, and `join` on undefined
 * throws. The list holds one value, so joining just unwraps it.
 */
export const kindOfGiftCard = ({ attributes }: Product) => attributes[attributeCode(KIND)].join();
export const lookOfGiftCard = ({ attributes }: Product) => attributes[attributeCode(LOOK)].join();

/** The newer cards are variants of one another. */
export function addGiftCardVariants(world: World): void {
  // `giftCardSpecial` sets no group, so `addVariantGroups` passes these cards over, and its colour
  // axis wouldn't suit them. The group is therefore made here, by kind and look. The older cards
  // stay separate products.
  const cards = Object.values(world.products).filter(({ traits }) => traits?.gift_card === 'newer');
  // The product's `group` has to equal the key of the group below, since each points to the other.
  for (const card of cards) card.group = 'gift-cards';
  world.variantGroups['gift-cards'] = {
    key: 'gift-cards',
    axes: [
      { attribute: attributeCode(KIND), label: KIND, display: 'NAME' },
      { attribute: attributeCode(LOOK), label: LOOK, display: 'PHOTO' },
    ],
    products: cards.map(({ product_id }) => product_id),
  };
}
