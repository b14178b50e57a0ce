/*
 * Lists the services that go with the goods in the cart, and adds or removes them there. A service
 * is added as a pair of its id and the hash of its parent, and removed by a hash of its own.
 * Version v1 gets an empty list and can't add a single service. Each change is followed by a touch
 * of the basket.
 */
import { fail } from '../../http';
import type { Routes } from '../../http';
import { basketOf } from '../../model/cart/basket';
import { touch } from '../../model/cart/cart';
import { addServices, dropServices, servicesInCart } from '../../model/cart/cartServices';
import { list, number, object, optional, text } from '../../shapes';
import { servicesRecord } from '../../views/service';

const PAIR = { serviceId: number, parentHash: optional(text) };

/** Services and warranties in the cart. The shop's are all of the second generation; those of the first were offers. */
export function cartServices({ get, put, delete: remove }: Routes): void {
  get('carts/services', (call) => {
    if (call.version === 'v1') return { independents: [], products: {} };
    const { types } = call.filter({ types: optional(text) });
    const offers = basketOf(call).lines.map(({ offer }) => offer);
    // `types` is a comma-separated filter; without it no filter is passed. Version v2 gets just
    // the services of the record, later ones the whole record.
    const record = servicesRecord(call.world, offers, types?.split(','));
    return call.version === 'v2' ? record.services : record;
  });

  put('carts/services', (call) => {
    if (call.version === 'v1') fail(400, 'service_not_available');
    const { serviceId: id, parentHash: parent = null } = call.body(PAIR);
    const basket = basketOf(call);
    // The parent is part of the comparison, so the same service may hang on two different lines. A
    // missing parent counts as null, which makes a second standalone copy a duplicate.
    if (servicesInCart(basket).some((it) => it.id === id && it.parent === parent)) fail(400, 'duplicate_service');
    addServices(basket, [{ id, parent }]);
    touch(basket);
  });
  put('carts/services/multiple', (call) => {
    const pairs = call.bodyAs(list(object(PAIR)));
    const basket = basketOf(call);
    addServices(
      basket,
      pairs.map(({ serviceId: id, parentHash: parent = null }) => ({ id, parent })),
    );
    touch(basket);
  });
  put('carts/multiple-services', () => fail(400, 'service_not_available'));

  remove('carts/services/:hash{[\\da-f]{32}[\\d-]*}', (call) => {
    const basket = basketOf(call);
    const found = servicesInCart(basket).find(({ hash }) => hash === call.params.hash) ?? fail(404, 'No such service');
    // What comes with the product can't be removed alone. An entry without `service` passes this
    // check.
    if (found.service?.isAutomatic) fail(400, 'service_is_required');
    dropServices(basket, ({ hash }) => hash === found.hash);
    touch(basket);
  });
}
