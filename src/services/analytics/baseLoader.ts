/*
 * Binds the few analytics services that must be available before the rest of analytics, passing
 * classes and constructing nothing itself.
 */
import type { Container } from '@/framework/ioc';
import { HarvesterConfigService } from './harvester/HarvesterConfigService';
import { HarvesterService } from './harvester/HarvesterService';
import { HostWindowService } from './HostWindowService';
import { Analytics } from './identifiers';
import { VisitorService } from './VisitorService';

/** What any area reports to. The queue behind it comes with the rest. */
export function analyticsBaseLoader(container: Container): void {
  container.bind(Analytics.HarvesterConfigService, HarvesterConfigService);
  container.bind(Analytics.HarvesterService, HarvesterService);
  // Its lookup runs on `FrontStartupEvent`, so it belongs in this early group.
  container.bind(Analytics.HostWindowService, HostWindowService);
  container.bind(Analytics.VisitorService, VisitorService);
}
