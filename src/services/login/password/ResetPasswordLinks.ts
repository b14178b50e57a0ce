import { injectLater, type Later } from '@/framework/app/injectLater';
import { AppLinks } from '@/services/links/AppLinks';
import type { Opening } from '@/services/links/records';
import { resetTokenOf } from '@/services/links/withoutResetToken';
import { Login } from '../identifiers';
import type { ResetPasswordModalService } from './ResetPasswordModalService';

/** The link for a new password, which the customer has by e-mail. */
export class ResetPasswordLinks extends AppLinks {
  @injectLater('Login', Login.ResetPasswordModalService)
  readonly gResetPasswordModalService!: Later<ResetPasswordModalService>;

  protected override findOpening({ href, pathname }: URL): Opening | null {
    const token = this.gRouteResolverService.isExternalUrl(href) ? undefined : resetTokenOf(pathname);
    return token ? async () => (await this.gResetPasswordModalService.get()).openModal(token) : null;
  }
}
