/*
 * Assembles a whole shop as one plain object from a seed, a moment and a wanted number of
 * products. Fixed tables fill the world first; then each product draft is turned into a product
 * with its offers and opinions. The steps after that loop link products to one another, derive the
 * filters of categories and add promotions, customers' things and content, reading what earlier
 * steps have put into the world. Helpers change the world they are given, and new attribute values
 * and opinions take their ids from its `lastId` counter, so the order of the steps is part of the
 * result.
 */
import { seedShopPurchases } from '../model/complaints/shopPurchases';
import { catalogueOf, groupBy } from '../model/catalogue/catalogue';
import { attributeCode, slug } from '../model/text';
import { midnight } from '../model/time';
import { rngFor, sample } from '../rng';
import { type Moment, type Product, WORLD_VERSION, type World } from '../world';
import { addCartPromotions } from './cartPromotions';
import { seedCategories } from './categories';
import { seedContent } from './content';
import { addAnnasThings, seedCustomers, seedPaymentCards } from './customers';
import { families, specsOf } from './families';
import { seedGiftCards } from './giftCards';
import { addOffers, seedPromotions } from './offers';
import { addOpinions } from './opinions';
import { addShowcaseOpinions } from './showcaseOpinions';
import { addGiftCardVariants } from './pageSpecials';
import { seedPoints, seedStores } from './places';
import { producers } from './producers';
import { draftProducts, type ProductDraft } from './products';
import { seedSellers } from './sellers';
import { draftSpecials } from './specials';

export interface SeedOptions {
  seed: number;
  now: Moment;
  /** How many products, the special ones included; never fewer than `FEWEST`. */
  products: number;
}

/** A shop in full. The same options give the same world. */
export function seedWorld({ seed, now, products: count }: SeedOptions): World {
  // Sellers and then stores draw from this one generator, which also stays in the world as `rng`.
  // Swapping those two calls would change what both get.
  const rng = rngFor(seed, 'world');
  const today = midnight(now);
  const world: World = {
    version: WORLD_VERSION,
    rng,
    lastId: 1_000_000,
    jobs: [],
    categories: byKey(seedCategories(), 'id'),
    attributes: {},
    products: {},
    variantGroups: {},
    offers: {},
    prices: {},
    promotions: byKey(seedPromotions(today), 'action_id'),
    stock: {},
    producers: Object.fromEntries(
      producers.map(({ name, city }) => [
        name,
        { name, slug: slug(name), address: `${name} Polska sp. z o.o., ${city}` },
      ]),
    ),
    sellers: byKey(seedSellers(now, rng), 'identifier'),
    stores: byKey(seedStores(rng), 'id'),
    points: byKey(seedPoints(800), 'code'),
    productLists: {},
    contents: {},
    announcements: {},
    menus: {},
    controlValues: {},
    featureFlags: {},
    customers: byKey(seedCustomers(now), 'id'),
    sessions: {},
    opinions: {},
    carts: {},
    buybackQuotes: {},
    gift_cards: byKey(seedGiftCards(now), 'number'),
    orderGroups: {},
    orders: {},
    transactions: {},
    repayments: [],
    paymentCards: byKey(seedPaymentCards(), 'hash'),
    documents: {},
    returns: {},
    complaints: {},
    complaintDrafts: {},
    shopPurchases: [],
    mails: [],
    sentForms: [],
    harvested: [],
    appWishLists: {},
  };

  // 600 wanted products make 546 drafts beside the 54 special ones; 50 wanted are raised to 200,
  // which leaves 146 drafts. `SPECIALS` has to match what `draftSpecials` returns, or the total is
  // off.
  const drafts = draftProducts(seed, today, Math.max(count, FEWEST) - SPECIALS);
  // The special products go first, so when two addresses clash they keep the plain one and the
  // later draft gets its id appended.
  const all = [...draftSpecials(today, drafts), ...drafts];
  // A draft's family equals the last part of its category's link: family `zamrazarki` lands in
  // `/agd/chlodzenie/zamrazarki`.
  const categoryIds = new Map(Object.values(world.categories).map(({ id, link }) => [link.split('/').at(-1)!, id]));
  const links = new Set<string>();
  for (const draft of all) {
    // Has to precede the next two calls: `addOffers` finds the department through the category set
    // here, and `addOpinions` takes the finished product.
    world.products[draft.product_id] = toProduct(world, draft, categoryIds.get(draft.family)!, links);
    // A generator of its own for each purpose and product, so that one product taking more draws
    // doesn't shift the prices or opinions of the others.
    addOffers(world, draft, today, rngFor(seed, 'offers', draft.product_id));
    addOpinions(world, world.products[draft.product_id]!, now, rngFor(seed, 'opinions', draft.product_id));
  }
  // These steps need every product in place: relations look up originals and successors, and
  // filters keep only the attributes that `toProduct` has registered.
  addVariantGroups(world, all);
  addGiftCardVariants(world);
  addAccessories(world, drafts, seed);
  addRelations(world);
  addFilters(world);
  addCartPromotions(world);
  addAnnasThings(world, now);
  addShowcaseOpinions(world, now);
  world.shopPurchases = seedShopPurchases(world, now);
  seedContent(world);
  return world;
}

