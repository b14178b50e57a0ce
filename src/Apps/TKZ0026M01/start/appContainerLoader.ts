import { apiStartLoader } from '@/api/startLoader';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { frameworkLoader } from '@/framework/loader';
import { FrontIndexedDBCache } from '@/framework/storage/FrontIndexedDBCache';
import { coreStorageLoader } from '@/framework/storage/loader';
import { analyticsStartLoader } from '@/services/analytics/startLoader';
import { customerLoader } from '@/services/customer/loader';
import { deviceStartLoader } from '@/services/device/startLoader';
import { homeStartLoader } from '@/services/home/startLoader';
import { navigationStartLoader } from '@/services/navigation/startLoader';
import { toolbarStartLoader } from '@/services/toolbar/startLoader';
import { uiStartLoader } from '@/services/ui/startLoader';

/** In this order: a later binding of an identifier replaces an earlier one. */
const LOADERS = [
  frameworkLoader,
  coreStorageLoader,
  apiStartLoader,
  navigationStartLoader,
  uiStartLoader,
  deviceStartLoader,
  customerLoader,
  analyticsStartLoader,
  homeStartLoader,
  toolbarStartLoader,
];

/** Binds what the first frame is drawn with. The customer waits for each of these. */
export default function appContainerLoader(container: Container): void {
  for (const loader of LOADERS) container.use(loader);
  container.bind(Korvo.CacheDriver, FrontIndexedDBCache);
}
