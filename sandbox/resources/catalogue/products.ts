import { fail, found } from '../../http';
import type { Call, Routes } from '../../http';
import { catalogueOf } from '../../model/catalogue/catalogue';
import { facetsOf, filterGroup } from '../../model/catalogue/facets';
import { kilometresBetween, locate } from '../../model/delivery/places';
import { priceOf } from '../../model/catalogue/price';
import { piecesAt } from '../../model/catalogue/stock';
import { isFinanced } from '../../model/payment/instalments';
import { canBeProtected } from '../../model/services/warranties';
import { flag, list, number, optional, text } from '../../shapes';
import { instalmentsRecord } from '../../views/instalments';
import { offerRecord } from '../../views/offer';
import { bankOffer } from '../../views/offerPrices';
import { servicesRecord } from '../../views/service';
import { storeWithOffer } from '../../views/store';
import { warrantiesRecord } from '../../views/warranty';
import type { Offer, Product } from '../../world';

/** A product and what belongs to it: sets, services, accessories, stores that have it, instalments. */
export function products({ get }: Routes): void {
  get('product-offers/list', (call) => {
    const { product_ids } = call.filter({ product_ids: list(number) });
    return showProducts(call, call.page(product_ids));
  });
  get('product-offers/:id{\\d+}', (call) => offerRecord(call.world, offerOf(call), call.viewer));

  get('product-offers/:id{\\d+}/sets', (call) => {
    const { product_id } = productOf(call);
    return Object.values(call.world.products).flatMap(({ product_id: id, set_items }) =>
      set_items?.some((item) => item.product_id === product_id)
        ? { id, main_offer: showProducts(call, [id])[0], offers: showProducts(call, idsOf(set_items)) }
        : [],
    );
  });

  get('product-offers/:id{\\d+}/services', (call) => {
    const { types } = call.filter({ types: optional(text) });
    // The shop's services are all of the second generation; those of the first were offers.
    return call.version === 'v1' ? [] : servicesRecord(call.world, [offerOf(call)], types?.split(','));
  });

  /** For a set those of each product in it. */
  get('product-offers/:id{\\d+}/warranties', (call) => {
    const { product_id, set_items = [{ product_id }] } = productOf(call);
    const records = idsOf(set_items)
      .filter((id) => offerOf(call).seller === '0' && canBeProtected(call.world.products[id]))
      .map((id) => warrantiesRecord(call.world, catalogueOf(call.world).mainOffer(id)!, call.viewer));
    return call.version === 'v3' ? records : (records[0] ?? { structure: [], parameters: null });
  });
  get('product-offers/:id{\\d+}/warranties-groups', () => fail(404, 'The first generation is no longer sold'));

  get('product-offers/:id{\\d+}/nearby-pos', storesNearby);
  get('product-offers/:id{\\d+}/nearby-pos-with-delivery-time', storesNearby);

  /** Each filter of the category with the product's own value, to look for others like it. */
  get('products/:id{\\d+}/similar-filters', (call) => {
    const offer = offerOf(call);
    const filters = facetsOf(call.world, productOf(call).category, [], call.viewer)
      .map((facet, order) => filterGroup(facet, new Map(facet.valuesOf(offer).map((value) => [value, 1])), order))
      .filter(({ filter_value }) => filter_value.length > 0);
    return { filters };
  });

  get('payments/bankoffers/product-offers/:id{\\d+}/:source{calculator|default}', (call) => {
    const offer = found(call.world.offers, call.params.id);
    const isOffered = isFinanced(offer, call.world.products[offer.product_id]);
    return instalmentsRecord(call.world, priceOf(call.world, offer, call.viewer).toPay, isOffered ? undefined : []);
  });
  get('payments/bankoffers/product-offers-best/:id{\\d+}', (call) => {
    const offer = offerOf(call);
    return isFinanced(offer, productOf(call)) ? bankOffer(priceOf(call.world, offer, call.viewer).toPay) : null;
  });
  get('payments/leaselink/informations/:id{\\d+}', ({ world, params, viewer }) => ({
    link: `${viewer.origin}/_sandbox/leasing/application?offer=${found(world.offers, params.id).id}&tax=23&isNet=true`,
    settings: '/leasing',
    lease_link_additional_info: '<p>Decyzję dostaniesz w 15 minut, także dla nowej działalności.</p>',
  }));
}

