import type { View } from '@/framework/navigation/ViewRegistry';
import { ViewName } from '@/services/navigation/viewNames';
import { views as viewsOfToday } from '../views';

/** The screens of the older checkout, by the names of today's that they stand in for. */
export const olderViews: View[] = [
  [ViewName.CART, () => import('../../View/OlderCheckout/CartIndex.vue'), { needs: ['OlderCheckout'] }],
  [
    ViewName.CART_PRODUCT_SERVICES_MODAL,
    () => import('../../View/OlderCheckout/CartProductServicesModal.vue'),
    { needs: ['OlderCheckout'] },
  ],
  [ViewName.CART_TRANSPORT, () => import('../../View/OlderCheckout/CartTransport.vue'), { needs: ['OlderCheckout'] }],
  [ViewName.CART_DELIVERY, () => import('../../View/OlderCheckout/CartDelivery.vue'), { needs: ['OlderCheckout'] }],
  [ViewName.CART_PAYMENT, () => import('../../View/OlderCheckout/CartPayment.vue'), { needs: ['OlderCheckout'] }],
  [ViewName.CART_ADDRESS_FORM, () => import('../../View/OlderCheckout/CartAddress.vue'), { needs: ['OlderCheckout'] }],
  [ViewName.CART_SUMMARY, () => import('../../View/OlderCheckout/CartSummary.vue'), { needs: ['OlderCheckout'] }],
  [ViewName.CART_CONFIRMATION, () => import('../../View/OlderCheckout/CartThankYou.vue'), { needs: ['OlderCheckout'] }],
];

const older = new Map(olderViews.map((view) => [view[0], view]));

export const views: View[] = viewsOfToday.map((view) => older.get(view[0]) ?? view);
