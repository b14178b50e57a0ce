import { fail } from '../../http';
import { hex } from '../../rng';
import type { CartService, Grosze, Product } from '../../world';
import { type Basket, linesOf, type PricedLine, RETAILER, setItemsOf } from './basket';
import { catalogueOf } from '../catalogue/catalogue';
import { priceOf } from '../catalogue/price';
import { type Service, servicePriceOf, SERVICES } from '../services/services';
import { canBeProtected, type Warranty, WARRANTY_GROUPS, warrantiesFor } from '../services/warranties';

/** A service or a warranty in a cart, at today's price. It has either `service` or `warranty`. */
export interface PricedService {
  hash: string;
  id: number;
  code: string;
  name: string;
  /** The key of a line, or the hash of a product in its set; null for a service that stands alone. */
  parent: string | null;
  line?: PricedLine;
  /** One for each piece of the line. */
  quantity: number;
  /** Of one piece. */
  price: Grosze;
  service?: Service;
  warranty?: Warranty;
}

/** What the customer chose, and what comes with a product by itself. */
export function servicesInCart(basket: Basket): PricedService[] {
  const automatic = linesOf(basket, RETAILER).flatMap(({ line, product }) =>
    SERVICES.filter(({ isAutomatic, fits }) => isAutomatic && fits(product)).map(({ id }) => ({
      hash: `${line.key}-${id}`,
      id,
      parent: line.key,
    })),
  );
  return [...automatic, ...(basket.cart.services ?? [])].flatMap((chosen) => priced(basket, chosen) ?? []);
}

/** Each takes the place of its rival on the same parent. One that can't be had refuses them all. The caller touches the cart. */
export function addServices(basket: Basket, wanted: Omit<CartService, 'hash'>[]): void {
  const added = wanted.map(
    (it) => priced(basket, { ...it, hash: hex(basket.world.rng, 32) }) ?? fail(400, 'service_not_available'),
  );
  for (const newcomer of added.filter(({ service }) => !service?.isAutomatic)) {
    dropServices(basket, (other) => other.parent === newcomer.parent && rivalryOf(other) === rivalryOf(newcomer));
    basket.cart.services?.push({ hash: newcomer.hash, id: newcomer.id, parent: newcomer.parent });
  }
}

/** Also drops what has lost its line. The caller touches the cart. */
export function dropServices(basket: Basket, isUnwanted: (service: PricedService) => boolean = () => false): void {
  basket.cart.services = (basket.cart.services ?? []).filter((chosen) => {
    const service = priced(basket, chosen);
    return service && !isUnwanted(service);
  });
}

function rivalryOf({ id, service, warranty }: PricedService): string | number {
  return warranty ? 'warranty' : (service?.group ?? id);
}

/** Undefined when the cart has no such parent, or the parent takes no such service. */
function priced(basket: Basket, chosen: CartService): PricedService | undefined {
  const { world, viewer, hasPlus } = basket;
  const service = SERVICES.find(({ id }) => id === chosen.id);
  const asService = (it: Service, product?: Product) => {
    const { discount, plus } = servicePriceOf(it, product);
    return { ...chosen, code: it.code, name: it.name, service: it, price: (hasPlus && plus) || discount || it.price };
  };
  if (chosen.parent === null) {
    const isOffered = service?.type === 'simple_standalone' && basket.sellers.includes(RETAILER);
    return isOffered ? { ...asService(service), quantity: 1 } : undefined;
  }

  const parent = parentsIn(basket).find(({ hash }) => hash === chosen.parent);
  if (!parent) return undefined;
  const { line, product } = parent;
  const { quantity } = line;
  if (service) {
    return product === line.product && service.fits(product)
      ? { ...asService(service, product), line, quantity }
      : undefined;
  }
  if (product.set_items || !canBeProtected(product)) return undefined;
  const { gross } = priceOf(world, catalogueOf(world).mainOffer(product.product_id)!, viewer);
  const warranty = warrantiesFor(gross).find(({ id }) => id === chosen.id);
  const name = WARRANTY_GROUPS.find(({ id }) => id === warranty?.group)?.name ?? '';
  return warranty && { ...chosen, code: `OCH-${warranty.id}`, name, warranty, line, quantity, price: warranty.price };
}

function parentsIn(basket: Basket): { hash: string; line: PricedLine; product: Product }[] {
  return linesOf(basket, RETAILER).flatMap((line) => [
    { hash: line.line.key, line, product: line.product },
    ...setItemsOf(basket.world, line.line).map((item) => ({ ...item, line })),
  ]);
}
