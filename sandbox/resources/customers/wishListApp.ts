/*
 * Serves a session's single wish list to the app, which identifies callers by its own token, a
 * gateway JWT or both. Each route passes through one wrapper that finds the owner, merges earlier
 * lists into theirs, runs the handler and adds fresh tokens to the answer. Changes pass through a
 * second wrapper that also publishes the resulting list to the owner's topic.
 */
import { fail, found, json } from '../../http';
import type { Call, Routes } from '../../http';
import {
  addAppItems,
  appList,
  platformList,
  productsOf,
  setAppItems,
  wishListTopic,
} from '../../model/customers/wishLists';
import { bearer, openSession, sessionOf, signToken } from '../../sessions';
import { number, oneOf, optional } from '../../shapes';
import type { Session, World } from '../../world';

const APP = '/_app/wishlist/api';
const LIST = 'wish-lists/product/:id{\\d+}';

type Handler = (call: Call, owner: Session) => unknown;

/** The wish-list app behind the gateway. Its second version only accepts a change; the hub tells of all. */
export function wishListApp({ get, post, delete: remove }: Routes): void {
  get(
    `${APP}/wish-lists`,
    answer(({ world }, owner) => ({
      wishLists: appList(world, owner) ? [{ type: 'product', list: [recordOf(world, owner)] }] : [],
    })),
  );
  get(
    `${APP}/${LIST}`,
    answer(({ world, params }, owner) => itemsOf(world, owner, params.id) && recordOf(world, owner)),
  );
  remove(`${APP}/${LIST}`, change(clear));
  post(`${APP}/wish-list-items`, change(addItem));
  remove(`${APP}/${LIST}/items/:product`, change(removeItem));
  post(`${APP}/v2/wish-list-items`, change(addItem, { isOnlyAccepted: true }));
  remove(`${APP}/v2/${LIST}/items/:product`, change(removeItem, { isOnlyAccepted: true }));
}

function addItem(call: Call, owner: Session): void {
  const { itemId, wishListId } = call.body({ itemId: number, type: oneOf('product'), wishListId: optional(number) });
  // The items are not needed; the call only refuses a list id that is not the owner's. Without an
  // id, the product goes to the owner's list.
  if (wishListId !== undefined) itemsOf(call.world, owner, wishListId);
  addAppItems(call.world, owner, [found(call.world.products, itemId).product_id]);
}

function removeItem({ world, params }: Call, owner: Session): void {
  const others = itemsOf(world, owner, params.id).filter((item) => item !== Number(params.product));
  setAppItems(world, owner, others);
}

function clear({ world, params }: Call, owner: Session): void {
  itemsOf(world, owner, params.id);
  setAppItems(world, owner, []);
}

/**
 * The handler runs first, so the record shows the list after the change, and a handler that fails
 * publishes nothing. Subscribers get the full record even where the caller gets an empty object.
 */
function change(act: Handler, { isOnlyAccepted = false } = {}) {
  return answer((call, owner) => {
    act(call, owner);
    const record = recordOf(call.world, owner);
    call.sandbox.updates.publish(wishListTopic(owner), record);
    return isOnlyAccepted ? {} : record;
  });
}

/** Every answer renews the app's token and says where the hub tells of changes. */
function answer(handle: Handler) {
  return (call: Call) => {
    const { world } = call;
    // Found before the handler runs, so the handler already sees the items taken over from a guest
    // or a platform list.
    const owner = ownerOf(call);
    return json(handle(call, owner), 200, {
      'X-Token': signToken(world, owner, 'wish-list'),
      'X-Mercure-Token': signToken(world, owner, 'mercure'),
      'X-Mercure-Topic': wishListTopic(owner),
    });
  };
}

/** A customer takes over the list of the guest who they were, and anybody the platform's list that they name. */
function ownerOf(call: Call): Session {
  const { world } = call;
  const known = sessionOf(world, call.header('x-app-token')?.replace(/^Bearer /, ''), 'wish-list');
  const jwt = bearer(call.request);
  // No JWT means no customer, but a JWT that cannot be resolved ends in 401 instead of quietly
  // continuing as a guest.
  const customer = jwt ? (sessionOf(world, jwt, 'gateway') ?? fail(401, 'The JWT is no longer valid')) : null;
  const owner = customer ?? known ?? openSession(world, null);
  // Only a guest's list moves. If the app token already belongs to a customer, their list stays as
  // it is.
  if (customer && known?.customer === null) {
    addAppItems(world, owner, appList(world, known)?.items ?? []);
    // The guest's list is emptied once its items are copied, so a repeated request with the same
    // app token brings nothing back that the customer has since removed.
    setAppItems(world, known, []);
  }
  const former = sessionOf(world, call.header('x-legacy-token') ?? undefined, 'legacy-wish-list');
  // These products are copied, not moved: nothing here empties the platform's list.
  if (former) addAppItems(world, owner, productsOf(platformList(world, former)));
  return owner;
}

function itemsOf(world: World, owner: Session, listId: string | number): number[] {
  const list = appList(world, owner);
  // The id may come from the path as text, hence the conversion. An owner without a list gets 404
  // for every id.
  return list?.id === Number(listId) ? list.items : fail(404, 'There is no such list');
}

/** An empty array stands for no list. */
function recordOf(world: World, owner: Session) {
  const list = appList(world, owner);
  if (!list) return [];
  // Ids go out as text although they are stored as numbers: list 7 with items 12 and 30 becomes id
  // "7", items "12" and "30", itemsCount 2.
  const items = list.items.map(String);
  return { id: String(list.id), name: '', items, itemsCount: items.length, type: 'product', default: true };
}
