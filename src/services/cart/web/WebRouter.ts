import { createServiceIdentifier } from '@/framework/ioc';

export type RouteQuery = Record<string, string | undefined>;

export interface RouteTarget {
  name: string;
  query?: RouteQuery;
}

/** The router of a host whose checkout is a row of addresses. The phone has none. */
export interface WebRouter {
  readonly currentRoute: { name: string; params: RouteQuery; query: RouteQuery };
  redirect(target: RouteTarget): void;
  push(target: RouteTarget): Promise<unknown>;
}

export const WebRouter = createServiceIdentifier<WebRouter>('Korvo:WebRouter');

export const CART_ROUTE = 'Checkout:Cart';