/** In one list, or in groups by category. */
export function accessories({ get }: Routes): void {
  get('product-offers/:id{\\d+}/accessories', (call) => {
    const ids = call.page(productOf(call).accessories ?? []);
    return showProducts(call, ids).map((offer) => ({ offer }));
  });
  get('product-offers/:id{\\d+}/accessories-ids', (call) => call.page(productOf(call).accessories ?? []));

  get('product-offers/:id{\\d+}/accessories-groups', (call) =>
    accessoryGroups(call).map(({ id, name, ids }) => ({
      id,
      name,
      type: 'accessory',
      product_id: productOf(call).product_id,
      _embedded: { accessories: { elements: showProducts(call, ids) } },
    })),
  );
  get('product-offers/:id{\\d+}/accessories-groups/:group/accessories', (call) => {
    const group = accessoryGroups(call).find(({ id }) => String(id) === call.params.group);
    return showProducts(call, call.page(group?.ids ?? []));
  });
  get('product-offers/:id{\\d+}/all-accessories-groups', (call) =>
    accessoryGroups(call).map(({ name, ids }) => ({ name, accessories: ids })),
  );
}

function accessoryGroups(call: Call): { id: number; name: string; ids: number[] }[] {
  const { world } = call;
  const wanted = call.filter({ posId: optional(number), showInChargerDrawer: optional(flag) });
  const isThere = (id: number) => !wanted.posId || piecesAt(world, catalogueOf(world).mainOffer(id)!, wanted.posId) > 0;
  const groups = new Map<number, number[]>();
  for (const id of (productOf(call).accessories ?? []).filter(isThere)) {
    const { category } = world.products[id];
    groups.set(category, [...(groups.get(category) ?? []), id]);
  }
  return [...groups]
    .map(([id, ids]) => ({ id, name: world.categories[id].name, ids }))
    .filter(({ name }) => !wanted.showInChargerDrawer || name === 'Ładowarki');
}

function storesNearby(call: Call) {
  const wanted = call.filter({
    address: optional(text),
    city: optional(text),
    /** In kilometres. */
    distance: optional(number),
    limit: optional(number),
    stock_gte: optional(number),
    minStock: optional(number),
    only_ozg: optional(flag),
    only_available: optional(flag),
  });
  const from = locate(call.world, wanted.address ?? wanted.city ?? '');
  if (!from) return [];
  const offer = offerOf(call);
  const pieces = wanted.stock_gte ?? wanted.minStock ?? 1;
  const isOnlyAvailable = wanted.only_ozg || wanted.only_available;
  const stores = Object.values(call.world.stores)
    .map((store) => ({
      ...storeWithOffer(call.world, store, offer, pieces, call.viewer.now),
      distance: Math.round(kilometresBetween(from, store) * 100) / 100,
    }))
    .filter((store) => store.distance <= (wanted.distance ?? Infinity))
    .filter((store) => store.products_availability || !isOnlyAvailable)
    .sort((a, b) => a.distance - b.distance);
  return call.page(stores.slice(0, wanted.limit));
}

function productOf({ world, params }: Call): Product {
  return found(world.products, params.id);
}

function offerOf(call: Call): Offer {
  return catalogueOf(call.world).mainOffer(productOf(call).product_id)!;
}

function showProducts({ world, viewer }: Call, ids: number[]) {
  return ids
    .map((id) => catalogueOf(world).mainOffer(id))
    .filter((offer) => offer !== undefined)
    .map((offer) => offerRecord(world, offer, viewer));
}

function idsOf(items: { product_id: number }[]): number[] {
  return items.map(({ product_id }) => product_id);
}
