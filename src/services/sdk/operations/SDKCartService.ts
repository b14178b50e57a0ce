/*
 * Adds products to the cart, empties it and opens the availability modal, all by erpId. Adding
 * runs in two stages: first offers and pickup point are looked up and every request is prepared,
 * then changeCart sends the requests one by one while the cart is marked busy. Payment and
 * transport steps come after the products and go through attempt, which logs their errors, so they
 * cannot undo or fail an addition. Delivery, payment and points services are fetched only when a
 * step needs them.
 */
import { injectLater, type Later } from '@/framework/app/injectLater';
import type { AsyncContainerLoader } from '@/framework/app/AsyncContainerLoader';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { CartRepository } from '@/services/cart/CartRepository';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { AddToCartRequest } from '@/services/cart/contract/records';
import { Delivery } from '@/services/delivery/identifiers';
import type { TransportService } from '@/services/delivery/TransportService';
import { Payment } from '@/services/payment/identifiers';
import type { PaymentService } from '@/services/payment/PaymentService';
import { OpenAvailabilityModalEvent } from '@/services/points/events';
import { Points } from '@/services/points/identifiers';
import type { PosRepository } from '@/services/points/PosRepository';
import { ProductGQL } from '@/services/product/identifiers';
import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import type { ErpId, SDKCartItem, SDKCartOptions } from '../records';

// prettier-ignore
const CART_BLOCKS: OfferBlocks = [
  'BASE', 'SWITCHES', 'MARKETPLACE_SELLERS', ['ATTRIBUTES_SYSTEM', { originalName: ['erp_id'] }],
];
// prettier-ignore
const AVAILABILITY_BLOCKS: OfferBlocks = [
  'BASE', 'AVAILABILITY', ['GALLERY', { limit: 1 }], ['CATEGORIES', { code: ['show_energy_class_icon'] }],
  ['ATTRIBUTES_SYSTEM', { originalName: [
    'erp_id', 'energy_label_new', 'skala_energetyczna_front', 'energy_label_photo', 'Klasa_energetyczna_global',
    'in_product_set_item', 'karta towarowa',
  ] }],
];
// prettier-ignore
const PASSED_ON = [
  'payment_type', 'transport_type', 'ozg', 'gift_card_custom_price', 'gift_card_message', 'cartIndex', 'list', 'index',
] as const;

