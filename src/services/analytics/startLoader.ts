import type { Container } from '@/framework/ioc';
import { HostWindowService } from './HostWindowService';
import { Analytics } from './identifiers';
import { UserTimingService } from './timing/UserTimingService';

/** What has to see the start itself. */
export function analyticsStartLoader(container: Container): void {
  container.bind(Analytics.HostWindowService, HostWindowService);
  container.bind(Analytics.UserTimingService, UserTimingService);
}
