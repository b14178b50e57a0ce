/*
 * Holds the catalogue of payment methods, the banks for quick transfers and the hints about the
 * methods customers look for, with lookups by id. Each method joins fixed data with an optional
 * test, and the tests read nothing but PaymentFacts, so a cart has to be summed up in that form
 * first. Common pieces are spread into the entries, which means that changing one of them changes
 * several methods. PaymentId links the catalogue, the parameters that refer to another method, and
 * the hints.
 */
import type { Grosze } from '../../world';

/** What decides which payments a cart is offered. */
export interface PaymentFacts {
  /** Of the retailer's goods. */
  value: Grosze;
  /**
   * Decides between twins: true fits the P24 versions of BLIK, the card and Apple Pay, false the
   * tpay ones.
   */
  hasSellers: boolean;
  /** The code of the retailer's transport. */
  transport: string | undefined;
  /** Codes, gift cards or a subscription are among the goods. */
  hasDigital: boolean;
  /** The shop's switch for the instalments that are applied for on a form of their own. */
  hasInstalmentForm: boolean;
}

export interface PaymentMethod {
  /** Of the method, and of the group that holds only it. */
  id: number;
  name: string;
  /** What the app tells payments apart by. */
  kind: string;
  /** The platform's `type.code`. */
  code: string;
  /** Who takes the money for a placed order. */
  integration: string;
  /** Of its drawing. */
  icon: string;
  description?: string;
  /**
   * In grosze, so 599 is 5.99 zł.
   */
  surcharge?: Grosze;
  /** It can pay the sellers' carts too. */
  forSellers?: boolean;
  /**
   * Set for the quick transfer alone, whose parameters also name a picture for each entry of
   * PAYMENT_BANKS.
   */
  hasBanks?: boolean;
  /** Nothing is paid through the internet. */
  isOffline?: boolean;
  /**
   * Codes that `fits` knows nothing about: PayPo carries ONLY_PRIVATE, yet its test looks only at
   * the value and at digital goods. Such a limit has to be applied by whoever reads the codes.
   */
  strategies?: string[];
  /**
   * Values are strings throughout, which is why a linked method's id goes through String: BLIK_P24
   * points to BLIK as '1'.
   */
  parameters?: Record<string, string>;
  /**
   * Left out where a method sets no condition on these facts, as with Google Pay or the wire
   * transfer, so a caller must treat a missing test as a pass.
   */
  fits?: (facts: PaymentFacts) => boolean;
}

export interface PaymentBank {
  id: number;
  name: string;
  colour: string;
}

/**
 * A bank added here gets its picture parameter by itself: id 101 yields the key 101_image_alt with
 * payments/bank-mark-101.svg. The quick transfer's banks_white_list is written out by hand and
 * doesn't follow this list.
 */
export const PAYMENT_BANKS: PaymentBank[] = [
  { id: 101, name: 'Bank Wiślany', colour: '#12469b' },
  { id: 102, name: 'Bank Karpacki', colour: '#0d6b4f' },
  { id: 103, name: 'Bałtyk Bank', colour: '#0b7285' },
  { id: 104, name: 'Żubr Bank', colour: '#8a3b12' },
  { id: 105, name: 'Kasa Mazurska', colour: '#5a2d91' },
  { id: 106, name: 'Bank Piastowski', colour: '#b3202b' },
  { id: 107, name: 'Odra Direct', colour: '#c4570d' },
  { id: 108, name: 'Bank Sudecki', colour: '#2b3a55' },
  { id: 109, name: 'Bursztyn Bank', colour: '#946200' },
];

/**
 * The numbers say nothing about order: BLIK_P24 is 17 but stands second in PAYMENT_METHODS. Each
 * must stay unique, because paymentMethodOf returns the first match.
 */
