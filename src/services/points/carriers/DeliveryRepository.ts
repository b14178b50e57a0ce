import { pathSegment } from '@/api/pathSegment';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { PointsRepository } from '../PointsRepository';
import type { DeliveryPickupPoint } from '../contract/records';

/** The points of the carriers that have no resource of their own. */
export class DeliveryRepository extends PointsRepository {
  /** All of the transport's points when no place is given. */
  getPointsInLocation(code: string, address?: string, distance?: number): Promise<readonly DeliveryPickupPoint[]> {
    return this.getList(`/transports/points/${pathSegment(code)}`, { address, distance });
  }

  setDeliveryPoint(id: string): Promise<DeliveryPickupPoint> {
    return repeatIfLost(() => this.post('/carts/deliveries/points/statuses', { id }));
  }
}
