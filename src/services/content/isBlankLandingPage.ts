import type { ViewParams } from '@/framework/navigation/events';
import { ViewName } from '@/services/navigation/viewNames';

/** The first page of a non-member's loyalty tab, which holds the place until the programme's page is there. */
export function isBlankLandingPage({ viewName, html, htmlUrl, isOfferForYou }: ViewParams): boolean {
  return viewName === ViewName.LANDING_PAGE_INTERNAL && !html && !htmlUrl && !isOfferForYou;
}
