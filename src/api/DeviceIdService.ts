import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { SecureStorage } from '@/framework/storage/SecureStorage';
import { decodeJwtPayload } from '@/framework/utils/text/decodeJwtPayload';
import { AuthenticatedEvent, BeforeRequestEvent } from './events';

const KEY = 'device_id';
const HEADER = 'x-remembered-device';

/**
 * Remembers the token by which the platform knows this installation, and sends it with each request
 * to the platform. The first token is kept for good: the customer's list of devices names it.
 */
export class DeviceIdService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.SecureStorage) readonly gSecureStorage!: SecureStorage;

  @Reactive() token: string | null = null;
  private fReading?: Promise<void>;

  /** The installation's identifier in the customer's list of devices. */
  get id(): string | null {
    return (this.token && decodeJwtPayload<{ device_id?: string }>(this.token)?.device_id) || null;
  }

  /** Requests wait for it, so nobody else needs to. */
  initialize(): Promise<void> {
    return (this.fReading ??= this.readToken());
  }

  @OnEvent(AuthenticatedEvent)
  async handleAuthenticated({ deviceCookie }: AuthenticatedEvent): Promise<void> {
    if (deviceCookie && !this.token) await this.setToken(deviceCookie);
  }

  async setToken(token: string): Promise<void> {
    this.token = token;
    try {
      await this.gSecureStorage.set(KEY, token);
    } catch (error) {
      this.gLogger.warn('DeviceIdService::handleAuthenticated', 'Cannot store the remembered device', error);
    }
  }

  @OnEvent(BeforeRequestEvent)
  async handleBeforeRequest({ requestData: { headers }, context }: BeforeRequestEvent): Promise<void> {
    await this.initialize();
    if (this.token && !context.isRestClient) headers.set(HEADER, this.token);
    else headers.delete(HEADER);
  }

  private async readToken(): Promise<void> {
    try {
      this.token = JSON.parse((await this.gSecureStorage.get(KEY)) ?? 'null') as string | null;
    } catch (error) {
      this.gLogger.error('DeviceIdService::initialize', 'Cannot read the remembered device', error);
    }
  }
}
