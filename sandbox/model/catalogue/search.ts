import type { Category, Product, Seller, World } from '../../world';
import { catalogueOf } from './catalogue';
import { filterLink } from './filterLinks';
import { fold } from '../text';

/** Phrases that the platform refuses. */
export function isCensored(phrase: string): boolean {
  return fold(phrase).includes('cenzura');
}

/** What customers write, and the shop's words for it. */
const SYNONYMS = new Map(
  Object.entries({
    tv: 'telewizor',
    telefon: 'smartfon',
    komórka: 'smartfon',
    zegarek: 'smartwatch',
    myszka: 'mysz',
    pad: 'kontroler',
    gier: 'gra gamingowy vectra',
    expres: 'ekspres',
    express: 'ekspres',
    mikrofalówka: 'mikrofalowa',
    lampka: 'żarówka',
    szron: 'frost',
    bezprzewodowe: 'bluetooth',
  }).map(([word, meant]) => [stem(fold(word)), wordsOf(meant)]),
);
/** They tell no product from another. */
const FILLERS = ['do', 'z', 'ze', 'na', 'i', 'w', 'dla', 'bez', 'cali', 'cale'];

interface Index {
  /** Every word of the shop, sorted, so that those with a common beginning stand together. */
  words: string[];
  /** The products that have a word, and how much it says about each. */
  uses: Map<string, Map<Product, number>>;
}

const indexes = new WeakMap<World, Index>();

/** Products that have all words of the phrase, best first. */
export function searchProducts(world: World, phrase: string): Product[] {
  const { uses } = indexOf(world);
  const scores = readPhrase(world, phrase).map((meant) => {
    const found = new Map<Product, number>();
    for (const word of meant) {
      for (const [product, weight] of uses.get(word)!) found.set(product, Math.max(found.get(product) ?? 0, weight));
    }
    return found;
  });
  const [first, ...others] = scores.sort((a, b) => a.size - b.size);
  if (!first) return [];
  const ranked = [...first]
    .filter(([product]) => others.every((other) => other.has(product)))
    .map(([product, weight]) => ({
      product,
      score: others.reduce((sum, other) => sum + other.get(product)!, weight) + product.popularity / 10,
    }))
    .sort((a, b) => b.score - a.score);
  return spreadVariants(ranked)
    .sort((a, b) => b.score - a.score)
    .map(({ product }) => product);
}

/** Each further colour or size of a product steps back a little, so that a page doesn't open with one phone six times. */
function spreadVariants(ranked: { product: Product; score: number }[]) {
  const seen = new Map<string, number>();
  return ranked.map(({ product, score }) => {
    const before = product.group ? (seen.get(product.group) ?? 0) : 0;
    if (product.group) seen.set(product.group, before + 1);
    return { product, score: score - Math.min(before, 4) / 10 };
  });
}

export interface Suggestions {
  products: { product_ids: number[]; highlights: Record<number, string>; recommendation: number | null };
  category: Record<number, { value: string; link: string }>;
  producer: Record<number, { value: string; link: string }>;
  seller: { value: string; link: string }[];
}

export function suggest(world: World, phrase: string): Suggestions {
  const { root, pathTo } = catalogueOf(world);
  const shown = searchProducts(world, phrase).slice(0, 6);
  const wanted = readPhrase(world, phrase);
  const isMeant = ({ name }: Category | Seller) => {
    const own = wordsOf(name);
    return wanted.length > 0 && wanted.every((meant) => own.some((word) => meant.includes(word)));
  };
  const named = Object.values(world.categories).filter(
    (it) => it.parent !== null && !it.stands_for_parent && isMeant(it),
  );
  const found = shown.map(({ category }) => pathTo(category).at(-1)!);
  const producers = world.attributes.producent!.values;
  const producerPage = (producer: string) => ({ value: producer, link: filterLink(root, 'producent', producer) });

  return {
    products: {
      product_ids: shown.map(({ product_id }) => product_id),
      highlights: Object.fromEntries(shown.map(({ product_id, name }) => [product_id, highlight(name, wanted.flat())])),
      recommendation: shown[0]?.product_id ?? null,
    },
    category: Object.fromEntries(
      [...new Set([...named, ...found])].slice(0, 5).map(({ id, name, link }) => [id, { value: name, link }]),
    ),
    producer: Object.fromEntries(
      [...new Set(shown.map(({ producer }) => producer))].map((name) => [producers[name]!, producerPage(name)]),
    ),
    seller: Object.values(world.sellers)
      .filter((seller) => seller.identifier !== '0' && isMeant(seller))
      .map(({ name, link }) => ({ value: name, link })),
  };
}

