/*
 * Turns each way into the application, be it a link, the icon or a return after a long absence,
 * into a campaign_details record for Google Analytics, and publishes the same record for Firebase.
 * A page view opens a gate and a reported entrance closes it again, so one page view lets at most
 * one entrance through, apart from push links, which pass regardless. A link that finds the gate
 * closed waits for the next page view, while a direct or inactive entrance is dropped. The first
 * page view also starts the watch for inactivity and checks for a start from the icon.
 */
import { App } from '@/framework/device/plugins';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { maskText } from '@/framework/logging/maskSecrets';
import type { DeepLinkingService } from '@/services/links/DeepLinkingService';
import { DeepLinkQueryParamsEvent } from '@/services/links/events';
import { Links } from '@/services/links/identifiers';
import { VirtualPageViewEvent } from '@/services/navigation/events';
import { FirebaseEventTriggerEvent } from '../events';
import { Analytics } from '../identifiers';
import type { DataLayerEntry } from '../records';
import type { UserInactivityService } from '../UserInactivityService';
import type { GoogleAnalyticsService } from './tagManager/GoogleAnalyticsService';

type Query = Record<string, string | undefined>;

/** How the customer came in, where no link led them. */
export const EnterType = { DIRECT: 'direct', INACTIVE: 'inactive' } as const;
export type EnterType = (typeof EnterType)[keyof typeof EnterType];

interface Entrance {
  query_params?: Query;
  path?: string;
  enterType?: EnterType;
}

const LONG_ABSENCE = 30 * 60_000;
const NOT_SET = '(not set)';
/** Reports read a value as text only with it. */
const ZERO_WIDTH_SPACE = '\u200B';
/** The beginnings of the parameters of each social platform. */
const SOCIAL_PLATFORMS = ['utm_fb', 'utm_tt', 'utm_pint', 'utm_twit'];
const PUSH_SOURCE = 'mobile_push';

/** Reports which campaign led the customer into the application, or that none did. */
export class DeepLinkEventsController {
  @inject(Analytics.GoogleAnalyticsService) readonly gGoogleAnalyticsService!: GoogleAnalyticsService;
  @inject(Analytics.UserInactivityService) readonly gUserInactivityService!: UserInactivityService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Links.DeepLinkingService) readonly gDeepLinkingService!: DeepLinkingService;

  /**
   * Turns true at the first page view and stays so, which keeps the start-up work to a single run.
   */
  private fIsStarted = false;
  /** An entrance belongs to the page that was seen before it. */
  private fIsPageViewReady = false;
  /** A link that was opened before its page counted. */
  private fWaitingLink: Entrance | null = null;

  @OnEvent(VirtualPageViewEvent)
  async handeVirutalPageView(): Promise<void> {
    this.fIsPageViewReady = true;
    // This goes before the start-up check because sending closes the gate: a direct entrance tried
    // below is then dropped, unless another page view has come meanwhile.
    if (this.fWaitingLink) this.sendCampaignDetailsEvent(this.fWaitingLink);
    if (this.fIsStarted) return;
    // Set before the await, or a second page view during the launch lookup would register a second
    // inactivity listener.
    this.fIsStarted = true;
    await this.sendCampaignDetailsEventOnAppStart();
  }

  async sendCampaignDetailsEventOnAppStart(): Promise<void> {
    const report = () => this.sendCampaignDetailsEventAfterInactivity();
    this.gUserInactivityService.setupVisibilityChangeListener(report, LONG_ABSENCE);
    if (await this.isAppStartedFromIcon()) this.sendCampaignDetailsEvent({ enterType: EnterType.DIRECT });
  }

  sendCampaignDetailsEventAfterInactivity(): void {
    this.sendCampaignDetailsEvent({ enterType: EnterType.INACTIVE });
  }

  @OnEvent(DeepLinkQueryParamsEvent)
  sendCampaignDetailsEvent({ query_params = {}, path, enterType }: Entrance): void {
    // With utm_source "mobile_push" the entrance is reported at once, even if no page view has
    // come since the last report.
    if (!this.fIsPageViewReady && query_params.utm_source !== PUSH_SOURCE) {
      // There is room for one link: a second that comes before the page view replaces the first.
      if (!enterType) this.fWaitingLink = { query_params, path };
      return;
    }
    // Any report discards the waiting link, so a push link that overtakes it also ends its wait.
    this.fWaitingLink = null;
    const properPagePath = pagePathOf(path) ?? this.gGoogleAnalyticsService.getViewPagePath();
    const body = this.getCampaignDetailsBody({ query_params, properPagePath, enterType });
    this.gGoogleAnalyticsService.sendGAEvent(body);
    this.gEvents.publish(FirebaseEventTriggerEvent, { body });
    this.fIsPageViewReady = false;
  }

  getCampaignDetailsBody({
    query_params: query = {},
    properPagePath,
    enterType,
  }: Omit<Entrance, 'path'> & { properPagePath: string }): DataLayerEntry {
    // True only when srsltid is the sole parameter: with utm_source beside it the joined keys are
    // "srsltid,utm_source" and the link's own values stand.
    const isOrganic = Object.keys(query).join() === 'srsltid';
    // Later spreads override earlier ones, so an inactive return reads "(direct)" and
    // "(background)" whatever the query says. A condition that is false spreads nothing.
    return {
      event: 'campaign_details',
      properPagePath,
      ecommerce: {
        gclid: query.gclid ?? NOT_SET,
        source: query.utm_source ?? NOT_SET,
        medium: query.utm_medium ?? NOT_SET,
        campaign: query.utm_campaign ?? NOT_SET,
        content: query.utm_content ?? NOT_SET,
        term: query.utm_term ?? NOT_SET,
        ...(enterType === EnterType.INACTIVE && { source: '(direct)', medium: '(background)' }),
        ...(enterType === EnterType.DIRECT && { source: '(direct)', medium: '(start)' }),
        ...(isOrganic && { source: 'google', medium: 'organic' }),
        ...this.extractSocialMediaParams(query),
      },
    };
  }

  /** Of the first platform that has any. */
  extractSocialMediaParams(query: Query): Record<string, string> {
    for (const platform of SOCIAL_PLATFORMS) {
      // For "utm_fb" the keys are utm_fba, utm_fbc and utm_fbg. Given utm_fbc " lato " and also
      // utm_ttc, only utm_social_c with "lato" and the zero-width space comes out.
      const found = ['a', 'c', 'g'].flatMap((letter) => {
        const value = query[platform + letter];
        return value ? [[`utm_social_${letter}`, value.trim() + ZERO_WIDTH_SPACE]] : [];
      });
      if (found.length > 0) return Object.fromEntries(found) as Record<string, string>;
    }
    return {};
  }

  /** An advertisement's link isn't the phone's, and is on its way by now. */
  async isAppStartedFromIcon(): Promise<boolean> {
    const launch = await App.getLaunchUrl();
    return !launch?.url && !this.gDeepLinkingService.isOpening;
  }
}

/** Without what opens an order or an account to whoever reads it. */
function pagePathOf(path?: string): string | undefined {
  if (path === undefined) return undefined;
  const shown = maskText(path);
  // Masking came first, so both results are masked. A path that holds a full address loses one
  // leading slash; others gain one if they lack it, so "cart" becomes "/cart".
  if (shown.includes('http')) return shown.replace(/^\//, '');
  return shown.startsWith('/') ? shown : `/${shown}`;
}
