import { type CartShare, isAfter, type StepRefusal } from '../cartShares';
import { type Basket, RETAILER } from '../model/cart/basket';
import { calendarOf, type CalendarDay, chosenDayOf, hasLostDay } from '../model/delivery/calendar';
import { servicesInCart } from '../model/cart/cartServices';
import { dayLabel } from '../model/delivery/delivery';
import { htmlIn } from '../model/hostileText';
import { localTime } from '../model/time';
import {
  bringsService,
  deliveryOf,
  isDeliveredFree,
  isTooLargeForQXBox,
  offeredTransports,
  presetTransport,
  priceOfTransport,
  regularPriceOf,
  storesFor,
} from '../model/delivery/transports';
import type { Transport } from '../model/delivery/transportTable';
import { picturePath } from './description';
import { lockerRecord, pickupPointRecord, posForCart, posRecord, sellerPointRecord } from './point';

const DAY_COLOURS: Record<string, string> = { jutro: 'is-tomorrow', pojutrze: 'is-dayAfterTomorrow' };

export const transportShare: CartShare = {
  charges: (basket) =>
    basket.sellers.map((seller) => {
      const surcharge = seller === RETAILER ? (chosenDayOf(basket)?.surcharge ?? 0) : 0;
      return { seller, kind: 'transport', amount: (deliveryOf(basket, seller)?.price ?? 0) + surcharge };
    }),

  show(basket, view) {
    for (const cart of view.carts) cart.transport = sellerDelivery(basket, cart.cart_index);
    if (!view.legacy_cart) return;
    view.legacy_cart.is_delivery_calendar_selected_day_conflict = hasLostDay(basket);
    view.legacy_cart._embedded.excludes.block_purchase_with_unfulfilled_qx_box = isTooLargeForQXBox(basket);
    view.legacy_cart._embedded.display_free_transport = isDeliveredFree(basket);
    Object.assign(view.legacy_cart._embedded, ownDelivery(basket));
  },

  // A missing day holds nobody back: the later steps open the calendar themselves.
  check(basket, step) {
    if (!isAfter(step, 'calendar')) return undefined;
    const back = (error_code: string): StepRefusal => ({ error_code, to_step: 'transport' });
    for (const seller of basket.sellers) {
      const delivery = deliveryOf(basket, seller);
      if (!delivery) return back('cart_transport_required');
      if (delivery.transport.pickup && !delivery.point && !delivery.store) return back('cart_pickup_point_required');
      if (delivery.isQXBox && isTooLargeForQXBox(basket)) return back('cart_qx_box_unfulfilled');
    }
    return undefined;
  },

  linesChanged(basket) {
    for (const seller of Object.keys(basket.cart.transports)) {
      if (deliveryOf(basket, seller)) continue;
      delete basket.cart.transports[seller];
      if (seller === RETAILER) delete basket.cart.delivery_day;
    }
    presetTransport(basket);
  },
};

export function transportGroup(basket: Basket, transport: Transport) {
  return {
    id: transport.group,
    name: transport.name,
    sort_order: transport.group,
    default_group: transport.code === 'kurier',
    description: htmlIn(basket.world, toldOf(basket, transport).description),
    description_label: toldOf(basket, transport).details ?? null,
    transport: [transportMethod(basket, transport)],
  };
}

/** With the first day on which it could come. */
export function offeredTransportGroup(basket: Basket, transport: Transport) {
  const group = transportGroup(basket, transport);
  const first = calendarOf(basket, transport).find(({ isOpen }) => isOpen);
  const parameters: Record<string, string> = group.transport[0].front_parameters;
  if (first) parameters.delivery_additional_text ??= `Najwcześniej ${dayLabel(first.noon, basket.viewer.now)}`;
  return group;
}

export function sellerTransport(basket: Basket, seller: string, transport: Transport) {
  const { method: id, name, type } = transport;
  const description = htmlIn(basket.world, transport.description);
  const price = priceOfTransport(basket, seller, transport);
  return { id, name, type, price, description, icon: iconPath(transport), front_parameters: {} };
}

