/*
 * Adds, changes and removes the lines of a cart, and shows the cart as full views, step views,
 * alerts and a small summary. Lines of the retailer and of other sellers have separate routes but
 * share the code that changes a quantity, which also handles gifts given back. The model functions
 * do the work on lines, while the comment and the approval of a split are plain fields written
 * straight to the cart, without a touch.
 */
import { STEPS, type Step } from '../../cartShares';
import { fail } from '../../http';
import type { Call, Routes } from '../../http';
import { type Basket, basketOf, linesOf, RETAILER, sum } from '../../model/cart/basket';
import { addLine, emptyCart, lineByKey, recalculate, refusalOfStep, setQuantity, touch } from '../../model/cart/cart';
import { totalsOf } from '../../model/cart/cartTotals';
import { catalogueOf } from '../../model/catalogue/catalogue';
import { number, optional, text, whole } from '../../shapes';
import { cartAlerts } from '../../views/cartAlerts';
import { hashOfGift, separatedItems } from '../../views/cartElement';
import { ownCartView, stepView } from '../../views/cartStep';

/**
 * Limits the parameter to the known steps and 'summation', in the form `:step{a|b|summation}`, so
 * that other words don't match the route.
 */
const STEP = `:step{${[...STEPS, 'summation'].join('|')}}`;
const NO_OFFER = { message: 'tkz.cart.info.offer_not_found', error_code: 'offer_not_found' };

/** The lines of the cart, the retailer's and the sellers', and the cart as each step reads it. */
export function carts({ get, post, put, delete: remove }: Routes): void {
  get('mp/carts/step/:step', (call) => {
    const basket = basketOf(call);
    // Checked first, so that a refused step leaves a bound cart bound.
    const refusal = refusalOfStep(basket, stepOf(call));
    if (refusal) fail(409, refusal);
    // Looking at the list doesn't end the binding; any other step does.
    if (!basket.cart.is_bound || stepOf(call) === 'list') return stepView(basket);
    // The shop's own checkout takes the cart back from InPost Pay.
    delete basket.cart.is_bound;
    // The text has Polish letters such as "ń", which a header value can't carry, hence base64.
    const message = Buffer.from('Kończysz zakupy w sklepie, więc odłączyliśmy koszyk od InPost Pay').toString('base64');
    return Response.json(stepView(basket), { headers: { 'x-inpost-desync-message': message } });
  });
  get('carts', (call) => ownCartView(basketOf(call)));
  for (const step of [...STEPS, 'summation']) get(`carts/${step}`, (call) => ownCartView(basketOf(call)));
  get('carts/items', (call) => ownCartView(basketOf(call))._embedded.items);
  get('carts/alerts', (call) => cartAlerts(basketOf(call), 'list'));
  get(`carts/alerts/${STEP}`, (call) => cartAlerts(basketOf(call), stepOf(call)));
  for (const path of ['mp/carts/mini-carts/stats', 'carts/mini-carts', 'carts/cross-device-mini-carts']) {
    get(path, (call) => miniCart(basketOf(call)));
  }

  put('carts/items', (call) => {
    const body = call.body({
      offer_id: number,
      quantity: whole(1),
      transport_type: optional(text),
      payment_type: optional(number),
      pos_id: optional(number),
      gift_card_custom_price: optional(whole(100)),
      gift_card_message: optional(text),
    });
    const offer = call.world.offers[body.offer_id];
    // An unknown offer and one of another seller get the same answer, since the optional chain
    // yields undefined for the first.
    if (offer?.seller !== RETAILER) fail(400, NO_OFFER);
    // The trait counts if it is present at all, whatever its value. Amount and message are passed
    // on for gift cards only; sent with another product, they are ignored.
    const isGiftCard = call.world.products[offer.product_id].traits?.gift_card !== undefined;
    const line = addLine(basketOf(call), offer, {
      quantity: body.quantity,
      store: body.pos_id,
      transport_type: body.transport_type,
      payment_type: body.payment_type,
      ...(isGiftCard && { amount: body.gift_card_custom_price, message: body.gift_card_message }),
    });
    const separated = separatedItems(call.world, line);
    // The answer has two shapes: an object with `hashes` if the line has items shown separately,
    // otherwise a bare list with the key.
    return separated.length > 0 ? { hashes: [line.key], separated_items: separated } : [line.key];
  });
  post('mp/carts/carts/:seller/items', (call) => {
    const { item_id: id, quantity } = call.body({ item_id: number, quantity: whole(1) });
    const offers = catalogueOf(call.world).offersOf(id);
    // The body names a product, and the seller in the path decides which of its offers is meant.
    // The retailer is left out even if the path names it, as its goods are added through
    // `carts/items`.
    const offer = offers.find(({ seller }) => seller === call.params.seller && seller !== RETAILER);
    return [addLine(basketOf(call), offer ?? fail(400, NO_OFFER), { quantity }).key];
  });

  // A quantity of 0 removes the line here. The route for sellers starts at 1 and has a DELETE
  // beside it for that.
  post('carts/items/:key/quantity', (call) => changeLine(call, call.body({ quantity: whole(0) }).quantity));
  post('mp/carts/carts/:seller/items/:key/quantity', (call) =>
    changeLine(call, call.body({ quantity: whole(1) }).quantity),
  );
  remove('mp/carts/carts/:seller/items/:key', (call) => changeLine(call, 0));
  remove('carts', (call) => emptyCart(basketOf(call).cart));

  post('mp/carts/recalculate', (call) => recalculate(basketOf(call)));
  post('carts/recalculate', (call) => recalculate(basketOf(call)));
  post('carts/change', (call) => touch(basketOf(call)));

  post('carts/comments/orders', (call) => void (basketOf(call).cart.comment = call.body({ comment: text }).comment));
  remove('carts/comments/orders', (call) => void delete basketOf(call).cart.comment);

  /** Bulky and small things can go their own ways. */
  post('carts/validators/cart-split', (call) => {
    // Electronic goods take no part in a split. The negation makes a missing trait equal to false,
    // so three small products give a set of one value and a 409, while a small and a bulky one
    // give two.
    const goods = linesOf(basketOf(call), RETAILER).filter(({ product }) => !product.traits?.electronic);
    if (new Set(goods.map(({ product }) => !product.traits?.bulky)).size < 2) fail(409, "The cart can't be split");
  });
  put('carts/split-approve/status', (call) => void (basketOf(call).cart.is_split = true));
  remove('carts/split-approve/status', (call) => void delete basketOf(call).cart.is_split);
}

