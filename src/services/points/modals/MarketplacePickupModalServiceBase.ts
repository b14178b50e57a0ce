/*
 * Redirects a carrier's modal from the own cart to the cart named by the active pickup context.
 * Transport code, saved point and saving are overridden; loading, searching and highlighting stay
 * as inherited. The context is read on each access, so one modal can serve different carts in
 * turn.
 */
import { inject } from '@/framework/ioc';
import type { CartIndex } from '@/services/cart/contract/records';
import { Delivery } from '@/services/delivery/identifiers';
import type { MarketplaceTransportService } from '@/services/delivery/MarketplaceTransportService';
import { idOf, isSamePoint } from '../pointShapes';
import type { CarrierKind, CarrierPoints } from './carrierKinds';
import { PickupModalService } from './PickupModalService';

/** The same modal for whichever cart of the order a point is being chosen for. */
export abstract class MarketplacePickupModalServiceBase<K extends CarrierKind> extends PickupModalService<K> {
  @inject(Delivery.MarketplaceTransportService) readonly gMarketplaceTransportService!: MarketplaceTransportService;

  override get transportCode(): string | null {
    return this.gMarketplaceTransportService.activePickupContext.transportCode;
  }

  override get selectedPoint(): CarrierPoints[K] | null {
    // The annotation ties each kind to its own point type, which lets the lookup by the generic
    // kind return this modal's type.
    const saved: { [Kind in CarrierKind]: CarrierPoints[Kind] | null } =
      this.gMarketplaceTransportService.getSavedPoints(this.cartIndex);
    return saved[this.kind];
  }

  override get isBusy(): boolean {
    return super.isBusy || this.gMarketplaceTransportService.state.isBusy;
  }

  /** Null names the own cart. */
  override setPoint(point: CarrierPoints[K], cartIndex: CartIndex | null = this.cartIndex): Promise<void> {
    const transports = this.gMarketplaceTransportService;
    // A seller's cart takes just the point's id. The own cart goes through the inherited save,
    // wrapped with a check whether the cart now holds this point.
    if (cartIndex) return transports.setSellerPoint(cartIndex, idOf(point));
    return transports.save(
      () => super.setPoint(point),
      () => isSamePoint(transports.getSavedPoints(null)[this.kind], point),
    );
  }

  private get cartIndex(): CartIndex | null {
    return this.gMarketplaceTransportService.activePickupContext.cartIndex;
  }
}