export const PaymentId = {
  BLIK: 1,
  FAST_TRANSFER: 2,
  CARD: 3,
  WIRE_TRANSFER: 4,
  APPLE_PAY: 5,
  GOOGLE_PAY: 6,
  CASH_ON_DELIVERY: 7,
  CARD_ON_DELIVERY: 8,
  IN_LOCKER: 9,
  IN_STORE: 10,
  INSTALMENTS: 11,
  INSTALMENTS_MPS: 12,
  LEASING: 13,
  PAYPO: 14,
  GIFT_CARD: 15,
  TEACHER_CARD: 16,
  /** With a seller in the cart these two stand for BLIK and the card: they are the other operator's. */
  BLIK_P24: 17,
  CARD_P24: 18,
  WEB_ONLY: 19,
  LEASING_OFFLINE: 20,
  /** With a seller in the cart. It is paid on the other operator's page. */
  APPLE_PAY_P24: 21,
  INSTALMENTS_FORM: 22,
} as const;

const TPAY = { code: 'tpay', integration: 'tpay' };
/**
 * Brings forSellers along, so every method that spreads this is marked as able to pay sellers'
 * carts, unlike those that spread TPAY, which have to set it themselves.
 */
const P24 = { code: 'przelewy24rest', integration: 'przelewy24_marketplace', forSellers: true };
/**
 * Shared by cash, card and locker payments, which therefore have the same code and integration.
 * Only their id, and partly their kind, tells them apart.
 */
const ON_DELIVERY = { code: 'pobranie', integration: 'pobranie', isOffline: true };

/**
 * Used by both operators' entries, so the customer sees the same name, icon and text whichever of
 * them takes the payment.
 */
const BLIK = {
  name: 'BLIK',
  kind: 'blik',
  icon: 'blik',
  description: '<p>Sześciocyfrowy kod z aplikacji banku wpiszesz w podsumowaniu zamówienia.</p>',
};
const CARD = {
  name: 'Karta płatnicza',
  kind: 'card',
  icon: 'card',
  description: '<p>Dane karty podasz po złożeniu zamówienia. Trafią tylko do operatora płatności.</p>',
};
const INSTALMENTS = {
  kind: 'instalments',
  icon: 'instalments',
  strategies: ['ONLY_PRIVATE'],
};
/**
 * The form method uses this very object while the other two spread it into their own, so a change
 * made to it at run time would reach only the form.
 */
const INSTALMENT_PARAMETERS = { is_instalment: '1', custom_details_modal: '1', blocked_for_installment_warranty: '1' };
const LEASING = { kind: 'leasing', icon: 'leasing', strategies: ['ONLY_FOR_COMPANIES', 'EXCLUDE_DELIVERY_CALENDAR'] };

/**
 * The exact opposite of hasSellers below. Twins split between the two can't both fit one cart, nor
 * can both drop out.
 */
const isAlone = ({ hasSellers }: PaymentFacts) => !hasSellers;
const hasSellers = (facts: PaymentFacts) => facts.hasSellers;
/**
 * Makes a test with an inclusive lower limit: from(30_000) accepts goods worth exactly 300 zł and
 * turns down 29_999. The value covers only the retailer's goods, so a cart full of sellers'
 * products doesn't reach it, and one digital product rules the method out at any value.
 */
const from = (least: Grosze) => (facts: PaymentFacts) => facts.value >= least && !facts.hasDigital;
/**
 * Makes a test for methods tied to a way of delivery. The upper limit is inclusive, so
 * by(['inpost'], 500_000) still accepts 5000 zł, and without one any value passes, as for payment
 * in a store. A cart with no retailer's transport matches none of the codes used here.
 */
const by =
  (codes: string[], most = Infinity) =>
  ({ transport = '', value, hasDigital }: PaymentFacts) =>
    codes.includes(transport) && value <= most && !hasDigital;

