import { dataOf } from '@/api/answers';
import { ApiErrorType } from '@/api/ApiError';
import { Api, Ondrel } from '@/api/identifiers';
import type { KorvoRestClient } from '@/api/KorvoRestClient';
import type { OndrelRequestStorage } from '@/api/OndrelRequestStorage';
import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { Cached } from '@/framework/storage/Cached';
import type { ResolvedRoute } from './records';
import { resetTokenOf } from './withoutResetToken';

/** Knows which addresses are the shop's, and asks the platform what they stand for. */
export class RouteResolverService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Api.KorvoRestClient) readonly gKorvoRestClient!: KorvoRestClient;
  @inject(Ondrel.OndrelRequestStorage) readonly gOndrelRequestStorage!: OndrelRequestStorage;

  /** What was resolved last. */
  @Reactive() private fState = { resolvedRoute: null as ResolvedRoute | null };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  clearState(): void {
    this.fState.resolvedRoute = null;
  }

  /** Asks ahead, so that `resolveRoute` has its answer at once. Never fails: null when it can't be had. */
  async expectRoute(address: string): Promise<ResolvedRoute | null> {
    const { pathname, search } = this.urlOf(address);
    return resetTokenOf(pathname) ? null : this.requestRoute(pathname + search).catch(() => null);
  }

  /** For an address of the shop, absolute or not. */
  async resolveRoute(address: string): Promise<ResolvedRoute> {
    const { pathname, search } = this.urlOf(address);
    // The token of a reset link goes into no request and no cache.
    const route = resetTokenOf(pathname) ? {} : await this.requestRoute(pathname + search);
    this.fState.resolvedRoute = route;
    return route;
  }

  /** True for an address outside the shop. With and without "www." it is the same shop. */
  isExternalUrl(address: string): boolean {
    const shop = new URL(this.gAppService.getConfig().baseUrl);
    try {
      const { protocol, host } = new URL(address, shop);
      return protocol !== shop.protocol || host.replace(/^www\./, '') !== shop.host.replace(/^www\./, '');
    } catch {
      return true;
    }
  }

  private urlOf(address: string): URL {
    return new URL(address, this.gAppService.getConfig().baseUrl);
  }

  @Cached('Korvo:RouteResolverService.resolveRoute', { isAtHand: true })
  private requestRoute(path: string): Promise<ResolvedRoute> {
    const headers = this.gAppService.getConfig().legacyApi.routeCustomHeaders;
    return dataOf(
      this.gKorvoRestClient.get(this.gOndrelRequestStorage.routerUrl, { query: { path }, headers }),
      ApiErrorType.REDIRECT,
    );
  }
}
