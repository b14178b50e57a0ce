/*
 * Answers from the own cart and the chosen store whether a quicker pickup or a QXBox can be
 * offered, and whether a store can cover the cart. Each answer is worked out on reading from state
 * that the cart, point and transport services hold; nothing is loaded or saved here, so those must
 * be up to date first. The stock threshold comes from the front parameters of the cart's present
 * transport, so it can change with that transport.
 */
import { inject } from '@/framework/ioc';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CartElement } from '@/services/cart/contract/records';
import { Points } from '@/services/points/identifiers';
import { isQXBox } from '@/services/points/pointShapes';
import type { PointOfSale } from '@/services/points/contract/records';
import type { PosService } from '@/services/points/stores/PosService';
import { Delivery } from './identifiers';
import { isOneHourPickup, TransportCode } from './contract/transportCodes';
import type { TransportService } from './TransportService';

const DEFAULT_MINIMAL_STOCK = '3';

/** Decides whether a customer who picks up in a store is offered something faster or handier. */
export class POSAdditionalService {
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Delivery.TransportService) readonly gTransportService!: TransportService;
  @inject(Points.PosService) readonly gPosService!: PosService;

  get minimalStockFromFrontParam(): string | null {
    // An empty parameter becomes null like a missing one, so the default applies and the check for
    // null below holds.
    return this.frontParameters?.minimal_stock_for_encouragement || null;
  }

  get minimalStockToShowEncouragement(): string {
    return this.minimalStockFromFrontParam ?? DEFAULT_MINIMAL_STOCK;
  }

  get isEnableOzgEncouragementManyProducts(): boolean {
    // The flag alone is not enough: the minimum must be set explicitly, as the default doesn't
    // count here.
    return this.frontParameters?.ozg_encouragement_many_products === 'true' && this.minimalStockFromFrontParam !== null;
  }

  /** The QXBox at the chosen store, when the cart could go there instead. */
  get offeredQXBox(): PointOfSale | null {
    const store = this.gPosService.selectedPoint;
    if (!store || isQXBox(store) || this.cart?._embedded?.excludes?.block_purchase_with_unfulfilled_qx_box) return null;
    const { storeQXBox } = this.gPosService.state;
    // The box in state may belong to another store, so its id must match the chosen one.
    return storeQXBox?.id === store.id ? storeQXBox : null;
  }

  /** Whether the chosen store has enough to hand the cart out within an hour, in place of this transport. */
  isOneHourPickupOffered(transportCode: string | null): boolean {
    // Missing stock counts as 0. With the default minimum, a single item is offered at stock 3 but
    // not at 2.
    const stock = Number(this.gPosService.selectedPoint?.availability_variants?.[0]?.stock ?? 0);
    return (
      transportCode === TransportCode.PICK_UP_IN_STORE &&
      (this.isEnableOzgEncouragementManyProducts || this.cart?.items_quantity === 1) &&
      stock >= Number(this.minimalStockToShowEncouragement) &&
      this.gTransportService.transportGroups.some(({ transport }) => isOneHourPickup(transport[0]?.code))
    );
  }

  /** Whether the store has all of the own cart. */
  verifyStockAndQuantity({ availability_variants: variants }: PointOfSale): boolean {
    const elements = this.cart?._embedded?.items?.elements;
    // Without the length check an empty cart would pass, since every() is true for an empty list.
    return Boolean(elements?.length && variants && this.checkStockAndQuantity(elements, variants));
  }

  checkStockAndQuantity(elements: CartElement[], variants: NonNullable<PointOfSale['availability_variants']>): boolean {
    // One variant must cover the line by itself: quantity 3 fails against two variants with 2
    // each.
    return elements.every(({ cart_item, quantity }) =>
      variants.some(({ product_id, stock }) => product_id === cart_item.product_id && stock >= quantity),
    );
  }

  private get cart() {
    return this.gMarketPlaceCartService.state.legacy_cart;
  }

  private get frontParameters() {
    return this.cart?._embedded?.transport?.front_parameters;
  }
}
