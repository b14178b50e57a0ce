/**
 * The whole shop as one plain JSON object of maps. Handlers change these records through `model/` and show
 * them through `views/`; nothing else holds shop data. Whatever can be computed (a price now, an
 * availability, a filter's counts, a description) is no field here.
 */

/** Raise it when a record's shape changes: a running server then seeds its world anew. */
export const WORLD_VERSION = 25;

/** An amount in grosze. */
export type Grosze = number;
/** A point in time in milliseconds since 1970, as `clock.now()` gives it. */
export type Moment = number;

export interface World {
  version: number;
  /** The state of the only source of chance; use it through `rng.ts`. */
  rng: { state: number };
  /** Gives the next id for records that are made at run time. */
  lastId: number;
  jobs: Job[];

  categories: Record<number, Category>;
  attributes: Record<string, Attribute>;
  products: Record<number, Product>;
  variantGroups: Record<string, VariantGroup>;
  offers: Record<number, Offer>;
  /** By offer id, oldest first; future prices too. */
  prices: Record<number, Price[]>;
  promotions: Record<number, Promotion>;
  /** By offer id. */
  stock: Record<number, Stock>;
  producers: Record<string, Producer>;
  sellers: Record<string, Seller>;
  stores: Record<number, Store>;
  points: Record<string, Point>;
  productLists: Record<number, ProductList>;

  contents: Record<number, Content>;
  announcements: Record<number, Announcement>;
  menus: Record<number, Menu>;
  controlValues: Record<string, string>;
  /** Switched by developers in the application's toolbar. */
  featureFlags: Record<string, unknown>;

  customers: Record<number, Customer>;
  sessions: Record<string, Session>;
  /** The token of a guest whose phone is about to start the application. */
  awaitedGuest?: string;
  mails: Mail[];
  /** What customers have written to the contact centre, the last one last. */
  sentForms: SentForm[];
  /** What the application has reported of itself, the latest last. */
  harvested: HarvestedEvent[];
  /** Set by a fault: of the next events only half are stored. */
  harvestsHalf?: boolean;
  /** The lists of the wish-list app, by their owner's topic. */
  appWishLists: Record<string, AppWishList>;
  opinions: Record<number, Opinion>;

  carts: Record<string, Cart>;
  buybackQuotes: Record<string, BuybackQuote>;
  gift_cards: Record<string, GiftCard>;
  orderGroups: Record<string, OrderGroup>;
  orders: Record<number, Order>;
  transactions: Record<string, Transaction>;
  /** What went back to customers, the latest last. */
  repayments: Repayment[];
  paymentCards: Record<string, PaymentCard>;
  /** Set by a fault: the next payment that would succeed doesn't. */
  refusesPayment?: boolean;
  /** Names hold markup and worse, see `model/hostileText.ts`. */
  isHostile?: boolean;
  documents: Record<string, Document>;
  returns: Record<string, Return>;
  complaints: Record<string, Complaint>;
  /** By the token of the complaint's session. */
  complaintDrafts: Record<string, ComplaintDraft>;
  shopPurchases: ShopPurchase[];
}

/** A technical event, of which the collector reads no more. */
export interface HarvestedEvent {
  /** Empty when the customer refuses to be measured. */
  sessionId?: string;
  localId: string;
  eventType: string;
  data: Record<string, unknown>;
  customerId: number | null;
  received_at: Moment;
}

/** Something due at a time: the clock calls the handler registered for `name` with `key`. */
export interface Job {
  at: Moment;
  name: string;
  key: string;
}

// ── Catalogue ────────────────────────────────────────────────────────────────────────────────────────────

export interface Category {
  id: number;
  /** Null for the one root. */
  parent: number | null;
  name: string;
  /** The shop path with its leading slash: "/telewizory-i-rtv/telewizory". */
  link: string;
  icon: string;
  /** Settings by code: "class", "number_of_attributes_show_on_listing", "icon_next_to_main_category", ... */
  settings: Record<string, string>;
  /** Codes of the attributes that filter this category, in the order in which the filters stand. */
  filters: string[];
  /** The first child of a category with children: it lists all products of its parent. */
  stands_for_parent?: boolean;
}

export interface Attribute {
  id: number;
  code: string;
  name: string;
  hint?: string;
  /** The unit that follows the number in a value's text; its values sort by number. */
  unit?: string;
  /** Value text to value id. */
  values: Record<string, number>;
}

