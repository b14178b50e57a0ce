/*
 * Brings products into the current cart from three sources: a shared copy of a cart, a list in a
 * URL, and the cart remembered from another visit. Each source is first turned into the same list
 * of offers with quantities. One function then tries them one after another and reports whether
 * all, some or none went in. The remembered cart is only an id on the owner, which merging or
 * dismissing points at the current cart.
 */
import { fail, found } from '../http';
import type { Call, Routes } from '../http';
import { addCart, type Basket, basketOf, priceCart } from '../model/basket';
import { addLine, type Wish } from '../model/cart';
import { refusalOfAdding } from '../model/cartRefusals';
import { catalogueOf } from '../model/catalogue';
import { Malformed, mapOf, object, oneOf, optional, text } from '../shapes';
import type { Cart, Offer } from '../world';

type Wanted = { offer: Offer | undefined } & Wish;

/** What comes into a cart from outside it: from a link, or from the customer's last visit. */
export function sharedCarts({ get, post, put, delete: remove }: Routes): void {
  /** The link shows the cart as it is now, whatever its owner does later. */
  get('carts/sharing', (call) => {
    const copy = Object.assign(addCart(call.world), { is_shared: true });
    // The lines are cloned deeply; with a plain reference, a change to the owner's cart would show
    // in the copy as well.
    copy.lines = structuredClone(basketOf(call).cart.lines);
    return { url: `/carts/sharing/${copy.id}` };
  });
  put('carts/sharing/:hash', (call) => {
    const shared = found(call.world.carts, call.params.hash);
    // The hash may name any cart, so one not marked as shared counts as empty and ends in
    // SHARE_FAIL without showing what it holds.
    return addShared(basketOf(call), shared.is_shared ? wantedOf(call, shared) : []);
  });
  put('carts/add-items-by-url-share', (call) => {
    const body = call.body({ product_id: optional(text), product_id_and_services: optional(text) });
    // The form with services wins if both are sent. The plain form "5,8" becomes [["5"], ["8"]],
    // pairs without a quantity.
    const pairs = body.product_id_and_services
      ? parentsIn(body.product_id_and_services)
      : (body.product_id ?? '').split(',').map((id) => [id]);
    // A missing or unreadable quantity becomes 1, "2.7" becomes 2 and "-3" is raised to 1.
    const wanted = pairs.map(([id, quantity]) => ({
      offer: catalogueOf(call.world).mainOffer(Number(id)),
      quantity: Math.max(Math.floor(Number(quantity)) || 1, 1),
    }));
    return addShared(basketOf(call), wanted);
  });

  get('remembered-carts/exists', (call) => ({ exists: rememberedCart(call) !== undefined }));
  post('remembered-carts/merge-carts', (call) => {
    const { strategy } = call.body({
      strategy: oneOf(
        'current_empty_restore_remembered_cart',
        'add_missing_items_to_current_cart',
        'save_current_cart',
      ),
    });
    const basket = basketOf(call);
    const remembered = rememberedCart(call);
    // Both other strategies do the same: add the remembered lines whose offers are not in the cart
    // yet. The filter finishes before the first line is added, so it compares with the cart as it
    // was.
    if (remembered && strategy !== 'save_current_cart') {
      const isMissing = ({ offer }: Wanted) => !basket.lines.some((line) => line.offer === offer);
      addShared(basket, wantedOf(call, remembered).filter(isMissing));
    }
    // Happens with each strategy, so the older cart is not offered again once the customer has
    // decided.
    call.owner.remembered_cart = basket.cart.id;
  });
  // `void` keeps the assigned id out of the answer.
  remove('remembered-carts', (call) => void (call.owner.remembered_cart = basketOf(call).cart.id));
}

/** The one of another visit, if anything is in it. */
function rememberedCart({ world, owner, session }: Call): Cart | undefined {
  // An empty cart, or the one this session already uses, counts as nothing remembered.
  const cart = world.carts[owner.remembered_cart ?? ''];
  return cart?.lines.length && cart.id !== session.cart ? cart : undefined;
}

function wantedOf({ world }: Call, { lines }: Cart): Wanted[] {
  return lines.map(({ offer, quantity, amount, store }) => ({ offer: world.offers[offer], quantity, amount, store }));
}

/** Each item names itself as "product,quantity". */
function parentsIn(json: string): string[][] {
  let value: unknown;
  try {
    value = JSON.parse(json);
  } catch {
    throw new Malformed('product_id_and_services is no JSON');
  }
  const { items } = object({ items: mapOf(object({ parent: text })) })(value, 'product_id_and_services');
  if (Object.keys(items).length === 0) fail(400, 'product_id_and_services names no item');
  return Object.values(items).map(({ parent }) => parent.split(','));
}

/** Takes what the cart can take, and says how much that was. */
function addShared(basket: Basket, wanted: Wanted[]) {
  const { world, cart, viewer } = basket;
  let added = 0;
  for (const { offer, ...wish } of wanted) {
    // The cart is priced anew in each round, so a refusal takes account of what earlier rounds
    // have added. An offer that no longer exists is skipped in the same way.
    if (!offer || refusalOfAdding(priceCart(world, cart, viewer), offer, wish)) continue;
    addLine(basket, offer, wish);
    added += 1;
  }
  // Must come before the comparison below, since 0 is also less than the number wanted and would
  // pass for a partial success. An empty list ends here, too.
  if (added === 0) return { status: 'SHARE_FAIL', message: 'Nie udało się dodać tych produktów do koszyka.' };
  if (added < wanted.length) return { status: 'SHARE_PARTIAL_SUCCESS', message: 'Część produktów jest niedostępna.' };
  return { status: 'SHARE_SUCCESS', message: 'Dodaliśmy produkty do koszyka.' };
}
