import { apiLoader } from '@/api/loader';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { frameworkLoader } from '@/framework/loader';
import { FrontIndexedDBCache } from '@/framework/storage/FrontIndexedDBCache';
import { coreStorageLoader } from '@/framework/storage/loader';
import { analyticsLoader } from '@/services/analytics/loader';
import { captchaLoader } from '@/services/captcha/loader';
import { cartLoader } from '@/services/cart/loader';
import { checkoutLoader } from '@/services/checkout/loader';
import { commonLoader } from '@/services/common/loader';
import { contentLoader } from '@/services/content/loader';
import { customerLoader } from '@/services/customer/loader';
import { deviceLoader } from '@/services/device/loader';
import { homeLoader } from '@/services/home/loader';
import { formsLoader } from '@/services/forms/loader';
import { linksLoader } from '@/services/links/loader';
import { menuLoader } from '@/services/menu/loader';
import { navigationLoader } from '@/services/navigation/loader';
import { notificationsLoader } from '@/services/notifications/loader';
import { orderLoader } from '@/services/order/loader';
import { pointsLoader } from '@/services/points/loader';
import { productLoader } from '@/services/product/loader';
import { uiLoader } from '@/services/ui/loader';
import { wishListLoader } from '@/services/wishList/loader';

/** In this order: a later binding of an identifier replaces an earlier one. */
const LOADERS = [
  frameworkLoader,
  coreStorageLoader,
  apiLoader,
  commonLoader,
  captchaLoader,
  navigationLoader,
  uiLoader,
  formsLoader,
  deviceLoader,
  contentLoader,
  menuLoader,
  linksLoader,
  productLoader,
  customerLoader,
  cartLoader,
  checkoutLoader,
  orderLoader,
  wishListLoader,
  pointsLoader,
  notificationsLoader,
  homeLoader,
  analyticsLoader,
];

/** Binds all services that exist from the start. */
export default function appContainerLoader(container: Container): void {
  for (const loader of LOADERS) loader(container);
  container.bind(Korvo.CacheDriver, FrontIndexedDBCache);
}
