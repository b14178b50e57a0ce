import type { Container } from '@/framework/ioc';
import { Analytics } from './identifiers';
import { UserTimingService } from './timing/UserTimingService';

/** What has to see the start itself. */
export function analyticsStartLoader(container: Container): void {
  container.bind(Analytics.UserTimingService, UserTimingService);
}
