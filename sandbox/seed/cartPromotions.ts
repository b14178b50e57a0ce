/*
 * Adds cart codes, account coupons and gift promotions to `world.promotions`, each kind in its own
 * range of ids. Dates and channels come from promotion 501, and gifts are picked from products by
 * family, offer and stock, so all of these must be in the world before `addCartPromotions` runs.
 * Codes and coupons stand on their own in `world.promotions`, while a gift is also entered on the
 * main offer of the product that earns it.
 */
import { catalogueOf } from '../model/catalogue/catalogue';
import { DAY } from '../model/time';
import type { GiftRule, Promotion, World } from '../world';

/**
 * A row has to bring its id and name. Anything else it sets wins over the shared kind, dates and
 * channels, because the row is spread last.
 */
type Row = Pick<Promotion, 'action_id' | 'name'> & Partial<Promotion>;

const percent = (value: number) => ({ type: 'percentage_discount' as const, value });

/** Codes for the whole of the retailer's cart. */
const CODES: Row[] = [
  {
    action_id: 511,
    name: '5% na powitanie',
    code: 'WITAJ5',
    discount: percent(5),
    whole_cart: { from: 0, is_listed: true },
    exclusive: 'lower',
  },
  {
    action_id: 512,
    name: '8% rabatu od 5000 zł',
    code: 'DUZE8',
    discount: percent(8),
    whole_cart: { from: 500_000, is_listed: true },
    exclusive: 'lower',
    proposed_for: ['laptopy'],
  },
  {
    action_id: 513,
    name: '7% dla czytelników',
    code: 'LIST7',
    discount: percent(7),
    whole_cart: { from: 0 },
    exclusive: 'lower',
  },
  {
    action_id: 514,
    name: '12% dla stałych klientów',
    code: 'VIP12',
    discount: percent(12),
    whole_cart: { from: 0 },
    exclusive: 'higher',
  },
  { action_id: 515, name: 'Dostawa do Żabki', code: 'ZABKA', whole_cart: { from: 0 } },
];

/** What the account lists: name, code, percent, from how many złoty, page, days until the end. */
const COUPONS: [name: string, code: string, off: number, from: number, url: string, days?: number][] = [
  ['3% na weekend', 'WEEKEND3', 3, 0, '/lp,aktualne-promocje', 1.2],
  ['4% na wielkie porządki od 400 zł', 'PORZADKI-4', 4, 400, '/lp,tydzien-prania', 6],
  ['5% na hity cenowe od 600 zł', 'HITY5', 5, 600, '/hity-cenowe', 12],
  ['2% dla cierpliwych', 'SPOKOJ2', 2, 0, '', 20],
  ['6% na wyposażenie kuchni od 3000 zł', 'KUCHNIA6', 6, 3000, '/agd', 25],
  ['3% dla stałych bywalców aplikacji', 'APLIKACJA-3', 3, 100, '/lp,aktualne-promocje'],
  ['4% na sesję od 1500 zł', 'SESJA4', 4, 1500, '', 40],
  ['5% na powrót do grania od 800 zł', 'GRAMY5', 5, 800, '/nowosci', 45],
  ['7% na duże zmiany od 8000 zł', 'ZMIANY7', 7, 8000, '/dostawa', 50],
  ['2% na drobiazgi', 'DROBNE2', 2, 0, ''],
];

/**
 * A product id. Being a number, it skips the stock search that family slugs go through, so it gets
 * into a gift's choices whatever its stock.
 */
const SOLD_OUT = 9001;

/** The product that earns it, the name, the families to choose from, the rule. */
const GIFTS: [number, string, (string | number)[], Omit<GiftRule, 'products'>][] = [
  [9031, 'Prezent do konsoli', ['kontrolery', 'sluchawki', 'powerbanki'], { count: 1, automatic: true }],
  [9031, 'Dysk za pół ceny', ['dyski-zewnetrzne'], { count: 1, percent_off: 50 }],
  [9032, 'Dwa dodatki do tabletu', ['ladowarki', 'powerbanki', 'myszy', SOLD_OUT], { count: 2, unique: true }],
  [9033, 'Zapas energii w prezencie', ['powerbanki', 'ladowarki'], { count: 2 }],
  [9034, 'Słuchawki w prezencie', [SOLD_OUT], { count: 1, automatic: true }],
  [9035, 'Drobiazg do monitora', ['myszy', 'klawiatury'], { count: 1, first_generation: true }],
];

/** They run as long as the shop's other promotions. */
export function addCartPromotions(world: World): void {
  const { start, end, channels } = world.promotions[501];
  // Coupon ends are counted from this day and not from the clock: 6 days means 9 days after the
  // shared start.
  const today = start + 3 * DAY;
  const { mainOffer } = catalogueOf(world);
  // Finds the first product of a family that has pictures, no traits, a main offer of seller "0"
  // and at least 3 pieces in the central stock. Gives undefined if none fits.
  const inStock = (family: string) =>
    Object.values(world.products).find(({ family: its, product_id: id, pictures, traits }) => {
      const offer = mainOffer(id)!;
      return its === family && pictures && !traits && offer.seller === '0' && world.stock[offer.id].pieces.central > 2;
    })?.product_id;

  for (const row of CODES) world.promotions[row.action_id] = { kind: 'code', start, end, channels, ...row };
  COUPONS.forEach(([name, code, value, from, url, days], index) => {
    // The place in the table makes the id, so new rows belong at the end. Gifts count from 521 in
    // the same way and would run into the coupons at their 21st row.
    const id = 541 + index;
    // Starts are spread over ten different days: rows 0 to 4 begin 0, 3, 6, 9 and 2 days before
    // the shared start. Thresholds turn from złoty into grosze, 400 into 40000, while `CODES`
    // already holds grosze. Without days the coupon takes the shared end and is marked as open.
    world.promotions[id] = {
      action_id: id,
      kind: 'code',
      name,
      code,
      channels,
      discount: percent(value),
      exclusive: 'lower',
      start: start - ((index * 3) % 10) * DAY,
      end: days ? today + days * DAY : end,
      whole_cart: { from: from * 100 },
      coupon: { url, has_open_end: !days },
    };
  });
  GIFTS.forEach(([productId, name, choices, rule], index) => {
    const id = 521 + index;
    // A family with no fitting product drops out of the choices without an error.
    const products = choices.flatMap((choice) => (typeof choice === 'number' ? choice : (inStock(choice) ?? [])));
    world.promotions[id] = {
      action_id: id,
      kind: 'gift',
      name,
      start,
      end,
      channels,
      gift_rule: { ...rule, products },
    };
    // Added to what the offer has, since product 9031 earns two gifts and must keep both 521 and
    // 522.
    mainOffer(productId)!.promotions = [...mainOffer(productId)!.promotions, id];
  });
}
