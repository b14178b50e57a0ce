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

  initialize({ prefix, customBaseUrl, baseHeaders }: GatewayApp): void {
    if (this.baseUrl || !prefix) return;
    const gateway = new URL(customBaseUrl ?? this.gAppService.getConfig().gateway.baseUrl);
    this.setBaseUrl(`${gateway.href.replace(/\/+$/, '')}/${prefix.replace(/^\/+/, '')}`);
    this.setBaseHeaders({ [RequestHeader.WEB_STACK]: '1', ...baseHeaders });
  }
}
