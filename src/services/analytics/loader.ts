/*
 * Ties the analytics identifiers to the classes behind them in the container it is given, then
 * passes on to the loader of the listeners. `UserTimingService` is bound by `analyticsStartLoader`
 * instead, so that one has to run as well before it can be had by its identifier.
 */
import type { Container } from '@/framework/ioc';
import { AccountAnalyticsService } from './AccountAnalyticsService';
import { ClarityService } from './ClarityService';
import { ExcludeComponentService } from './ExcludeComponentService';
import { FirebaseAnalyticsService } from './firebase/FirebaseAnalyticsService';
import { HarvesterEventsService } from './harvester/HarvesterEventsService';
import { HarvesterIndexedDbService } from './harvester/HarvesterIndexedDbService';
import { HarvesterRepository } from './harvester/HarvesterRepository';
import { HarvesterStorage } from './harvester/HarvesterStorage';
import { Analytics } from './identifiers';
import { listenersLoader } from './listeners/loader';
import { UserInactivityService } from './UserInactivityService';

/**
 * A service added to `Analytics` needs a line here or in another loader; the identifier alone
 * gives the container nothing to build.
 */
export function registerAnalyticsServices(container: Container): void {
  container.bind(Analytics.AccountAnalyticsService, AccountAnalyticsService);
  container.bind(Analytics.ClarityService, ClarityService);
  container.bind(Analytics.ExcludeComponentService, ExcludeComponentService);
  container.bind(Analytics.FirebaseAnalyticsService, FirebaseAnalyticsService);
  container.bind(Analytics.HarvesterEventsService, HarvesterEventsService);
  container.bind(Analytics.HarvesterIndexedDbService, HarvesterIndexedDbService);
  container.bind(Analytics.HarvesterRepository, HarvesterRepository);
  container.bind(Analytics.HarvesterStorage, HarvesterStorage);
  container.bind(Analytics.UserInactivityService, UserInactivityService);
  container.use(listenersLoader);
}
