import { ApiErrorType } from '@/api/ApiError';
import { pathSegment } from '@/api/pathSegment';
import { Repository } from '@/api/Repository';
import type { AssociatedDevice } from './records';

const DEVICES = '/customers/devices';

/** Where the account is logged in. The session that asks goes on until its own logout. */
export class AccountSecurityRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CUSTOMER;

  getDevices(): Promise<AssociatedDevice[]> {
    return this.get(DEVICES);
  }

  logoutDevice(deviceCookie: string): Promise<void> {
    return this.delete(`${DEVICES}/${pathSegment(deviceCookie)}`);
  }

  logoutAllDevices(): Promise<void> {
    return this.delete(DEVICES);
  }
}
