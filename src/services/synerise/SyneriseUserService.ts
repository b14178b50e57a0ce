/*
 * Keeps the visitor's UUID and client id in step between the native plugin, the tracking script
 * and VisitorService, where both are stored. A login or registration ties an e-mail address to the
 * UUID, either through the plugin in `syncUser` or through a ready token in `setSyneriseToken`,
 * and the form that reports it goes out through SyneriseSendEventController. A changed UUID is
 * published after `syncUser`, so that the request header can follow. Logging out clears the token
 * at once.
 */
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { decodeJwtPayload } from '@/framework/utils/text/decodeJwtPayload';
import { Analytics } from '@/services/analytics/identifiers';
import type { VisitorService } from '@/services/analytics/VisitorService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { CustomerRegisteredEvent } from '@/services/login/events';
import { SyneriseUUIDChangedEvent } from './events';
import { Synerise } from './identifiers';
import type { SyneriseSendEventController } from './SyneriseSendEventController';
import { TkzSyneriseSdk } from './TkzSyneriseSdk';
import { trackerClient } from './trackingScript';

interface TokenData {
  jwt_token: string;
  uuid: string;
}

const TAG = 'SyneriseUserService';

/** Who the visitor is to the recommendation service. E-mail addresses go to it, and never into the log. */
export class SyneriseUserService {
  @inject(Analytics.VisitorService) readonly gVisitorService!: VisitorService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Synerise.SyneriseSendEventController) readonly gSender!: SyneriseSendEventController;

  /** Empty while there is none. */
  get syneriseUUID(): string {
    return this.gVisitorService.uuid;
  }

  get isUserIdentified(): boolean {
    // Throws when the tracker client can't be had, so callers wait for the script first or catch
    // the error.
    return trackerClient().getIdentityHash() !== '';
  }

  isIdentifiedAs(email: string): boolean {
    const client = trackerClient();
    // Both sides become text first, so a hash held as a number still equals the same digits held
    // as a string.
    return this.isUserIdentified && String(client.getIdentityHash()) === String(client.hashIdentity(email));
  }

  async loadUUID(): Promise<void> {
    const { uuid } = (await TkzSyneriseSdk.getUUID()) ?? {};
    // A missing UUID or client id leaves the stored one in place; neither is ever emptied here.
    if (uuid) this.gVisitorService.uuid = uuid;
    else this.gLogger.info(`${TAG}:loadUUID`, 'UUID is empty');
    const { clientId } = (await TkzSyneriseSdk.getClientId()) ?? {};
    if (clientId) this.gVisitorService.clientId = String(clientId);
  }

  /** The phone's part learns who logged in, and may answer with that customer's own identifier. Never fails. */
  async syncUser(email: string): Promise<void> {
    if (!email) return this.gLogger.error(`${TAG}:syncUser`, 'Could not sync user with Synerise. Email is empty.');
    try {
      // Must come before the UUID is read, since the answer may be another one for this customer.
      // In a browser the call only warns, and the UUID comes from the cookie.
      await TkzSyneriseSdk.auth({ authId: email });
      const { uuid } = (await TkzSyneriseSdk.getUUID()) ?? {};
      if (!uuid) return this.gLogger.warn(`${TAG}:syncUser`, 'UUID is empty.');
      // An unchanged UUID ends it here: the script gets no new identity hash and no event is
      // published.
      if (uuid === this.gVisitorService.uuid) return;
      this.gVisitorService.uuid = uuid;
      // The script gets hash and UUID together, and only then is the change published, so
      // listeners find both sides agreeing.
      trackerClient().setUuidAndIdentityHash(trackerClient().hashIdentity(email), uuid);
      this.gEvents.publish(SyneriseUUIDChangedEvent);
    } catch (error) {
      this.gLogger.error(`${TAG}:syncUser`, 'Cannot sync user with Synerise', error);
    }
  }

  async getCustomId(): Promise<string | undefined> {
    try {
      return await TkzSyneriseSdk.getCustomId();
    } catch (error) {
      this.gLogger.warn(`${TAG}:getCustomId`, 'Cannot get custom id', error);
      return undefined;
    }
  }

  getClientId(): string | undefined {
    return this.gVisitorService.clientId || undefined;
  }

  /** Empty when the visitor is known as somebody else. */
  async getUserUUIDForJWTTokenGeneration(email: string): Promise<string> {
    // Empty as well when there is no script to use. A wait that runs out isn't caught here and
    // reaches the caller.
    if (!(await this.gSender.waitForSyneriseSDK())) return '';
    return !this.isUserIdentified || this.isIdentifiedAs(email) ? this.gVisitorService.uuid : '';
  }

  async setSyneriseToken({ jwt_token: token, uuid }: TokenData): Promise<void> {
    if (!(await this.gSender.waitForSyneriseSDK())) return;
    // The address is taken from the token itself, so the identity set below is the one the token
    // was made for.
    const email = decodeJwtPayload<{ email?: string }>(token)?.email;
    if (!email) return this.gLogger.error(`${TAG}:setSyneriseToken`, 'Synerise jwt token parsing error');
    const client = trackerClient();
    // A visitor nobody has identified keeps the present UUID and gains the address. One already
    // identified as somebody else moves to the UUID that came with the token, so that two
    // customers don't share one.
    const ownUuid = this.isUserIdentified ? uuid : this.gVisitorService.uuid;
    const isKnown = this.isIdentifiedAs(email);
    client.setAccessToken(token);
    // For a visitor already known by this address only the token is replaced.
    if (!isKnown) client.setUuidAndIdentityHash(client.hashIdentity(email), ownUuid);
  }

  @OnEvent(CustomerRegisteredEvent)
  async onRegistered(customer: CustomerRegisteredEvent): Promise<void> {
    // Comes first so that the form is sent with the token in place. It never rejects, so the
    // registration is reported even without one.
    await this.gSender.generateToken({ email: customer.email });
    await this.sendSyneriseRegisterEvent(customer);
  }

  async sendSyneriseRegisterEvent(customer: CustomerRegisteredEvent, token?: TokenData): Promise<void> {
    const { firstName, lastName, email } = customer;
    // Consents become flat form fields: an entry `12: true` turns into `consent_12: true`.
    const consents = Object.entries(customer.consents).map(([id, isGiven]) => [`consent_${id}`, isGiven]);
    try {
      // A failure here skips the form too, and both end in the log without reaching the caller.
      if (token) await this.setSyneriseToken(token);
      await this.gSender.sendFormData('register', { firstName, lastName, email, ...Object.fromEntries(consents) });
    } catch (error) {
      this.gLogger.error(`${TAG}:sendSyneriseRegisterEvent`, 'Could not send register event', error);
    }
  }

  async sendSyneriseLoginEvent(email: string, token?: TokenData): Promise<void> {
    try {
      if (token) await this.setSyneriseToken(token);
      await this.gSender.sendFormData('login', { email, url: this.gSender.currentView });
    } catch (error) {
      this.gLogger.error(`${TAG}:sendSyneriseLoginEvent`, 'Could not send login event', error);
    }
  }

  /** At once: a logout doesn't wait for a script, and one that comes later must find no token. */
  @OnEvent(CustomerLeftEvent)
  onLoggedOut(): void {
    try {
      // Doesn't ask for the script first. When the client throws, the stored token is removed
      // directly instead.
      trackerClient().clearAccessToken();
    } catch {
      this.gUserStorage.remove('snr-token');
    }
  }
}
