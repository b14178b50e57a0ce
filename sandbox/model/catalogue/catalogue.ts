import { guideMenu } from '../shop/guides';
import type { Category, Offer, Opinion, Product, World } from '../../world';

/** Look-ups that a world implies. They are built once for a world, since its products don't change. */
export interface Catalogue {
  root: Category;
  childrenOf(categoryId: number): Category[];
  /** From the root down to the category itself. */
  pathTo(categoryId: number): Category[];
  /** The products of a category and all below it, most popular first. */
  productsOf(categoryId: number): Product[];
  /** Main offer first. */
  offersOf(productId: number): Offer[];
  /** The one that stands for the product: the retailer's, else the first seller's. */
  mainOffer(productId: number): Offer | undefined;
  productByErp(erpId: string): Product | undefined;
  /** Products that are several others, sold together. */
  sets: Product[];
  /** Add new opinions to it and to the world. */
  opinionsOf(erpId: string): Opinion[];
}

const catalogues = new WeakMap<World, Catalogue>();

export function catalogueOf(world: World): Catalogue {
  let catalogue = catalogues.get(world);
  if (!catalogue) catalogues.set(world, (catalogue = buildCatalogue(world)));
  return catalogue;
}

function buildCatalogue(world: World): Catalogue {
  const categories = Object.values(world.categories);
  const root = categories.find(({ parent }) => parent === null)!;
  const children = groupBy(categories, ({ parent }) => parent);
  const offers = groupBy(Object.values(world.offers), ({ product_id }) => product_id);
  for (const list of offers.values()) list.sort((a, b) => Number(b.seller === '0') - Number(a.seller === '0'));
  const opinions = groupBy(Object.values(world.opinions), ({ object_id }) => object_id);
  const byErp = new Map(Object.values(world.products).map((product) => [product.erp_id, product]));

  const pathTo = (id: number): Category[] => {
    const category = world.categories[id];
    if (!category) return [];
    return category.parent === null ? [category] : [...pathTo(category.parent), category];
  };

  const products = new Map<number, Product[]>();
  for (const product of Object.values(world.products).sort((a, b) => b.popularity - a.popularity)) {
    for (const { id } of pathTo(product.category)) pushTo(products, id, product);
  }
  for (const { id, parent, stands_for_parent } of categories) {
    if (stands_for_parent) products.set(id, products.get(parent!) ?? []);
  }

  return {
    root,
    childrenOf: (id) => children.get(id) ?? [],
    pathTo,
    productsOf: (id) => products.get(id) ?? [],
    offersOf: (id) => offers.get(id) ?? [],
    mainOffer: (id) => offers.get(id)?.[0],
    productByErp: (erpId) => byErp.get(erpId),
    sets: Object.values(world.products).filter(({ set_items }) => set_items),
    opinionsOf(erpId) {
      if (!opinions.has(erpId)) opinions.set(erpId, []);
      return opinions.get(erpId)!;
    },
  };
}

export function groupBy<K, V>(records: V[], key: (record: V) => K): Map<K, V[]> {
  const groups = new Map<K, V[]>();
  for (const record of records) pushTo(groups, key(record), record);
  return groups;
}

function pushTo<K, V>(groups: Map<K, V[]>, key: K, value: V): void {
  const group = groups.get(key);
  if (group) group.push(value);
  else groups.set(key, [value]);
}

export type LinkTarget =
  { kind: 'category' | 'product' | 'list' | 'page' | 'guides'; id: number } | { kind: 'seller'; id: string };

const links = new WeakMap<World, Map<string, LinkTarget>>();

/** What a shop path leads to, with or without its slashes at the ends. */
export function findByLink(world: World, link: string): LinkTarget | undefined {
  let targets = links.get(world);
  if (!targets) {
    targets = new Map<string, LinkTarget>([
      ...Object.values(world.products).map((it) => [it.link, { kind: 'product', id: it.product_id }] as const),
      ...Object.values(world.categories).map((it) => [it.link, { kind: 'category', id: it.id }] as const),
      ...Object.values(world.productLists).map((it) => [it.link, { kind: 'list', id: it.id }] as const),
      ...Object.values(world.sellers).map((it) => [it.link, { kind: 'seller', id: it.identifier }] as const),
      ...guideMenu().map((it) => [it.link, { kind: 'guides', id: it.id }] as const),
      ...Object.values(world.contents).flatMap((it) =>
        it.link ? [[it.link, { kind: 'page', id: it.id }] as const] : [],
      ),
    ]);
    // The retailer's address is the start of the shop, which is no seller's page.
    targets.delete('/');
    links.set(world, targets);
  }
  return targets.get(`/${link.replace(/^\/+|\/+$/g, '')}`);
}