/** What `Korvo.cart()` does. Whatever changes the platform's cart ends with a reload, also after a failure. */
export class SDKCartService {
  @inject(Korvo.AsyncContainerLoader) readonly gChunks!: AsyncContainerLoader;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Cart.CartRepository) readonly gCartRepository!: CartRepository;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  @injectLater('Delivery', Delivery.TransportService) readonly gTransportService!: Later<TransportService>;
  @injectLater('Payment', Payment.PaymentService) readonly gPaymentService!: Later<PaymentService>;
  @injectLater('Points', Points.PosRepository) readonly gPosRepository!: Later<PosRepository>;

  /** An unknown product fails it before anything is added. After a refusal those before it stay in the cart. */
  async addProducts(items: SDKCartItem[], { posCode, paymentId }: SDKCartOptions = {}): Promise<void> {
    try {
      const erpIds = items.map(({ erpId }) => erpId);
      // The two lookups do not depend on each other. getPosByShopCode catches its own errors, so
      // only the offers can make this fail.
      const [offers, posId] = await Promise.all([
        this.gProductGQLRepository.getProductOffersByProduct('erp_id', erpIds, CART_BLOCKS),
        posCode ? this.getPosByShopCode(posCode) : undefined,
      ]);
      // This throws for a product without an offer. It has to stay ahead of changeCart, so that
      // such a failure neither touches the cart nor causes a reload.
      const requests = this.prepareDataToCart(offers, items, posId);
      await this.changeCart(async () => {
        // One request at a time, in the order of the items. A rejected request ends the loop, and
        // the later items are not sent.
        for (const request of requests) await this.gCartService.requestAddToCart(request);
        // The groups are loaded once the products are in. A posCode is reason enough, even if no
        // pickup point was found for it.
        if (paymentId || posCode) await Promise.all([this.fetchPaymentGroups(), this.fetchTransportGroups()]);
        // Must follow the load above, because setPayment searches the groups held in the payment
        // state. The id may come as text, so '5' becomes 5 for the strict comparison there.
        if (paymentId) await this.setPayment(Number(paymentId));
      });
    } catch (error) {
      this.gLogger.warn('SDKCartService::addProducts', 'Cannot add products to cart.', error);
      throw error;
    }
  }

  /** Never fails. */
  async clear(): Promise<void> {
    try {
      // The reload inside changeCart is covered by this try as well, so its failure is also just
      // logged.
      await this.changeCart(() => this.gCartRepository.reset());
    } catch (error) {
      this.gLogger.warn('SDKCartService::clearCart', 'Cannot clean cart.', error);
    }
  }

  async showAvailabilityModal({ erpId, postalCode }: { erpId: ErpId; postalCode?: string }): Promise<void> {
    try {
      // The Points chunk is awaited along with the offer, so it has arrived before its modal event
      // is triggered. An empty result leaves offer undefined, which the check below turns into an
      // error.
      const [[offer]] = await Promise.all([
        this.gProductGQLRepository.getProductOffersByProduct('erp_id', [erpId], AVAILABILITY_BLOCKS),
        this.gChunks.require(['Points']),
      ]);
      if (!offer) throw new Error(`Cannot find product with SKU: ${erpId}`);
      await this.gEvents.trigger(OpenAvailabilityModalEvent, { offer, checkboxStatus: false, postalCode });
    } catch (error) {
      this.gLogger.warn('SDKCartService:showAvailabilityModal', 'Cannot get product offer.', error);
      throw error;
    }
  }

  /**
   * Runs a change while the cart service is marked busy, then reloads the cart whatever the
   * outcome. An error from the change still reaches the caller after the reload, unless the reload
   * itself fails, in which case that error takes its place.
   */
  private async changeCart(change: () => Promise<unknown>): Promise<void> {
    try {
      await this.gCartService.whileBusy(change);
    } finally {
      await this.gCartService.refresh();
    }
  }

  private prepareDataToCart(offers: Offer[], items: SDKCartItem[], posId?: number | string): AddToCartRequest[] {
    return items.map((item) => {
      // The attribute is compared as text, so an erpId of 123 and one of '123' find the same
      // offer.
      const offer = offers.find((candidate) => getOfferAttribute(candidate, 'erp_id') === String(item.erpId));
      if (!offer) throw new Error(`Cannot find product with SKU: ${item.erpId}`);
      // Without a pickup point neither field is set, and the item's own transport_type, if it has
      // one, stands alone.
      const pickup = posId ? { pos_id: posId, transport_type: 'ozg' } : {};
      // Unset fields are left out and not copied as undefined, since an undefined transport_type
      // would overwrite the 'ozg' of the pickup.
      const wishes = Object.fromEntries(PASSED_ON.flatMap((name) => (item[name] ? [[name, item[name]]] : [])));
      // The order of the spreads decides: the item's own transport_type wins over 'ozg', while
      // pos_id stays, as it is not among the names passed on. A missing quantity or 0 becomes 1.
      return { offer, quantity: item.quantity || 1, ...pickup, ...wishes };
    });
  }

  private async getPosByShopCode(code: string): Promise<number | string | undefined> {
    try {
      // An unknown code gives undefined, just as a failed request does, and the products are then
      // added without a pickup point.
      return (await (await this.gPosRepository.get()).getPOS()).find((store) => store.code === code)?.id;
    } catch (error) {
      this.gLogger.warn('SDKCartService::getPosById', 'Cannot get pos', error);
      return undefined;
    }
  }

  private fetchPaymentGroups(): Promise<void> {
    return this.attempt('fetchPaymentGroups', 'Cannot get payment group', async () =>
      (await this.gPaymentService.get()).loadPaymentGroups(),
    );
  }

  private fetchTransportGroups(): Promise<void> {
    return this.attempt('fetchTransportGroups', 'Cannot get transport', async () =>
      (await this.gTransportService.get()).loadTransportGroups(),
    );
  }

  private setPayment(groupId: number): Promise<void> {
    return this.attempt('setPaymentGroup', 'Cannot set payment group', async () => {
      const payments = await this.gPaymentService.get();
      // The groups may not be there if their load failed, since attempt swallowed that error. The
      // search then finds nothing and the throw below is logged as well.
      const group = payments.state.paymentGroups?.find(({ id }) => id === groupId);
      if (!group) throw new Error('Payment group not found');
      await payments.setPaymentGroup(group);
    });
  }

  /** The products are in the cart whatever becomes of this. */
  private async attempt(step: string, failure: string, work: () => Promise<unknown>): Promise<void> {
    try {
      await work();
    } catch (error) {
      // The error ends here, so the steps after this one still run and addProducts resolves.
      this.gLogger.error(`SDKCartService::${step}`, failure, error);
    }
  }
}
