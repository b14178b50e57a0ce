import { SocketConnectedEvent } from '@/api/events';
import { Api } from '@/api/identifiers';
import type { WebSocketService } from '@/api/live/WebSocketService';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { BlikWSResponseEvent, BlikWSTimeoutEvent } from '../events';
import type { BlikAnswer } from '../contract/records';

/** The application's side of the channel on which the payment server tells how a payment went. */
export class WSConnectionService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Api.WebSocketService) readonly gWebSocketService!: WebSocketService;

  /** What is waited for; null while nothing is. */
  private fKey: string | null = null;
  private fWait?: ReturnType<typeof setTimeout>;

  get isConnected(): boolean {
    return this.gWebSocketService.state.isConnected;
  }

  /** Waits for the result of an order or a checkout, on the connection that was asked for last. */
  emitSocket(key: string): void {
    this.fKey = key;
    this.gWebSocketService.on<{ data?: BlikAnswer }>('data-response', ({ data = {} }) => {
      const status = data.status ?? '';
      const error_code = data.error_code ? String(data.error_code) : undefined;
      this.gWebSocketService.state.status = status;
      this.gEvents.publish(BlikWSResponseEvent, { status, error_code });
    });
    if (this.isConnected) this.announce();
  }

  /** Ends the wait after that time, by the application's own clock: the connection may never open, or drop. */
  timeout(ms: number): void {
    clearTimeout(this.fWait);
    this.fWait = setTimeout(() => this.endWait(), ms);
  }

  disconnect(): void {
    clearTimeout(this.fWait);
    this.fWait = undefined;
    this.fKey = null;
    this.gWebSocketService.disconnect();
  }

  /** Again with each connection, since the server forgets a lost one. It may end the wait by acknowledging. */
  @OnEvent(SocketConnectedEvent)
  announce(): void {
    const { socket } = this.gWebSocketService.state;
    if (this.fKey === null) return;
    socket?.emit('waiting-for-data', this.fKey);
    socket?.emit('timeout', () => {
      if (this.gWebSocketService.state.socket === socket) this.endWait();
    });
  }

  private endWait(): void {
    if (this.fWait === undefined) return;
    clearTimeout(this.fWait);
    this.fWait = undefined;
    this.gEvents.publish(BlikWSTimeoutEvent);
  }
}
