/*
 * Builds the sandbox's customers and what belongs to them. seedCustomers passes each one through
 * person, which fills in the defaults and derives phone, address, card and wish-list numbers from
 * the customer's id. seedPaymentCards ties its cards to a customer by that same id. addAnnasThings
 * returns nothing and writes into a world that must already hold customer 5001 and a catalogue
 * with the families it names. Times are counted from the `now` passed in, so what has run out and
 * what still runs stays the same whenever the seed is made.
 */
import { catalogueOf } from '../model/catalogue/catalogue';
import { hashPassword } from '../model/customers/customers';
import { FEATURES } from '../model/catalogue/opinions';
import type {
  AssignedCoupon,
  Customer,
  CustomerAddress,
  CustomerDevice,
  Moment,
  Opinion,
  PaymentCard,
  World,
} from '../world';
import { DAY } from '../model/time';
import { customerTopic } from '../model/customers/wishLists';
import { seedInbox } from './inbox';
import { GiftCardNumber } from './giftCards';

/**
 * Shared by every account that person builds. The hash is made from the email as well, so it
 * differs from one account to the next.
 */
export const KNOWN_PASSWORD = 'Haslo123';

const ANNAS_POINTS = [
  ...['WAW02M', 'KRA01M', 'PLWAW01', 'PLWAW02', 'ORWAW01', 'ORGDA01', '103'].map((point) => ({ point })),
  { point: '101', qx_box: true },
];

/** One for each kind of link that a campaign can have. */
const annasCoupons = (now: Moment): AssignedCoupon[] => [
  {
    action_name: 'Na urodziny: 40 zł na kawę i ekspresy',
    coupon_code: 'ANNA-URODZINY-40',
    coupon_date_to: now + 9 * DAY,
    campaign_address: '/lp,aktualne-promocje',
  },
  {
    action_name: '10% na hity cenowe',
    coupon_code: 'ANNA-HITY-10',
    coupon_date_to: now + 20 * DAY,
    campaign_address: '/hity-cenowe',
  },
  {
    action_name: 'Darmowe wniesienie pralki',
    coupon_code: 'ANNA-WNIESIENIE',
    coupon_date_to: now + 5 * DAY,
    campaign_terms_pdf: '/_sandbox/coupon-terms.pdf',
  },
  { action_name: 'Podziękowanie za opinię', coupon_code: 'ANNA-OPINIA-5', campaign_terms_url: '' },
];

/** The last label is cut off within a letter. */
const ANNAS_DEVICES: Omit<CustomerDevice, 'last_used'>[] = [
  { id: 'laptop', type: 'DESKTOP', label: encodeURIComponent('Laptop, Firefox') },
  { id: 'tablet', type: 'MOBILE', label: encodeURIComponent('Tablet Ani') },
  { id: 'telefon', type: 'MOBILE', label: 'Telefon%20s%C5' },
];

/** As many as `transport_address_limit` allows. */
const FULL_BOOK = 20;