export interface Product {
  product_id: number;
  category: number;
  /** Key of the seed table's row that the product came from: it decides its outline and its description. */
  family: string;
  erp_id: string;
  pre_index: string;
  ean: string;
  name: string;
  /** The shop path with its leading slash. */
  link: string;
  producer: string;
  model: string;
  /** Key of the colour in `draw/colours.ts`. */
  colour: string;
  /** Attribute code to value texts, in the order of the specification. */
  attributes: Record<string, string[]>;
  /** Key of a `VariantGroup`. */
  group?: string;
  /** How many pictures the gallery holds. */
  pictures: number;
  first_shown: Moment;
  /** What people buy most comes first in the default order. */
  popularity: number;
  /** Own description in place of the family's. */
  description?: string;
  accessories?: number[];
  relations?: { type: 'OUTLET' | 'RENEWED_PRODUCT' | 'next_model'; zone: string; products: number[] }[];
  /** The products of a set. */
  set_items?: { product_id: number; quantity: number }[];
  /** What makes the product special; most have none. */
  traits?: ProductTraits;
}

export interface ProductTraits {
  /** The day on which a product in presale comes. */
  preorder?: Moment;
  /** Text of a product that is only announced. */
  preview?: string;
  adult?: boolean;
  hidden_price?: boolean;
  store_only?: boolean;
  archival?: boolean;
  /** Isn't sold, only given with others. */
  gratis?: boolean;
  /** The new product that this one, repaired and checked, is a piece of. */
  renewed_of?: number;
  electronic?: 'code' | 'gift-card';
  /** Its buyer names the amount. The older cards share one page; each newer one has its own. */
  gift_card?: 'older' | 'newer';
  /** Condition of an outlet piece, and the product that it is a piece of. */
  outlet?: { description: string; of: number };
  /** Needs two people to carry it: no parcel lockers, and delivery into the flat is offered. */
  bulky?: boolean;
  /** Is fitted by a technician, so the order asks where. */
  needs_installation?: boolean;
  /** A teacher's voucher pays for it. */
  for_teachers?: boolean;
  /** It is the plus programme, for so many months. */
  plus_months?: number;
}

export interface VariantGroup {
  key: string;
  /** In the order in which the page shows them: colour, then size. */
  axes: { attribute: string; label: string; display: 'PHOTO' | 'NAME' | 'LIST' | 'DEFAULT' }[];
  products: number[];
}

export interface Offer {
  id: number;
  product_id: number;
  /** Key of a `Seller`; "0" is the retailer. */
  seller: string;
  promotions: number[];
  /** What the producer says that it should cost. */
  suggested_price?: Grosze;
}

/** Holds from `start` until the next one starts. */
export interface Price {
  start: Moment;
  gross: Grosze;
  /** The regular price that is crossed out while this one holds. */
  regular?: Grosze;
}

/** What lowers a price on top of the price list. An offer names its promotions. */
export interface Promotion {
  action_id: number;
  kind: 'code' | 'plus' | 'gift';
  name: string;
  start: Moment;
  end: Moment;
  channels: ('app' | 'web')[];
  code?: string;
  discount?: { type: 'percentage_discount' | 'total_value_discount'; value: number };
  /** A promotion of limited quantity. */
  quantity?: { promoted: number; remaining: number };
  gift?: number;
  /** In place of the one `gift`. */
  gift_rule?: GiftRule;
  /** A code for all of the retailer's goods from this value on; a listed one is offered in the cart. */
  whole_cart?: { from: Grosze; is_listed?: boolean };
  /** The account lists its code, with the page that tells of it. An open end isn't shown. */
  coupon?: { url: string; has_open_end?: boolean };
  /** Exclusive codes rule each other out. A lower one is refused; a higher one waits in the cart for a decision. */
  exclusive?: 'lower' | 'higher';
  /** Families of the products beside which the cart proposes it. */
  proposed_for?: string[];
}

export interface GiftRule {
  products: number[];
  /** How many pieces are chosen in all. */
  count: number;
  /** Each product at most once. */
  unique?: boolean;
  /** The cart offers it by itself. */
  automatic?: boolean;
  /** Sold cheaper instead of given. */
  percent_off?: number;
  first_generation?: boolean;
}

export interface GiftChoice {
  /** The place in the rule's products. */
  index: number;
  quantity: number;
}

export interface Stock {
  /** "central", or a store's id. Only places that hold a piece are named. */
  pieces: Record<string, number>;
  /** Pieces of open orders, by the same places. */
  reserved: Record<string, number>;
  restock?: Moment;
}