/** In the order in which they are offered. */
export const PAYMENT_METHODS: PaymentMethod[] = [
  { id: PaymentId.BLIK, ...BLIK, ...TPAY, parameters: { directblik: '1' }, fits: isAlone },
  {
    id: PaymentId.BLIK_P24,
    ...BLIK,
    ...P24,
    parameters: { directblik: '1', connected_key_payments: String(PaymentId.BLIK) },
    fits: hasSellers,
  },
  {
    id: PaymentId.FAST_TRANSFER,
    name: 'Szybki przelew',
    kind: 'fast_transfer',
    ...TPAY,
    icon: 'bank',
    forSellers: true,
    hasBanks: true,
    strategies: ['SPLIT_PAYMENT'],
    parameters: {
      banks_white_list: '101, 102, 103, 104',
      ...Object.fromEntries(PAYMENT_BANKS.map(({ id }) => [`${id}_image_alt`, `payments/bank-mark-${id}.svg`])),
    },
  },
  { id: PaymentId.CARD, ...CARD, ...TPAY, parameters: { cardpayment: '1' }, fits: isAlone },
  { id: PaymentId.CARD_P24, ...CARD, ...P24, parameters: { is_p24: '1' }, fits: hasSellers },
  {
    id: PaymentId.APPLE_PAY,
    name: 'Apple Pay',
    kind: 'apple_pay',
    ...TPAY,
    icon: 'wallet',
    strategies: ['ONLY_APPLE_PAY'],
    fits: isAlone,
  },
  {
    id: PaymentId.APPLE_PAY_P24,
    name: 'Apple Pay',
    kind: 'apple_pay',
    ...P24,
    icon: 'wallet',
    parameters: { connected_key_payments: String(PaymentId.APPLE_PAY) },
    fits: hasSellers,
  },
  {
    id: PaymentId.GOOGLE_PAY,
    name: 'Google Pay',
    kind: 'google_pay',
    ...TPAY,
    icon: 'wallet',
    forSellers: true,
    strategies: ['ONLY_GOGLE_PAY'],
  },
  {
    id: PaymentId.WEB_ONLY,
    name: 'Visa Mobile',
    kind: 'visa_mobile',
    ...TPAY,
    icon: 'card',
    parameters: { excluded_on_mobile_app: '1' },
  },
  {
    id: PaymentId.PAYPO,
    name: 'PayPo, zapłać za 30 dni',
    kind: 'paypo',
    code: 'paypo',
    integration: 'paypo',
    icon: 'later',
    description: '<p>Odbierz zamówienie i zapłać w ciągu 30 dni, bez odsetek. Dla osób prywatnych, do 3000 zł.</p>',
    strategies: ['ONLY_PRIVATE'],
    parameters: { hide_invoice: '1' },
    // Both ends are included: 4000 and 300_000 grosze fit, that is 40 zł to 3000 zł. The texts in
    // KEY_PAYMENTS and in the description repeat these limits by hand and have to change with
    // them.
    fits: (facts) => from(4000)(facts) && facts.value <= 300_000,
  },
  {
    id: PaymentId.CASH_ON_DELIVERY,
    name: 'Gotówka przy odbiorze',
    kind: 'cash_on_delivery',
    ...ON_DELIVERY,
    icon: 'cash',
    surcharge: 599,
    description: '<p>Zapłacisz kurierowi. Przygotuj odliczoną kwotę.</p>',
    fits: by(['kurier'], 1_000_000),
  },
  {
    id: PaymentId.CARD_ON_DELIVERY,
    name: 'Karta przy odbiorze',
    kind: 'card_on_delivery',
    ...ON_DELIVERY,
    icon: 'terminal',
    surcharge: 599,
    fits: by(['kurier'], 1_000_000),
  },
  {
    id: PaymentId.IN_LOCKER,
    name: 'Płatność w paczkomacie',
    kind: 'cash_on_delivery',
    ...ON_DELIVERY,
    icon: 'terminal',
    surcharge: 399,
    parameters: { offline_payment: '1' },
    fits: by(['inpost'], 500_000),
  },
  {
    id: PaymentId.IN_STORE,
    name: 'Płatność w sklepie',
    kind: 'in-store',
    code: 'odbior',
    integration: 'odbior',
    isOffline: true,
    icon: 'store',
    fits: by(['Odbior', 'ozg']),
  },
  {
    id: PaymentId.WIRE_TRANSFER,
    name: 'Przelew tradycyjny',
    kind: 'wire_transfer',
    code: 'przelew',
    integration: 'przelew',
    isOffline: true,
    icon: 'transfer',
    description: '<p>Dane do przelewu pokażemy po złożeniu zamówienia. Wyślemy je, gdy wpłata do nas dotrze.</p>',
    strategies: ['SPLIT_PAYMENT'],
    parameters: { send_proforma: '1', verify_calendar_day: '1' },
  },
  {
    id: PaymentId.INSTALMENTS,
    name: 'Raty',
    ...INSTALMENTS,
    code: 'installment_offline',
    integration: 'installment_offline',
    parameters: { ...INSTALMENT_PARAMETERS, verify_calendar_day: '1' },
    fits: from(30_000),
  },
  {
    id: PaymentId.INSTALMENTS_MPS,
    name: 'Raty z decyzją od ręki',
    ...INSTALMENTS,
    code: 'mps',
    integration: 'mps',
    parameters: { ...INSTALMENT_PARAMETERS, mps: '1' },
    fits: from(100_000),
  },
  {
    id: PaymentId.INSTALMENTS_FORM,
    name: 'Raty z formularzem',
    ...INSTALMENTS,
    code: 'santandersoap',
    integration: 'installment_offline',
    parameters: INSTALMENT_PARAMETERS,
    // The shop's switch comes on top of the usual 300 zł limit; turning it on doesn't let a
    // smaller or digital cart through.
    fits: (facts) => facts.hasInstalmentForm && from(30_000)(facts),
  },
  {
    id: PaymentId.LEASING,
    name: 'Leasing',
    ...LEASING,
    code: 'pko_leasing_v2',
    integration: 'pko_leasing_v2',
    parameters: { custom_details_modal: '1' },
    fits: from(123_000),
  },
  {
    id: PaymentId.LEASING_OFFLINE,
    name: 'Leasing z doradcą',
    ...LEASING,
    code: 'lease_link_v2',
    integration: 'lease_link_v2',
    isOffline: true,
    parameters: { offline_payment: '1' },
    fits: from(1_000_000),
  },
  {
    id: PaymentId.GIFT_CARD,
    name: 'Karta podarunkowa',
    kind: 'gift_card',
    code: 'akart',
    integration: 'akart',
    icon: 'gift',
    // Has no lower limit, unlike the tests made by from: a cart of any value passes as long as
    // nothing in it is digital.
    fits: ({ hasDigital }) => !hasDigital,
  },
  {
    id: PaymentId.TEACHER_CARD,
    name: 'Bon dla nauczyciela',
    kind: 'teacher_card',
    code: 'BONIT',
    integration: 'teacher_voucher',
    icon: 'gift',
  },
];

