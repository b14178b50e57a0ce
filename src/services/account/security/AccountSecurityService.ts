import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { Account } from '../identifiers';
import type { AccountSecurityRepository } from './AccountSecurityRepository';
import type { AssociatedDevice } from './records';

/** The devices on which the customer's account is logged in. */
export class AccountSecurityService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Account.AccountSecurityRepository) readonly gAccountSecurityRepository!: AccountSecurityRepository;

  @OfCustomer() @Reactive() private readonly fState = {
    devices: [] as AssociatedDevice[],
    isLoading: false,
    isError: false,
  };

  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** The one used last comes first. */
  readonly sortByLastUsedCompareFunction = (one: AssociatedDevice, other: AssociatedDevice): number =>
    Date.parse(other.last_used) - Date.parse(one.last_used);

  /** Never fails; after a failure the list stays as it was. */
  loadDevices(): Promise<void> {
    return this.fRequests.load(
      'loadDevices',
      () => this.gAccountSecurityRepository.getDevices(),
      (devices) => (this.fState.devices = devices),
    );
  }

  /** Fails when the device is still logged in. This phone stays in the list until its own logout is through. */
  async logoutDevice(deviceCookie: string, isCurrent: boolean): Promise<void> {
    await this.gAccountSecurityRepository.logoutDevice(deviceCookie);
    if (isCurrent) return;
    this.fState.devices = this.fState.devices.filter(({ device_cookie }) => device_cookie !== deviceCookie);
  }

  /** All but this phone, which is logged out as usual. */
  logoutAllDevices(): Promise<void> {
    return this.gAccountSecurityRepository.logoutAllDevices();
  }
}
