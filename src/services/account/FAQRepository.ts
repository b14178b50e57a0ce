import { ApiError, ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { FAQEntry } from './records';

/** The platform's number for pages that are questions. */
export const FAQ_PAGES = 7;
const SHORT_PAGES = '/pages/shorts';

export class FAQRepository extends Repository {
  protected override readonly errorType = ApiErrorType.FAQ;

  getFAQ(categoryId?: number, limit?: number, term?: string): Promise<FAQEntry[]> {
    const filter = { type: FAQ_PAGES, product_categories: listOf(categoryId), search: term || undefined };
    return this.find(SHORT_PAGES, { filter }, limit);
  }

  getFAQbyIdentifiers(identifiers: (number | string)[]): Promise<FAQEntry[]> {
    return this.find(SHORT_PAGES, { filter: { identifiers } });
  }

  getFAQByMenu(menuId?: number, limit?: number): Promise<FAQEntry[]> {
    const filter = { type: FAQ_PAGES, categories: listOf(menuId) };
    return this.find(SHORT_PAGES, { filter, sort: 'published_date' }, limit);
  }

  getFAQByTerm(term?: string, menuItemId?: number): Promise<FAQEntry[]> {
    const filter = { term: term || undefined, connected_menu_item_ids: listOf(menuItemId) };
    return this.find('/pages/faq', { filter, sort: 'id' });
  }

  private find(url: string, query: Record<string, unknown>, paginationLimit?: number): Promise<FAQEntry[]> {
    return this.get<FAQEntry[]>({ url, query }, { paginationLimit }).catch((cause: ApiError) => {
      throw new ApiError({ type: cause.type, code: 'UNKNOWN_ERROR', message: cause.message, data: cause.data, cause });
    });
  }
}

function listOf(id?: number): number[] | undefined {
  return id ? [id] : undefined;
}
