/*
 * Holds custom events, forms and access tokens back until the tracking script is there, then
 * passes them on to it. Whichever comes later, the script or the customer's profile, starts the
 * login, which fetches a token first and sends a login form second. Work that spans a wait takes
 * an ownership check from the shared `fOwner` before it begins, and a customer's leaving cancels
 * that owner, so a late result is dropped. This class and SyneriseUserService inject each other:
 * identity is settled there, sending is done here.
 */
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { DeviceDetectorService } from '@/framework/utils/page/DeviceDetectorService';
import { Latest } from '@/framework/utils/requests/Latest';
import { ConsentGroup, getBannerGroups } from '@/services/cookies/banner';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import {
  SyneriseSDKFailedEvent,
  SyneriseSDKReadyEvent,
  SyneriseUserSwitchedEvent,
  SyneriseUserSwitchingEvent,
} from './events';
import { Synerise } from './identifiers';
import type { SyneriseRepository } from './SyneriseRepository';
import type { SyneriseService } from './SyneriseService';
import type { SyneriseUserService } from './SyneriseUserService';
import { trackerClient } from './trackingScript';

const TAG = 'SyneriseSendEventController';
const EMAIL_KEY = 'syneriseEmail';

/** Hands events and forms to the tracking script. Without the customer's consent nothing is sent, and nothing fails. */
export class SyneriseSendEventController {
  @inject(Korvo.DeviceDetectorService) readonly gDeviceDetectorService!: DeviceDetectorService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Synerise.SyneriseRepository) readonly gSyneriseRepository!: SyneriseRepository;
  @inject(Synerise.SyneriseService) readonly gSyneriseService!: SyneriseService;
  @inject(Synerise.SyneriseUserService) readonly gSyneriseUserService!: SyneriseUserService;

  readonly defaultEventSource = 'MOBILE_APP';
  isReady = false;
  private readonly fOwner = new Latest();

  get isEnabled(): boolean {
    // Worked out at each read, so a failed script or a change in the banner groups counts from the
    // next call on.
    return this.gSyneriseService.isSyneriseEnabled && getBannerGroups().includes(ConsentGroup.BASIC);
  }

  get currentView(): string {
    return this.gMainTabsService.getViewStackForActiveTab()?.currentViewName ?? '';
  }

  get defaultSendEventParams() {
    const browser = this.gDeviceDetectorService.getBrowser();
    return {
      device: this.gDeviceDetectorService.getDeviceType(),
      referrer: document.referrer,
      os: this.gDeviceDetectorService.getOsName(),
      browser,
      'ua.family': browser,
      email: this.gCustomerService.state.profile?.email ?? '',
      eventSource: this.defaultEventSource,
    };
  }

  /** The profile is usually there long before the script. */
  @OnEvent(SyneriseSDKReadyEvent)
  onSDKReady(): void {
    this.isReady = true;
    void this.sendLoginEvent({ profile: this.gCustomerService.state.profile });
  }

  /** Whether there is a script to send to. Fails when one that is on its way takes more than ten seconds. */
  async waitForSyneriseSDK(): Promise<boolean> {
    if (this.isEnabled && !this.isReady) {
      // The failure event is raced too, so that a script that can't load ends the wait at once
      // instead of letting it run out.
      await Promise.race([SyneriseSDKReadyEvent, SyneriseSDKFailedEvent].map((type) => this.gEvents.waitFor(type)));
    }
    // Asked a second time because the wait may have changed the answer. SyneriseService clears its
    // own flag before it publishes the failure, so a failed load comes out here as false and not
    // as an error.
    return this.isEnabled;
  }

  async sendEvent(action: string, parameters: object, label: string): Promise<void> {
    if (!(await this.waitForSyneriseSDK())) return;
    const events = window.SR?.event;
    if (events?.trackCustomEvent) {
      // The caller's parameters are spread last and win over the defaults: an `eventSource` among
      // them replaces MOBILE_APP.
      await events.trackCustomEvent(action, { ...this.defaultSendEventParams, ...parameters }, label);
    } else {
      this.gLogger.error(`${TAG}:sendEvent`, 'window.SR.event.trackCustomEvent is not defined', 'Action name:', action);
    }
  }

  /** A form with an e-mail address tells the service who the visitor is. */
  async sendFormData(formType: string, data: { email?: string; [field: string]: unknown }): Promise<void> {
    // Taken before the wait. Taken after it, the check would belong to whoever is there by then,
    // and the form of a customer who has left would still go out.
    const isOwnerHere = this.fOwner.current();
    if (!(await this.waitForSyneriseSDK()) || !isOwnerHere()) return;
    // Stands before the switch below, so that a form that can't be sent neither changes the stored
    // address nor announces another user.
    if (!window.SyneriseTC?.sendFormData) {
      return this.gLogger.error(
        `${TAG}:sendFormData`,
        'SyneriseTC.sendFormData is not defined',
        'Form type:',
        formType,
      );
    }
    // Collected before the new address is stored, or the previous one would already be
    // overwritten. Both events get this same object, so the UUID in it stays the one from before
    // the form. Without an address, or with an empty one, the value is falsy: the form still goes,
    // but no switch is announced.
    const userSwitch = data.email && {
      previousUserMail: this.gUserStorage.get<string>(EMAIL_KEY) ?? '',
      switchToUserMail: data.email,
      previousUserUUID: this.gSyneriseUserService.syneriseUUID,
      formType,
    };
    if (userSwitch) {
      this.gUserStorage.set(EMAIL_KEY, data.email, { ofCustomer: true });
      // Awaited so that the listeners are told before the script learns of the new address.
      await this.gEvents.trigger(SyneriseUserSwitchingEvent, userSwitch);
    }
    await window.SyneriseTC.sendFormData(formType, data);
    if (userSwitch) await this.gEvents.trigger(SyneriseUserSwitchedEvent, userSwitch);
  }

  /** Never fails. */
  async generateToken({ email }: { email?: string }): Promise<void> {
    const isOwnerHere = this.fOwner.current();
    if (!email) return this.gLogger.error(`${TAG}::generateToken`, 'Skipping generation, email is empty');
    try {
      if (!(await this.waitForSyneriseSDK())) return;
      // A visitor already identified by this address needs no new sync. For another one the sync
      // may replace the UUID, which is why it is read only afterwards.
      if (!this.gSyneriseUserService.isIdentifiedAs(email)) await this.gSyneriseUserService.syncUser(email);
      const uuid = this.gSyneriseUserService.syneriseUUID;
      // Thrown only to reach the catch below, where it becomes a warning like any other failure
      // here.
      if (!uuid) throw new Error('Synerise UUID is empty');
      const { token } = await this.gSyneriseRepository.generateJWT(uuid);
      // The customer may have logged out while the token was on its way. Setting it then would
      // hand it to the next visitor.
      if (isOwnerHere()) trackerClient().setAccessToken(token);
    } catch (error) {
      this.gLogger.warn(`${TAG}::generateToken`, 'Cannot generate token', error);
    }
  }

  /** The script must not take the next visitor for the one who has left. */
  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    this.fOwner.cancel();
  }

  /** A login doesn't wait for it. */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  onProfileLoaded(event: CustomerAfterLoadUserProfileEvent): void {
    // A profile that comes before the script isn't lost: `onSDKReady` takes it from the customer's
    // state later.
    if (this.isReady) void this.sendLoginEvent(event);
  }

  async sendLoginEvent({ profile }: CustomerAfterLoadUserProfileEvent): Promise<void> {
    if (!profile) return;
    const isOwnerHere = this.fOwner.current();
    try {
      // A failed token doesn't stop the form, because `generateToken` logs its errors and returns.
      // The ownership check does stop it when the customer left in the meantime.
      await this.generateToken({ email: profile.email });
      if (isOwnerHere()) await this.sendFormData('login', { email: profile.email });
    } catch (error) {
      this.gLogger.error(`${TAG}::sendLoginEvent`, 'Cannot send login event', error);
    }
  }
}
