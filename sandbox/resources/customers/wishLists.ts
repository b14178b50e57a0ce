/*
 * Handles two kinds of wish list with the same item functions: the one tied to the session, open
 * to guests, and the named ones stored on a customer's record. Handlers change the list object in
 * place, so nothing has to be written back. Routes for the session's list answer with its new
 * state, while most changes to named lists answer with nothing.
 */
import { fail, found } from '../../http';
import type { Call, Routes } from '../../http';
import { newPlatformList, platformList, productsOf, putOnList, takeOffList } from '../../model/customers/wishLists';
import { signToken } from '../../sessions';
import { number, text } from '../../shapes';
import type { WishList } from '../../world';

/** The wish lists on the platform itself: the session's one, and a customer's named ones. */
export function wishLists({ get, post, put, delete: remove }: Routes): void {
  // Wraps an action on the session's list. The answer is put together after the action, so it
  // shows the changed list; reading is the same path with an action that does nothing.
  const change = (act: (list: WishList, call: Call) => void) => (call: Call) => {
    const list = platformList(call.world, call.session);
    act(list, call);
    return { id: list.id, products: productsOf(list), quantity: list.items.length };
  };
  get(
    'wish-list',
    change(() => undefined),
  );
  post(
    'wish-list/item',
    change((list, call) => add(list, call, call.body({ product_id: number }).product_id)),
  );
  remove(
    'wish-list/item/:product{\\d+}',
    change((list, { params }) => takeOffList(list, Number(params.product))),
  );
  remove(
    'wish-list',
    change((list) => (list.items = [])),
  );
  get('wish-list/token', ({ world, session }) => ({ token: signToken(world, session, 'legacy-wish-list') }));

  // The items are left out of the overview; they have a route of their own.
  get('wish-lists', ({ owner }) => owner.wish_lists.map(({ items: _, ...list }) => list));
  post('wish-lists', (call) => {
    const list = newPlatformList(call.world, call.body({ name: text }).name);
    call.owner.wish_lists.push(list);
    return { id: list.id };
  });
  get('wish-lists/:id{\\d+}/items', (call) => {
    const offset = Number(call.query('offset')) || 0;
    // A missing or zero limit becomes Infinity, which returns all the rest. Offset 20 with limit
    // 10 gives the products at positions 20 to 29.
    return productsOf(named(call)).slice(offset, offset + (Number(call.query('limit')) || Infinity));
  });
  put('wish-lists/:id{\\d+}/items/:product{\\d+}', (call) => add(named(call), call, Number(call.params.product)));
  remove('wish-lists/:id{\\d+}/items/:product{\\d+}', (call) => takeOffList(named(call), Number(call.params.product)));
  // The void discards the value of the assignment, so the route does not answer with the empty
  // array.
  remove('wish-lists/:id{\\d+}/items', (call) => void (named(call).items = []));
}

function add(list: WishList, { world, viewer }: Call, productId: number): void {
  // The product is looked up before the list is touched, so an unknown id adds nothing.
  putOnList(list, found(world.products, productId).product_id, viewer.now);
}

/**
 * Searches only the owner's own lists, so the id of another customer's list is answered like one
 * that does not exist.
 */
function named({ owner, params }: Call): WishList {
  return owner.wish_lists.find(({ id }) => id === Number(params.id)) ?? fail(404, 'There is no such list');
}
