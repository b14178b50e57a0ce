/*
 * Holds the state of the question and hands its confirmation to the strategy set last. A strategy
 * must be set before confirming, and for a single device `deviceToLogout` as well. The strategies
 * close the modal again through this service.
 */
import { markRaw } from 'vue';
import { Reactive } from '@/framework/state/stateProperties';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { AccountSecurityDeviceStrategy, AssociatedDevice } from './records';

/** The one question that stands before every logout of a device. */
export class AccountSecurityPageService {
  @OfCustomer() @Reactive() private readonly fState = {
    isModalOpen: false,
    deviceToLogout: null as AssociatedDevice | null,
    /** A single device is being logged out. */
    isLoggingOut: false,
  };

  /**
   * Kept apart from the customer's state, so the strategy stays when that state is replaced.
   */
  @Reactive() private readonly fCurrent = { strategy: null as AccountSecurityDeviceStrategy | null };

  /**
   * Not read-only, because callers set `deviceToLogout` and a strategy sets `isLoggingOut`.
   */
  get state(): typeof this.fState {
    return this.fState;
  }

  get currentAccountSecurityDeviceStrategy(): AccountSecurityDeviceStrategy | null {
    return this.fCurrent.strategy;
  }

  setStrategy(strategy: AccountSecurityDeviceStrategy): void {
    // `markRaw` keeps Vue from wrapping the strategy, and the services injected into it, in
    // reactive proxies.
    this.fCurrent.strategy = markRaw(strategy);
  }

  openLogoutModal(): void {
    this.fState.isModalOpen = true;
  }

  closeLogoutModal(): void {
    this.fState.isModalOpen = false;
  }

  async confirmLogout(): Promise<void> {
    await this.fCurrent.strategy?.confirmLogout();
  }
}
