import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { KorvoRestClient } from '../KorvoRestClient';
import { RequestHeader } from '../requestHeaders';

export interface GatewayApp {
  /** The app's path on the gateway. */
  prefix: string;
  /** Used instead of the gateway's address. */
  customBaseUrl?: string;
  baseHeaders?: Record<string, string>;
}

/** The client of one gateway app. Each user has its own, bound to its app by the first `initialize`. */
export class GatewayService extends KorvoRestClient {
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  private fCustomBaseUrl?: string;

  get gatewayBaseUrl(): string {
    return this.gAppService.getConfig().gateway.baseUrl;
  }

  /** The path that the gateway's address ends in. */
  get gatewayPrefix(): string {
    return this.gAppService.getConfig().gateway.prefix;
  }

  initialize({ prefix, customBaseUrl, baseHeaders }: GatewayApp): void {
    if (this.baseUrl || !prefix) return;
    this.fCustomBaseUrl = customBaseUrl;
    this.setBaseUrl(this.normalizeUrl(prefix));
    this.setBaseHeaders({ [RequestHeader.WEB_STACK]: '1', ...baseHeaders });
  }

  /** The whole address of a path on the gateway. */
  normalizeUrl(path: string): string {
    const gateway = new URL(this.fCustomBaseUrl ?? this.gatewayBaseUrl);
    return `${gateway.href.replace(/[/]+$/, '')}/${path.replace(/^[/]+/, '')}`;
  }
}
