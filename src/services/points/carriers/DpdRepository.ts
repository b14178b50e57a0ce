/*
 * Reads DPD and Żabka points from one resource, where only the query tells a network, a radius, an
 * address or a city apart, and saves the chosen point to the cart's delivery.
 */
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { PointsRepository } from '../PointsRepository';
import type { DeliveryPickupPoint, DpdPoint } from '../contract/records';

type Points = Promise<readonly DpdPoint[]>;

const POINTS = '/transports/points/dpd_pudo';

/** DPD's own points, and the Żabka shops that it serves as a partner. */
export class DpdRepository extends PointsRepository {
  getDeliveryPoints(zabka = false): Points {
    return this.getList(POINTS, partner(zabka));
  }

  getPOSInRadius(latitude: number, longitude: number, distance?: number, zabka = false): Points {
    return this.getList(POINTS, { ...this.around(latitude, longitude, distance), ...partner(zabka) });
  }

  getPOSInLocation(address: string, distance: number): Points {
    return this.getList(POINTS, { address, distance: String(distance) });
  }

  getDpdPoints(city: string): Points {
    return this.getList(POINTS, { city });
  }

  async getDpdCities(): Promise<{ cities: string[] }> {
    // The freeze covers the answer object, not the array inside it.
    return Object.freeze(await this.getWhole<{ cities: string[] }>(`${POINTS}/cities`));
  }

  setDeliveryPoint(code: string): Promise<DeliveryPickupPoint> {
    return repeatIfLost(() => this.post('/carts/deliveries/dpd/statuses', { id: code }));
  }
}

/**
 * For DPD's own points the key is left out altogether, so spreading the result adds nothing to the
 * query.
 */
function partner(zabka: boolean): object {
  return zabka ? { partner: 'Żabka' } : {};
}