function highlight(name: string, meant: string[]): string {
  return name.replace(/[\p{L}\p{N}]+/gu, (word) =>
    meant.includes(stem(fold(word))) ? `<strong>${word}</strong>` : word,
  );
}

/** For each word of a phrase the shop's words that it may stand for. */
function readPhrase(world: World, phrase: string): string[][] {
  const index = indexOf(world);
  return fold(phrase)
    .replace(/(\d)(tb|gb|mah|cm|kg|hz|w|l)\b/g, '$1 $2')
    .split(/[^a-z0-9]+/)
    .filter((word) => word && !FILLERS.includes(word))
    .map(stem)
    .map((word) => [word, ...(SYNONYMS.get(word) ?? [])].flatMap((wanted) => findWords(index, wanted)));
}

/** The word itself, else those that begin so, for somebody is still typing, else those that are a slip away. */
function findWords({ words, uses }: Index, wanted: string): string[] {
  if (uses.has(wanted)) return [wanted];
  const from = firstAtLeast(words, wanted);
  let end = from;
  while (words[end]?.startsWith(wanted)) end += 1;
  if (end > from || wanted.length < 4 || /\d/.test(wanted)) return words.slice(from, end);
  return words.filter((word) => isSlip(word, wanted));
}

/** Whether one letter too many, missing or wrong, or two that changed places, are all the difference. */
function isSlip(a: string, b: string): boolean {
  if (Math.abs(a.length - b.length) > 1) return false;
  let start = 0;
  while (start < a.length && a[start] === b[start]) start += 1;
  let end = 0;
  while (end < Math.min(a.length, b.length) - start && a.at(-1 - end) === b.at(-1 - end)) end += 1;
  const [left, right] = [a, b].map((word) => word.slice(start, word.length - end)) as [string, string];
  return Math.max(left.length, right.length) < 2 || (left.length === 2 && left === [...right].reverse().join(''));
}

function indexOf(world: World): Index {
  let index = indexes.get(world);
  if (index) return index;

  const uses: Index['uses'] = new Map();
  const { pathTo } = catalogueOf(world);
  for (const product of Object.values(world.products)) {
    const path = pathTo(product.category).slice(1);
    const { filters } = path.at(-1)!;
    const traits = filters.flatMap((code) => product.attributes[code] ?? []);
    // What a product is and who makes it stands first in its name; a case only ends with the phone it fits.
    const told = `${product.name} ${path.map(({ name }) => name).join(' ')} ${product.erp_id} ${traits.join(' ')}`;
    wordsOf(told).forEach((word, place) => {
      if (!uses.has(word)) uses.set(word, new Map());
      const products = uses.get(word)!;
      if (!products.has(product)) products.set(product, 1 / (1 + place));
    });
  }
  // Also those without products can be looked for.
  for (const { name } of [...Object.values(world.categories), ...Object.values(world.sellers)]) {
    for (const word of wordsOf(name)) if (!uses.has(word)) uses.set(word, new Map());
  }
  index = { words: [...uses.keys()].sort(), uses };
  indexes.set(world, index);
  return index;
}

function wordsOf(text: string): string[] {
  return fold(text)
    .split(/[^a-z0-9]+/)
    .filter(Boolean)
    .map(stem);
}

/** Cuts the ending, so that "pralki", "pralkę" and "pralek" all find the "pralka". */
function stem(word: string): string {
  if (word.length < 4 || /\d/.test(word)) return word;
  return word.replace(/(ami|ach|om|ow|owy|owe|owa|[aeiouy])$/, '').replace(/(.{3,})ek$/, '$1k');
}

function firstAtLeast(sorted: string[], wanted: string): number {
  let low = 0;
  let high = sorted.length;
  while (low < high) {
    const middle = (low + high) >>> 1;
    if (sorted[middle]! < wanted) low = middle + 1;
    else high = middle;
  }
  return low;
}