/** So that every family has a product for banners, lists and the special products to take up. */
const FEWEST = 200;
/** With the fifteen variants of one of them. */
const SPECIALS = 54;

function toProduct(world: World, draft: ProductDraft, category: number, links: Set<string>): Product {
  // Takes out what belongs to the offer, not to the product. `addOffers` reads those fields from
  // the draft and writes them to prices, stock and offers.
  const { price: _, stocked, sellers, promotions, attributes, ...product } = draft;
  const number = String(draft.product_id).padStart(7, '0');
  const address = `/${draft.family}/${slug(draft.name)}`;
  const link = links.has(address) ? `${address}-${draft.product_id}` : address;
  links.add(link);
  // Product 9001 gets `erp_id` 10009001. Its EAN starts as 590000009001, whose weighted sum is 5 +
  // 27 + 9 + 3 = 44, so the check digit is 6. Both rest on an id of at most seven digits, since
  // padding doesn't shorten a longer one.
  return {
    ...product,
    category,
    erp_id: `1${number}`,
    ean: withCheckDigit(`590${number.padStart(9, '0')}`),
    link,
    attributes: Object.fromEntries(
      Object.entries(attributes).map(([name, values]) => [addAttribute(world, name, values), values]),
    ),
  };
}

/** The attribute's code; it and its values get their ids when they first appear. */
function addAttribute(world: World, name: string, values: string[]): string {
  // Names that give the same code share one attribute, which keeps the name and id of the first.
  // The ids run from 11, as the keys are counted before the new one is added.
  const code = attributeCode(name);
  const attribute = (world.attributes[code] ??= {
    id: Object.keys(world.attributes).length + 11,
    code,
    name,
    values: {},
  });
  // The counter moves only for a value not seen before, so a repeated value keeps its id.
  for (const value of values) attribute.values[value] ??= world.lastId += 1;
  return code;
}

function withCheckDigit(digits: string): string {
  // Digits at odd indexes weigh three, the others one. The outer remainder turns a 10 into 0 when
  // the sum already ends in 0.
  const sum = [...digits].reduce((total, digit, index) => total + Number(digit) * (index % 2 ? 3 : 1), 0);
  return digits + ((10 - (sum % 10)) % 10);
}

function addVariantGroups(world: World, drafts: ProductDraft[]): void {
  for (const { group: key, family, product_id } of drafts) {
    if (!key) continue;
    const by = families[family]!.variants?.by;
    // The first draft of a group settles its axes; later ones only join its products. Colour is an
    // axis in each group, with a second one where the family varies by something else.
    world.variantGroups[key] ??= {
      key,
      axes: [
        { attribute: 'kolor', label: 'Kolor', display: 'PHOTO' },
        ...(by ? [{ attribute: attributeCode(by[0]), label: by[0], display: 'NAME' as const }] : []),
      ],
      products: [],
    };
    world.variantGroups[key].products.push(product_id);
  }
}

/** What people buy with it. */
const ACCESSORIES: Record<string, string[]> = {
  telewizory: ['soundbary', 'sluchawki'],
  laptopy: ['myszy', 'klawiatury', 'monitory', 'dyski-zewnetrzne'],
  tablety: ['ladowarki', 'klawiatury', 'sluchawki'],
  smartfony: ['etui', 'ladowarki', 'powerbanki', 'sluchawki'],
  smartwatche: ['ladowarki'],
  konsole: ['kontrolery', 'gry', 'sluchawki'],
  aparaty: ['dyski-zewnetrzne', 'powerbanki'],
  drony: ['powerbanki', 'dyski-zewnetrzne'],
  pralki: ['suszarki-do-ubran', 'zelazka'],
  'roboty-kuchenne': ['blendery'],
};

