/*
 * Fills the world with what editors would enter: pages and snippets, announcements, menus and
 * product lists. `seedContent` runs the steps, and the helpers write straight into the world they
 * are given. Contents, announcements and menus draw their ids from the one counter `world.lastId`,
 * so the order of the steps decides the ids, while product lists have fixed ones. Categories,
 * products, offers, prices and stock must be there first, because lists, banners and the daily
 * deal are picked from them.
 */
import { catalogueOf } from '../model/catalogue/catalogue';
import { COMPLAINT_TEXTS } from '../model/complaints/complaintTexts';
import { filterLink } from '../model/catalogue/filterLinks';
import { guideMenu, guidePages } from '../model/shop/guides';
import { helpTexts, helpTiles, helpTree } from '../model/shop/help';
import { slug } from '../model/text';
import { RETURN_TEXTS } from '../model/shop/returnTexts';
import type { Announcement, Category, MenuItem, Placement, Product, World } from '../world';
import { campaignPages } from './campaignPages';
import { bannerSizes, campaigns } from './campaigns';
import { controlValues } from './controlValues';
import { plusPage } from './plusPage';
import { producers } from './producers';
import { COMPLAINT_STEP_TEXTS } from './complaintStepTexts';
import { complaintQuestions, orderQuestions, pages, texts } from './texts';

const MEDIA = '/media/cache/filemanager_original';

/** Home page, menus, banners of the listings, pages and short texts. */
export function seedContent(world: World): void {
  // A copy, so that setting a value in one world doesn't change the imported object for the next.
  world.controlValues = { ...controlValues };
  addLists(world);
  addDealOfTheDay(world);
  // Texts from the different sources are brought into one form, place, zone and content, so that a
  // single loop can store them. `as const` keeps them tuples, without which the loop couldn't tell
  // the three parts apart by type.
  const helps = helpTexts().map(([zone, html]) => ['shop', zone, html] as const);
  const complaints = COMPLAINT_TEXTS.map(([zone, html]) => ['complaints', zone, html] as const);
  for (const [place, zone, content] of [...texts, ...helps, ...RETURN_TEXTS, ...complaints]) {
    addPage(world, { name: zone, type: 'snippet', places: [{ code: place, zones: [zone] }], content });
  }
  for (const [zone, content] of COMPLAINT_STEP_TEXTS) {
    addPage(world, { name: zone, type: 'snippet', places: [{ code: 'complaints', zones: [zone] }], content });
  }
  // These have a name apart from their zone, so several can share a zone and still be told apart.
  for (const [zone, name, content] of complaintQuestions) {
    addPage(world, { name, type: 'snippet', places: [{ code: 'complaints', zones: [zone] }], content });
  }
  for (const [name, content] of orderQuestions) {
    addPage(world, { name, type: 'snippet', places: [{ code: 'lp', zones: ['order_status_questions'] }], content });
  }
  // Pages are reached by their link and therefore stand in no place or zone.
  for (const [link, name, content] of [...pages, ...guidePages, ...campaignPages, plusPage(world)])
    addPage(world, { name, type: 'page', link, places: [], content });
  addHomePage(world);
  addListingBanners(world);
  // Has to come after the pages, since the menu of rules is gathered from `world.contents`.
  addMenus(world);
}

/**
 * Stores one page or snippet under the next free id. The given fields are spread last and win over
 * the empty defaults, which is how the daily deal brings its own `widget_configuration`.
 */
function addPage(world: World, page: Partial<World['contents'][number]> & { name: string; type: string }): void {
  const id = (world.lastId += 1);
  world.contents[id] = { id, places: [], content: '', widget_configuration: [], ...page };
}

/**
 * Stores the entries in one zone, in the order given. `order` starts at 1 in each call, so entries
 * that should follow one another have to come in the same call. Afterwards `world.lastId` is the
 * id of the last entry, which `socket` relies on.
 */