export interface Producer {
  name: string;
  slug: string;
  /** The responsible party that the law wants named. */
  address: string;
}

export interface Seller {
  identifier: string;
  name: string;
  /** "/sprzedawca-marketplace/..." for all but the retailer. */
  link: string;
  company: string;
  nip: string;
  address: string;
  email: string;
  phone: string;
  description: string;
  days_to_ship: number;
  shipping_price: Grosze;
  free_shipping_from?: Grosze;
  rating: number;
  ratings: number;
  joined: Moment;
}

export interface Address {
  street: string;
  house: string;
  flat?: string;
  postcode: string;
  city: string;
}

export interface Place {
  latitude: number;
  longitude: number;
}

export interface Store extends Place {
  id: number;
  name: string;
  address: Address;
  phone: string;
  /** Monday to Sunday, "10:00-21:00" or null when closed. */
  hours: (string | null)[];
  /** The store has parcel boxes of its own, open around the clock. */
  qx_box: boolean;
  services: string[];
}

export interface Point extends Place {
  code: string;
  kind: 'inpost' | 'dpd' | 'zabka' | 'orlen';
  address: Address;
  description: string;
  hours: string;
  cash_on_delivery: boolean;
  /** It is listed, but takes no more parcels. */
  is_full: boolean;
}

/** A hand-made list of products with a page of its own. */
export interface ProductList {
  id: number;
  name: string;
  link: string;
  products: number[];
}

// ── Content ──────────────────────────────────────────────────────────────────────────────────────────────

/** Where a piece of content stands: `{code: "main", zones: ["banners3"]}`. */
export interface Placement {
  code: string;
  zones: string[];
}

export interface Content {
  id: number;
  name: string;
  type: string;
  /** Shop path, when the content is a page of its own. */
  link?: string;
  places: Placement[];
  content: string;
  widget_configuration: Record<string, unknown>[];
}

export interface Announcement {
  id: number;
  name: string;
  place: string;
  zone: string;
  order: number;
  /** Only shown on the listings of these categories and what is below them. */
  categories?: number[];
  link: string;
  content: string;
  widget_configuration: Record<string, unknown>[];
  editor_widget_configuration: { imageUrl: string; altText: string; linkUrl: string }[];
  /** Everything else that some zone's entries carry, sent as it stands. */
  fields?: Record<string, unknown>;
}

/** A menu of the platform beside the category tree. */
export interface Menu {
  id: number;
  places: Placement[];
  name: string;
  children: MenuItem[];
  /** Where two menus stand in one place, the one of landing pages says so. */
  is_of_pages?: boolean;
}

export interface MenuItem {
  id: number;
  name: string;
  link: string;
  icon: string;
  attributes: { code: string; value: string }[];
  children: MenuItem[];
}

// ── Customers ────────────────────────────────────────────────────────────────────────────────────────────

export interface Customer {
  id: number;
  email: string;
  /** See `model/customers/customers.ts`; never the password itself. */
  password_hash: string;
  confirmed: boolean;
  firstname: string;
  lastname: string;
  phone: string;
  phone_prefix?: string;
  registered: Moment;
  company?: { name: string; nip: string };
  operator: boolean;
  roles: string[];
  /** Empty until the customer's app has asked for one. */
  card_number: string;
  /** Each logs the customer in once, by fingerprint or face. */
  biometric_codes?: string[];
  /** Until when the loyalty plus programme runs; in the past when it has ended. */
  plus_until?: Moment;
  plus_savings?: Grosze;
  plus_alert_closed?: boolean;
  addresses: CustomerAddress[];
  /** Where they are logged in. */
  devices?: CustomerDevice[];
  /** Consent id to whether it was given. */
  consents: Record<string, boolean>;
  wish_lists: WishList[];
  comparisons?: SavedComparison[];
  /** Of earlier orders, the last first: a point's code, or a store's id. */
  pickup_points?: { point: string; qx_box?: boolean }[];
  /** Paid with last, and so suggested. */
  last_bank?: number;
  /** The cart that the next login finds. */
  remembered_cart?: string;
  /** The offer that the web shop has left in it, with a teacher's voucher, until somebody asks for that cart. */
  voucher_laptop?: number;
  gift_cards: string[];
  /** Receipts and invoices that the customer has added from paper, the last first. */
  papers?: { number: string; at: Moment }[];
  /** Codes that only this customer has. */
  coupons?: AssignedCoupon[];
  /** The notifications that were sent to them, the last first. */
  inbox?: InboxEntry[];
  /** Has bought here for long; the orders are made when the customer first comes. */
  has_untold_past?: boolean;
}