/** What customers look for, and why a cart may not offer it. */
export const KEY_PAYMENTS: [id: number, html: string][] = [
  [PaymentId.BLIK, 'Działa przy każdym zamówieniu.'],
  [PaymentId.APPLE_PAY, 'Działa na urządzeniach, w których portfelu jest karta.'],
  [PaymentId.GOOGLE_PAY, 'Działa na telefonach z Androidem.'],
  [PaymentId.PAYPO, 'Dla produktów Quendrix o wartości <b>od 40 do 3000&nbsp;zł</b>, bez produktów cyfrowych.'],
  [
    PaymentId.CASH_ON_DELIVERY,
    'Wybierz dostawę kurierem. Tak zapłacisz za produkty Quendrix <b>do 10 000&nbsp;zł</b>.',
  ],
  [PaymentId.IN_STORE, 'Wróć do poprzedniego kroku i wybierz odbiór w sklepie.'],
  [PaymentId.INSTALMENTS, 'Dla produktów Quendrix o wartości <b>od 300&nbsp;zł</b>, bez produktów cyfrowych.'],
  [PaymentId.LEASING, 'Dla firm, na produkty Quendrix o wartości <b>od 1000&nbsp;zł netto</b>.'],
];

/**
 * Looks only at the id and doesn't run `fits`, so a method that is found may still not suit the
 * cart. An undefined or unknown id gives undefined.
 */
export function paymentMethodOf(id: number | undefined): PaymentMethod | undefined {
  return PAYMENT_METHODS.find((method) => method.id === id);
}

/**
 * These ids are separate from PaymentId: 101 is a bank within the quick transfer, not a method.
 */
export function paymentBankOf(id: number | undefined): PaymentBank | undefined {
  return PAYMENT_BANKS.find((bank) => bank.id === id);
}
