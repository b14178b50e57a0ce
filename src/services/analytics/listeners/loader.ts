/*
 * Ties the identifiers of the listeners and of the tag manager's helpers to their classes, so that
 * code can inject them by identifier without importing the class. It only registers, and expects a
 * container that the caller provides.
 */
import type { Container } from '@/framework/ioc';
import { Analytics } from '../identifiers';
import { AnalyticsOfferAdditonalsService } from './tagManager/AnalyticsOfferAdditonalsService';
import { GA4UAEventsController } from './tagManager/GA4UAEventsController';
import { GtmCommonGlobalController } from './tagManager/GtmCommonGlobalController';
import { GTMHelper } from './tagManager/GTMHelper';
import { GTMProductCommonHelper } from './tagManager/GTMProductCommonHelper';
import { PendingGoogleAnalyticsService } from './tagManager/PendingGoogleAnalyticsService';
import { UAEventsGlobalHelper } from './tagManager/UAEventsGlobalHelper';
import { HarvesterAnalyticsService } from './HarvesterAnalyticsService';
import { WishListAnalyticsService } from './WishListAnalyticsService';

/** What hears the areas' events and reports them. It may know every area, and none of them knows it. */
export function listenersLoader(container: Container): void {
  container.bind(Analytics.AnalyticsOfferAdditonalsService, AnalyticsOfferAdditonalsService);
  container.bind(Analytics.GA4UAEventsController, GA4UAEventsController);
  // The identifier and the class differ here: whoever injects GoogleAnalyticsService, such as the
  // page view and campaign controllers, gets the pending variant from this binding. It must
  // therefore offer every method they call, among them sendGAEvent and getViewPagePath.
  container.bind(Analytics.GoogleAnalyticsService, PendingGoogleAnalyticsService);
  container.bind(Analytics.GtmCommonGlobalController, GtmCommonGlobalController);
  container.bind(Analytics.GTMHelper, GTMHelper);
  container.bind(Analytics.GTMProductCommonHelper, GTMProductCommonHelper);
  container.bind(Analytics.HarvesterAnalyticsService, HarvesterAnalyticsService);
  container.bind(Analytics.UAEventsGlobalHelper, UAEventsGlobalHelper);
  container.bind(Analytics.WishListAnalyticsService, WishListAnalyticsService);
}
