/*
 * Offers three ways to ask for suggestions, which differ in path, headers and base address. Each
 * hands its request to the inherited suggest, so a refusal is logged under the method's own tag
 * and gives null.
 */
import { pathSegment } from '@/api/pathSegment';
import type { ApiRequestContext } from '@/api/records';
import { SearchRepository } from './SearchRepository';

const SUGGESTER = '/search/api/v2/products';

/** Suggestions in their second form, from the platform or from the apps behind the gateway. */
export class SearchSuggesterRepository extends SearchRepository {
  searchV2(phrase: string, useV2: boolean) {
    // Without useV2 the version is undefined. Unlike the inherited search, this path carries no
    // cache marker.
    const context = { ...this.destinationHeaderContext, version: useV2 ? 'v2' : undefined };
    return this.suggest(
      'SearchSuggesterRepository:searchV2',
      phrase,
      `/search/suggests/${pathSegment(phrase)}`,
      context,
    );
  }

  searchMicroApp(phrase: string) {
    // The gateway part holds nothing but forceBaseUrl, so the destination headers survive the
    // merge.
    const context = { ...this.destinationHeaderContext, ...this.gatewayContext };
    return this.suggest(
      'SearchSuggesterRepository:searchMicroApp',
      phrase,
      `${SUGGESTER}/suggest/${pathSegment(phrase)}`,
      context,
    );
  }

  searchAIApp(phrase: string) {
    return this.suggest(
      'SearchSuggesterRepository:searchAIApp',
      phrase,
      `${SUGGESTER}/suggestAi/${pathSegment(phrase)}`,
      this.gatewayContext,
    );
  }

  private get gatewayContext(): ApiRequestContext {
    // Drops one trailing slash, since the paths begin with one: 'host/' and 'host' both give
    // 'host/search/…'.
    return { forceBaseUrl: this.gAppService.getConfig().gateway.baseUrl.replace(/\/$/, '') };
  }
}
