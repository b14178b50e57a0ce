import { apiLoader } from '@/api/loader';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { analyticsBaseLoader } from '@/services/analytics/baseLoader';
import { commonLoader } from '@/services/common/loader';
import { contentLoader } from '@/services/content/loader';
import { CustomerOrders } from '@/services/customerOrders/identifiers';
import { OrderStatusService } from '@/services/customerOrders/OrderStatusService';
import { deviceLoader } from '@/services/device/loader';
import { homeLoader } from '@/services/home/loader';
import { linksLoader } from '@/services/links/loader';
import { LostPlaceService } from '@/services/login/LostPlaceService';
import { menuLoader } from '@/services/menu/loader';
import { navigationLoader } from '@/services/navigation/loader';
import { phoneNotificationsLoader } from '@/services/notifications/phoneLoader';
import { toolbarBaseLoader } from '@/services/toolbar/baseLoader';
import { uiLoader } from '@/services/ui/loader';
import { installBaseComponents } from '../Component/UI/baseComponents';
import { appLinksLoader } from './appLinksLoader';

/** In this order: a later binding of an identifier replaces an earlier one. */
const LOADERS = [
  apiLoader,
  commonLoader,
  analyticsBaseLoader,
  navigationLoader,
  uiLoader,
  deviceLoader,
  contentLoader,
  menuLoader,
  linksLoader,
  appLinksLoader,
  phoneNotificationsLoader,
  homeLoader,
  toolbarBaseLoader,
];

/** Binds what any screen and any other chunk may rely on. It follows the first frame at once. */
export function baseLoader(container: Container): void {
  for (const loader of LOADERS) container.use(loader);
  container.bind(LostPlaceService);
  container.bind(CustomerOrders.OrderStatusService, OrderStatusService);
  container.get(Korvo.ComponentConfigService).extend(installBaseComponents);
}
