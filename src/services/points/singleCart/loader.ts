import type { Container } from '@/framework/ioc';
import { Points } from '../identifiers';
import { PickupDeliveryModalService } from './PickupDeliveryModalService';
import { PosCommonMapModalService } from './PosCommonMapModalService';
import { PosDPDPickupModalService } from './PosDPDPickupModalService';
import { PosInpostModalService } from './PosInpostModalService';

/** For the single-cart checkout's screens, on top of `pointsLoader`. No chunk that customers load has these. */
export function singleCartPointsLoader(container: Container): void {
  container.bind(Points.PosInpostModalService, PosInpostModalService);
  container.bind(Points.PosDPDPickupModalService, PosDPDPickupModalService);
  container.bind(Points.PickupDeliveryModalService, PickupDeliveryModalService);
  container.bind(Points.PosCommonMapModalService, PosCommonMapModalService);
}
