/*
 * Chooses products and banners for the zones of a visited page, and describes each zone as a name
 * with the builder calls that fill it. `zonesFor` turns the visit's indexes into products, decides
 * by the kind of page, then by a known product, then by the location, and leaves the larger pages
 * to functions of their own. These draw on one `Shelves` object, made anew for each visit, which
 * holds the products on sale and a popular one of each category. Places in the category tree
 * decide what counts as similar or as going together.
 */
import { campaigns } from '../../seed/campaigns';
import { picturePath } from '../../views/description';
import type { Moment, Product, World } from '../../world';
import { catalogueOf, findByLink, groupBy } from './catalogue';
import { availabilityOf } from './stock';

/** What the recommendation script knows of its visitor; products go by their indexes, the latest first. */
export interface Visit {
  /**
   * On a product page this becomes the id of the product's zones, on a listing it is looked up as
   * a link, and elsewhere it names the page, with or without "/mobile/" in front.
   */
  location: string;
  /** The kind of page: "SG", "KP", "Listing", "Cart". */
  kind?: string;
  product?: string;
  viewed: string[];
  cart: string[];
  bought: string[];
}

/** A zone with the operations of its builder, in their order. */
interface Filling {
  name: string;
  id?: string;
  calls: Record<string, unknown>;
}

const MEDIA = '/media/cache/filemanager_original';
/**
 * The most products that a row takes. `popular.slice(ROW)` starts with the ninth, so such a row
 * doesn't repeat the one filled from the start of `popular`.
 */
const ROW = 8;
const SURVEY = '<h2>Jak Ci się kupowało?</h2><p><a href="/lp,ankieta">Odpowiedz na trzy pytania</a></p>';

/** The date is markup of the campaign's authors. */
const VOUCHERS = [
  {
    title: 'Wracasz do nas? 25 zł na kolejne zakupy',
    voucherCode: 'WRACAM-25',
    date: 'Ważny <b>jeszcze tydzień</b>',
    lplink: '/lp,tydzien-prania',
  },
  { title: 'Podwójne punkty za opinię', voucherCode: 'OPINIA-X2', date: '', lplink: '' },
];

const items = (products: Product[]) => products.slice(0, ROW).map(({ erp_id }) => ({ erpId: erp_id }));
/**
 * The order of the keys is the order of the operations, so what `more` adds comes after the title
 * and before the products.
 */
const row = (name: string, addTitle: string, products: Product[], more = {}): Filling => ({
  name,
  calls: { addTitle, ...more, addProducts: items(products) },
});

