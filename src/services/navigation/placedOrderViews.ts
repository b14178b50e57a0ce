import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import { ViewName } from './viewNames';

/** The cart's tab confirms an order, or is paying one. */
export function isPlacedOrderOpen(viewStacks: ViewStackController): boolean {
  if (!viewStacks.hasViewStack('cart')) return false;
  return viewStacks
    .get('cart')
    .viewsParams.some(
      ({ viewName }) => viewName === ViewName.CART_CONFIRMATION || viewName.startsWith('Order:Payment'),
    );
}
