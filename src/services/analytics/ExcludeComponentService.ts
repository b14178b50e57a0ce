import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';

/** Lets a deployment do without a service of others, such as "analytics.gtm" or "analytics.synerise". */
export class ExcludeComponentService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  isComponentEnabled(name: string): boolean {
    return !this.gAppService.getConfig().excludedComponents?.includes(name);
  }
}
