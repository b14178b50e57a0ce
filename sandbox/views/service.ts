import type { CartShare } from '../cartShares';
import { type Basket, RETAILER } from '../model/cart/basket';
import { dropServices, type PricedService, servicesInCart } from '../model/cart/cartServices';
import { catalogueOf } from '../model/catalogue/catalogue';
import { priceOf } from '../model/catalogue/price';
import { PLUS_BENEFITS, type Service, servicePriceOf, SERVICES } from '../model/services/services';
import type { Offer, Product, World } from '../world';
import { warrantyTerms } from './warranty';

/** The subscription that the cart offers. */
const PLUS_FOR_A_YEAR = 9030;

/** The services that go with the retailer's offers among these, and the groups of which only one can be taken. */
export function servicesRecord(world: World, offers: Offer[], types?: string[]) {
  const own = offers.filter(({ seller }) => seller === RETAILER);
  const fitting = SERVICES.filter(({ type }) => types?.includes(type) ?? type !== 'simple_standalone')
    .map((service) => ({ service, offers: own.filter(({ product_id }) => service.fits(world.products[product_id])) }))
    .filter((it) => it.offers.length > 0 || (it.service.type === 'simple_standalone' && own.length > 0));

  const groups = new Set(fitting.flatMap(({ service }) => service.group ?? []));
  return {
    configuration_groups: [...groups].map((name) => ({
      name,
      service_ids: fitting.filter(({ service }) => service.group === name).map(({ service }) => service.id),
    })),
    advantages: null,
    services: fitting.map(({ service, offers: related }) => ({
      id: service.id,
      name: service.name,
      type: service.type,
      erp_index: service.code,
      price_gross: service.price,
      related_offer_ids: related.map(({ id }) => id),
      data: {
        front_parameters: frontParameters(service),
        auto_add: service.isAutomatic ? 'always' : null,
        promotions: related.flatMap((offer) => promotion(service, offer, world.products[offer.product_id]) ?? []),
      },
    })),
  };
}

/** What services and warranties add to a cart. */
export const servicesShare: CartShare = {
  charges: (basket) =>
    servicesInCart(basket).map(({ warranty, price, quantity }) => ({
      seller: RETAILER,
      kind: warranty ? 'warranty' : 'services',
      amount: price * quantity,
    })),
  show(basket, { legacy_cart: own }) {
    if (!own) return;
    own._embedded.services = servicesInCart(basket).map(serviceRow);
    Object.assign(own._embedded.account_plus_info, { account_plus_subscriptions: [subscription(basket)] });
  },
  linesChanged: (basket) => dropServices(basket),
};

export function serviceRow({ hash, id, code, name, parent, line, quantity, price, service, warranty }: PricedService) {
  return {
    id,
    hash,
    serviceId: id,
    name,
    type: service?.type ?? 'warranty',
    parentHash: parent,
    erp_id: code,
    quantity,
    priceGross: price,
    promotions: (service && line && promotion(service, line.offer, line.product)) ?? null,
    frontParameters: {
      front_parameter: service && frontParameters(service),
      warranty: warranty && warrantyTerms(warranty),
      configuration_group: warranty ? { id: warranty.group } : service?.group ? { name: service.group } : null,
    },
  };
}

function frontParameters(service: Service) {
  return {
    highlighted: service.isHighlighted ?? false,
    short_description: service.short,
    long_description: service.long ?? '',
    icon: service.picture,
    group_type: service.kind,
    gtm_event_code: service.code,
  };
}

function promotion(service: Service, offer: Offer, product: Product) {
  const { discount, plus } = servicePriceOf(service, product);
  if (!discount && !plus) return undefined;
  return {
    related_offer_id: offer.id,
    original_price: service.price,
    discount_price: discount,
    club_price: plus,
    available_club_price: plus,
  };
}

function subscription({ world, viewer }: Basket) {
  const offer = catalogueOf(world).mainOffer(PLUS_FOR_A_YEAR)!;
  const price = { amount: priceOf(world, offer, viewer).gross };
  return { product_id: offer.product_id, offer_id: offer.id, price, benefits: PLUS_BENEFITS };
}