/** The zones of the visited page, each with products that fit it. */
export function zonesFor(world: World, now: Moment, visit: Visit): Filling[] {
  const shop = new Shelves(world, now);
  const viewed = shop.known(visit.viewed);
  // An unknown index leaves `product` undefined, and the location decides further down.
  const [product] = shop.known([visit.product ?? '']);
  const others = viewed.filter((it) => it !== product);
  // Unlike `row`, this passes on the whole history, without the limit of ROW, and leaves out the
  // product being visited.
  const lastSeen = {
    name: 'Products:LastSeen',
    calls: { addProducts: others.map(({ erp_id }) => ({ erpId: erp_id })) },
  };
  // With nothing viewed this is simply `popular`.
  const forYou = shop.like(viewed);

  // The order of these checks matters: a home or listing page keeps its zones even if the visit
  // names a product, and the locations below count only when neither kind nor product has decided.
  if (visit.kind === 'SG') return [lastSeen, promotions(), ...homeZones(shop, viewed, shop.known(visit.bought))];
  if (visit.kind === 'Listing') return [lastSeen, promotions(), ...listingZones(shop, visit.location)];
  if (product)
    return [lastSeen, promotions(), ...productZones(shop, product).map((it) => ({ ...it, id: visit.location }))];

  const cart = shop.known(visit.cart);
  switch (visit.location.replace('/mobile/', '')) {
    case 'cart/index':
      return [
        row('Checkout:ShoppingCartRecommendations', 'To też może się przydać', shop.besideCart(cart)),
        row('CartEmpty:Recommendations', 'Może zaczniesz od tego?', forYou),
      ];
    case 'cart-lines':
      return [
        { name: 'Cart:AlertSection', calls: { addAlertSectionForProduct: cart.flatMap((it) => alertFor(shop, it)) } },
      ];
    case 'cart/confirmation':
      return [
        promotions(),
        row('Order:ConfirmationRecommendations', 'Przyda się do Twoich zakupów', shop.beside(cart)),
        { name: 'Order:SatisfactionSurvey', calls: { addHTML: SURVEY } },
      ];
    case 'search/empty':
      return [row('Search:EmptyRecommendations', 'Często kupowane', shop.popular.slice(ROW))];
    case 'account/discountcoupons':
      return [{ name: 'Customer:Vouchers', calls: { addVouchers: VOUCHERS } }];
    case 'account/lastseen': {
      // Without a history the slide stays empty, since `forYou` would then hold popular products
      // under a heading about viewed ones.
      const sections = [
        { type: 'main-offer', products: viewed.map(({ erp_id }) => ({ erpId: erp_id })) },
        { type: 'slide', headline: 'Podobne do oglądanych', products: viewed.length > 0 ? items(forYou) : [] },
      ];
      return [{ name: 'Customer:LastSeen', calls: { addSectionsWithProducts: sections } }];
    }
    case 'content/landingpage':
      return [
        shop.byCategory('LandingPage:OfferForYou', 'Z Twoich kategorii', [...viewed, ...shop.popular]),
        row('LandingPage:OfferForYouProducts', 'Wybrane specjalnie dla Ciebie', shop.popular.slice(ROW)),
      ];
    default:
      return [];
  }
}

function homeZones(shop: Shelves, viewed: Product[], bought: Product[]): Filling[] {
  const { popular } = shop;
  // The latest viewed product, or the most popular one if there is none. The zones below also need
  // at least seven entries in `popular`, as they read its index 6 directly.
  const [first] = [...viewed, ...popular];
  const brand = shop.all.filter(({ producer }) => producer === popular[0].producer);
  const categoryOf = (product: Product) => shop.world.categories[product.category];
  const tree = bought.map((it) => ({ mainProduct: it.erp_id, items: shop.categoriesOf(shop.beside([it])) }));
  // "Dom & Sad" gives "dom-sad.svg"; Polish letters with diacritics turn into hyphens as well.
  const logo = `${MEDIA}/logos/${popular[0].producer.toLowerCase().replaceAll(/\W+/g, '-')}.svg`;
  const categories = popular.slice(0, ROW).map((it) => ({
    name: categoryOf(it).name,
    link: categoryOf(it).link,
    img: `/media/cache/gallery/${picturePath(it, 1)}`,
  }));
  const crossSell = (name: string, title: string, product: Product) =>
    row(name, title, shop.beside([product]), { addLink: categoryOf(product).link });

  return [
    row('HomePage:Recommendations', 'Polecane dla Ciebie', popular),
    row('HomePage:SelectedForYou', 'Wybrane dla Ciebie', popular.slice(ROW)),
    ...(viewed.length > 1
      ? [
          shop.byCategory('HomePage:LastSeenRecommendations', 'Podobne do oglądanych', viewed),
          shop.byCategory('HomePage:SelectedRecommendations', 'Wybrane dla Ciebie', popular.slice(ROW)),
        ]
      : []),
    crossSell('HomePage:CrossSell', 'Dobrze się uzupełniają', first),
    crossSell('HomePage:CrossSell:2', 'Często kupowane razem', popular[3]),
    crossSell('HomePage:CrossSell:3', 'To też może się przydać', popular[6]),
    { name: 'HomePage:AccesoriesForBought', calls: { addTitle: 'Sprawdź pasujące produkty', addAccesories: { tree } } },
    row('HomePage:BrandProducts', popular[0].producer, brand, { addImageLink: { app: logo }, addLink: '/hity-cenowe' }),
    { name: 'HomePage:Categories', calls: { addTitle: 'Kategorie dla Ciebie', addProducts: categories } },
  ];
}

