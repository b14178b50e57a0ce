import { Network } from '@/framework/device/plugins';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Reactive } from '@/framework/state/stateProperties';

/** Whether the phone has a connection. */
export class NetworkService {
  @Reactive() private fState = { isConnected: true };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  @OnEvent(FrontStartupEvent)
  async onFrontStartup(): Promise<void> {
    await Network.addListener('networkStatusChange', ({ connected }) => {
      this.fState.isConnected = connected;
    });
    await this.recheckNetwork();
  }

  async recheckNetwork(): Promise<void> {
    this.fState.isConnected = (await Network.getStatus()).connected;
  }
}