function announce(world: World, place: string, zone: string, entries: Partial<Announcement>[]): void {
  entries.forEach((entry, index) => {
    const id = (world.lastId += 1);
    world.announcements[id] = {
      id,
      name: zone,
      place,
      zone,
      order: index + 1,
      link: '/',
      content: '',
      widget_configuration: [],
      editor_widget_configuration: [],
      ...entry,
    };
  });
}

/** An announcement of a campaign: as HTML, and as the picture settings that other banners read. */
function banner(key: string, shape: string): Partial<Announcement> {
  // Both lookups must succeed: an unknown campaign or shape throws here, while the world is being
  // seeded, and not later as a broken picture.
  const { headline, text, link } = campaigns[key]!;
  // The second line of a headline is optional. Without the filter a missing one would leave a
  // space at the end of the name.
  const name = headline.filter(Boolean).join(' ');
  const src = `${MEDIA}/banners/${key}-${shape}.svg`;
  const alt = `${name}. ${text}`;
  const [width, height] = bannerSizes[shape]!;
  // Width and height let the browser reserve the right share of the page before the picture has
  // loaded, although the style stretches it to the full width.
  return {
    name,
    link,
    content: `<img src="${src}" alt="${alt}" width="${width}" height="${height}" style="display:block;width:100%;height:auto;border-radius:12px">`,
    widget_configuration: [{ src, alt, rwd: [{ width: 0, src }] }],
  };
}

function addHomePage(world: World): void {
  const show = (zone: string, entries: Partial<Announcement>[]) => announce(world, 'main', zone, entries);
  show(
    'carousel_v2',
    ['porzadki', 'kino', 'smartfony', 'kawa', 'studia', 'raty'].map((key) => banner(key, 'wide')),
  );
  show(
    'banners3',
    ['muzyka', 'pranie', 'granie', 'grill'].map((key) => banner(key, 'tall')),
  );
  show('campaign_adservers_beforeRecommendations', ROUND_BANNERS.map(roundBanner));
  // The link sits inside the content here, because `block` passes on no link and the announcement
  // itself falls back to "/". A strip of 720 by 280 is 140 high when shown 360 wide.
  show('banners1_V2', [block('Kuchnia na wymiar', 140, linked(banner('kuchnia', 'strip')))]);
  show('find_best_offers_header', [
    {
      name: 'Najlepsze okazje',
      content:
        '<h2 style="margin:0 16px">Najlepsze okazje</h2><p style="margin:4px 16px 0">Ceny, na które warto było czekać</p>',
    },
  ]);
  // Only the content is replaced by the linked one. Name, link and picture settings of the banner
  // stay for readers that don't use the HTML.
  show(
    'find_best_offers_banners',
    ['uroda', 'granie', 'muzyka'].map((key) => ({ ...banner(key, 'strip'), content: linked(banner(key, 'strip')) })),
  );
  // `advisers` announces its inner banner while this list is still being built, so that banner
  // gets a lower id than the four blocks.
  show('new_editor', [guides(), brands(world), services(), advisers(world)]);
}

/** A block of the page: the editors' content reaches from edge to edge and sets its own margins. */
function linked({ content, link }: Partial<Announcement>): string {
  return `<a href="${link}" style="display:block;margin:0 16px">${content}</a>`;
}

/** Text, drawing and its colour, link. */
const ROUND_BANNERS: [string, string, string, string][] = [
  ['Hity cenowe', 'television', 'black', '/hity-cenowe'],
  ['Nowości', 'phone', 'purple', '/nowosci'],
  ['Pralka w super cenie 999 zł', 'washer', 'white', '/agd/pranie-i-suszenie/pralki'],
  ['Raty 0%', 'laptop', 'silver', '/raty-0-procent'],
  ['Dla graczy', 'gamepad', 'blue', '/gry-i-konsole/wszystkie'],
  ['Do kawy', 'coffeeMachine', 'black', '/male-agd/kawa-i-herbata/wszystkie'],
  ['Na prezent', 'headphones', 'pink', '/wybrane-dla-ciebie-karuzela-syne'],
  ['Konto Plus', 'giftCard', 'red', '/konto-plus'],
];

