import type { DeviceIdService } from '@/api/DeviceIdService';
import { Api } from '@/api/identifiers';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { Account } from '../identifiers';
import type { AccountSecurityRepository } from './AccountSecurityRepository';
import type { AssociatedDevice } from './records';

/** The devices on which the customer's account is logged in. */
export class AccountSecurityService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Api.DeviceIdService) readonly gDeviceIdService!: DeviceIdService;
  @inject(Account.AccountSecurityRepository) readonly gAccountSecurityRepository!: AccountSecurityRepository;

  @OfCustomer() @Reactive() private readonly fState = {
    devices: [] as AssociatedDevice[],
    isLoading: false,
    isError: false,
  };

  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));
  private readonly fLogouts = new Requests(this);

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

  /** This phone stays in the list until its own logout is through. */
  async logoutDevice(deviceCookie: string, isCurrent: boolean): Promise<Outcome> {
    const isOther = ({ device_cookie }: AssociatedDevice) => device_cookie !== deviceCookie;
    const logOut = () => this.gAccountSecurityRepository.logoutDevice(deviceCookie);
    const outcome = await this.fLogouts.settle('logoutDevice', logOut, { isDone: () => this.areAllLeft(isOther) });
    if (outcome === Outcome.DONE && !isCurrent) this.fState.devices = this.fState.devices.filter(isOther);
    return outcome;
  }

  /** All but this phone, which is logged out as usual. */
  logoutAllDevices(): Promise<Outcome> {
    const isThisPhone = ({ device_cookie }: AssociatedDevice) => device_cookie === this.gDeviceIdService.id;
    const logOut = () => this.gAccountSecurityRepository.logoutAllDevices();
    return this.fLogouts.settle('logoutAllDevices', logOut, { isDone: () => this.areAllLeft(isThisPhone) });
  }

  /** Asks the platform whether only such devices are still logged in. */
  private async areAllLeft(isLeft: (device: AssociatedDevice) => boolean): Promise<boolean> {
    return (await this.gAccountSecurityRepository.getDevices()).every(isLeft);
  }
}
