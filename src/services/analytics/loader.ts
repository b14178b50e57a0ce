import type { Container } from '@/framework/ioc';
import { AccountAnalyticsService } from './AccountAnalyticsService';
import { AnalyticsOfferAdditonalsService } from './tagManager/AnalyticsOfferAdditonalsService';
import { ExcludeComponentService } from './tagManager/ExcludeComponentService';
import { GA4UAEventsController } from './tagManager/GA4UAEventsController';
import { GtmCommonGlobalController } from './tagManager/GtmCommonGlobalController';
import { GTMHelper } from './tagManager/GTMHelper';
import { GTMProductCommonHelper } from './tagManager/GTMProductCommonHelper';
import { Analytics } from './identifiers';
import { PendingGoogleAnalyticsService } from './tagManager/PendingGoogleAnalyticsService';
import { UAEventsGlobalHelper } from './tagManager/UAEventsGlobalHelper';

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