/** Half of them come from the older editor, as in any shop that has changed its editor. */
function roundBanner(
  [text, outline, colour, link]: (typeof ROUND_BANNERS)[number],
  index: number,
): Partial<Announcement> {
  // Even places, counted from 0, fill `editor_widget_configuration`, with `imageUrl` and
  // `altText`; odd places fill `widget_configuration`, with `src` and `alt`. The eight rows give
  // four of each. Moving a row changes its format and also its picture's address, which ends in
  // the index: "television-black-0.svg".
  const src = `${MEDIA}/round/${outline}-${colour}-${index}.svg`;
  return index % 2
    ? { name: text, link, widget_configuration: [{ src, alt: text }] }
    : {
        name: text,
        link,
        editor_widget_configuration: [{ imageUrl: src, altText: text, linkUrl: link }],
        fields: { editor_version: 2 },
      };
}

function block(name: string, height: number, content: string): Partial<Announcement> {
  // The height is a figure written by hand at each call and isn't measured. Whoever changes a
  // block's content should check that it still fits.
  return { name, content, widget_configuration: [{ name: 'placeholderHeight', height: `${height}px` }] };
}

/**
 * Has no semicolon at its end, so further declarations need one in front of them.
 */
const CARD = 'border-radius:12px;background:var(--color-surface);overflow:hidden;color:inherit;text-decoration:none';

function guides(): Partial<Announcement> {
  // The picture's alt is empty because the title beside it already names the link. The size
  // repeats the shape "photo" of `bannerSizes` and has to change with it. Cards keep 240 pixels
  // and don't shrink, which makes the row scroll sideways.
  const card = (key: string, link: string, title: string, text: string) => `
    <a href="${link}" style="${CARD};flex:0 0 240px">
      <img src="${MEDIA}/banners/${key}-photo.svg" alt="" width="520" height="320" style="display:block;width:100%;height:auto">
      <span style="display:block;padding:12px 12px 16px">
        <strong style="display:block">${title}</strong>
        <span style="display:block;margin-top:4px;font-size:.875rem">${text}</span>
      </span>
    </a>`;
  return block(
    'Poradniki',
    295,
    `<section><h2 style="margin:0 16px 12px">Dobrze wiedzieć</h2>
    <div data-prefetch style="display:flex;gap:8px;padding:0 16px;overflow-x:auto;scrollbar-width:none">
      ${card('kino', '/poradniki/telewizory/jaki-telewizor-wybrac', 'Jaki telewizor wybrać?', 'Trzy pytania, które warto zadać przed zakupem')}
      ${card('kawa', '/poradniki/kawa/ekspres-na-lata', 'Ekspres na lata', 'Co robić, żeby kawa zawsze smakowała')}
      ${card('pranie', '/poradniki/pranie/spokojne-pranie', 'Spokojne pranie', 'Dlaczego pralka skacze i jak temu zaradzić')}
    </div></section>`,
  );
}

function brands(world: World): Partial<Announcement> {
  const { root } = catalogueOf(world);
  const shown = ['Lumivra', 'Halcra', 'Kaltmar', 'Caffara', 'Aurvox', 'Arcten', 'Brissen', 'Joyvia', 'Dustero'];
  const logo = (name: string) =>
    `<a href="${filterLink(root, 'producent', name)}" style="border-radius:12px;background:#fff"><img src="${MEDIA}/logos/${slug(name)}.svg" alt="${name}" width="220" height="100" style="display:block;width:100%;height:auto"></a>`;
  // Logos come in the order of `producers`, not in that of the names above. A name that
  // `producers` lacks is left out silently, and the nine that are meant fill a grid of three by
  // three.
  const known = producers.filter(({ name }) => shown.includes(name)).map(({ name }) => logo(name));
  return block(
    'Marki',
    205,
    `<section style="margin:0 16px"><h2 style="margin:0 0 12px">Marki, które znasz</h2>
    <div style="display:grid;grid-template-columns:repeat(3,1fr);gap:8px">${known.join('')}</div></section>`,
  );
}