/**
 * 'summation' is another name for 'summary'. Returning the found element of STEPS, not the
 * parameter, gives the result its narrower type.
 */
function stepOf({ params: { step } }: Call): Step {
  if (step === 'summation') return 'summary';
  return STEPS.find((known) => known === step) ?? fail(404, `There is no step "${step}"`);
}

/** A line is only reached through the cart of its seller. */
function changeLine(call: Call, quantity: number): void {
  const basket = basketOf(call);
  // Tried before the line lookup, because a gift's hash is not the key of a line. It applies to 0
  // only: a gift can be given back, but its quantity can't be set here.
  if (quantity === 0 && removeGift(basket, call.params.key)) return;
  const line = lineByKey(basket, call.params.key);
  // Without a seller in the path the line must be the retailer's, so a line of seller 1003 can't
  // be changed through `carts/items`.
  if (line.seller !== (call.params.seller ?? RETAILER)) fail(400, 'tkz.cart.info.item_not_found');
  setQuantity(basket, line, quantity);
}

/** A gift can be given back by its own hash, as a line is. */
function removeGift(basket: Basket, key: string): boolean {
  for (const { line, gifts } of basket.lines) {
    const gift = gifts.find((it) => hashOfGift(line, it) === key);
    if (!gift) continue;
    // An empty list is stored instead of deleting the entry: it records that the customer gave the
    // gift up, just as resigning from the gift choice passes an empty list.
    line.gifts![gift.promotion.action_id] = [];
    touch(basket);
    return true;
  }
  return false;
}

/**
 * Counts pieces, not lines: one line of 2 and one of 1 give 3.
 */
function miniCart(basket: Basket) {
  return {
    items_quantity: sum(basket.lines, ({ quantity }) => quantity),
    total: totalsOf(basket).total,
    items: basket.lines.map(({ product, quantity, price }) => ({ product_id: product.product_id, quantity, price })),
    services: [],
    cart_indexes: basket.sellers,
  };
}
