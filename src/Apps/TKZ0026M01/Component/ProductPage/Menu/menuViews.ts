import { type Component, defineAsyncComponent } from 'vue';
import { loadOnline } from '@/framework/utils/requests/loadOnline';
import { ProductMenuView as View } from '@/services/productPage/ProductMenuView';
import ViewLoading from '../../UI/Loading/ViewLoading.vue';

const view = (loader: () => Promise<{ default: Component }>) =>
  defineAsyncComponent({ loader: () => loadOnline(loader), loadingComponent: ViewLoading });

/**
 * What each entry of the product's menu opens; its code comes when it is first opened. A view may
 * declare the input `zoneId`, and emits "close" when it is done.
 */
export const menuViews: Partial<Record<View, Component>> = {
  [View.ACCESSORIES]: view(() => import('../Accessories/ProductMenuAccessories.vue')),
  [View.CHARGER_INFO]: view(() => import('../Charger/ProductMenuChargerInfo.vue')),
  [View.COMPARE]: view(() => import('../../Comparison/ProductPage/ProductMenuCompare.vue')),
  [View.DESCRIPTION]: view(() => import('../Details/ProductMenuDescription.vue')),
  [View.DYNAMIC_ACCESSORIES]: view(() => import('../Accessories/ProductMenuAccessoriesDynamicZone.vue')),
  [View.INSTALMENT_LEASING]: view(() => import('../../Instalments/ProductMenuInstalmentLeasing.vue')),
  [View.INSTRUCTIONS]: view(() => import('../Details/ProductMenuInstructions.vue')),
  [View.RELATIONS]: view(() => import('../Relations/ProductMenuRelations.vue')),
  [View.REPURCHASE]: view(() => import('../../Buyback/ProductMenuRepurchase.vue')),
  [View.REVIEWS]: view(() => import('../../Opinions/ProductMenuReviews.vue')),
  [View.SERVICES]: view(() => import('../../ProductServices/Page/ProductMenuServices.vue')),
  [View.WARRANTIES]: view(() => import('../../Warranties/ProductMenuWarranties.vue')),
  [View.SETS]: view(() => import('../Sets/ProductMenuSets.vue')),
  [View.SIMILAR_PRODUCTS]: view(() => import('../Similar/ProductMenuSimilarProducts.vue')),
  [View.TECHNICAL_DATA]: view(() => import('../Details/ProductMenuTechnicalData.vue')),
};
