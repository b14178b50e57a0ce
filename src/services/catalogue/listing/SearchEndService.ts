import { inject } from '@/framework/ioc';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import { Content } from '@/services/content/identifiers';
import type { LandingPageService } from '@/services/content/LandingPageService';
import { type ResolvedRoute, RouteType } from '@/services/links/records';
import { ViewName } from '@/services/navigation/viewNames';
import type { ListingPageResult } from '@/services/product/queries/listingRecords';
import { Search } from '@/services/search/identifiers';
import { getReplacedPhrase } from '@/services/search/phrases';
import { SearchRedirectType } from '@/services/search/records';
import type { SearchService } from '@/services/search/SearchService';

/**
 * The places other than its listing on which a search may end. Each is given the stack that the listing is on.
 * What the customer has opened over the listing meanwhile stays in front.
 */
export class SearchEndService {
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;
  @inject(Search.SearchService) readonly gSearchService!: SearchService;

  /**
   * Takes the listing's place if the platform leads the phrase to a page or a seller; false for anything else.
   * Fails when the listing is covered, so that it offers to go on when the customer comes back.
   */
  async followRedirect(route: ResolvedRoute, phrase: string, stack: ViewStackInstance | null): Promise<boolean> {
    if (!stack) return false;
    if (route.type === RouteType.PAGE) {
      await leaveListing(stack, phrase);
      await this.gLandingPageService.open(`/${route.request_data?.path ?? ''}`, { title: '' });
      return true;
    }
    this.gSearchService.setRecentlySearched(phrase);
    if (route.type !== RouteType.MARKETPLACE_PRODUCT_LIST) return false;
    const seller = { link: `/${route.route}`, value: route.meta_data?.meta_data?.seller_name ?? '' };
    await leaveListing(stack, phrase);
    await stack.push(ViewName.MARKETPLACE_PRODUCT_LIST, { searchQuery: phrase, seller }, { animated: false });
    return true;
  }

  /** One hit opens its product, none the empty page. */
  async followResults(
    { offers, offers_count: count }: ListingPageResult,
    phrase: string,
    stack: ViewStackInstance | null,
  ) {
    this.gSearchService.setRecentlySearched(phrase);
    if ((offers.length && count > 1) || !(await isInFront(stack, phrase))) return;
    const kind = offers.length ? SearchRedirectType.PRODUCT_CARD : SearchRedirectType.EMPTY;
    // The way back from the only hit leads past a listing that nobody has seen.
    if (offers.length) await stack?.pop({ animated: false });
    await this.gSearchService.redirectToView(phrase, kind, offers[0], stack);
  }

  async followRefusal(phrase: string, stack: ViewStackInstance | null): Promise<void> {
    if (await isInFront(stack, phrase))
      await this.gSearchService.redirectToView(phrase, SearchRedirectType.CENSORED, undefined, stack);
  }
}

async function leaveListing(stack: ViewStackInstance, phrase: string): Promise<void> {
  if (!(await isInFront(stack, phrase))) throw new Error('Something else was opened over the listing');
  await stack.pop({ animated: false });
}

async function isInFront(stack: ViewStackInstance | null, phrase: string): Promise<boolean> {
  if (!stack) return false;
  // The listing may still be sliding in.
  await stack.transition?.promise;
  const { viewName, searchQuery } = stack.getCurrentViewParams();
  return viewName === ViewName.PRODUCT_LIST && getReplacedPhrase(String(searchQuery)) === phrase;
}