/** The people of the README's table. */
export function seedCustomers(now: Moment): Customer[] {
  // The ids needn't be in order but must stay unique, because address ids, wish-list ids, phones
  // and card numbers are derived from them. 5001 and 5007 are also written out in addAnnasThings
  // and seedPaymentCards, so change them together. Of the two with Plus dates, 5003 has ten days
  // left and 5006 ran out twenty days ago.
  return [
    person(now, 5001, 'anna@example.test', 'Anna', 'Wiśniewska', {
      gift_cards: [GiftCardNumber.ANNA_100, GiftCardNumber.ANNA_50],
      coupons: annasCoupons(now),
      last_bank: 102,
      pickup_points: ANNAS_POINTS,
      // The one in her hand is the fourth.
      devices: ANNAS_DEVICES.map((device, index) => ({ ...device, last_used: now - (index * 9 + 1) * DAY })),
    }),
    person(now, 5002, 'firma@example.test', 'Tomasz', 'Zieliński', {
      company: { name: 'Zieliński Projekty sp. z o.o.', nip: '1234563218' },
    }),
    person(now, 5003, 'plus@example.test', 'Magdalena', 'Kowalczyk', {
      plus_until: now + 10 * DAY,
      plus_savings: 41_870,
      roles: ['ROLE_CUSTOMER', 'INPOST_PAY_ENABLED'],
    }),
    person(now, 5006, 'byly@example.test', 'Piotr', 'Mazur', { plus_until: now - 20 * DAY, plus_savings: 12_950 }),
    person(now, 5004, 'nowy@example.test', 'Jakub', 'Nowicki', { confirmed: false }),
    person(now, 5005, 'operator@example.test', 'Ewa', 'Lis', {
      operator: true,
      roles: ['ROLE_CUSTOMER', 'ROLE_OPERATOR', 'ROLE_PREVIEW'],
    }),
    person(now, 5009, 'spolka@example.test', 'Marek', 'Wrona', {
      company: { name: 'Wrona i Synowie sp. z o.o.', nip: '5261040828' },
      has_untold_past: true,
    }),
    person(now, 5007, 'stala@example.test', 'Barbara', 'Kamińska', {
      has_untold_past: true,
      inbox: seedInbox(now),
    }),
    person(now, 5010, 'nauczyciel@example.test', 'Zofia', 'Nowak', { voucher_laptop: 90_190 }),
    withFullBook(person(now, 5008, 'pelna@example.test', 'Halina', 'Wójcik', {})),
  ];
}

/**
 * Expects a customer fresh from person, with the home address first and the invoice address
 * second; addresses after these two would be dropped. Gives back a new object and leaves the one
 * passed in as it was.
 */
function withFullBook(customer: Customer): Customer {
  const [home, invoice] = customer.addresses;
  // One fewer than FULL_BOOK, since the home address counts too. For customer 5008 the ids run
  // from 500800 to 500818, clear of 50080 and 50081, which person gave to the first two. Type,
  // name, phone and city come from the home address, while `default: false` keeps that one the
  // only default for shipment.
  const others = Array.from({ length: FULL_BOOK - 1 }, (_, index) => ({
    ...home!,
    id: customer.id * 100 + index,
    default: false,
    label: `Wnuczek ${index + 1}`,
    street: 'ul. Klonowa',
    house: String(index + 1),
  }));
  // Makes 21 entries: 20 for shipment, which reach the limit, and the invoice address, which is of
  // another type.
  return { ...customer, addresses: [home!, ...others, invoice!] };
}

/** The saved cards of stala@example.test; the first is the same card, saved at both operators. */
export function seedPaymentCards(): PaymentCard[] {
  const visa = { customer: 5007, type: 'visa', masked_number: '************1111', outcome: 'pays' as const };
  return [
    { ...visa, hash: 'stala-visa-tpay', operator: 'tpay' },
    { ...visa, hash: 'stala-visa-p24', operator: 'przelewy24' },
    {
      ...visa,
      hash: 'stala-mastercard',
      operator: 'tpay',
      type: 'mastercard',
      masked_number: '************4444',
      outcome: 'asks',
    },
  ];
}

/**
 * Makes a complete customer out of the few things that set one apart. Whatever stands in `more`
 * replaces the default whole and isn't merged with it: a list of roles has to name ROLE_CUSTOMER
 * again, and a list of addresses would displace both that are built here.
 */