function services(): Partial<Announcement> {
  // `sign` is the path data of a line drawing in a box of 48 by 48. It is stroked and not filled,
  // so shapes have to work as outlines.
  const row = (sign: string, link: string, title: string, text: string) => `
    <a href="${link}" style="display:flex;align-items:center;gap:12px;padding:12px;color:inherit;text-decoration:none">
      <svg viewBox="0 0 48 48" width="48" height="48" fill="none" stroke="var(--color-brand)" stroke-width="2" stroke-linecap="round" stroke-linejoin="round" aria-hidden="true" style="flex:none;border-radius:50%;background:var(--color-brand-soft)"><path d="${sign}"/></svg>
      <span><strong style="display:block">${title}</strong><span style="font-size:.875rem">${text}</span></span>
    </a>`;
  return block(
    'Usługi',
    260,
    `<section style="margin:0 16px"><h2 style="margin:0 0 12px">Kupuj wygodnie</h2><div style="${CARD}">
      ${row('M13 24l11-10 11 10M16 22v12h16V22M21 34v-7h6v7', '/dostawa', 'Wniesiemy i podłączymy', 'Stary sprzęt zabierzemy bezpłatnie')}
      ${row('M16 32L32 16M16 19a3 3 0 1 0 6 0 3 3 0 1 0-6 0M26 29a3 3 0 1 0 6 0 3 3 0 1 0-6 0', '/raty-0-procent', '10 rat bez odsetek', 'Od 300 zł, decyzja w kwadrans')}
      ${row('M15 31h-3V17h16v14h-7M28 21h5l4 5v5h-3M28 31V21M15 31a3 3 0 1 0 6 0 3 3 0 1 0-6 0M28 31a3 3 0 1 0 6 0 3 3 0 1 0-6 0', '/konto-plus', 'Dostawa gratis z Plusem', 'I 60 dni na zwrot')}
    </div></section>`,
  );
}

/** Gives way to the browser's own controls. */
const PLAY = `<button type="button" aria-label="Odtwórz" onclick="const film = this.previousElementSibling; film.controls = true; film.play(); this.remove()"
  style="position:absolute;top:52px;left:102px;display:grid;place-items:center;width:56px;height:56px;padding:0;border:0;border-radius:50%;background:#fff;box-shadow:var(--shadow-card)"
  ><svg viewBox="0 0 24 24" width="28" height="28" fill="#005a64" aria-hidden="true"><path d="M8 5v14l11-7z"/></svg></button>`;

/** Films and another announcement: what the editors' content can hold besides text and pictures. */
function advisers(world: World): Partial<Announcement> {
  // `attributes` decides two things: it goes into the video tag, and if it is empty the film gets
  // the play button. The button must directly follow the video, which it finds as its previous
  // sibling. Its place is worked out for this size: a card 260 wide shows the film 160 high, so a
  // button of 56 is centred at left (260 - 56) / 2 = 102 and top (160 - 56) / 2 = 52. Films are
  // muted because browsers hold back autoplay with sound.
  const film = (key: string, title: string, attributes: string) => `
    <figure style="${CARD};position:relative;flex:0 0 260px;margin:0">
      <video src="/media/films/${key}" poster="${MEDIA}/banners/${key}-photo.svg" aria-label="${title}" width="520" height="320"
        muted playsinline ${attributes} style="display:block;width:100%;height:auto"></video>${attributes ? '' : PLAY}
      <figcaption style="padding:12px"><strong>${title}</strong></figcaption>
    </figure>`;
  return block(
    'Doradcy',
    410,
    `<section><h2 style="margin:0 16px 12px">Doradcy pokazują</h2>
    <div role="group" aria-label="Filmy doradców" tabindex="0" style="display:flex;gap:8px;padding:0 16px;overflow-x:auto;scrollbar-width:none">
      ${film('kawa', 'Kawa jak z kawiarni', 'autoplay loop')}
      ${film('pranie', 'Pralka, która nie skacze', '')}
    </div>
    <div style="margin:16px 0">${socket(world, { name: 'Tydzień kawy', content: linked(banner('kawa', 'strip')) })}</div></section>`,
  );
}