/** In the platform's own words. */
export interface AssignedCoupon {
  action_name: string;
  coupon_code: string;
  coupon_date_to?: Moment;
  campaign_address?: string;
  campaign_terms_url?: string;
  campaign_terms_pdf?: string;
}

export interface InboxEntry {
  id: number;
  title: string;
  text: string;
  /** What a tap does, and with which address. */
  action?: string;
  payload?: string;
  viewed: boolean;
  sent: Moment;
  /** Tells of an order, which the app shows by itself. */
  of_order?: boolean;
}

/** A browser or phone that a customer has logged in on. */
export interface CustomerDevice {
  id: string;
  type: 'DESKTOP' | 'MOBILE';
  /** Encoded as part of an address. */
  label: string;
  last_used: Moment;
}

export interface CustomerAddress extends Address {
  id: number;
  type: 'shipment' | 'invoice';
  default: boolean;
  firstname: string;
  lastname: string;
  phone: string;
  company?: { name: string; nip: string };
  country?: string;
  phone_prefix?: string;
  email?: string;
  label?: string;
}

/** A form of the contact centre as it arrived. */
export interface SentForm {
  /** Of the form. */
  id: number;
  values: { form_field_id: number; values: string[] }[];
  attachments: { filename: string; resource: string }[];
  consents: string[];
  displayed_consents?: number[];
  device: string;
}

/** An e-mail with a link, or with a code to type, sent to a customer. */
export interface Mail {
  kind: 'reset' | 'activation' | 'gift-card';
  customer: number;
  /** Of the link, or the code itself. */
  token: string;
  sent: Moment;
  /** The link was used, or a newer one has replaced it. */
  spent: boolean;
}

export interface WishList {
  id: number;
  name: string;
  default: boolean;
  items: { product_id: number; quantity: number; added: Moment }[];
}

export interface AppWishList {
  id: number;
  items: number[];
}

export interface SavedComparison {
  id: number;
  title: string;
  products: number[];
}

/** One installation of the app or browser; a login keeps it, so a guest's cart stays. */
export interface Session {
  id: string;
  customer: number | null;
  /** The installation that it runs on. */
  device?: string;
  cart: string | null;
  comparison: number[];
  /** A guest's, on the platform. */
  wish_list?: WishList;
  last_viewed: number[];
  /** What was attached to forms, as Base64 by resource. */
  files: Record<string, string>;
  /** The letters of the captcha picture that was shown last. */
  captcha?: string;
  /** An access token that must be renewed, and whether even that is over, as after a logout. */
  expired_token?: string;
  ended?: boolean;
  /** Orders that a guest has named with their number and e-mail address, by hash. */
  known_orders?: string[];
  /** Complaints likewise, and those that were filed in this session. */
  known_complaints?: string[];
}

export interface Opinion {
  id: number;
  /** The product's `erp_id`. */
  object_id: string;
  customer: number | null;
  nick: string;
  title: string;
  content: string;
  created: Moment;
  /** Feature code to stars; the opinion's rating is their mean. */
  ratings: Record<string, number>;
  recommends: boolean;
  purchased: boolean;
  votes: { yes: number; no: number };
  /** Customer or session to vote, so that nobody votes twice. */
  voters: Record<string, 'vote_yes' | 'vote_no'>;
  /** The shop's answer. */
  reply?: string;
  contest?: { title: string; description: string };
  status: 'verify_pending' | 'accepted' | 'disapproved';
}

// ── Buying. Their screens bring the rules and may add fields. ────────────────────────────────────────────

