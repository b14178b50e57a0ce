/*
 * Runs the carriers' modal for the transport step. The caller sets a context of transport code and
 * cart: the code decides the modal through the inherited lookup, the cart decides where a point is
 * saved. While the context has no code, the transport service's current one is used. Remembered
 * points are held by that service under the transport's type, so the hints and their loading both
 * depend on the cart in the context.
 */
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { CartIndex } from '@/services/cart/contract/records';
import { Delivery } from '@/services/delivery/identifiers';
import type { MarketplaceTransportService } from '@/services/delivery/MarketplaceTransportService';
import { pointKindOf } from '@/services/delivery/contract/transportCodes';
import { Points } from '../identifiers';
import type { CarrierPoint, RememberedPointHint } from '../contract/records';
import type { CarrierKind } from './carrierKinds';
import { CommonMapModalService } from './CommonMapModalService';
import type { MarketplacePickupDeliveryModalService } from './MarketplacePickupDeliveryModalService';
import type { MarketplacePickupModalServiceBase } from './MarketplacePickupModalServiceBase';
import type { MarketplacePosDPDPickupModalService } from './MarketplacePosDPDPickupModalService';
import type { MarketplacePosInpostModalService } from './MarketplacePosInpostModalService';
import { carrierHints } from './rememberedHints';

/** The carriers' modal of the transport step, open for the own cart or for a seller's. */
export class MarketplacePosCommonMapModalService extends CommonMapModalService {
  @inject(Delivery.MarketplaceTransportService) readonly gMarketplaceTransportService!: MarketplaceTransportService;
  @inject(Points.MarketplacePosInpostModalService) readonly gInpostModal!: MarketplacePosInpostModalService;
  @inject(Points.MarketplacePosDPDPickupModalService) readonly gDpdModal!: MarketplacePosDPDPickupModalService;
  @inject(Points.MarketplacePickupDeliveryModalService) readonly gDeliveryModal!: MarketplacePickupDeliveryModalService;

  @Reactive() private readonly fContext = { code: null as string | null, cartIndex: null as CartIndex | null };

  get currentTransportCode(): string | null {
    return this.fContext.code ?? this.gMarketplaceTransportService.transportCode;
  }

  /** Null for the own cart. */
  get currentCartIndex(): CartIndex | null {
    return this.fContext.cartIndex;
  }

  get selectedMethodCode(): string | null {
    return this.currentTransportCode;
  }

  /**
   * The inherited lookup treats a store's code as DPD, so this is what tells stores from carriers.
   */
  get isPos(): boolean {
    return pointKindOf(this.currentTransportCode) === 'store';
  }

  /** The type of the cart's transport, which points are remembered by. */
  get transportType(): string | null {
    const transports = this.gMarketplaceTransportService;
    // For the own cart an empty code is turned into null, leaving callers a single value for "no
    // type".
    return this.currentCartIndex
      ? transports.getCartTransportCode(this.currentCartIndex)
      : transports.legacyCartTransportTypeCode || null;
  }

  get rememberedHints(): RememberedPointHint[] {
    return carrierHints(this.transportType, this.remembered);
  }

  setTransportContext(code: string, cartIndex: CartIndex | null = null): void {
    // Both fields are replaced together. Leaving out the cart returns to the own cart and doesn't
    // keep the seller's cart of an earlier call.
    Object.assign(this.fContext, { code, cartIndex });
  }

  /** Asks only while none are held. */
  async loadRememberedHints(): Promise<void> {
    // The check is per transport type, so changing to a cart with another type can load again. An
    // empty answer leaves nothing held, and the next call asks once more.
    if (this.remembered.length > 0) return;
    await this.gMarketplaceTransportService.loadRememberedPickupPoints({
      type: this.transportType,
      useVersionV2: true,
    });
  }

  /** A refusal reaches the caller. */
  async setPoint(point: CarrierPoint, cartIndex = this.currentCartIndex): Promise<void> {
    // A transport that needs no pickup point resolves without saving, so a resolved promise alone
    // doesn't prove that a point was stored.
    if (!this.gMarketplaceTransportService.isDeliveryPickupPointNeeded(this.currentTransportCode)) return;
    // The cast holds because the modals supplied below all extend the marketplace base, whose
    // setPoint takes a cart. The cart is passed even when null: null means the own cart, whereas
    // undefined would make the modal use its active pickup context.
    await (this.data as MarketplacePickupModalServiceBase<CarrierKind>).setPoint(point, cartIndex);
  }

  protected get modals() {
    return { inpost: this.gInpostModal, dpd: this.gDpdModal, pickupPoint: this.gDeliveryModal };
  }

  private get remembered() {
    // A type without an entry gives an empty list, so callers can read its length unchecked.
    return this.gMarketplaceTransportService.rememberedPickupPoints[this.transportType ?? ''] ?? [];
  }
}