function addAccessories(world: World, drafts: ProductDraft[], seed: number): void {
  // Only the ordinary drafts are offered as accessories. The special products can have accessories
  // but never are one.
  const ofFamily = groupBy(drafts, ({ family }) => family);
  for (const product of Object.values(world.products)) {
    // Asks for three pieces of each listed family, so a laptop with its four families gets at most
    // twelve. A family missing from the table gives an empty list, and the product then has no
    // `accessories` key at all.
    const accessories = (ACCESSORIES[product.family] ?? []).flatMap((family) =>
      sample(
        rngFor(seed, 'accessories', product.product_id),
        (ofFamily.get(family) ?? []).filter((accessory) => fits(accessory, product)),
        3,
      ),
    );
    if (accessories.length > 0) product.accessories = accessories.map(({ product_id }) => product_id);
  }
}

/** What is made for one series of phones or consoles says so; anything else fits all. */
function fits({ attributes }: ProductDraft, { producer, model }: Product): boolean {
  // Reads the draft and not the product, because only the draft still has its attributes under
  // these names; `toProduct` files them under codes.
  const made = ['Pasuje do', 'Zgodność', 'Platforma'].flatMap((name) => attributes[name] ?? []);
  // The space after the series ends it at a whole word: "Foo 1" accepts "Foo 1 Pro" but not "Foo
  // 12".
  return made.length === 0 || made.some((series) => `${producer} ${model}`.startsWith(`${series} `));
}

/** Products that can't be ordered and have a successor. */
const SUCCEEDED = [9001, 9012, 9020];

/** Between a new product and its outlet or renewed pieces, both ways, and from an old one to its successor. */
function addRelations(world: World): void {
  // Adds to the relation of the same type and zone if there is one, so two outlet pieces of one
  // television share a single list.
  const relate = (from: Product, type: 'OUTLET' | 'RENEWED_PRODUCT' | 'next_model', zone: string, to: Product) => {
    const relation = from.relations?.find((other) => other.type === type && other.zone === zone);
    if (relation) relation.products.push(to.product_id);
    else (from.relations ??= []).push({ type, zone, products: [to.product_id] });
  };
  for (const product of Object.values(world.products)) {
    const { outlet, renewed_of: renewedOf } = product.traits ?? {};
    // A product that is neither an outlet nor a renewed piece looks up id 0, finds nothing and is
    // skipped.
    const original = world.products[outlet?.of ?? renewedOf ?? 0];
    if (!original) continue;
    const type = outlet ? 'OUTLET' : 'RENEWED_PRODUCT';
    relate(original, type, 'outlet_product_list', product);
    relate(product, type, 'outlet_product_list', original);
    // The original of an outlet piece shows it in a second zone as well; renewed pieces have only
    // the list.
    if (outlet) relate(original, type, 'outlet_card', product);
  }
  for (const product of SUCCEEDED.map((id) => world.products[id]!)) {
    // Takes the first other product of the category without traits, which leaves out outlet and
    // renewed pieces. Each old product's category must hold one, or `relate` throws on the missing
    // successor.
    const next = catalogueOf(world)
      .productsOf(product.category)
      .find((other) => other !== product && !other.traits)!;
    relate(product, 'next_model', 'next_model_card', next);
  }
}

/** A category is filtered by what its family stars; one with children by what all below it share. */
function addFilters(world: World): void {
  const categories = Object.values(world.categories);
  // Goes down to the leaves first and stores each category's filters on the way back up, so a
  // parent works from the finished lists of its children.
  const filtersOf = (id: number): string[] => {
    const children = categories.filter(({ parent, stands_for_parent }) => parent === id && !stands_for_parent);
    const own = (specsOf[world.categories[id]!.link.split('/').at(-1)!] ?? []).filter(({ isFilter }) => isFilter);
    // The default for `first` applies only without children: a leaf starts from its own starred
    // specs, while a parent starts from its first child's list and ignores its own.
    const [first = own.map(({ name }) => attributeCode(name)), ...others] = children.map((child) =>
      filtersOf(child.id),
    );
    // Drops codes that no product carries and those that some other child lacks. Children with
    // producent, a, b, kolor and producent, b, kolor leave the parent with producent, b, kolor.
    const shared = first.filter((code) => world.attributes[code] && others.every((codes) => codes.includes(code)));
    world.categories[id]!.filters = [
      'producent',
      ...shared.filter((code) => code !== 'producent' && code !== 'kolor'),
      'kolor',
    ];
    return world.categories[id]!.filters;
  };
  filtersOf(categories.find(({ parent }) => parent === null)!.id);
  // Needs the finished parents, so it runs after the recursion, which passes these categories
  // over. They then hold the very same array as the parent, so changing one in place changes both.
  for (const category of categories) {
    if (category.stands_for_parent) category.filters = world.categories[category.parent!]!.filters;
  }
}

function byKey<K extends string, T extends Record<K, string | number>>(records: T[], key: K): Record<string, T> {
  return Object.fromEntries(records.map((record) => [record[key], record]));
}
