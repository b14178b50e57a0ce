/*
 * Builds a page_view record and hands it to Google Analytics and, by an event, to Firebase.
 * Navigation events pass a filter for repeats, covered pages and silent views, while custom events
 * skip it and bring their own path. Both end in the same method and share the referrer, so a
 * custom page is also named as the one before the next.
 */
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { VirtualPageViewEvent } from '@/services/navigation/events';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';
import { CustomPageViewEvent, FirebaseEventTriggerEvent } from '../events';
import { Analytics } from '../identifiers';
import { ShownPages } from './ShownPages';
import type { GoogleAnalyticsService } from './tagManager/GoogleAnalyticsService';

/** These tell of themselves, or are no page. */
const SILENT_VIEWS: string[] = [
  ViewName.CATEGORY_MENU_ITEM,
  ViewName.ACCOUNT_ORDER,
  ViewName.CATEGORIES,
  ViewName.PRODUCT_LIST,
  ViewName.SPLASH_SCREEN,
];

/** Reports each page that the customer comes to see, with the one before. */
export class GA4PageViewController {
  @inject(Analytics.GoogleAnalyticsService) readonly gGoogleAnalyticsService!: GoogleAnalyticsService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  private fReferrer = '';
  private readonly fPages = new ShownPages();

  @OnEvent(VirtualPageViewEvent)
  sendPageViewEvent(view: VirtualPageViewEvent): void {
    // The check for newness runs first because it also remembers the view. A silent view in front
    // thus counts as a change: home, categories, home reports home twice.
    if (this.fPages.isNew(view, this.gMainTabsService) && !SILENT_VIEWS.includes(view.viewName)) this.send();
  }

  @OnEvent(CustomPageViewEvent)
  sendPageViewCustomEvent({ pagePath }: CustomPageViewEvent): void {
    this.send(pagePath || '');
  }

  private send(properPagePath?: string): void {
    const body = {
      event: 'page_view',
      ...(properPagePath !== undefined && { properPagePath }),
      ecommerce: { referrer: this.fReferrer },
    };
    // Replaced only after the body has taken the old value, or a page would name itself as its
    // referrer. An empty custom path falls back to the current page path.
    this.fReferrer = properPagePath || this.gGoogleAnalyticsService.getViewPagePath();
    this.gGoogleAnalyticsService.sendGAEvent(body);
    this.gEvents.publish(FirebaseEventTriggerEvent, { body });
  }
}
