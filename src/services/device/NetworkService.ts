import type { ConnectionStatus } from '@capacitor/network';
import { AfterRequestEvent } from '@/api/events';
import { Network } from '@/framework/device/plugins';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Reactive } from '@/framework/state/stateProperties';

/** A line through which no answer at all has come for so long is to blame for a failure, whatever the phone says. */
const SILENCE = 5_000;

/** So long a phone is without any network while it changes from one to another, or wakes up. */
const CHANGE_OF_NETWORKS = 1_000;

/** Whether the phone has a connection. */
export class NetworkService {
  /** What covers the page and puts the keyboard away, so a short gap isn't worth it. */
  @Reactive() private fState = { isConnected: true };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** The phone's last word. */
  private fHasNetwork = true;
  private fGap?: ReturnType<typeof setTimeout>;
  private fAnsweredAt = Date.now();

  /** Of a request that has just failed: it was the connection, not the platform. */
  get isToBlame(): boolean {
    return !this.fHasNetwork || Date.now() - this.fAnsweredAt > SILENCE;
  }

  /** A refusal and a failure of the platform have come through as well. */
  @OnEvent(AfterRequestEvent)
  onAnswer(): void {
    this.fAnsweredAt = Date.now();
  }

  @OnEvent(FrontStartupEvent)
  async onFrontStartup(): Promise<void> {
    await Network.addListener('networkStatusChange', (status) => {
      this.fHasNetwork = hasNetwork(status);
      clearTimeout(this.fGap);
      if (this.fHasNetwork) this.fState.isConnected = true;
      else this.fGap = setTimeout(() => void this.recheckNetwork(), CHANGE_OF_NETWORKS);
    });
    await this.recheckNetwork();
  }

  async recheckNetwork(): Promise<void> {
    this.fHasNetwork = hasNetwork(await Network.getStatus());
    this.fState.isConnected = this.fHasNetwork;
  }
}

/** Android calls a network that works unconnected until it has tried it itself, which some never let it. */
function hasNetwork({ connected, connectionType }: ConnectionStatus): boolean {
  return connected || connectionType !== 'none';
}
