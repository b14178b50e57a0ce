import { drawTransport } from '../../draw/transports';
import { fail, type Routes } from '../../http';
import { type Basket, basketOf, RETAILER } from '../../model/cart/basket';
import {
  calendarOf,
  chooseDay,
  chosenDayOf,
  COURIER_HOURS,
  paymentExcludesCalendar,
  withoutPayment,
} from '../../model/delivery/calendar';
import { touch } from '../../model/cart/cart';
import { dropServices, servicesInCart } from '../../model/cart/cartServices';
import {
  bringsService,
  choosePoint,
  chooseTransport,
  deliveryOf,
  offeredTransports,
  reaches,
  setPostcode,
} from '../../model/delivery/transports';
import { transportByCode, TRANSPORTS } from '../../model/delivery/transportTable';
import { number, optional, text } from '../../shapes';
import { ownCartView } from '../../views/cartStep';
import {
  calendarDayRecord,
  offeredTransportGroup,
  sellerTransport,
  servicesConflict,
  transportGroup,
} from '../../views/transport';
import { svg } from '../shop/pictures';

/** The transports of the retailer's cart and of the sellers', the postcode, and the delivery calendar. */
export function transports({ get, post, put, delete: remove }: Routes): void {
  // A QXBox's photo has an address of its own; icons are paths, which the app asks of the media cache.
  for (const store of ['/media', '/media/cache/filemanager_original']) {
    get(`${store}/transports/:file`, ({ params }) =>
      svg(drawTransport(params.file.replace('.svg', '')) ?? fail(404, 'There is no such picture')),
    );
  }

  get('carts/transport-groups', (call) => {
    const basket = basketOf(call);
    return offeredTransports(basket, RETAILER).map((transport) => offeredTransportGroup(basket, transport));
  });
  get('carts/transport-groups/statuses', (call) => {
    const basket = basketOf(call);
    return transportGroup(basket, deliveryOf(basket, RETAILER)?.transport ?? fail(404, 'The cart has no transport'));
  });
  post('carts/transport-groups/statuses', (call) => {
    const basket = basketOf(call);
    const { transport_method: id } = call.body({ transport_method: number });
    const transport = offeredTransports(basket, RETAILER).find(({ group }) => group === id) ?? notOffered(id);
    chooseTransport(basket, RETAILER, transport);
    touch(basket);
    return transportGroup(basket, transport);
  });
  post('carts/transports/validate', (call) => {
    const delivery = deliveryOf(basketOf(call), RETAILER);
    if (delivery?.transport.pickup === 'store' && !delivery.store) {
      fail(409, { error_code: 'POS_NOT_AVAILABLE', message: 'Wybierz sklep, w którym odbierzesz zamówienie.' });
    }
  });

  get('mp/carts/transports', (call) => {
    const basket = basketOf(call);
    return basket.sellers
      .filter((seller) => seller !== RETAILER)
      .map((seller) => ({
        cart_index: seller,
        transports: offeredTransports(basket, seller).map((transport) => sellerTransport(basket, seller, transport)),
      }));
  });
  put('mp/carts/transport', (call) => {
    const basket = basketOf(call);
    const wish = call.body({ transport_id: number, cart_index: text, point_id: optional(text) });
    const seller = wish.cart_index;
    const offered = seller === RETAILER ? [] : offeredTransports(basket, seller);
    const transport = offered.find(({ method }) => method === wish.transport_id) ?? notOffered(wish.transport_id);
    // Tried on a copy, so that a refused point leaves the cart as it was.
    const trial = { ...basket, cart: structuredClone(basket.cart) };
    trial.cart.transports[seller] = { code: transport.code };
    if (wish.point_id) choosePoint(trial, seller, wish.point_id);
    basket.cart.transports = trial.cart.transports;
    touch(basket);
  });

  post('carts/postcodes', (call) => {
    const basket = basketOf(call);
    const { postcode, transport_method: id } = call.body({ postcode: text, transport_method: optional(number) });
    const hadTransport = Boolean(deliveryOf(basket, RETAILER));
    setPostcode(
      basket,
      postcode,
      TRANSPORTS.find(({ group }) => group === id),
    );
    // Who insists on a postcode that their transport doesn't reach gets the courier.
    const courier = offeredTransports(basket, RETAILER).find(({ code }) => code === 'kurier');
    if (hadTransport && courier && !deliveryOf(basket, RETAILER)) chooseTransport(basket, RETAILER, courier);
    touch(basket);
  });
  post('carts/delivery-today/postcodes/availabilities', (call) => {
    const { postcode } = call.body({ postcode: text });
    if (!reaches(transportByCode('delivery_today')!, postcode)) {
      fail(400, { error_code: 'TRANSPORT_NOT_AVAILABLE_FOR_POSTCODE' });
    }
  });

  get('carts/simulator/:group{\\d+}', (call) => {
    const basket = basketOf(call);
    const transport = TRANSPORTS.find(({ group }) => group === Number(call.params.group)) ?? fail(404, 'No such group');
    const misfits = servicesInCart(basket).filter((row) => !bringsService(transport, row.service));
    if (misfits.length > 0) fail(409, servicesConflict(basket, misfits));
  });
  remove('carts/services/remove-incompatible', (call) => {
    const basket = basketOf(call);
    const transport = deliveryOf(basket, RETAILER)?.transport ?? fail(409, 'The cart has no transport');
    dropServices(basket, (row) => !bringsService(transport, row.service));
    touch(basket);
  });

  get('carts/delivery-times', () => COURIER_HOURS.map(({ id, time }) => ({ id, time })));
  get('carts/calendars/availability', (call) => {
    const basket = basketOf(call);
    if (calendarOf(basket).length === 0 || paymentExcludesCalendar(basket)) fail(409, 'The cart has no calendar');
  });
  get('delivery-calendars/carts/days', (call) => {
    const basket = basketOf(call);
    return paymentExcludesCalendar(basket) ? [] : days(basket);
  });
  get('delivery-calendars/carts/days/days-without-payment', (call) => days(withoutPayment(basketOf(call))));
  post('delivery-calendars/carts/init', (call) => {
    const basket = basketOf(call);
    if (!deliveryOf(basket, RETAILER)) fail(409, 'Broken flow: Najpierw wybierz sposób dostawy.');
    return { days: days(basket), cart: ownCartView(basket) };
  });
  post('delivery-calendars/carts/days', (call) => {
    const basket = basketOf(call);
    const wish = call.body({ day_id: number, time_range_id: optional(number) });
    chooseDay(basket, wish.day_id, wish.time_range_id);
    touch(basket);
  });
}

function days(basket: Basket) {
  const chosen = chosenDayOf(basket);
  return calendarOf(basket).map((day) => calendarDayRecord(basket, day, chosen));
}

function notOffered(id: number): never {
  fail(409, { error_code: 'TRANSPORT_NOT_AVAILABLE', message: `The cart isn't offered transport ${id}` });
}
