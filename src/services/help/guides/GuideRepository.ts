/*
 * Fetches guides, their lists and their category feeds from the platform's page endpoints.
 * Searches, category lists and recommendations differ only in the filter they build; all of them
 * end in one private method that asks for short pages and reads the total from a response header.
 * Single guides and feeds use the inherited get instead, which gives the body alone.
 */
import { failureOf } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import { Cached } from '@/framework/storage/Cached';
import { ContentPageType } from '@/services/content/enums';
import { GuideStrategy } from './records';
import type { Guide, GuidePageOfList, GuideShort } from './records';

interface GuideSearch {
  sortOption?: string;
  itemsPerPage: number;
  showPage: number;
  searchValue?: string;
  pageTag?: number | string;
}

const NEWEST_CATEGORIES = 15;

/** The shop's articles of advice, which the platform keeps as its news. */
export class GuideRepository extends Repository {
  protected override readonly errorType = ApiErrorType.GUIDES;

  async getGuide(id: number | string): Promise<Guide> {
    // Only the id is used from the rest, so any further field of the page is dropped here.
    const { name, url, content, _links, ...page } = await this.get<Guide>(`/pages/${id}`);
    return { id: page.id, name, url, content, _links };
  }

  getGuides(
    sort: string | undefined,
    limit: number,
    page: number,
    categoryId?: number | string,
    strategy: GuideStrategy = GuideStrategy.PIN_TO_NEWEST,
  ): Promise<GuidePageOfList> {
    // Addresses give the id as text, hence the conversion: '7901' becomes [7901]. An empty or zero
    // id leaves the category undefined.
    const filter = { type: ContentPageType.NEWS, strategy, categories: categoryId ? [Number(categoryId)] : undefined };
    return this.find(filter, sort, limit, page);
  }

  async loadRecommendedGuides(filter: object, limit: number, { sort = '-id' } = {}): Promise<GuideShort[]> {
    return (await this.find(filter, sort, limit)).guides;
  }

  loadSearchGuides(search: GuideSearch): Promise<GuidePageOfList> {
    const { sortOption, itemsPerPage, showPage, searchValue, pageTag } = search;
    // An empty phrase or a missing tag becomes undefined, so neither is sent as an empty
    // condition.
    const filter = {
      type: ContentPageType.NEWS,
      strategy: GuideStrategy.DEFAULT,
      search: searchValue || undefined,
      tags: pageTag ? [pageTag] : undefined,
    };
    return this.find(filter, sortOption, itemsPerPage, showPage);
  }

  loadLatestGuideCategoryPromotions(id: number | string): Promise<unknown[]> {
    return this.get(`/pages/lp-feed/${id}`);
  }

  @Cached('GuideRepository.getGuidesNewestCategories')
  getGuidesNewestCategories(): Promise<unknown[]> {
    const path = { url: '/pages/newest-categories', query: { filter: {} } };
    return this.get(path, { paginationLimit: NEWEST_CATEGORIES, cache: true });
  }

  private async find(filter: object, sort?: string, limit?: number, page?: number): Promise<GuidePageOfList> {
    // Goes to the API service directly because the count is in the headers, which the body alone
    // wouldn't show.
    const response = await this.gOndrelApiService.get<GuideShort[] | null>(
      { url: '/pages/shorts', query: { filter, sort } },
      { version: 'v2', paginationLimit: limit, paginationPage: page },
    );
    if (!response.isOk) throw failureOf(response, this.errorType);
    // Number(null) would be 0, so a missing header stays null to keep "unknown" apart from an
    // empty list.
    const count = response.headers.get('pagination-item-count');
    return { guides: response.data ?? [], count: count === null ? null : Number(count) };
  }
}
