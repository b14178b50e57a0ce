/*
 * Turns the descriptions of product families into drafts of products. The wanted count is shared
 * out among the families; each then makes models from basic to best, and each model is split into
 * variants by colour and perhaps by one attribute. What belongs to the model is drawn once and
 * shared, while size, weight and price are settled for each variant. Every family draws from its
 * own generator, but ids run on through all of them, so the order of the families matters.
 */
import { colours } from '../draw/colours';
import { plural } from '../model/text';
import { DAY } from '../model/time';
import { between, chance, pick, random, type Rng, rngFor, sample } from '../rng';
import type { Moment, Product } from '../world';
import { families, type Family, type Spec, specsOf } from './families';

/** A model before it is a product: all its variants share it. */
export interface Model {
  family: Family;
  /** From 0 for the basic model to 1 for the best. */
  rank: number;
  producer: string;
  series: string;
  code: string;
  attributes: Record<string, string>;
  /** In złoty, before it is rounded to a price that shops write. */
  price: number;
}

/** Attributes still go by the name that customers read. */
export interface ProductDraft extends Omit<Product, 'category' | 'erp_id' | 'ean' | 'link'> {
  /** In złoty, before it is rounded to a price that shops write. */
  price: number;
  /** Left to chance for most. */
  stocked?: 'plenty' | 'last' | 'stores' | 'soon' | 'none';
  sellers?: string[];
  promotions?: number[];
}

const FIRST_ID = 100_001;

/** The products of all families, `count` of them. */
export function draftProducts(seed: number, today: Moment, count: number): ProductDraft[] {
  const all = Object.values(families);
  // A share has two meanings: the number of products for a family marked `exactly`, a weight for
  // the others. Exact families are made in full even if the count is smaller, so 12 fixed products
  // with a count of 10 still give 12.
  const fixed = all.filter(({ exactly }) => exactly).reduce((sum, { share }) => sum + share, 0);
  const shares = all.filter(({ exactly }) => !exactly).reduce((sum, { share }) => sum + share, 0);
  const drafts: ProductDraft[] = [];
  // Carries the fraction from family to family. For 10 products and three equal shares it goes
  // 3.33, 3.67, 3, which rounds to 3, 4 and 3 and adds up to 10.
  let owed = 0;
  for (const family of all) {
    // Whole products only; what is lost to rounding goes to the next family.
    if (!family.exactly) owed += (Math.max(count - fixed, 0) * family.share) / shares;
    const wanted = family.exactly ? family.share : Math.round(owed);
    if (!family.exactly) owed -= wanted;
    addFamily(drafts, { family, wanted, rng: rngFor(seed, family.key), today });
  }
  return drafts;
}

function addFamily(
  drafts: ProductDraft[],
  { family, wanted, rng, today }: { family: Family; wanted: number; rng: Rng; today: Moment },
): void {
  const end = drafts.length + wanted;
  const names = new Map<string, number>();
  for (let number = 0; drafts.length < end; number += 1) {
    // The golden ratio spreads the models evenly between basic and best, however many there are.
    const model = makeModel(family, (0.37 + number * 0.618034) % 1, rng);
    // Cut so that the family ends on its exact number. With 5 wanted and two variants a model, the
    // third model keeps one, which then has no group and no colour in its name.
    const variants = makeVariants(model, rng).slice(0, end - drafts.length);
    const group = variants.length > 1 ? `${family.key}-${number}` : undefined;
    for (const product of draftVariants(model, variants, { group, today, rng })) {
      // The length is read before the push, so ids start at FIRST_ID and have no gaps.
      drafts.push({ ...product, product_id: FIRST_ID + drafts.length, name: uniqueName(product.name, names) });
    }
  }
}

export interface Variant {
  colour: string;
  attributes: Record<string, string>;
  price: number;
}

export function draftVariants(
  model: Model,
  variants: Variant[],
  { group, today, rng }: { group?: string; today: Moment; rng: Rng },
): Omit<ProductDraft, 'product_id'>[] {
  const { family, producer, series, code } = model;
  // Squaring makes popular models rare: 0.5 becomes 0.25. Variants later keep 80 to 100 percent of
  // it, so they stay close to each other.
  const popularity = random(rng) ** 2;
  const firstShown = today - between(rng, 5, 900) * DAY;
  return variants.map(({ colour, attributes, price }) => ({
    family: family.key,
    pre_index: `${producer.slice(0, 3)}${code}${colour.slice(0, 2)}`.toUpperCase().replace(/\W/g, ''),
    name: nameOf({ ...model, attributes }) + (group ? ` ${colourIn(family, colour)}` : ''),
    producer,
    model: [series, code].filter(Boolean).join(' '),
    colour,
    attributes: attributesOf({ ...model, attributes }, colour, rng),
    group,
    pictures: family.isPrinted ? 3 : between(rng, 3, 5),
    first_shown: firstShown,
    popularity: popularity * (0.8 + random(rng) * 0.2),
    traits: family.bulky ? { bulky: true } : undefined,
    price,
  }));
}

export function makeModel(family: Family, rank: number, rng: Rng): Model {
  const [producer, ownSeries] = pick(rng, family.producers.split(' ')).split('/') as [string, string?];
  // One comma is enough to make commas the separator, which lets the names of series contain
  // spaces.
  const series = ownSeries ?? pick(rng, family.series.split(family.series.includes(',') ? ',' : ' '));
  const attributes = Object.fromEntries(specsOf[family.key]!.map((spec) => [spec.name, pickValue(spec, rank, rng)]));
  const [cheapest, dearest] = family.price;
  // Grows by ratio, not by sum: between 100 and 1600, rank 0.5 gives 400, and the last factor
  // moves that by up to 6 percent either way.
  const price = cheapest * (dearest / cheapest) ** rank * (0.94 + random(rng) * 0.12);
  return { family, rank, producer, series, code: codeOf(family.code, rank, attributes, rng), attributes, price };
}