export interface Cart {
  id: string;
  version: number;
  lines: CartLine[];
  services?: CartService[];
  codes: string[];
  /** The promotion that waits for the customer to decide between it and those in force. */
  contested?: number;
  comment?: string;
  /** The customer agreed to several deliveries. */
  is_split?: boolean;
  /** A copy that anybody with its link may take the lines of. */
  is_shared?: boolean;
  /** It can be ordered in InPost Pay. */
  is_bound?: boolean;
  gift_cards: string[];
  /** By seller identifier. */
  transports: Record<string, { code: string; point?: string; qx_box?: boolean }>;
  /** Given for the delivery, before any address. */
  postcode?: string;
  /** Cards that were entered with their PIN; `gift_cards` are those that pay. */
  registered_gift_cards?: string[];
  has_teacher_voucher?: boolean;
  payment?: PaymentChoice;
  /** For the sellers' carts, when `payment` can't pay them. */
  seller_payment?: PaymentChoice;
  addresses?: Partial<Record<CartAddressType, CartAddress>>;
  consents?: number[];
  /** Type 0 is electronic, 1 paper. */
  invoice?: { type: number; is_proforma?: boolean };
  /** "2026-03-17" */
  delivery_day?: string;
  /** The id of that day's hours. */
  delivery_hours?: number;
}

export interface PaymentChoice {
  id: number;
  bank?: number;
}

export type CartAddressType = 'main' | 'shipping' | 'billing' | 'billing_recipient' | 'installation_site';

/** In the platform's own words. */
export interface CartAddress {
  address_type: CartAddressType;
  client_type: 'person' | 'company';
  first_name?: string;
  last_name?: string;
  company_name?: string;
  nip?: string;
  email?: string;
  street?: string;
  house_number?: string;
  apartment_number?: string;
  postcode?: string;
  city?: string;
  phone?: string;
  phone_prefix: string;
  /** In lower case. */
  country: string;
}

export interface GiftCard {
  id: number;
  /** Twenty digits. */
  number: string;
  pin: string;
  balance: Grosze;
  /** What it was worth at first. */
  issued: Grosze;
  expires: Moment;
  /** What has happened to its balance, the last first. */
  history: { at: Moment; type: string; amount: Grosze; balance: Grosze }[];
}

export interface CartLine {
  key: string;
  offer: number;
  quantity: number;
  /** The list price that the customer was last shown; when it is no longer the price, the cart must be recalculated. */
  known_price: Grosze;
  /** The store that it is taken from, and how the customer wanted it when adding it. */
  store?: number;
  transport_type?: string;
  payment_type?: number;
  /** Of a gift card. */
  amount?: Grosze;
  message?: string;
  /** By promotion; an empty list is a resignation. */
  gifts?: Record<number, GiftChoice[]>;
}

/** A service or warranty that the customer chose; `servicesInCart` prices them. */
export interface CartService {
  hash: string;
  /** In the table of services, or among the warranties of its parent. */
  id: number;
  /** The key of a line, or the hash of a product in its set; null for a service that stands alone. */
  parent: string | null;
}

/** What the trade-in partner offered for an old device. */
export interface BuybackQuote {
  device: number;
  price: Grosze;
  until: Moment;
  /** The cart that it was last saved with. */
  cart?: string;
}

/** Everything that one checkout made. */
export interface OrderGroup {
  hash: string;
  orders: number[];
  payments: OrderPayment[];
  /** What it took from them. */
  gift_cards?: { number: string; amount: Grosze }[];
}

export interface OrderPayment {
  /** In the table of payments; the app knows the payment by it. */
  method: number;
  bank?: number;
  orders: number[];
  /** What is asked of the customer, after gift cards and vouchers. */
  amount: Grosze;
  /** A teacher's, until it is redeemed. Nothing else of the payment goes on before that. */
  voucher?: { amount: Grosze; wrong_codes: number };
  status: 'waiting_for_payment' | 'paid' | 'cancelled';
  /** How often its method was changed. */
  changes: number;
  /** A wallet has handed over its token. */
  has_wallet_token?: boolean;
}

/** One attempt to pay. Only a paid one has moved money. */
export interface Transaction {
  token: string;
  group: string;
  /** One of the orders of its payment. */
  order: number;
  method: number;
  amount: Grosze;
  status: 'open' | 'paid' | 'refused';
  /** The shop that its page returns to. */
  base_url: string;
  /** What its page says besides the amount. */
  note?: string;
  card?: string;
  /** What the typed code brings about; the code itself isn't kept. */
  blik?: { error?: string; isSilent?: boolean; isUnheard?: boolean; isSlow?: boolean };
}

/** It takes the way by which the order was paid. */
export interface Repayment {
  order: number;
  /** The hash of the return that it is for; without one the order was cancelled. */
  return?: string;
  money: Grosze;
  to_gift_cards: Grosze;
  at: Moment;
}

/** As an operator keeps it: without its number. */
export interface PaymentCard {
  hash: string;
  operator: 'tpay' | 'przelewy24';
  /** Who may pay with it again; null for a card that is used once. */
  customer: number | null;
  masked_number: string;
  type: string;
  outcome: 'pays' | 'asks' | 'refused' | 'outdated';
}

