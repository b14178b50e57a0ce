import type { AppWishList, Moment, Session, WishList, World } from '../../world';

/** The list that the platform keeps for a session. What a guest has gathered joins the customer's at the login. */
export function platformList(world: World, session: Session): WishList {
  if (session.customer === null) return (session.wish_list ??= newPlatformList(world, 'Schowek', true));
  const lists = world.customers[session.customer].wish_lists;
  const list = lists.find((each) => each.default)!;
  for (const { product_id, added } of session.wish_list?.items ?? []) putOnList(list, product_id, added);
  delete session.wish_list;
  return list;
}

export function newPlatformList(world: World, name: string, isDefault = false): WishList {
  return { id: (world.lastId += 1), name, default: isDefault, items: [] };
}

export function productsOf({ items }: WishList): number[] {
  return items.map(({ product_id }) => product_id);
}

export function putOnList(list: WishList, product_id: number, added: Moment): void {
  if (!productsOf(list).includes(product_id)) list.items.push({ product_id, quantity: 1, added });
}

export function takeOffList(list: WishList, productId: number): void {
  list.items = list.items.filter(({ product_id }) => product_id !== productId);
}

/** Whose list it is in the wish-list app, and the hub's topic for its changes. */
export function wishListTopic({ id, customer }: Session): string {
  return customer === null ? `wish-lists/guests/${id}` : customerTopic(customer);
}

export function customerTopic(customerId: number): string {
  return `wish-lists/customers/${customerId}`;
}

export function appList(world: World, owner: Session): AppWishList | undefined {
  return world.appWishLists[wishListTopic(owner)];
}

/** A list comes with its first product and goes with its last. */
export function setAppItems(world: World, owner: Session, items: number[]): void {
  const key = wishListTopic(owner);
  if (items.length === 0) delete world.appWishLists[key];
  else world.appWishLists[key] = { id: appList(world, owner)?.id ?? (world.lastId += 1), items: [...new Set(items)] };
}

export function addAppItems(world: World, owner: Session, items: number[]): void {
  setAppItems(world, owner, [...(appList(world, owner)?.items ?? []), ...items]);
}
