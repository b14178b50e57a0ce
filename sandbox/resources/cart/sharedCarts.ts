/*
 * Brings lines and services into the caller's cart from another cart or from a list in the
 * request. Each source is first turned into wishes, an offer with its quantity and perhaps the
 * line it came from, which addShared then tries one by one and sums up in a status. Services
 * follow their products, because they hang on a line's key, and that key differs from cart to
 * cart. The cart in use is an id on the session and the remembered one an id on the owner, so
 * restoring or forgetting a cart only moves one of these ids.
 */
import { fail, found } from '../../http';
import type { Call, Routes } from '../../http';
import { addCart, type Basket, basketOf, linesOf, priceCart, RETAILER } from '../../model/cart/basket';
import { addLine, touch, type Wish } from '../../model/cart/cart';
import { refusalOfAdding } from '../../model/cart/cartRefusals';
import { addServices, dropServices } from '../../model/cart/cartServices';
import { catalogueOf } from '../../model/catalogue/catalogue';
import { SERVICES } from '../../model/services/services';
import { hex } from '../../rng';
import { list, Malformed, mapOf, number, object, oneOf, optional, text } from '../../shapes';
import type { Cart, CartService, Offer } from '../../world';

/** With the line that it has in the cart that it comes from. */
type Wanted = { offer: Offer | undefined; from?: { key: string; services: CartService[] } } & Wish;

/** What comes into a cart from outside it: from a link, or from the customer's last visit. */
export function sharedCarts({ get, post, put, delete: remove }: Routes): void {
  /** The link shows the cart as it is now, whatever its owner does later. */
  get('carts/sharing', (call) => {
    // The id of this new cart is the hash in the link, by which the PUT below finds it in
    // world.carts.
    const copy = Object.assign(addCart(call.world), { is_shared: true });
    const { lines, services } = basketOf(call).cart;
    // Without the clone both carts would share their line objects, and a later change of a
    // quantity would show through the link. Only lines and services go along, not transports or
    // addresses.
    Object.assign(copy, structuredClone({ lines, services }));
    return { url: `/carts/sharing/${copy.id}` };
  });
  put('carts/sharing/:hash', (call) => {
    const shared = found(call.world.carts, call.params.hash);
    // The id of a cart that was not made for sharing yields an empty list, which addShared answers
    // with SHARE_FAIL.
    return addShared(basketOf(call), shared.is_shared ? wantedOf(call, shared) : []);
  });
  put('carts/add-items-by-url-share', (call) => {
    const body = call.body({ product_id: optional(text), product_id_and_services: optional(text) });
    // The plain form "12,15" gives the pairs ['12'] and ['15'] without quantities; the JSON form
    // gives pairs such as ['12', '2'].
    const { pairs, services } = body.product_id_and_services
      ? wishesIn(body.product_id_and_services)
      : { pairs: (body.product_id ?? '').split(',').map((id) => [id]), services: [] };
    // A quantity that is missing, zero, negative or no number becomes 1, and "2.7" becomes 2.
    const wanted = pairs.map(([id, quantity]) => ({
      offer: catalogueOf(call.world).mainOffer(Number(id)),
      quantity: Math.max(Math.floor(Number(quantity)) || 1, 1),
    }));
    // Products go first, because a service is only taken when the line of its product is in the
    // cart. For the same reason the basket is fetched again for the services.
    const answer = addShared(basketOf(call), wanted);
    if (services.length === 0) return answer;
    const added = addSharedServices(basketOf(call), services);
    // An empty list of products makes addShared answer SHARE_FAIL, so a request with services
    // alone has to be let through by its length.
    if (added === services.length && (wanted.length === 0 || answer.status === 'SHARE_SUCCESS')) {
      return { status: 'SHARE_SERVICES_SUCCESS', message: 'Dodaliśmy usługi do koszyka.' };
    }
    const isNothing = added === 0 && answer.status === 'SHARE_FAIL';
    return { status: isNothing ? 'SHARE_FAIL' : 'SHARE_PARTIAL_SUCCESS', message: 'Część usług jest niedostępna.' };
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
    // Restoring needs an empty current cart. If something is in it already, this strategy falls
    // through to the next branch and adds the missing items instead.
    if (remembered && strategy === 'current_empty_restore_remembered_cart' && basket.lines.length === 0) {
      // With its transport, payment and addresses, so that the customer goes on where they were.
      call.session.cart = remembered.id;
      // Returns before the last step, so that the owner's remembered id keeps pointing to the cart
      // that the session now uses.
      return;
    }
    if (remembered && strategy !== 'save_current_cart') {
      // An offer in both carts keeps its current quantity: 2 here and 3 remembered stay 2. An
      // offer that no longer exists matches no line and is passed over later by addShared.
      const isMissing = ({ offer }: Wanted) => !basket.lines.some((line) => line.offer === offer);
      addShared(basket, wantedOf(call, remembered).filter(isMissing));
    }
    // From here on the current cart is the remembered one. As rememberedCart leaves out the
    // session's own cart, this session is not offered it again.
    call.owner.remembered_cart = basket.cart.id;
  });
  // Deletes no cart: the owner's id moves to the current cart, and the former one is just no
  // longer pointed to.
  remove('remembered-carts', (call) => void (call.owner.remembered_cart = basketOf(call).cart.id));
}

