import type { View } from '@/framework/navigation/ViewRegistry';
import { ViewName } from '@/services/navigation/viewNames';
import { unfinished, views as viewsOfToday } from '../views';

/** The screens of the older checkout, by the names of today's that they stand in for. */
export const olderViews: View[] = [
  [ViewName.CART, () => import('../../View/OlderCheckout/CartIndex.vue'), { needs: ['OlderCheckout'] }],
  [
    ViewName.CART_PRODUCT_SERVICES_MODAL,
    () => import('../../View/OlderCheckout/CartProductServicesModal.vue'),
    { needs: ['OlderCheckout'] },
  ],
  [ViewName.CART_TRANSPORT, unfinished],
  [ViewName.CART_DELIVERY, unfinished],
  [ViewName.CART_PAYMENT, unfinished],
  [ViewName.CART_ADDRESS_FORM, () => import('../../View/OlderCheckout/CartAddress.vue'), { needs: ['OlderCheckout'] }],
  [ViewName.CART_SUMMARY, unfinished],
  [ViewName.CART_CONFIRMATION, unfinished],
];

const older = new Map(olderViews.map((view) => [view[0], view]));

export const views: View[] = viewsOfToday.map((view) => older.get(view[0]) ?? view);
