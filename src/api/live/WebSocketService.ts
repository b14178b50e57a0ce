import type { Socket } from 'socket.io-client';
import { markRaw } from 'vue';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { loadOnline } from '@/framework/utils/requests/loadOnline';
import { ConnectSocketEvent, SocketConnectedEvent } from '../events';

interface WebSocketState {
  socket: Socket | null;
  /** What the payment's server answered last. */
  status: string;
  isConnected: boolean;
}

/**
 * The one Socket.IO connection of the application, opened by `ConnectSocketEvent`. A lost connection
 * is opened again by itself, and `SocketConnectedEvent` follows each time: whoever waits for an
 * answer asks again then, since the server has forgotten the former connection.
 *
 * An acknowledgement with a time limit may come after its socket was replaced, and comes with an
 * error when the connection is lost: its handler first checks that `state.socket` is still the same.
 */
export class WebSocketService {
  @inject(Korvo.Events) readonly gEvents!: Events;

  @Reactive() readonly state: WebSocketState = { socket: null, status: 'pending', isConnected: false };

  /** Messages wait for the client, whose code comes with the first connection. */
  private fIsOpened: Promise<void> = Promise.resolve();

  /** The former connection ends first, so its late answer can't be taken for the new one's. */
  @OnEvent(ConnectSocketEvent)
  connectSocket({ url }: ConnectSocketEvent): Promise<void> {
    this.disconnect();
    return (this.fIsOpened = this.open(url));
  }

  on<T>(name: string, handler: (payload: T) => void): void {
    void this.fIsOpened.then(() => this.state.socket?.on(name, handler));
  }

  emit(name: string, payload?: unknown): void {
    void this.fIsOpened.then(() => this.state.socket?.emit(name, payload));
  }

  disconnect(): void {
    this.state.socket?.disconnect();
  }

  setConnectionStatus(): void {
    this.state.isConnected = this.state.socket?.connected ?? false;
  }

  private async open(url: string): Promise<void> {
    const { io } = await loadOnline(() => import('socket.io-client'));
    this.disconnect();
    const socket = markRaw(io(url, { transports: ['websocket'], forceNew: true }));
    this.state.socket = socket;
    socket.on('connect', () => {
      this.setConnectionStatus();
      void this.gEvents.trigger(SocketConnectedEvent);
    });
    socket.on('disconnect', () => this.setConnectionStatus());
  }
}
