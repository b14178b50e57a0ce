/*
 * Stands for a customer who is a guest: the profile starts as null and no method here fills it, so
 * isLoggedIn and hasRole answer false. When the front is ready, it marks itself ready and
 * announces that loading the profile has ended.
 */
import { SessionRefusedEvent } from '@/api/events';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { CustomerAfterLoadUserProfileEvent } from './events';
import type { CustomerProfile } from './records';

/** Everybody is a guest until there is a login. */
export class PendingCustomerService {
  @inject(Korvo.Events) readonly gEvents!: Events;

  @Reactive() private fState = { isReady: false, profile: null as CustomerProfile | null };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isLoggedIn(): boolean {
    return this.fState.profile !== null;
  }

  hasRole(role: string): boolean {
    return this.fState.profile?.roles?.includes(role) ?? false;
  }

  /** The session could not be renewed. */
  @OnEvent(SessionRefusedEvent)
  forgetProfile(): void {
    this.fState.profile = null;
  }

  @OnEvent(FrontReadyEvent)
  async onFrontReady(): Promise<void> {
    // Set before the event goes out, so that a listener reading the state finds it ready.
    this.fState.isReady = true;
    await this.gEvents.trigger(CustomerAfterLoadUserProfileEvent, { profile: this.fState.profile });
  }
}
