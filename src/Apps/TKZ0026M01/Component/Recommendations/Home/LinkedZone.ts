/*
 * Follows the link that a zone's data brings, if `isSafeLink` accepts it for the shop's base URL,
 * and reports the section's impressions. Links arrive as `unknown`, and `isSafe` narrows them to
 * strings.
 */
import { inject } from '@/framework/components';
import { UAInteractionEvent } from '@/services/analytics/events';
import type { DeepLinkingService } from '@/services/links/DeepLinkingService';
import { Links } from '@/services/links/identifiers';
import { isSafeLink } from '@/services/recommendations/zoneData';
import { ZonePart } from '../ZonePart';

/** A section of the home page whose zone says where it leads. Only the shop's own addresses are followed. */
export abstract class LinkedZone<Data = unknown> extends ZonePart<Data> {
  @inject(Links.DeepLinkingService) readonly gDeepLinkingService!: DeepLinkingService;

  /**
   * Published directly, because `track` has no parameter for the `event` that this record carries.
   */
  trackImpression(eventlabel: string, eventcategory?: string) {
    const record = { event: 'UAEventNonInteraction', eventaction: 'Sekcja | impress', eventlabel, eventcategory };
    this.gEvents.publish(UAInteractionEvent, record);
  }

  protected isSafe(
    link: unknown,
    tag: string = this.zoneName,
    warning = 'Rejected unsafe URL from Synerise',
  ): link is string {
    const isSafe = isSafeLink(link, this.gAppService.getConfig().baseUrl);
    if (!isSafe) this.gLogger.warn(tag, `${warning}: ${String(link)}`);
    return isSafe;
  }

  /**
   * Checks the link itself, so raw zone data can be passed in. A rejected one ends in the logged
   * warning: nothing opens and nothing is thrown.
   */
  protected async openLink(link: unknown) {
    if (this.isSafe(link)) await this.gDeepLinkingService.handleUrl(link.trim());
  }
}
