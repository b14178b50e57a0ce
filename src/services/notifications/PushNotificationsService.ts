import { Capacitor } from '@capacitor/core';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { NativeSettings, PushNotifications, TkzPushNotifications } from '@/framework/device/plugins';
import { FrontReadyEvent, ResumeApplicationEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Latest } from '@/framework/utils/requests/Latest';
import { runsCode } from '@/framework/utils/text/runsCode';
import { sleep } from '@/framework/utils/time/sleep';
import type { ConsentsRepository } from '@/services/consents/ConsentsRepository';
import type { CustomerConsentsService } from '@/services/consents/CustomerConsentsService';
import { Consents } from '@/services/consents/identifiers';
import { ConsentFunctionality } from '@/services/consents/records';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent, LoginSuccessfulEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { DeepLinkingService } from '@/services/links/DeepLinkingService';
import { Links } from '@/services/links/identifiers';
import {
  PushNotificationActionPerformedEvent,
  PushNotificationReceivedEvent,
  PushNotificationTokenEvent,
  PushNotificationUnregisterEvent,
} from './events';
import { Notifications } from './identifiers';
import type { NotificationsPermissionService } from './NotificationsPermissionService';
import { type NotificationAction, NotificationActionType } from './records';

const TAG = 'PushNotificationsService';
/** A start by a tap needs a moment until there is somebody to open the link. */
const TAP_DELAY = 100;

/**
 * Whether this phone shows notifications to the customer who is logged in: what they have chosen here, what
 * the phone permits, and what they have agreed to on the platform. Opens what a tapped notification leads to.
 */