/** The place of another announcement, which the application puts there. */
function socket(world: World, entry: Partial<Announcement>): string {
  // Must come before the next line, which reads the new announcement's id from `world.lastId`.
  announce(world, 'main', 'sockets', [entry]);
  // `btoa` throws on characters beyond Latin-1. An id in JSON is plain ASCII, but a Polish name
  // put in here could fail.
  const data = btoa(JSON.stringify({ ondrelPageId: world.lastId }));
  return `<div class="e-page-socket__placeholder" data-encoded-data="${data}"></div>`;
}

/** Each department advertises itself above its listings. */
function addListingBanners(world: World): void {
  const shown: Record<string, string[]> = {
    agd: ['pranie', 'kuchnia'],
    'male-agd': ['kawa', 'porzadki'],
    'rtv-i-audio': ['kino', 'muzyka'],
    'komputery-i-tablety': ['studia', 'raty'],
    'telefony-i-smartwatche': ['smartfony', 'raty'],
    'gry-i-konsole': ['granie'],
    'zdrowie-i-uroda': ['uroda'],
    'dom-i-ogrod': ['grill'],
  };
  for (const { id, link } of Object.values(world.categories)) {
    // Without its first slash a department's link is a key of `shown`: "/agd" gives "agd". Deeper
    // links such as "/agd/chlodzenie" keep a slash inside and match nothing, so the banners are
    // tied to the departments' own ids.
    const keys = shown[link.slice(1)];
    if (keys)
      announce(
        world,
        'listing',
        'carousel',
        keys.map((key) => ({ ...banner(key, 'slim'), categories: [id] })),
      );
  }
}

/** The departments on the home page, and the rules of the shop. */
function addMenus(world: World): void {
  const { root, childrenOf } = catalogueOf(world);
  addMenu(world, 'Działy', { code: 'main', zones: ['menu_categorySlider'] }, childrenOf(root.id));
  // Snippets have no link, and the empty default keeps them out. The entries follow the ids of the
  // pages, that is the order in which they were added, and not the order of `RULES`.
  const rules = Object.values(world.contents).flatMap(({ id, name, link = '' }) =>
    RULES.includes(link) ? { id, name, link } : [],
  );
  addMenu(world, 'Zasady i warunki', { code: 'shop', zones: ['regulations'] }, rules);
  const menus = [
    { name: 'Kategorie pomocy', place: 'shop', zone: 'help_center', children: helpTiles(), is_of_pages: true },
    { name: 'Pytania', place: 'shop', zone: 'help_center', children: helpTree() },
    { name: 'Poradniki', place: 'guide', zone: 'menu_guide', children: guideMenu() },
  ];
  // These menus are stored directly because `addMenu` would empty the children of their entries.
  // Place and zone are taken out first, and the rest is stored as it is.
  for (const { place, zone, ...menu } of menus) {
    const id = (world.lastId += 1);
    world.menus[id] = { id, places: [{ code: place, zones: [zone] }], ...menu };
  }
}

const RULES = ['/regulamin', '/polityka-prywatnosci', '/reklamacje'];

/**
 * Fits categories as well as pages. Pages have no icon or settings, so `addMenu` fills in empty
 * ones.
 */
type Entry = Pick<MenuItem, 'id' | 'name' | 'link'> & Partial<Category>;

