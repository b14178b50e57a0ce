import type { Container } from '@/framework/ioc';
import { Analytics } from './identifiers';
import { PendingFirebaseAnalyticsService } from './PendingFirebaseAnalyticsService';
import { UserTimingService } from './timing/UserTimingService';

/** What has to see the start itself. */
export function analyticsStartLoader(container: Container): void {
  container.bind(Analytics.UserTimingService, UserTimingService);
  container.bind(Analytics.FirebaseAnalyticsService, PendingFirebaseAnalyticsService);
}