/** The one of another visit, if anything is in it. */
function rememberedCart({ world, owner, session, viewer }: Call): Cart | undefined {
  // A waiting laptop voucher is turned into a cart at the first look, even by the "exists"
  // request, and takes the place of a cart remembered before. The voucher is deleted so that the
  // next look doesn't make a second cart.
  if (owner.voucher_laptop) {
    const left = Object.assign(addCart(world), { has_teacher_voucher: true });
    addLine(priceCart(world, left, viewer), world.offers[owner.voucher_laptop], { quantity: 1 });
    owner.remembered_cart = left.id;
    delete owner.voucher_laptop;
  }
  const cart = world.carts[owner.remembered_cart ?? ''];
  return cart?.lines.length && cart.id !== session.cart ? cart : undefined;
}

function wantedOf({ world }: Call, { lines, services = [] }: Cart): Wanted[] {
  // A service belongs to the line whose key its parent begins with; parents that carry more after
  // the key are found too. The old key goes along, since addShared has to replace it.
  return lines.map(({ key, offer, quantity, amount, store }) => ({
    offer: world.offers[offer],
    from: { key, services: services.filter(({ parent }) => parent?.startsWith(key)) },
    quantity,
    amount,
    store,
  }));
}

/** Each item names itself as "product,quantity", each service its product. */
function wishesIn(json: string) {
  let value: unknown;
  try {
    value = JSON.parse(json);
  } catch {
    throw new Malformed('product_id_and_services is no JSON');
  }
  const { items = {}, servicesV2: services = [] } = object({
    items: optional(mapOf(object({ parent: text }))),
    servicesV2: optional(list(object({ id: number, parent: number }))),
  })(value, 'product_id_and_services');
  if (Object.keys(items).length + services.length === 0) fail(400, 'product_id_and_services names no item');
  return { pairs: Object.values(items).map(({ parent }) => parent.split(',')), services };
}

/** How many of them found their product in the cart, and fit it. */
function addSharedServices(basket: Basket, services: { id: number; parent: number }[]): number {
  // A service whose product has no line of the retailer in the cart, or which doesn't fit that
  // product, becomes an empty list and falls out. The caller compares the count returned with the
  // count asked for to see whether one was left out.
  const wanted = services.flatMap(({ id, parent }) => {
    const line = linesOf(basket, RETAILER).find(({ product }) => product.product_id === parent);
    const fits = line && SERVICES.some((service) => service.id === id && service.fits(line.product));
    return fits ? { id, parent: line.line.key } : [];
  });
  addServices(basket, wanted);
  touch(basket);
  return wanted.length;
}

/** Takes what the cart can take, and says how much that was. */
function addShared(basket: Basket, wanted: Wanted[]) {
  const { world, cart, viewer } = basket;
  let added = 0;
  for (const { offer, from, ...wish } of wanted) {
    // The cart is priced anew for each wish, since the lines added just before count towards what
    // is refused now.
    if (!offer || refusalOfAdding(priceCart(world, cart, viewer), offer, wish)) continue;
    // Has to be asked before addLine, after which the offer is in the cart in any case.
    const isNew = !cart.lines.some((line) => line.offer === offer.id);
    const { key } = addLine(basket, offer, wish);
    added += 1;
    // A line that was there already keeps what was chosen for it.
    if (!from || !isNew) continue;
    // The copies get hashes of their own, and parents that point to the new line: with key "a1"
    // becoming "b2", the parent "a1x" turns into "b2x". A parent of null stays null.
    const moved = from.services.map(({ id, parent }) => ({
      hash: hex(world.rng, 32),
      id,
      parent: parent && parent.replace(from.key, key),
    }));
    cart.services = [...(cart.services ?? []), ...moved];
  }
  // Works on a basket priced after the last line and service went in, not on the one handed over,
  // which is older than both.
  dropServices(priceCart(world, cart, viewer));
  // This test comes first so that an empty list of wishes fails too, rather than counting as a
  // full success. Of three wishes, two taken give the partial status below.
  if (added === 0) return { status: 'SHARE_FAIL', message: 'Nie udało się dodać tych produktów do koszyka.' };
  if (added < wanted.length) return { status: 'SHARE_PARTIAL_SUCCESS', message: 'Część produktów jest niedostępna.' };
  return { status: 'SHARE_SUCCESS', message: 'Dodaliśmy produkty do koszyka.' };
}