function addMenu(world: World, title: string, place: Placement, entries: Entry[]): void {
  // Makes a flat menu. Settings change from an object into a list, `show_energy_class_icon: '1'`
  // into a code and a value. The entry keeps the id of its category or page and takes none from
  // the counter.
  const children = entries.map(({ id, name, link, icon = '', settings = {} }) => ({
    id,
    name,
    link,
    icon,
    attributes: Object.entries(settings).map(([code, value]) => ({ code, value })),
    children: [],
  }));
  const id = (world.lastId += 1);
  world.menus[id] = { id, name: title, places: [place], children };
}

/** Lists that banners lead to, and the two that fill the home page's recommendations. */
function addLists(world: World): void {
  const { root, productsOf, mainOffer } = catalogueOf(world);
  // The first 2000 are cut off before the filter, so fewer may remain. Products with low ids, such
  // as 9001 and 9031 of the cart promotions, are kept out of the lists.
  const popular = productsOf(root.id)
    .slice(0, 2000)
    .filter(({ product_id, pictures }) => product_id > 100_000 && pictures > 0);
  // The last entry in the price history is taken as the current one, and a regular price beside it
  // marks a reduction. The main offer needs at least one price, or this throws.
  const isReduced = ({ product_id }: Product) => world.prices[mainOffer(product_id)!.id]!.at(-1)!.regular !== undefined;
  // The recommendation lists start 0, 40 and 80 products into the same selection so that they
  // differ, though they can still share some. The newest are sorted in a copy: `sort` works in
  // place and would change the order that the last row still needs.
  const lists: [string, string, Product[]][] = [
    ['Polecane dla Ciebie', '/taki-sobie-urlek', onePerFamily(popular)],
    ['Wybrane dla Ciebie', '/wybrane-dla-ciebie-karuzela-syne', onePerFamily(popular.slice(40))],
    ['Hity cenowe', '/hity-cenowe', popular.filter(isReduced).slice(0, 60)],
    ['Nowości', '/nowosci', [...popular].sort((a, b) => b.first_shown - a.first_shown).slice(0, 40)],
    ['Do zamówienia', '/lista,rekomendacje-fallback-fmcg', onePerFamily(popular.slice(80))],
  ];
  lists.forEach(([name, link, products], index) => {
    // The ids run from 701 to 705 by position, so a new list belongs at the end.
    const id = 701 + index;
    world.productLists[id] = { id, name, link, products: products.map(({ product_id }) => product_id) };
  });
}

function onePerFamily(products: Product[]): Product[] {
  const seen = new Set<string>();
  // `add` returns the set, which counts as true, so the first product of a family passes and later
  // ones fail on `has`. The cut to 20 comes after that and so counts families.
  return products.filter(({ family }) => !seen.has(family) && seen.add(family)).slice(0, 20);
}

/** A popular product that is in stock gets the code of the limited promotion. */
function addDealOfTheDay(world: World): void {
  const { productsOf, mainOffer } = catalogueOf(world);
  const coffee = Object.values(world.categories).find(({ link }) => link.endsWith('/ekspresy-do-kawy'))!;
  // Takes the first coffee machine whose main offer is of seller "0" with at least 3 pieces in the
  // central stock; a missing count is taken as 0. If none fits, the seed stops with an error on
  // the next use of `deal`.
  const deal = productsOf(coffee.id).find(({ product_id }) => {
    const { id, seller } = mainOffer(product_id)!;
    return seller === '0' && (world.stock[id]!.pieces.central ?? 0) > 2;
  })!;
  // Replaces the offer's promotions instead of adding to them. Whatever was entered on this offer
  // before is gone, and a promotion that should stay has to be added after this step.
  mainOffer(deal.product_id)!.promotions = [503];
  // The snippet holds nothing but the product's id. The promotion is found through the offer, so
  // the two have to name the same product.
  addPage(world, {
    name: 'Hit dnia',
    type: 'snippet',
    places: [{ code: 'main', zones: ['daily_deal_app'] }],
    widget_configuration: [{ products: [deal.product_id] }],
  });
}
