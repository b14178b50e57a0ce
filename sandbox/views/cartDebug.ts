import { type Basket, goodsValue, linesOf, RETAILER } from '../model/cart/basket';
import { packBoxes } from '../model/cart/boxPacking';
import { runningCodes } from '../model/cart/cartCodes';
import { servicesInCart } from '../model/cart/cartServices';
import { catalogueOf } from '../model/catalogue/catalogue';
import { priceOf } from '../model/catalogue/price';
import { piecesAt } from '../model/catalogue/stock';
import { deliveryDay } from '../model/delivery/delivery';
import { type Service, SERVICES } from '../model/services/services';
import { canBeProtected, WARRANTY_GROUPS, warrantiesFor } from '../model/services/warranties';
import { warehouseOf } from './point';

const CURRENCY = 'PLN';

/** What the platform knows of a cart, in its own words. */
export function cartDebugRecord(basket: Basket) {
  const lines = linesOf(basket, RETAILER);
  // A store keeps one piece to show, and sends only the others.
  const stocks = (kept: number) =>
    Object.fromEntries(
      lines.map(({ offer }) => [
        offer.product_id,
        Object.fromEntries(
          Object.values(basket.world.stores).map((store) => [
            warehouseOf(store).warehouse_id,
            Math.max(piecesAt(basket.world, offer, store.id) - kept, 0),
          ]),
        ),
      ]),
    );
  return {
    // The platform writes it so.
    cart_itmes: Object.fromEntries(
      lines.map(({ line, offer, product, quantity, price }) => [
        line.key,
        { offerId: offer.id, productId: offer.product_id, name: product.name, quantity, price },
      ]),
    ),
    services: Object.fromEntries(
      servicesInCart(basket).map(({ hash, id, name, line, quantity, price }) => [
        hash,
        { offerId: line?.offer.id ?? null, serviceId: id, name, quantity, price },
      ]),
    ),
    stocks_delivery: stocks(1),
    stocks_pos: stocks(0),
    box_packers: packBoxes(basket),
  };
}

export function calendarDebugRecord({ viewer }: Basket) {
  const day = (later: number) => new Date(deliveryDay(viewer.now, later)).toISOString().slice(0, 10);
  return { first_day: day(0), days: [0, 1, 2, 3].map(day) };
}

export function servicesDebugRecord(basket: Basket) {
  const lines = linesOf(basket, RETAILER);
  const takers = (service: Service) => lines.filter(({ product }) => service.fits(product));
  const isStandalone = ({ type }: Service) => type === 'simple_standalone';
  const isOffered = (service: Service) => takers(service).length > 0 || (isStandalone(service) && lines.length > 0);
  const record = (service: Service) => {
    const { id, name, price, picture, group, type } = service;
    return {
      id,
      name,
      offer_id: takers(service)[0]?.offer.id ?? null,
      price: { gross: price, net: Math.round(price / 1.23) },
      log: isOffered(service) ? [] : refusals(basket, service),
      data: {
        sales_channel: ['app', 'web', ...(type === 'at_shop' ? ['pos'] : [])],
        ...(group && { configuration_group: { id: 900 + group.length, name: group } }),
        front_parameter: { icon: picture, color: null },
        related: {
          advantages: [],
          warranty_background: null,
          duration: { individual: null, company: null },
          owu: null,
        },
      },
    };
  };
  return {
    available: SERVICES.filter(isOffered).map(record),
    unavailable: SERVICES.filter((service) => !isOffered(service)).map(record),
  };
}

export function promotionDebugRecord(basket: Basket) {
  const { world, viewer, cart } = basket;
  const amount = (value: number) => ({ amount: value, currency: CURRENCY });
  return {
    promotion_subject: {
      channel: viewer.channel,
      currency: CURRENCY,
      customer: viewer.customer && { id: viewer.customer.id, is_company: Boolean(viewer.customer.company) },
      codes: cart.codes,
      items: linesOf(basket, RETAILER).map(({ offer, quantity, listPrice }) => ({
        offer_id: offer.id,
        quantity,
        price: amount(listPrice),
      })),
      total: amount(goodsValue(basket, RETAILER)),
    },
    running_actions: runningCodes(world, viewer).map(({ action_id, name, code }) => ({ action_id, name, code })),
  };
}

export function insuranceDebugRecord({ world, viewer, ...basket }: Basket) {
  const own = basket.lines.filter(({ seller, product }) => seller === RETAILER && canBeProtected(product));
  return own.map(({ product }) => {
    const { gross } = priceOf(world, catalogueOf(world).mainOffer(product.product_id)!, viewer);
    return {
      product_id: product.product_id,
      insurances: warrantiesFor(gross).map(({ id, group, price }) => ({
        id,
        price,
        name: WARRANTY_GROUPS.find((it) => it.id === group)?.name,
      })),
    };
  });
}

function refusals(basket: Basket, service: Service): string[] {
  const lines = linesOf(basket, RETAILER);
  if (lines.length === 0) return ['The cart holds no offer of the shop'];
  return lines.map(({ offer, product }) => `Offer ${offer.id} (${product.family}) takes no ${service.type}`);
}
