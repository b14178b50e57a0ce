import type { Container } from '@/framework/ioc';
import { Analytics } from '../identifiers';
import { MobileAppService } from './MobileAppService';

/** Only for a page that another application or window shows. */
export function hostLoader(container: Container): void {
  container.bind(Analytics.MobileAppService, MobileAppService);
}
