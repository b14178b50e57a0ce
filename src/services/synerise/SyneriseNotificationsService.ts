/*
 * Passes the customer's push permission and the fate of received notifications to the
 * recommendation service. A token means consent: cookies and customer data are updated first, then
 * the token is registered with the native SDK. Unregistering goes through the same permission step
 * with the opposite value. Failures of these calls are logged as warnings and don't reach the
 * publisher of the event.
 */
import { Capacitor } from '@capacitor/core';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import {
  PushNotificationActionPerformedEvent,
  PushNotificationReceivedEvent,
  PushNotificationTokenEvent,
  PushNotificationUnregisterEvent,
} from '@/services/notifications/events';
import { Synerise } from './identifiers';
import type { SyneriseSendEventController } from './SyneriseSendEventController';
import { TkzSyneriseSdk } from './TkzSyneriseSdk';

const TAG = 'SyneriseNotificationsService';
const COOKIE_DAYS = 365;

/** Tells the recommendation service whether it may send notifications, and what became of those it sent. */
export class SyneriseNotificationsService {
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Synerise.SyneriseSendEventController) readonly gSender!: SyneriseSendEventController;

  @OnEvent(PushNotificationTokenEvent)
  async onPushNotificationToken({ token }: PushNotificationTokenEvent): Promise<void> {
    if (!token) return;
    // A failed update of the customer data is caught inside, so the token is registered
    // regardless.
    await this.changeNotificationsPermissions(true);
    try {
      await TkzSyneriseSdk.registerPush({ token });
    } catch (error) {
      this.gLogger.warn(`${TAG}:onPushNotificationToken`, 'Cannot register push token', error);
    }
  }

  @OnEvent(PushNotificationUnregisterEvent)
  onPushNotificationUnregister(): Promise<void> {
    return this.changeNotificationsPermissions(false);
  }

  @OnEvent(PushNotificationActionPerformedEvent)
  onPushNotificationActionPerformed({ action }: PushNotificationActionPerformedEvent): void {
    // Not awaited, as tracking must not hold up the handling of the notification; track catches
    // its own failures, so no rejection is left unhandled.
    void this.track('trackPushClicked', action?.notification?.title);
  }

  @OnEvent(PushNotificationReceivedEvent)
  onPushNotificationReceived({ notification }: PushNotificationReceivedEvent): void {
    void this.track('trackPushViewed', notification?.title);
  }

  private setSyneriseCookies(isAccepted: boolean): void {
    const [accept, decline] = ['synerise_accept_push', 'synerise_decline_push'];
    this.gCookieStorage.set(isAccepted ? accept : decline, '1', COOKIE_DAYS);
    // The negative lifetime expires the opposite cookie, so that acceptance and refusal don't
    // stand side by side after a change of mind.
    this.gCookieStorage.set(isAccepted ? decline : accept, '', -1);
  }

  private async changeNotificationsPermissions(isAccepted: boolean): Promise<void> {
    this.setSyneriseCookies(isAccepted);
    try {
      // The flag is sent as the text "true" or "false", not as a boolean.
      await this.gSender.sendFormData('client.updateData', { receive_push_messages: String(isAccepted) });
    } catch (error) {
      this.gLogger.warn(`${TAG}::changeNotificationsPermissions`, 'Cannot update user data', error);
    }
  }

  private async track(method: 'trackPushClicked' | 'trackPushViewed', title?: string): Promise<void> {
    // On the web these calls are skipped before the plugin is touched.
    if (!Capacitor.isNativePlatform()) return;
    try {
      // An empty title gets the fallback label too, which is why this isn't a test for null alone.
      await TkzSyneriseSdk[method]({ label: title || 'Push Notification' });
    } catch (error) {
      this.gLogger.warn(TAG, `${method} failed on TkzSyneriseSdk`, error);
    }
  }
}
