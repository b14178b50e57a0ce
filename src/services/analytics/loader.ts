import type { Container } from '@/framework/ioc';
import { AccountAnalyticsService } from './AccountAnalyticsService';
import { ExcludeComponentService } from './ExcludeComponentService';
import { Analytics } from './identifiers';
import { listenersLoader } from './listeners/loader';
import { VisitorService } from './VisitorService';

export function registerAnalyticsServices(container: Container): void {
  container.bind(Analytics.AccountAnalyticsService, AccountAnalyticsService);
  container.bind(Analytics.ExcludeComponentService, ExcludeComponentService);
  container.bind(Analytics.VisitorService, VisitorService);
  container.use(listenersLoader);
}
