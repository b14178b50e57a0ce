import type { Container } from '@/framework/ioc';
import { AccountAnalyticsService } from './AccountAnalyticsService';
import { AnalyticsOfferAdditonalsService } from './AnalyticsOfferAdditonalsService';
import { ExcludeComponentService } from './ExcludeComponentService';
import { GA4UAEventsController } from './GA4UAEventsController';
import { GtmCommonGlobalController } from './GtmCommonGlobalController';
import { GTMHelper } from './GTMHelper';
import { GTMProductCommonHelper } from './GTMProductCommonHelper';
import { Analytics } from './identifiers';
import { PendingGoogleAnalyticsService } from './PendingGoogleAnalyticsService';
import { UAEventsGlobalHelper } from './UAEventsGlobalHelper';

export function registerAnalyticsServices(container: Container): void {
  container.bind(Analytics.AccountAnalyticsService, AccountAnalyticsService);
  container.bind(Analytics.AnalyticsOfferAdditonalsService, AnalyticsOfferAdditonalsService);
  container.bind(Analytics.ExcludeComponentService, ExcludeComponentService);
  container.bind(Analytics.GA4UAEventsController, GA4UAEventsController);
  container.bind(Analytics.GoogleAnalyticsService, PendingGoogleAnalyticsService);
  container.bind(Analytics.GtmCommonGlobalController, GtmCommonGlobalController);
  container.bind(Analytics.GTMHelper, GTMHelper);
  container.bind(Analytics.GTMProductCommonHelper, GTMProductCommonHelper);
  container.bind(Analytics.UAEventsGlobalHelper, UAEventsGlobalHelper);
}
