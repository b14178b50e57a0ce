/*
 * Finds one shop by its id by asking the platform for the whole list and searching it here.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import { Cached } from '@/framework/storage/Cached';

/** One of the platform's shops. */
export interface Website {
  id: number;
  name: string;
  currency: string;
  lang_code: string;
}

export class WebsiteRepository extends Repository {
  protected override readonly errorType = ApiErrorType.DICTIONARY;

  getWebsites(): Promise<Website[]> {
    return this.get('/websites', { cache: true });
  }

  @Cached('Ondrel:WebsiteRepository.getWebsiteById')
  async getWebsiteById(id: number): Promise<Website | null> {
    const websites = await this.getWebsites();
    // An id that isn't in the list gives null; a request that fails still rejects.
    return websites.find((website) => website.id === id) ?? null;
  }
}
