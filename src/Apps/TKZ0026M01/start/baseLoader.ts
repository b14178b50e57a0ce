import { apiLoader } from '@/api/loader';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { analyticsBaseLoader } from '@/services/analytics/baseLoader';
import { commonLoader } from '@/services/common/loader';
import { contentLoader } from '@/services/content/loader';
import { deviceLoader } from '@/services/device/loader';
import { homeLoader } from '@/services/home/loader';
import { linksLoader } from '@/services/links/loader';
import { LostPlaceService } from '@/services/login/lostPlace/LostPlaceService';
import { menuLoader } from '@/services/menu/loader';
import { navigationLoader } from '@/services/navigation/loader';
import { uiLoader } from '@/services/ui/loader';
import { installBaseComponents } from '../Component/UI/baseComponents';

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
  homeLoader,
];

/** Binds what the home page and any other screen or chunk may rely on. It follows the first frame at once. */
export function baseLoader(container: Container): void {
  for (const loader of LOADERS) container.use(loader);
  container.bind(LostPlaceService);
  container.get(Korvo.ComponentConfigService).extend(installBaseComponents);
}
