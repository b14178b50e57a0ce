import type { EventSource, FetchLike } from 'eventsource';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Latest } from '@/framework/utils/requests/Latest';
import { safeJsonParse } from '@/framework/utils/text/safeJsonParse';
import { RequestHeader } from '../requestHeaders';

export interface MercureSubscription<Message = unknown> {
  /** The hub's address from the configuration, with the customer's token for it. */
  config?: { baseUrl: string; token?: string | null } | null;
  topic: string;
  /** Gets null for a message that is no JSON. */
  onMessage: (message: Message | null) => void;
  onOpen?: () => void;
  onError?: () => void;
}

const CONNECTION_ERROR = 'Error occurred while connecting to Mercur Hub';

/**
 * Follows one topic of a hub. A lost connection is opened again by itself, as long as the hub does
 * not refuse it; each user has a subscriber of its own.
 */
export class MercureSubscriberService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  private fSource?: EventSource;
  private fIsConnected = false;
  private readonly fAttempts = new Latest();

  get isConnected(): boolean {
    return this.fIsConnected;
  }

  /** Completes when the hub accepts the subscription; fails when the first attempt does. */
  async initConnection<T>({ config, topic, onMessage, onOpen, onError }: MercureSubscription<T>): Promise<void> {
    const tag = 'MercureSubscriberService.initConntection';
    if (!config) return this.gLogger.warn(tag, 'Cannot init connection - no mercure config passed');
    if (this.fSource) return this.gLogger.warn(tag, 'Cannot create new instance mercure event source');

    const isWanted = this.fAttempts.begin();
    const { EventSource } = await import('eventsource');
    if (!isWanted()) return;

    this.gLogger.info(tag, 'Init connection to Mercure Hub');
    const url = new URL(config.baseUrl);
    url.searchParams.append('topic', topic);
    const source = new EventSource(url, { fetch: fetchWithToken(config.token ?? '') });
    this.fSource = source;

    source.addEventListener('message', ({ data }) => onMessage(safeJsonParse<T>(data)));
    await new Promise<void>((resolve, reject) => {
      source.addEventListener('open', () => {
        this.fIsConnected = true;
        onOpen?.();
        this.gLogger.info('MercureSubscriberService.handleOpenEventSource', 'Open connection to Mercure Hub');
        resolve();
      });
      source.addEventListener('error', () => {
        if (this.fSource !== source) return;
        this.fIsConnected = false;
        // Refused for good: the next subscription starts anew.
        if (source.readyState === source.CLOSED) this.fSource = undefined;
        onError?.();
        this.gLogger.warn('MercureSubscriberService.handleErrorEventSource', CONNECTION_ERROR);
        reject(new Error(CONNECTION_ERROR));
      });
    });
  }

  closeConnection(): void {
    const tag = 'MercureSubscriberService.closeConnection';
    this.fAttempts.cancel();
    if (!this.fSource) return this.gLogger.warn(tag, 'No connection to mercure established');
    this.fSource.close();
    this.fSource = undefined;
    this.fIsConnected = false;
    this.gLogger.info(tag, 'Close connection with Mercure Hub');
  }
}

/** The browser's own event source can't send headers, and gives up when a hub restarts behind its proxy. */
function fetchWithToken(token: string): FetchLike {
  return async (url, init) => {
    const headers = { ...init.headers, Authorization: `Bearer ${token}`, [RequestHeader.WEB_STACK]: '1' };
    const response = await fetch(url, { ...init, headers });
    if (response.status >= 500) throw new Error(`The hub answered ${response.status}`);
    return response;
  };
}
