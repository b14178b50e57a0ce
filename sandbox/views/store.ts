import { dayLabel, deliveryDay, isAfterCutOff } from '../model/delivery/delivery';
import { piecesAt } from '../model/catalogue/stock';
import type { Moment, Offer, Store, World } from '../world';

export function storeRecord({ id, name, address, phone, hours, latitude, longitude }: Store) {
  return {
    id,
    // The first part is the name.
    name: `${name.replace(', ', ' ')}, ${address.street} ${address.house}, ${address.postcode} ${address.city}`,
    city: address.city,
    postcode: address.postcode,
    street: address.street,
    house_number: address.house,
    phone,
    latitude,
    longitude,
    open_hours: hours.flatMap((span, day) => {
      const [from, to] = span?.split('-') ?? [];
      // The world's week begins on Monday, the platform's on Sunday.
      return from ? { week_day: (day + 1) % 7, open_hour_from: from, open_hour_to: to } : [];
    }),
  };
}

/** A store as a place to get some pieces of an offer from; without these it waits for them from the warehouse. */
export function storeWithOffer(world: World, store: Store, offer: Offer, wanted: number, now: Moment) {
  const pieces = piecesAt(world, offer, store.id);
  const isAvailable = pieces > 0 && pieces >= wanted;
  const { traits } = world.products[offer.product_id];
  // As the cart's calendar has it.
  const day = deliveryDay(now, Number(isAfterCutOff(now)));
  return {
    ...storeRecord(store),
    products_availability: isAvailable,
    // The only piece may be the one that people have tried.
    possible_exposition: pieces === 1,
    availability_type: isAvailable ? 'ozg' : null,
    szs_transport_status: isAvailable && !traits?.bulky,
    pos_delivery_day_label: !isAvailable && piecesAt(world, offer, 'central') >= wanted ? dayLabel(day, now) : null,
    availability_variants: [{ stock: pieces }],
  };
}
