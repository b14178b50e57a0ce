import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { AppService } from './AppService';

/** Addresses of the shop that begin with one path are found under another. */
export interface MediaLinkRule {
  readonly input: string;
  readonly output: string;
}

/** Makes the shop's own media paths loadable from inside the application. */
export class MobileAppLinkService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  private fRules: readonly MediaLinkRule[] = [];

  /** The first rule that fits an address serves. */
  use(rules: readonly MediaLinkRule[]): void {
    this.fRules = rules;
  }

  /** Any other address comes back as it is. */
  transformLink(url: string): string {
    const rule = this.fRules.find(({ input }) => url === input || url.startsWith(`${input}/`));
    if (!rule) return url;
    return this.gAppService.getConfig().baseUrl.replace(/\/+$/, '') + rule.output + url.slice(rule.input.length);
  }
}
