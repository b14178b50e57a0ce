/*
 * Sends the search requests and turns the answers into data, null, an empty list or an ApiError.
 * Suggestions are optional, so a refusal there is logged and gives null or an empty list. Result
 * listings go through resultsOf, which turns two statuses into errors with codes of their own and
 * leaves the others to dataOf. The phrase goes through pathSegment wherever it becomes part of a
 * path.
 */
import { dataOf } from '@/api/answers';
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { elementDestinationHeaders } from '@/api/elementDestination';
import { pathSegment } from '@/api/pathSegment';
import type { ApiRequestContext, ApiResponse } from '@/api/records';
import { Repository } from '@/api/Repository';
import { responseScopeOf } from '@/api/responseScopes';
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import type { MenuNode } from '@/services/menu/records';
import type { ListingPageResult } from '@/services/product/queries/listingRecords';
import { omitCacheMarker, STRATEGY_COOKIE } from '@/services/product/queries/omitCacheMarker';
import { SearchErrorCode, type SuggestionAnswer } from './records';
import { sampleSearchFilters } from './sampleSearchFilters';

interface ResultsRequest {
  searchString: string;
  parsedFilters?: string;
  sort?: string;
  limit: number;
  showPage: number;
}

interface GoogleResultsRequest {
  phrase: string;
  sort?: string;
  page: number;
  resultsPerPage: number;
  visitorId: string;
  userId?: string;
}

/**
 * Statuses with a meaning of their own for a listing. The undefined in the type makes the lookup
 * handle a status that isn't listed.
 */
const REFUSALS: Record<number, [code: string, reason: string] | undefined> = {
  451: [SearchErrorCode.CENSORED, 'is censored'],
  404: [SearchErrorCode.BLACKLIST, 'is on black list'],
};

/** The REST resources of the search. */
export class SearchRepository extends Repository {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  protected override readonly errorType = ApiErrorType.SEARCH;

  get destinationHeaderContext(): ApiRequestContext {
    // Built on each access, so a request gets headers for the configuration as it is at that
    // moment.
    return { headers: elementDestinationHeaders(this.gAppService.getConfig()) };
  }

  search(phrase: string): Promise<SuggestionAnswer | null> {
    // The marker starts a query of its own, so the path before it must not contain one yet.
    const path = `/search/suggests/${pathSegment(phrase)}${this.getOmitCacheString()}`;
    return this.suggest('SearchRepository:search', phrase, path, this.destinationHeaderContext);
  }

  async searchCustomEntity(entity: string, type: string): Promise<unknown[]> {
    const path = `/search/suggests/${pathSegment(entity)}/${pathSegment(type)}`;
    const { isOk, data } = await this.gOndrelApiService.get(path, this.destinationHeaderContext);
    // A refusal looks to the caller like a search without hits; only the log tells them apart.
    if (!isOk) this.gLogger.warn('SearchRepository', `Cannot search custom entity ${entity} of type ${type}.`);
    return isOk ? (data as unknown[]) : [];
  }

  searchResults({ searchString, parsedFilters = '', sort = '', limit, showPage }: ResultsRequest) {
    // Filters arrive percent-encoded and are handed over decoded, so 'a%3Db' becomes 'a=b'. A
    // malformed sequence makes decodeURIComponent throw before a request is made.
    const query = { sort, filter: decodeURIComponent(parsedFilters), response_scope: responseScopeOf('OFFER_DETAILS') };
    const path = { url: `/search/${pathSegment(searchString)}`, query };
    return this.resultsOf(
      searchString,
      this.gOndrelApiService.get(path, { paginationLimit: limit, paginationPage: showPage }),
    );
  }

  searchResultsGoogle({ phrase, sort = '', page, resultsPerPage, visitorId, userId }: GoogleResultsRequest) {
    // The phrase is percent-encoded although it travels in the body: 'a b' is sent as 'a%20b'.
    const body = {
      phrase: encodeURIComponent(phrase),
      sort,
      page,
      results_per_page: resultsPerPage,
      visitor_id: visitorId,
      user_id: userId,
    };
    return this.resultsOf(phrase, this.gOndrelApiService.post('/search-google', body));
  }

  /** A fixed sample, not for screens: a listing's filters come with its offers. */
  getSearchFilters() {
    return sampleSearchFilters();
  }

  /** A list with the root of the categories in which the phrase finds offers. */
  getCategoriesForSearch(phrase: string, parsedFilters = ''): Promise<MenuNode[]> {
    // The strategy cookie is passed on when it is set; otherwise the request gets no cookies
    // option.
    const strategy = this.gCookieStorage.get(STRATEGY_COOKIE);
    const cookies = strategy ? { [STRATEGY_COOKIE]: strategy } : undefined;
    // The filters go into the address as they are, so they have to arrive encoded, unlike in
    // searchResults, which decodes them.
    return this.get(`/search/${pathSegment(phrase)}/categories-tree?filter=${parsedFilters}`, { cookies });
  }

  /**
   * Gives '' or a whole query such as '?s=x', question mark included.
   */
  getOmitCacheString(): string {
    const marker = omitCacheMarker(this.gCookieStorage);
    return marker ? `?s=${marker}` : '';
  }

  /** Null when the platform refuses. */
  protected async suggest(tag: string, phrase: string, path: string, context: ApiRequestContext) {
    // Only an answer that isn't ok becomes null; a rejected request passes on to the caller.
    const { isOk, data } = await this.gOndrelApiService.get(path, context);
    if (!isOk) this.gLogger.warn(tag, `Cannot find search result for input string '${phrase}'`);
    return isOk ? (data as SuggestionAnswer) : null;
  }

  /**
   * Takes the promise and not the answer, because dataOf wants the promise too. Awaiting it twice
   * sends nothing again.
   */
  private async resultsOf(phrase: string, request: Promise<ApiResponse>): Promise<ListingPageResult> {
    const response = await request;
    // For a status that isn't listed, code stays undefined and the check below is skipped. For 451
    // the code is 'censored' and the message reads 'abc is censored' for the phrase 'abc'.
    const [code, reason] = REFUSALS[response.status] ?? [];
    if (code) throw new ApiError({ type: this.errorType, code, message: `${phrase} ${reason}` });
    return dataOf(request, this.errorType);
  }
}
