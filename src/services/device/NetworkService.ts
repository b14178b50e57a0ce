import type { ConnectionStatus } from '@capacitor/network';
import { AfterRequestEvent } from '@/api/events';
import { Network } from '@/framework/device/plugins';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Reactive } from '@/framework/state/stateProperties';

/** A line through which no answer at all has come for so long is to blame for a failure, whatever the phone says. */
const SILENCE = 5_000;

/** Whether the phone has a connection. */
export class NetworkService {
  @Reactive() private fState = { isConnected: true };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  private fAnsweredAt = Date.now();

  /** Of a request that has just failed: it was the connection, not the platform. */
  get isToBlame(): boolean {
    return !this.fState.isConnected || Date.now() - this.fAnsweredAt > SILENCE;
  }

  /** A refusal and a failure of the platform have come through as well. */
  @OnEvent(AfterRequestEvent)
  onAnswer(): void {
    this.fAnsweredAt = Date.now();
  }

  @OnEvent(FrontStartupEvent)
  async onFrontStartup(): Promise<void> {
    await Network.addListener('networkStatusChange', (status) => {
      this.fState.isConnected = hasNetwork(status);
    });
    await this.recheckNetwork();
  }

  async recheckNetwork(): Promise<void> {
    this.fState.isConnected = hasNetwork(await Network.getStatus());
  }
}

/** Android calls a network that works unconnected until it has tried it itself, which some never let it. */
function hasNetwork({ connected, connectionType }: ConnectionStatus): boolean {
  return connected || connectionType !== 'none';
}
