import { apiLoader } from '@/api/loader';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { frameworkLoader } from '@/framework/loader';
import { FrontIndexedDBCache } from '@/framework/storage/FrontIndexedDBCache';
import { coreStorageLoader } from '@/framework/storage/loader';
import { analyticsStartLoader } from '@/services/analytics/startLoader';
import { commonLoader } from '@/services/common/loader';
import { contentLoader } from '@/services/content/loader';
import { customerLoader } from '@/services/customer/loader';
import { deviceLoader } from '@/services/device/loader';
import { homeLoader } from '@/services/home/loader';
import { linksLoader } from '@/services/links/loader';
import { menuLoader } from '@/services/menu/loader';
import { navigationLoader } from '@/services/navigation/loader';
import { notificationsLoader } from '@/services/notifications/loader';
import { uiLoader } from '@/services/ui/loader';

/** In this order: a later binding of an identifier replaces an earlier one. */
const LOADERS = [
  frameworkLoader,
  coreStorageLoader,
  apiLoader,
  commonLoader,
  navigationLoader,
  uiLoader,
  deviceLoader,
  contentLoader,
  menuLoader,
  linksLoader,
  customerLoader,
  notificationsLoader,
  homeLoader,
  analyticsStartLoader,
];

/** Binds all services that exist from the start. */
export default function appContainerLoader(container: Container): void {
  for (const loader of LOADERS) container.use(loader);
  container.bind(Korvo.CacheDriver, FrontIndexedDBCache);
}