function pickValue({ values, isRanked }: Spec, rank: number, rng: Rng): string {
  if (!isRanked) return pick(rng, values);
  // Values must run from the poorest to the best. Of five, rank 0.6 lands on place 2 or 3; at the
  // ends the shift can leave the list, so the next line clamps it.
  const place = Math.floor((rank + (random(rng) - 0.5) * 0.16) * values.length);
  return values[Math.min(Math.max(place, 0), values.length - 1)]!;
}

function codeOf(pattern: string, rank: number, attributes: Record<string, string>, rng: Rng): string {
  // An attribute gives its leading digits, so '15,6 cala' becomes 15. The ^ turns into a digit
  // from 1 to 9 as long as the rank is below 1, which the remainder in addFamily ensures.
  return fill(pattern, (name) => attributes[name]!.replace(/\D.*$/, ''))
    .replace('^', String(1 + Math.floor(rank * 9)))
    .replace(/#/g, () => String(between(rng, 0, 9)))
    .replace(/@/g, () => pick(rng, [...'ABDEGKLSTX']));
}

/** "czarny", but "słuchawki czarne". */
function colourIn({ isPlural }: Family, colour: string): string {
  const name = colours[colour]!.name.toLowerCase();
  // The second half of the pattern matches the empty end after an i, so 'niebieski' gains an e
  // where 'czarny' changes its last letter.
  return isPlural ? name.replace(/y$|(?<=i)$/, 'e') : name;
}

function makeVariants({ family, attributes, price }: Model, rng: Rng): Variant[] {
  const { colours: colourCount = 1, by } = family.variants ?? {};
  const offered = sample(rng, [...new Set(family.colours.split(' '))], colourCount);
  // A single colour comes from the raw list, where one written twice takes two places; several
  // come from the list without repeats.
  const chosen = colourCount > 1 ? offered : [pick(rng, family.colours.split(' '))];
  if (!by) return chosen.map((colour) => ({ colour, attributes, price }));

  const [name, step] = by;
  const values = [...new Set(specsOf[family.key]!.find((spec) => spec.name === name)!.values)];
  // Takes two neighbouring values. If the model has the last of four, this steps back to 2, so
  // that there is still a pair.
  const from = Math.min(values.indexOf(attributes[name]!), values.length - 2);
  return values
    .slice(from, from + 2)
    .flatMap((value, index) =>
      chosen.map((colour) => ({ colour, attributes: { ...attributes, [name]: value }, price: price + index * step })),
    );
}

function nameOf({ family, producer, series, code, attributes }: Model): string {
  const pattern = family.name ?? `${family.noun} {producer} {series} {code} ${family.title}`;
  return fill(pattern, (name, form) => {
    const value = { producer, series, code }[name] ?? attributes[name]!;
    if (value === 'Nie') return '';
    // Keeps the comma, unlike codeOf: '15,6 cala' becomes '15,6'.
    if (form === '0') return value.replace(/[^\d,].*$/, '');
    return form === 'a' ? value.toLowerCase() : value;
  })
    .replace(/ +/g, ' ')
    .trim();
}

/** "{Name}" and "{Name:form}" replaced by what the callback says. */
function fill(pattern: string, valueOf: (name: string, form?: string) => string): string {
  return pattern.replace(/\{([^}:]+)(?::(\w))?\}/g, (_, name: string, form?: string) => valueOf(name, form));
}

/** A second product of the same name is the next generation. */
function uniqueName(name: string, taken: Map<string, number>): string {
  const generation = (taken.get(name) ?? 0) + 1;
  taken.set(name, generation);
  return generation === 1 ? name : `${name} ${generation}`;
}

function attributesOf({ family, rank, producer, attributes }: Model, colour: string, rng: Rng) {
  // Split at a comma with a space, so a list falls apart into its values while a decimal such as
  // '15,6' stays whole.
  const own = Object.fromEntries(Object.entries(attributes).map(([name, value]) => [name, value.split(', ')]));
  if (family.isPrinted) return { Producent: [producer], ...own };

  const [width, height, depth] = family.size.map((size) => decimal(size * (0.95 + random(rng) * 0.1)));
  // Rank 0.8 gives 5 or 3 years, 0.5 gives 3, and 0.4 or less gives 2.
  const warranty = rank > 0.75 && chance(rng, 0.5) ? 5 : rank > 0.4 ? 3 : 2;
  return {
    Producent: [producer],
    ...own,
    Kolor: [colours[colour]!.name],
    'Wymiary (szer. x wys. x gł.)': [`${width} x ${height} x ${depth} cm`],
    Waga: [`${decimal(family.weight * (0.95 + random(rng) * 0.1))} kg`],
    Gwarancja: [`${warranty} ${plural(warranty, 'rok', 'lata', 'lat')}`],
  };
}

function decimal(value: number): string {
  // Three significant digits, so 59.76 becomes '59,8'. The way back through Number drops trailing
  // zeros and the exponent that 1234 would get, leaving '1230'.
  return String(Number(value.toPrecision(3))).replace('.', ',');
}