export interface Order {
  id: number;
  /** 11 digits. */
  number: string;
  unique_hash: string;
  group: string;
  customer: number | null;
  seller: string;
  created: Moment;
  /** Frozen at the time of the purchase; gifts are lines too. */
  lines: OrderLine[];
  /** Services that belong to no line. */
  services: OrderService[];
  delivery: { code: string; name: string; price: Grosze; point?: string; qx_box?: boolean; day?: string };
  surcharge: Grosze;
  total: Grosze;
  /** The part of the total that gift cards and vouchers have paid. */
  credit: Grosze;
  addresses: Cart['addresses'];
  invoice?: Cart['invoice'];
  /** Oldest first; the last one is the order's status. */
  history: StatusChange[];
  /** The customer has asked to cancel it, and the store-house hasn't answered yet. */
  cancellation_asked?: Moment;
  /** What a PIN from the customer's phone has just allowed. */
  allowed_by_pin?: string;
}

export interface OrderLine {
  key: string;
  offer: number;
  name: string;
  quantity: number;
  /** Of one piece. */
  price: Grosze;
  /** What loyalty plus has taken off one piece. */
  plus_saving?: Grosze;
  /** Where its pieces are reserved: "central", or a store's id. */
  place: string;
  services: OrderService[];
}

export interface OrderService {
  code: string;
  name: string;
  quantity: number;
  price: Grosze;
  /** How long a warranty lasts. */
  months?: number;
}

export interface StatusChange {
  status: string;
  at: Moment;
}

export interface Document {
  hash: string;
  order: number;
  type: string;
  number: string;
  created: Moment;
}

export interface Return {
  hash: string;
  /** Digits. */
  number: string;
  order: number;
  lines: ReturnedPiece[];
  /** The code of the way back; sellers have none. */
  method?: string;
  sender: { first_name: string; last_name: string; email: string; phone_prefix: string; phone_number: string };
  bank_account: string;
  /** Each status is one of `RETURN_STATUSES`. */
  history: StatusChange[];
}

export interface ReturnedPiece {
  /** Of the order; see `piecesOf`. */
  piece: number;
  offer: number;
  reason: string;
  info?: string;
  /** Without a content they show the product. */
  photos: { hash: string; filename: string; content?: string }[];
}

export interface Complaint extends ComplaintDraft {
  hash: string;
  /** Digits, which stores scan. */
  number: string;
  customer: number | null;
  /** The token that it was written under. */
  session?: string;
  /** Handed in at a counter, so that the app can't open it. */
  is_on_paper?: boolean;
  /** Each status is one of `COMPLAINT_STATUSES`. */
  history: StatusChange[];
}

/** What somebody has bought in a store. */
export interface ShopPurchase {
  id: number;
  /** Of the receipt or invoice. */
  number: string;
  customer: number | null;
  at: Moment;
  total: number;
  lines: { offer: number; name: string; price: number }[];
}

/** What a customer has told so far. It concerns an order or what was bought in a store. */
export interface ComplaintDraft {
  order: number | null;
  /** The number of the receipt or invoice. */
  purchase?: string;
  email: string;
  /** Which of `itemsOf` the customer has chosen; the two members below follow from it. */
  item?: number;
  /** The product; without one it is about the delivery or the like. */
  offer?: number;
  /** One that belongs to the product, by name. */
  service?: string;
  /** Answers by field code. */
  fields: Record<string, string | string[]>;
  files: ComplaintFile[];
  /** By category: the customer's own, and that of the parcel. Until they are told, the order's serve. */
  addresses?: Partial<Record<'client_address' | 'courier_pickup_address', DraftAddress>>;
  /** Where nobody asks for an address, this tells whom to write to. */
  contact?: { email: string };
}

/** As the app sends it. */
export interface DraftAddress {
  addressType: string;
  firstName?: string;
  lastName?: string;
  company?: string;
  nip?: string;
  email: string;
  phonePrefix: string;
  phoneNumber: string;
  street: string;
  houseNumber: string;
  apartmentNumber?: string;
  postCode: string;
  city: string;
  /** By name. */
  country: string;
}

export interface ComplaintFile {
  resource: string;
  filename: string;
  size: number;
  type: 'normal' | 'serial_number';
  /** Without it the file shows the product. */
  content?: string;
}
