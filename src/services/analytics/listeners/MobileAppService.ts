/*
 * Passes cart reloads, Firebase records and fresh tokens to the host through its named handlers,
 * and the page's address to the window that opened it. The two channels are independent, and where
 * a host or an opener is absent its messages are dropped without an error.
 */
import { AuthenticatedEvent } from '@/api/events';
import type { AppService } from '@/framework/app/AppService';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { CartReloadedEvent } from '@/services/cart/contract/events';
import { FirebaseEventTriggerEvent } from '../events';
import type { HostWindowService } from '../HostWindowService';
import { Analytics } from '../identifiers';

/** Tells the application that shows this page in a web view, or the window that opened it, what happens here. */
export class MobileAppService {
  @inject(Analytics.HostWindowService) readonly gHostWindowService!: HostWindowService;
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  @OnEvent(CartReloadedEvent)
  onCartReload(): void {
    // The handler names are an agreement with the host application, so a name changed here has to
    // change there too.
    this.gHostWindowService.host?.callHandler('CartReloadEvent');
  }

  @OnEvent(FirebaseEventTriggerEvent)
  onFirebaseEventTrigger({ body }: FirebaseEventTriggerEvent): void {
    this.gHostWindowService.host?.callHandler('firebaseEvent', body);
  }

  @OnEvent(AuthenticatedEvent)
  onOndrelApiAuthenticatedEvent({ accessToken: token, refreshToken }: AuthenticatedEvent): void {
    // The host receives the access token under the key "token", not under the event's own name for
    // it.
    this.gHostWindowService.host?.callHandler('AuthenticatedEvent', { token, refreshToken });
  }

  @OnEvent(FrontStartupEvent)
  onFrontStartup(): void {
    this.postMessage({ type: 'url-change', url: location.href });
  }

  /** Only the shop's own application hears it. */
  postMessage(message: object): void {
    // The browser delivers the message only if the opener's origin matches this one.
    (window.opener as Window | null)?.postMessage(message, this.gAppService.getConfig().links.openerOrigin);
  }
}