function listingZones(shop: Shelves, location: string): Filling[] {
  // "/mobile/agd" is looked up as "/agd", and what isn't a category falls back to `popular`. Only
  // the first product listed steers the row below, so a category with nothing on sale leaves it
  // empty.
  const target = findByLink(shop.world, location.replace('/mobile', ''));
  const listed = target?.kind === 'category' ? shop.of(target.id) : shop.popular;
  const picture = `<img src="${MEDIA}/banners/raty-strip.svg" alt="Raty 0%">`;
  return [
    { name: 'ListPage:Banner', calls: { addHTML: `<a href="${campaigns.raty.link}" data-name="raty">${picture}</a>` } },
    row('ListPage:SelectedForYou', 'Wybrane dla Ciebie', shop.beside(listed.slice(0, 1)), { setIndex: 5 }),
  ];
}

function productZones(shop: Shelves, product: Product): Filling[] {
  // `like` appends popular products of other categories, which the filter takes out again. If
  // nothing else of this category is on sale, the comparison zone is left out.
  const similar = shop.like([product]).filter(({ category }) => category === product.category);
  const beside = shop.beside([product]);
  const ofBrand = shop.all.filter((it) => it.producer === product.producer && it.category !== product.category);
  const comparison = { products: items(similar.slice(0, 3)), includeMainOffer: true };
  return [
    row('ShowPage:Recommendations', 'Podobne produkty', similar),
    row('ShowPage:DifferentProducts', 'Inni kupili także', beside),
    row('ShowPage:AnotherProducts', `Więcej od marki ${product.producer}`, ofBrand),
    row('ShowPage:OtherProducts', 'Popularne teraz', shop.popular),
    { name: 'ShowPage:Accessories', calls: { addTitle: 'Polecane dodatki', addAccesories: shop.categoriesOf(beside) } },
    ...(similar.length > 0 ? [{ name: 'ShowPage:FindSimilar', calls: { addComparision: comparison } }] : []),
  ];
}

function alertFor(shop: Shelves, product: Product) {
  const products = items(shop.goingWith(product));
  const html = '<b>Często kupowane razem</b> z tym produktem';
  // The empty array disappears in the caller's `flatMap`, so a product that nothing goes with gets
  // no alert.
  return products.length > 0 ? { erpId: product.erp_id, html, gtmProductsList: 'Koszyk - dodatki', products } : [];
}

function promotions(): Filling {
  // Each key serves twice: it must name an entry of `campaigns` and a banner, as in
  // "kawa-photo.svg".
  const tiles = ['muzyka', 'kawa', 'granie', 'pranie'].map((key, index) => {
    const { headline, kicker, link } = campaigns[key];
    const image = `${MEDIA}/banners/${key}-photo.svg`;
    return { id: index + 1, title: headline.join(' '), label: kicker, url: link, image };
  });
  return {
    name: 'HomePage:LPRecommendations',
    calls: { addTitle: 'Promocje dla Ciebie', addLandingPageRecommendations: tiles },
  };
}

/** The shop as the recommendation service sees it: ordinary products that can be bought, the most popular first. */
class Shelves {
  readonly all: Product[];
  /** One of each category. */
  readonly popular: Product[];

  constructor(
    readonly world: World,
    private readonly now: Moment,
  ) {
    // `of` reads `world` and `now`, which the parameter properties set before this body runs.
    this.all = this.of(catalogueOf(world).root.id);
    this.popular = firstOfEach(this.all);
  }

