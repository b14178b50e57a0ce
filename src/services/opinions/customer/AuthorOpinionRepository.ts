import { ApiErrorType } from '@/api/ApiError';
import { GatewayRepository } from '@/api/gateway/GatewayRepository';
import type { OpinionPage, OpinionPaging } from '../records';

/** The opinion app's opinions by author. */
export class AuthorOpinionRepository extends GatewayRepository {
  protected override readonly app = 'opinion';
  protected override readonly errorType = ApiErrorType.OPINIONS;

  getAuthorsOpinions(authorId: string, { page, perPage }: Required<OpinionPaging>): Promise<OpinionPage> {
    const query = { page: String(page), perPage: String(perPage) };
    return this.get(`/opinions/author/${encodeURIComponent(authorId)}`, { query });
  }
}
