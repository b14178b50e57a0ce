/*
 * Finds products by the words of a phrase and builds the suggestions that go with it. Product
 * names, category paths and `erp_id`s are cut into stems and kept in a sorted index, and phrases
 * pass through the same stemming, so both sides compare alike. The index is built at a world's
 * first search and then reused: a product added or renamed later isn't in it, while popularity is
 * read afresh each time.
 */
import type { Category, Product, Seller, World } from '../world';
import { catalogueOf } from './catalogue';
import { filterLink } from './filterLinks';
import { fold } from './text';

/** Phrases that the platform refuses. */
export function isCensored(phrase: string): boolean {
  return fold(phrase).includes('cenzura');
}

/**
 * The two arrays run in parallel: `uses[3]` belongs to `words[3]`.
 */
interface Index {
  /** Every word of the shop, sorted, so that those with a common beginning stand together. */
  words: string[];
  /** By word: the products that have it, and how much the word says about each. */
  uses: Map<Product, number>[];
}

const indexes = new WeakMap<World, Index>();

/** Products that have all words of the phrase, best first. A word may be a beginning: "pral" finds "pralka". */
export function searchProducts(world: World, phrase: string): Product[] {
  const { words, uses } = indexOf(world);
  const scores = wordsOf(phrase).map((wanted) => {
    const found = new Map<Product, number>();
    // Past the last word `words[at]` is undefined, which ends the loop as a mismatch does. A
    // beginning may hit several words of one product; the best weight counts, not their sum.
    for (let at = firstAtLeast(words, wanted); words[at]?.startsWith(wanted); at += 1) {
      for (const [product, weight] of uses[at]!) found.set(product, Math.max(found.get(product) ?? 0, weight));
    }
    return found;
  });
  // The rarest word leads, so the fewest products are checked against the others. A word that
  // nothing has gives an empty map, which sorts first and empties the result.
  const [first, ...others] = scores.sort((a, b) => a.size - b.size);
  if (!first) return [];
  return [...first]
    .filter(([product]) => others.every((other) => other.has(product)))
    .map(([product, weight]) => ({
      product,
      score: others.reduce((sum, other) => sum + other.get(product)!, weight) + product.popularity / 10,
    }))
    .sort((a, b) => b.score - a.score)
    .map(({ product }) => product);
}

export interface Suggestions {
  products: { product_ids: number[]; highlights: Record<number, string>; recommendation: number | null };
  category: Record<number, { value: string; link: string }>;
  producer: Record<number, { value: string; link: string }>;
  seller: { value: string; link: string }[];
}

export function suggest(world: World, phrase: string): Suggestions {
  const products = searchProducts(world, phrase);
  const { root, pathTo } = catalogueOf(world);
  const shown = products.slice(0, 6);
  const wanted = wordsOf(phrase);
  const isMeant = ({ name }: Category | Seller) => {
    const own = wordsOf(name);
    // `every` holds for an empty list, so without the length check a blank phrase would mean all
    // categories and sellers.
    return wanted.length > 0 && wanted.every((word) => own.some((candidate) => candidate.startsWith(word)));
  };
  const named = Object.values(world.categories).filter(
    (it) => it.parent !== null && !it.stands_for_parent && isMeant(it),
  );
  const found = shown.map(({ category }) => pathTo(category).at(-1)!);
  const producers = world.attributes.producent!.values;
  const producerPage = (producer: string) => ({ value: producer, link: filterLink(root, 'producent', producer) });

  // Ranking survives in the arrays alone, as objects list numeric keys in ascending order.
  // Categories that the phrase names go before those of the products: with 3 named and 4 others
  // found, the cap of 5 keeps all 3 and 2 of the others.
  return {
    products: {
      product_ids: shown.map(({ product_id }) => product_id),
      highlights: Object.fromEntries(shown.map(({ product_id, name }) => [product_id, highlight(name, wanted)])),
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

function highlight(name: string, wanted: string[]): string {
  return name.replace(/[\p{L}\p{N}]+/gu, (word) =>
    wanted.some((start) => stem(fold(word)).startsWith(start)) ? `<strong>${word}</strong>` : word,
  );
}

function indexOf(world: World): Index {
  let index = indexes.get(world);
  if (index) return index;

  const byWord = new Map<string, Map<Product, number>>();
  const { pathTo } = catalogueOf(world);
  for (const product of Object.values(world.products)) {
    const category = pathTo(product.category)
      .slice(1)
      .map(({ name }) => name);
    // What a product is and who makes it stands first in its name; a case only ends with the phone it fits.
    [...wordsOf(product.name), ...wordsOf(`${category.join(' ')} ${product.erp_id}`)].forEach((word, place) => {
      if (!byWord.has(word)) byWord.set(word, new Map());
      const products = byWord.get(word)!;
      // Place 0 weighs 1, place 1 a half, place 3 a quarter. Category words count on from the end
      // of the name, and a repeated word keeps its highest weight.
      products.set(product, Math.max(products.get(product) ?? 0, 1 / (1 + place)));
    });
  }
  const words = [...byWord.keys()].sort();
  index = { words, uses: words.map((word) => byWord.get(word)!) };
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
  // The match starts as far left as it can, so the longest ending goes: "domowa" becomes "dom",
  // not "domow". Then "pralek" gives "pralk", the same as "pralka".
  return word.replace(/(ami|ach|om|ow|owy|owe|owa|[aeiouy])$/, '').replace(/(.{3,})ek$/, '$1k');
}

/**
 * Binary search for the first word not below `wanted`; gives the length of the list if there is
 * none. It relies on `sort()` without a comparer ordering strings as `<` does.
 */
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