  /**
   * Keeps the given order and drops indexes that the catalogue doesn't know. Unlike `of`, it
   * doesn't ask whether a product can still be bought.
   */
  known(erpIds: string[]): Product[] {
    return erpIds.flatMap((erpId) => catalogueOf(this.world).productByErp(erpId) ?? []);
  }

  of(category: number): Product[] {
    const { productsOf, mainOffer } = catalogueOf(this.world);
    const isSold = ({ product_id }: Product) =>
      availabilityOf(this.world, mainOffer(product_id)!, this.now).name.startsWith('Dostępny');
    // The cut comes before the filter, so availability is worked out for at most 400 products, and
    // fewer may remain. "Dostępny od ręki" passes, "Niedostępny" doesn't, and ids up to 100 000
    // are left out whatever their state.
    return productsOf(category)
      .slice(0, 400)
      .filter((it) => it.product_id > 100_000 && it.pictures > 0 && isSold(it));
  }

  /** Of the same categories, then whatever is popular. */
  like(products: Product[]): Product[] {
    // One product per category is enough, as `of` brings the whole category. The set keeps the
    // first place of each product, so similar ones stay ahead of the popular.
    const similar = firstOfEach(products).flatMap(({ category }) => this.of(category));
    return [...new Set([...similar, ...this.popular])].filter((it) => !products.includes(it));
  }

  /** Of the same departments, and other categories: first those that share a shelf, as dryers do with washing machines. */
  beside(products: Product[]): Product[] {
    const { pathTo } = catalogueOf(this.world);
    const departments = new Set(products.map(({ category }) => pathTo(category)[1].id));
    // Only the steps between department and category count as shelves: of a path of four steps the
    // third, of three steps none, and then nothing is close.
    const shelves = new Set(products.flatMap(({ category }) => pathTo(category).slice(2, -1)));
    const near = [...departments].flatMap((id) => this.of(id));
    const others = near.filter((it) => products.every(({ category }) => category !== it.category));
    const [close, far] = [true, false].map((isClose) =>
      others.filter(({ category }) => pathTo(category).some((step) => shelves.has(step)) === isClose),
    );
    // One product of each close category leads, then one of each far one, then the rest. With a1
    // and a2 close and b1 far, the result is a1, b1, a2.
    return [...new Set([...firstOfEach(close), ...firstOfEach(far), ...others])];
  }

  /** A few of the category that fits best, each in one colour. */
  goingWith(product: Product): Product[] {
    const beside = this.beside([product]);
    // `beside[0]` is read only inside the callback, which doesn't run for an empty list, so no
    // companions simply give an empty result.
    const fitting = beside.filter(({ category }) => category === beside[0].category);
    return [...groupBy(fitting, ({ group, erp_id }) => group ?? erp_id).values()].map(([first]) => first).slice(0, 3);
  }

  /** Nothing that the lines of the cart suggest already. */
  besideCart(cart: Product[]): Product[] {
    // Leaves out whole categories, not just the up to three products that each line suggests.
    const suggested = new Set(cart.flatMap((it) => this.goingWith(it)).map(({ category }) => category));
    return this.beside(cart).filter(({ category }) => !suggested.has(category));
  }

  categoriesOf(products: Product[]) {
    // The cut to four comes before empty categories are dropped, so fewer may be returned even if
    // a fifth had products.
    return firstOfEach(products)
      .slice(0, 4)
      .map(({ category }) => ({ category: this.world.categories[category].name, products: items(this.of(category)) }))
      .filter((entry) => entry.products.length > 0);
  }

  byCategory(name: string, addTitle: string, products: Product[]): Filling {
    return { name, calls: { addTitle, addCategoryWithProducts: this.categoriesOf(products) } };
  }
}

/**
 * The first product of each category is its most popular one only if the list is sorted that way;
 * for viewed products it is the latest.
 */
function firstOfEach(products: Product[]): Product[] {
  return [...groupBy(products, ({ category }) => category).values()].map(([first]) => first);
}