export class PushNotificationsService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @injectLater('Consents', Consents.ConsentsRepository) readonly gConsentsRepository!: Later<ConsentsRepository>;
  @injectLater('Consents', Consents.CustomerConsentsService)
  readonly gCustomerConsentsService!: Later<CustomerConsentsService>;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Links.DeepLinkingService) readonly gDeepLinkingService!: DeepLinkingService;
  @inject(Notifications.NotificationsPermissionService)
  readonly gNotificationsPermissionService!: NotificationsPermissionService;

  @Reactive() private fPhone = { token: null as string | null, listenersAttached: false };
  @OfCustomer() @Reactive() private fChoice = {
    /** The customer is being asked. */
    requestPermissions: false,
    allowNotifications: false,
    /** Nobody is asked without wanting it: another screen does, or an order is more urgent. */
    disableRequestPermissions: false,
  };
  private readonly fOwner = new Latest();

  get state(): Readonly<typeof this.fPhone & typeof this.fChoice> {
    return { ...this.fPhone, ...this.fChoice };
  }

  /** Stay on the phone, so that each customer is asked once. */
  private get keys(): { accepted: string; declined: string } {
    const id = this.gCustomerService.userId || '';
    return { accepted: `PushNotificationAccepted:${id}`, declined: `PushNotificationDeclined:${id}` };
  }

  setRequestPermission(isRequested: boolean): void {
    this.fChoice.requestPermissions = isRequested;
  }

  setDisableRequestPermissions(isDisabled: boolean): void {
    this.fChoice.disableRequestPermissions = isDisabled;
  }

  register(): Promise<void> {
    return PushNotifications.register();
  }

  unregister(): Promise<void> {
    return PushNotifications.unregister();
  }

  /** Where the phone forbids them, the customer is led to its settings, and what they have chosen there counts. */
  async acceptNotifications(): Promise<void> {
    const isOwnerHere = this.fOwner.current();
    const { accepted, declined } = this.keys;
    const isGranted = await this.gNotificationsPermissionService.requestPermissions();
    if (!isOwnerHere()) return;
    this.fChoice.requestPermissions = false;
    if (!isGranted) await this.visitSettings();
    const isAllowed = await this.gNotificationsPermissionService.checkPermissions();
    if (!isOwnerHere()) return;
    this.fChoice.allowNotifications = isAllowed;
    if (!isAllowed) return;
    await this.register();
    this.gUserStorage.remove(declined);
    this.gUserStorage.set(accepted, true);
    await this.changePushNotificationConsent(true);
  }

  async declineNotifications(): Promise<void> {
    const isOwnerHere = this.fOwner.current();
    const { accepted, declined } = this.keys;
    Object.assign(this.fChoice, { requestPermissions: false, allowNotifications: false });
    this.fPhone.token = null;
    try {
      await this.unregister();
    } catch (error) {
      this.gLogger.warn(`${TAG}:declineNotifications`, 'Cannot unregister the phone', error);
    }
    if (isOwnerHere()) await this.changePushNotificationConsent(false);
    this.gUserStorage.set(declined, true);
    this.gUserStorage.remove(accepted);
    this.gEvents.publish(PushNotificationUnregisterEvent);
  }

  /** False when it leads nowhere. */
  async performActionHandler({
    type,
    payload,
    openDirectly = false,
    isRepeated,
  }: NotificationAction): Promise<boolean> {
    if (type === NotificationActionType.OPEN_URL) {
      if (!payload || runsCode(payload)) return false;
      window.open(payload, '_blank', 'noopener');
      return true;
    }
    if (type !== NotificationActionType.DEEP_LINKING) return this.gDeepLinkingService.handleUrlWithLoading('/');
    return Boolean(payload) && this.gDeepLinkingService.handleUrlWithLoading(payload!, { openDirectly, isRepeated });
  }

  /** Makes the platform's record of the consent agree with what the customer has chosen here. */
  async changePushNotificationConsent(isWanted: boolean): Promise<void> {
    const isOwnerHere = this.fOwner.current();
    try {
      const { consent_id: id, isAccepted } = await this.askForConsent();
      if (!isOwnerHere()) return;
      if (!id) this.fChoice.allowNotifications = false;
      if (!id || isAccepted === isWanted) return;
      const consents = await this.gCustomerConsentsService.get();
      const change = { ids: [id] };
      await (isWanted ? consents.acceptCustomerConsents(change) : consents.unacceptCustomerConsents(change));
    } catch (error) {
      this.gLogger.error(`${TAG}:changePushNotificationConsent`, 'Cannot set consent', error);
    }
  }

  @OnEvent(PushNotificationActionPerformedEvent)
  async onPushNotificationActionPerformed({ action }: PushNotificationActionPerformedEvent): Promise<void> {
    await sleep(TAP_DELAY);
    const { actionType: type, actionPayload: payload } = action?.notification?.data ?? {};
    if (!type) return;
    try {
      const isRepeated = Boolean(payload) && this.gDeepLinkingService.isHandedOverAgain(payload!);
      await this.performActionHandler({ type, payload, isRepeated });
    } catch (error) {
      const message = 'Cannot process notification action - cannot parse payload';
      this.gLogger.warn(`${TAG}:onPushNotificationActionPerformed`, message, error);
    }
  }

  @OnEvent(CustomerAfterLoadUserProfileEvent)
  async onCustomerLoaded(): Promise<void> {
    if (!this.gCustomerService.isLoggedIn || !Capacitor.isNativePlatform()) return;
    const isOwnerHere = this.fOwner.current();
    const { accepted, declined } = this.keys;
    if (this.gUserStorage.get(declined)) return void this.declineNotifications();
    try {
      const [{ isAccepted }, isGranted] = await Promise.all([
        this.askForConsent(),
        this.gNotificationsPermissionService.checkPermissions(),
      ]);
      if (!isOwnerHere()) return;
      if (isAccepted && this.gUserStorage.get(accepted)) {
        await (isGranted ? this.acceptNotifications() : this.declineNotifications());
      } else if (!this.fChoice.disableRequestPermissions) this.fChoice.requestPermissions = true;
    } catch (error) {
      this.gLogger.error(`${TAG}:onCustomerLoaded`, 'Cannot check push notifications permissions', error);
    }
  }

  /**
   * Whoever has the phone next must not read what is sent to this customer. The consent and the stored answer stay: by
   * them the customer's next login registers the phone again.
   */
  @OnEvent(CustomerLeftEvent)
  async onCustomerLeft(): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    this.fPhone.token = null;
    await this.unregister();
  }

  /** The customer may have been in the phone's settings. */
  @OnEvent(ResumeApplicationEvent)
  async onResumeApplication(): Promise<void> {
    if (!this.fChoice.allowNotifications) return;
    const isOwnerHere = this.fOwner.current();
    const isGranted = await this.gNotificationsPermissionService.checkPermissions();
    if (!isGranted && isOwnerHere() && this.fChoice.allowNotifications) await this.declineNotifications();
  }

  @OnEvent(LoginSuccessfulEvent)
  onLoginSuccessful({ isCheckout }: LoginSuccessfulEvent): void {
    if (isCheckout) this.fChoice.disableRequestPermissions = true;
  }

  @OnEvent(FrontReadyEvent)
  attachListeners(): void {
    if (this.fPhone.listenersAttached || !Capacitor.isNativePlatform()) return;
    this.fPhone.listenersAttached = true;
    const phone = this.fPhone;
    void PushNotifications.addListener('registration', ({ value }) => {
      phone.token = value;
      this.gEvents.publish(PushNotificationTokenEvent, {
        // Services that arrive later hear this event too, and by then the customer may have declined.
        get token() {
          return phone.token;
        },
      });
    });
    void PushNotifications.addListener('pushNotificationActionPerformed', (action) =>
      this.gEvents.publish(PushNotificationActionPerformedEvent, { action }),
    );
    void PushNotifications.addListener('pushNotificationReceived', (notification) =>
      this.gEvents.publish(PushNotificationReceivedEvent, { notification }),
    );
    void TkzPushNotifications.addListener('notificationRuntimeReceived', () =>
      this.gEvents.publish(PushNotificationReceivedEvent),
    );
  }

  private async askForConsent() {
    const repository = await this.gConsentsRepository.get();
    return repository.checkConsentToFunctionality(ConsentFunctionality.PUSH_NOTIFICATION);
  }

  /** Ends when the customer is back. */
  private async visitSettings(): Promise<void> {
    try {
      // Of an iPhone's settings Apple lets an application open its own page alone.
      await NativeSettings.open({ optionAndroid: 'app_notification', optionIOS: 'app' });
      // Only now, since the end of the phone's own prompt counts as a return too.
      await this.gEvents.waitFor(ResumeApplicationEvent, null);
    } catch (error) {
      this.gLogger.warn(`${TAG}:acceptNotifications`, 'Cannot open the settings of the phone', error);
    }
  }
}
