/*
 * Sends the page requests of the editors' scripts through the base repository: a filtered read of
 * the shorts, and a post and a delete for likes.
 */
import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';

type PageId = number | string;

/** The pages' teasers and likes, for the editors' scripts, which get the answers as they come. */
export class EditorPagesRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CMS_PAGE;

  getPageShortsList(request: { productCategories?: unknown; pageId?: unknown; sort?: string } = {}): Promise<unknown> {
    const { productCategories, pageId, sort } = request;
    // With neither categories nor a page id no filter is passed at all, while sort travels beside
    // it and works without one.
    const filter = productCategories || pageId ? { product_categories: productCategories, id: pageId } : undefined;
    return this.get({ url: '/pages/shorts', query: { filter, sort } });
  }

  addLike({ pageId }: { pageId: PageId }): Promise<unknown> {
    return this.post(`/pages/like/add/${pathSegment(String(pageId))}`, {});
  }

  removeLike({ pageId }: { pageId: PageId }): Promise<unknown> {
    return this.delete(`/pages/like/remove/${pathSegment(String(pageId))}`);
  }
}
