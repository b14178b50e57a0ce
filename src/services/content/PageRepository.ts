import { failureOf } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';

/** A page as lists have it. */
export interface PageShort {
  id: number;
  name: string;
  /** HTML */
  content?: string | null;
  img?: string | null;
  link?: string | null;
  categories?: { id: number; name: string }[];
  tags?: { id: number; name: string }[];
  published_date?: string;
}

const PER_PAGE = 100;

/** The editors' pages by the menu in which they are filed. */
export class PageRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CMS_PAGE;

  /** All of them, however many pages the list has. */
  async getPageShorts({ pageType, categories }: { pageType?: number; categories: number[] }): Promise<PageShort[]> {
    const query = { filter: { type: pageType, categories } };
    const load = async (paginationPage: number) => {
      const context = { paginationLimit: PER_PAGE, paginationPage };
      const response = await this.gOndrelApiService.get<PageShort[] | null>({ url: '/pages/shorts', query }, context);
      if (!response.isOk) throw failureOf(response, this.errorType);
      return { pages: response.data ?? [], count: Number(response.headers.get('pagination-item-count')) };
    };
    const first = await load(1);
    // The platform may hold fewer on a page than it was asked for.
    const size = first.pages.length || PER_PAGE;
    const others = Array.from({ length: Math.max(0, Math.ceil(first.count / size) - 1) }, (_, index) =>
      load(index + 2),
    );
    return [first, ...(await Promise.all(others))].flatMap(({ pages }) => pages);
  }
}
