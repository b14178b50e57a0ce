import { ApiErrorType } from '@/api/ApiError';
import { elementDestinationHeaders } from '@/api/elementDestination';
import type { ApiRequestContext } from '@/api/records';
import { Repository } from '@/api/Repository';
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Cached } from '@/framework/storage/Cached';
import { KeptForOffline } from './KeptForOffline';
import type { AdServerEndpointType, AdServerEntry, AdServerRequest } from './records';

const RESOURCES: Record<AdServerEndpointType, string> = {
  list: '/announcements/list',
  simple: '/announcements/simple/list',
  very_simple: '/announcements/very_simple/list',
};

const PAGE_SIZE = 100;

/** What the shop advertises in the zones of its screens. */
export class AdServerRepository extends Repository {
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  protected override readonly errorType = ApiErrorType.AD_SERVER;

  @KeptForOffline('Content:AdserverRepository.getAdserverList')
  @Cached('Content:AdserverRepository.getAdserverList')
  getAdserverList(request: AdServerRequest): Promise<AdServerEntry[]> {
    const headers = request.addDestinationHeader ? this.destinationHeaders : undefined;
    const context = { cache: true, paginationLimit: PAGE_SIZE, headers };
    return this.getEntries(request, { response_scope: 'offer_synerise_simple' }, context);
  }

  getAdserverForCategory(request: AdServerRequest, categoryId: number): Promise<AdServerEntry[]> {
    const query = { filter: { menuItems: [categoryId] }, response_scope: 'offer_simple' };
    return this.getEntries(request, query, { paginationLimit: PAGE_SIZE });
  }

  getAdserverForSearch(request: AdServerRequest, phrase: string): Promise<AdServerEntry[]> {
    return this.getEntries(request, { filter: { search_term: encodeURIComponent(phrase) } });
  }

  /** The whole announcement, ready to be shown; null when there is none. */
  @KeptForOffline('Content:AdserverRepository.getAdserverById')
  @Cached('Content:AdserverRepository.getAdserverById')
  async getAdserverById(id: number): Promise<AdServerEntry | null> {
    const path = { url: `/announcements/${id}`, query: { field: 'noRaw' } };
    const [entry = null] = await this.get<AdServerEntry[]>(path, { cache: true, headers: this.destinationHeaders });
    return entry;
  }

  private getEntries(
    { place, zone, endpointType = 'list' }: AdServerRequest,
    { filter, ...query }: { filter?: object; response_scope?: string },
    context?: ApiRequestContext,
  ): Promise<AdServerEntry[]> {
    const path = { url: RESOURCES[endpointType], query: { filter: { place, zone, ...filter }, ...query } };
    return this.get(path, context);
  }

  private get destinationHeaders() {
    return elementDestinationHeaders(this.gAppService.getConfig());
  }
}
