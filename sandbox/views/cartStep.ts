import { cartShares } from '../cartShares';
import { type Basket, linesOf, RETAILER, sum } from '../model/cart/basket';
import { appliedCodes, offersUnder, runningCodes } from '../model/cart/cartCodes';
import { type CartTotals, checksumOf, totalsOf } from '../model/cart/cartTotals';
import { cartElement } from './cartElement';

/** Open to the members that the parts of the checkout add. */
type Open<T> = T & Record<string, unknown>;

export interface StepView {
  carts: ReturnType<typeof sellerCart>[];
  /** Null when the retailer has no line. */
  legacy_cart: ReturnType<typeof ownCart> | null;
  payment: object | null;
  summary: ReturnType<typeof summary>;
  addresses: object[];
  parameters: Record<string, unknown>;
  checksum: string;
}

/** The whole cart, as every step of the checkout reads it. */
export function stepView(basket: Basket): StepView {
  const totals = totalsOf(basket);
  const view: StepView = {
    carts: basket.sellers.filter((seller) => seller !== RETAILER).map((seller) => sellerCart(basket, seller, totals)),
    legacy_cart: basket.sellers.includes(RETAILER) ? ownCart(basket, totals) : null,
    payment: null,
    summary: summary(totals),
    addresses: [],
    parameters: {},
    checksum: checksumOf(basket),
  };
  for (const share of cartShares()) share.show?.(basket, view, totals);
  return view;
}

/** The retailer's cart alone, also an empty one. */
export function ownCartView(basket: Basket) {
  return stepView(basket).legacy_cart ?? ownCart(basket, totalsOf(basket));
}

function summary({ products, transport, payment, codeDiscount, total, bySeller }: CartTotals) {
  const own = bySeller[RETAILER];
  return {
    products_total: products,
    transport_total: transport,
    payment_total: payment,
    discount_total: codeDiscount,
    total,
    marketplace_total: total - own.total,
    legacy_total: own.total,
    legacy_products_and_services_total: own.total - own.transport - own.payment,
  };
}

function sellerCart(basket: Basket, seller: string, totals: CartTotals) {
  const { name, link, days_to_ship: days } = basket.world.sellers[seller];
  return {
    cart_index: seller,
    seller: { id: seller, name, website_route: link },
    items: linesOf(basket, seller).map(({ product, line, quantity, price }) => ({
      item_id: String(product.product_id),
      item_key: line.key,
      quantity,
      price,
    })),
    transport: null as object | null,
    total: totals.bySeller[seller].total,
    lead_time_to_ship: days,
  };
}

function ownCart(basket: Basket, totals: CartTotals) {
  const own = totals.bySeller[RETAILER];
  const lines = linesOf(basket, RETAILER);
  const embedded = {
    items: { elements: lines.map((line, index) => cartElement(basket, line, index)) },
    services: [] as object[],
    transport: null as object | null,
    transportGroup: null as object | null,
    payment: null as object | null,
    paymentGroup: null as object | null,
    accountAddress: null as object | null,
    excludes: { block_purchase_with_unfulfilled_qx_box: false },
    account_plus_info: {
      account_plus_subscription_in_cart: own.subscription > 0,
      operator_entered_account_plus_data: false,
    },
    splitPayment: { potential_split_payment: false },
    only_private_order: own.subscription > 0,
    display_free_transport: false,
    flash_messages: { elements: [] },
    ...promotions(basket),
  };
  const view = {
    cart_number: basket.cart.id,
    items_quantity: sum(lines, ({ quantity }) => quantity),
    total: own.total,
    items_total: own.products - own.codeDiscount - own.plusDiscount,
    items_total_without_promotions: own.products,
    transport_total: own.transport,
    payment_total: own.payment,
    discount_total: own.codeDiscount,
    gift_cards_total: totals.giftCards,
    voucher_for_teacher: totals.voucher || undefined,
    remaining_cart_total: totals.remaining,
    services_total: own.services,
    warranty_total: own.warranty,
    loyalty_program_discount_total: own.plusDiscount,
    loyalty_program_total: own.subscription,
    version: basket.cart.version,
    promo_codes: appliedCodes(basket).map((promotion) => ({
      code: promotion.code,
      promo_action_id: promotion.action_id,
      promo_action_name: promotion.name,
      has_fulfilled_conditions: offersUnder(promotion, basket.lines).length > 0,
    })),
    _embedded: embedded as Open<typeof embedded>,
  };
  return view as Open<typeof view>;
}

function promotions({ world, viewer, cart, lines }: Basket) {
  const running = runningCodes(world, viewer);
  const toChoose = running.filter((it) => it.whole_cart?.is_listed && offersUnder(it, lines).length > 0);
  const proposals = running.flatMap(({ action_id, name, code, proposed_for: families }) => {
    const offers = lines.filter(({ product, seller }) => seller === RETAILER && families?.includes(product.family));
    if (offers.length === 0 || cart.codes.includes(code!)) return [];
    const ids = Object.fromEntries(offers.map(({ offer }) => [offer.id, offer.product_id]));
    return { action_id, proposed_action_name: name, product_ids: ids };
  });
  return {
    actions_to_choose: {
      elements: toChoose.map(({ action_id, code, name }) => ({ action_id, code, display_name: name })),
    },
    actions_to_propose: { elements: proposals },
    priority_conflict: cart.contested ? { action_id: cart.contested, action_type: 'action.type.manual.by.code' } : null,
  };
}
