import type { AppService } from '@/framework/app/AppService';
import { Share } from '@/framework/device/plugins';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { copyText } from '@/framework/utils/page/copyText';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';

/** Hands pages of the shop to other people. */
export class ShareLinkService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  /** Where nothing can share the link, it is copied, and `urlCopiedMessage` says so. Never fails. */
  async shareLink(path: string, { title, urlCopiedMessage }: { title: string; urlCopiedMessage: string }) {
    const url = new URL(path, this.gAppService.getConfig().baseUrl).href;
    try {
      if ((await Share.canShare()).value) await Share.share({ title, url });
      else {
        await copyText(url);
        this.gSnackbarService.success({ message: urlCopiedMessage });
      }
    } catch (error) {
      // So it ends, too, when the customer changes their mind.
      this.gLogger.info('ShareLinkService:shareLink', 'Link was not shared', error);
    }
  }
}