export function calendarDayRecord(basket: Basket, day: CalendarDay, chosen: ReturnType<typeof chosenDayOf>) {
  const money = (amount: number) => ({ amount, currency: 'PLN' });
  const label = dayLabel(day.noon, basket.viewer.now);
  const weekend = day.isCombined ? ['Paczka w weekend', 'is-weekend'] : day.isSaturday && ['w sobotę', 'is-saturday'];
  const [postscript = '', colour = null] =
    (DAY_COLOURS[label] && !day.isCombined ? [label, DAY_COLOURS[label]] : weekend) || [];
  const isActive = chosen?.day.id === day.id;
  const groups = [...new Set(day.hours.map(({ group }) => group))].map((group, index) => ({
    id: index + 1,
    label: group,
    description: index === 0 ? 'Kurier zadzwoni przed przyjazdem.' : '',
    service_day_time_interval: String(index),
    time_range: {
      elements: day.hours
        .filter((hours) => hours.group === group)
        .map(({ id, time, price }) => ({ id, label: group, time, price: money(price) })),
    },
  }));
  return {
    id: day.id,
    day: day.date,
    calendar_id: 1,
    is_combined_day: day.isCombined,
    disabled: !day.isOpen,
    active: isActive,
    postscript,
    day_color: colour,
    price: money(day.price),
    loyalty_program_crossed_price: day.price < day.regularPrice ? day.regularPrice : null,
    selected_time_range_id: (isActive && chosen.hours?.id) || null,
    time_range_grouped: { elements: groups },
  };
}

/** The services that a transport can't bring, and the group that would bring all. */
export function servicesConflict(basket: Basket, misfits: ReturnType<typeof servicesInCart>) {
  const all = servicesInCart(basket);
  const better = offeredTransports(basket, RETAILER).find((it) => all.every((row) => bringsService(it, row.service)));
  const parents = basket.lines
    .filter(({ line }) => misfits.some(({ parent }) => parent === line.key))
    .map(({ line, product }) => [
      line.key,
      { name: product.name, image_url: `${basket.viewer.origin}/media/${picturePath(product, 1)}` },
    ]);
  return {
    compatible_transport_method_id: better?.group ?? null,
    incompatible_cart_item_collection: {
      incompatible_cart_items: {
        service: { elements: [] },
        service_v2: { elements: misfits.map(({ name, parent }) => ({ name, parent_hash: parent })) },
      },
      parent_cart_items: { elements: Object.fromEntries(parents) },
    },
  };
}

function toldOf(basket: Basket, transport: Transport): Pick<Transport, 'description' | 'details'> {
  return (isTooLargeForQXBox(basket) && transport.forBulky) || transport;
}

function transportMethod(basket: Basket, transport: Transport) {
  const regular = regularPriceOf(basket, RETAILER, transport);
  const amount = priceOfTransport(basket, RETAILER, transport);
  const parameters = transport.parameters ?? {};
  return {
    id: transport.method,
    code: transport.code,
    type: { code: transport.type },
    name: transport.name,
    display_name: transport.name,
    description: htmlIn(basket.world, toldOf(basket, transport).description),
    amount,
    icon: iconPath(transport),
    discount: {
      available_loyalty_price: (transport.plusPrice ?? Infinity) < regular ? transport.plusPrice : null,
      loyalty_program_crossed_price: amount < regular ? regular : null,
      loyalty_program_discount: amount < regular ? regular - amount : null,
    },
    postcode_required: Boolean(parameters.postcode_required),
    show_transport_address: transport.type === 'kurier',
    front_parameters: { ...parameters, ...(transport.calendar && { calendar_required: 'true' }) },
  };
}

function ownDelivery(basket: Basket) {
  const delivery = deliveryOf(basket, RETAILER);
  if (!delivery) return {};
  const { transport, point, store, isQXBox } = delivery;
  const chosen = chosenDayOf(basket);
  const sender = transport.parameters?.show_realize_pos && storesFor(basket)[0];
  return {
    transport: transportMethod(basket, transport),
    transportGroup: transportGroup(basket, transport),
    deliveryPos: store ? posForCart(basket, store, isQXBox) : null,
    deliveryInpost: point?.kind === 'inpost' ? lockerRecord(point) : null,
    deliveryPickupPoint: point && point.kind !== 'inpost' ? pickupPointRecord(point) : null,
    realizePos: sender ? posRecord(sender, false, basket.viewer.origin) : null,
    shipmentDate: transport.isSameDay ? localTime(basket.viewer.now).slice(0, 10) : (chosen?.day.date ?? null),
    selectedTimeRange: chosen?.hours?.time ?? null,
  };
}

function sellerDelivery(basket: Basket, seller: string) {
  const delivery = deliveryOf(basket, seller);
  if (!delivery) return null;
  const point = delivery.point ? sellerPointRecord(delivery.point) : null;
  return { ...sellerTransport(basket, seller, delivery.transport), point };
}

function iconPath({ pickup, code, isSameDay }: Transport): string {
  const name = isSameDay ? 'express' : (pickup ?? (code === 'ekod' ? 'email' : 'courier'));
  return `transports/${name}.svg`;
}