function person(
  now: Moment,
  id: number,
  email: string,
  firstname: string,
  lastname: string,
  more: Partial<Customer>,
): Customer {
  // Takes the last three digits of the id, so 5010 gets 500600010. Two ids with the same ending
  // would share a phone.
  const phone = `500600${String(id).slice(-3)}`;
  const home: CustomerAddress = {
    id: id * 10,
    type: 'shipment',
    default: true,
    firstname,
    lastname,
    phone,
    street: 'ul. Lipowa',
    house: '12',
    flat: '7',
    postcode: '00-123',
    city: 'Warszawa',
  };
  // A copy of the home address under the next id, so 5001 has 50010 and 50011. It keeps `default:
  // true`, which gives each type its own default. Without a company in `more` the field is
  // undefined.
  const invoice: CustomerAddress = { ...home, id: id * 10 + 1, type: 'invoice', company: more.company };
  // `more` is spread last so that it can override, for example, `confirmed` or `gift_cards`.
  // `operator` and `roles` are separate fields, and an operator's entry has to set both.
  return {
    id,
    email,
    password_hash: hashPassword(email, KNOWN_PASSWORD),
    confirmed: true,
    firstname,
    lastname,
    phone,
    registered: now - 400 * DAY,
    operator: false,
    roles: ['ROLE_CUSTOMER'],
    card_number: `290000000${id}`,
    addresses: [home, invoice],
    consents: { 11: true, 12: true },
    wish_lists: [{ id: id * 10 + 2, name: 'Schowek', default: true, items: [] }],
    gift_cards: [],
    ...more,
  };
}

/** Family, title, text and what the shop's staff thought of it; the last one isn't about the product. */
const ANNAS_OPINIONS: [string, string, string, Opinion['status']][] = [
  [
    'ekspresy-do-kawy',
    'Dobry początek dnia',
    'Kawa smakuje jak w ulubionej kawiarni, a mycie zajmuje minutę.',
    'accepted',
  ],
  ['sluchawki', 'Cisza w pociągu', 'Trasa do Krakowa minęła bez jednej cudzej rozmowy.', 'verify_pending'],
  ['pralki', 'Długie czekanie', 'Kurier spóźnił się dwie godziny.', 'disapproved'],
];

/** What anna@example.test has left in the shop: opinions of every kind and a full wish list. */
export function addAnnasThings(world: World, now: Moment): void {
  // Run this once for a world. A second run would add the three opinions again under new ids,
  // though the wish list would merely be replaced.
  const anna = world.customers[5001]!;
  const { root, productsOf, opinionsOf } = catalogueOf(world);
  // Products without traits stay in. The order that productsOf gives matters below: the first
  // product of a family gets the opinion, and the wish list is cut out by position.
  const popular = productsOf(root.id).filter(({ traits }) => !traits?.preview);
  // The index spreads the opinions out: they are 9, 18 and 27 days old, with 4, 3 and 2 votes for
  // them. Each family needs at least one product that isn't a preview, or reading `erp_id` throws.
  ANNAS_OPINIONS.forEach(([family, title, content, status], index) => {
    // The id moves the world's shared counter on, so later records that count from it don't
    // collide with this one. Only the disapproved opinion gets twos and no recommendation; the one
    // still waiting has fives like the accepted one.
    const opinion: Opinion = {
      id: (world.lastId += 1),
      object_id: popular.find((product) => product.family === family)!.erp_id,
      customer: anna.id,
      nick: 'Anna W.',
      title,
      content,
      created: now - (index + 1) * 9 * DAY,
      ratings: Object.fromEntries(FEATURES.map(({ id }) => [id, status === 'disapproved' ? 2 : 5])),
      recommends: status !== 'disapproved',
      purchased: true,
      votes: { yes: 4 - index, no: 0 },
      voters: {},
      status,
    };
    // The one object is filed under its own id and also added to the opinions of its product, so a
    // change to its status shows by either way.
    world.opinions[opinion.id] = opinion;
    opinionsOf(opinion.object_id).push(opinion);
  });
  // Takes the fourth to the eighth product, the first added now and each next one a day earlier. A
  // shorter catalogue gives fewer items, without an error. The list holds `product_id`, whereas
  // the opinions above point to `erp_id`.
  anna.wish_lists[0]!.items = popular
    .slice(3, 8)
    .map(({ product_id }, index) => ({ product_id, quantity: 1, added: now - index * DAY }));
  // The wish-list app has taken her list over long ago.
  const items = anna.wish_lists[0]!.items.map(({ product_id }) => product_id);
  // Has to come after the list is filled, as it copies the ids from it. The copy carries the same
  // list id but holds bare product ids, without quantities or dates, and later changes to one side
  // don't reach the other.
  world.appWishLists[customerTopic(anna.id)] = { id: anna.wish_lists[0]!.id, items };
}
