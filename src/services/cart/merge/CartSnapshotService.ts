import type { AsyncContainerLoader } from '@/framework/app/AsyncContainerLoader';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Delivery } from '@/services/delivery/identifiers';
import type { TransportService } from '@/services/delivery/TransportService';
import { Payment } from '@/services/payment/identifiers';
import type { PaymentService } from '@/services/payment/PaymentService';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import { CartServicesLoadedEvent } from '@/services/productServices/contract/events';
import { ProductServices } from '@/services/productServices/identifiers';
import { forOffer } from '@/services/productServices/serviceRules';
import type { ServicesService } from '@/services/productServices/ServicesService';
import { offerOf } from '../contract/cartLines';
import type { CartService } from '../CartService';
import { CartReloadedEvent } from '../contract/events';
import { Cart } from '../identifiers';
import type { CartElement } from '../contract/records';

const STORAGE_KEY = 'cartForSynerise';

/** The marketing scripts' names for who performs a service, by its internal code. */
const SERVICE_TYPES: Record<string, string | undefined> = { hod: 'QXKU', tpsp: 'QXKU', skl: 'QXSK' };

/** Keeps a picture of the retailer's cart in the storage, where the marketing scripts read it. */
export class CartSnapshotService {
  @inject(Korvo.AsyncContainerLoader) readonly gChunks!: AsyncContainerLoader;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @injectLater('Delivery', Delivery.TransportService) readonly gTransportService!: Later<TransportService>;
  @injectLater('Payment', Payment.PaymentService) readonly gPaymentService!: Later<PaymentService>;
  @injectLater('ProductServices', ProductServices.ServicesService) readonly gServicesService!: Later<ServicesService>;

  /** The cart has changed since the transports and payments were read. */
  shouldUpdateDataForSynerise = false;

  get cartForSynerise() {
    const { total = 0, _embedded: { transportGroup, paymentGroup } = {} } = this.gCartService.state.summary ?? {};
    return {
      cartItems: this.cartItemsForSynerise,
      totalPrice: total,
      delivery: {
        price: transportGroup?.transport[0]?.amount ?? 0,
        name: transportGroup?.name ?? '',
        id: transportGroup?.id ?? null,
      },
      payment: { name: paymentGroup?.display_name ?? '', id: paymentGroup?.id ?? null },
      availablePayment: this.gPaymentService.current?.state.paymentGroups ?? [],
      availableDelivery: this.gTransportService.current?.transportGroups ?? [],
    };
  }

  get cartItemsForSynerise() {
    const offered = this.gServicesService.current?.cartServicesV2 ?? [];
    return this.gCartService.items.map((line) => ({
      sku: getOfferItemId(offerOf(line)),
      offerId: offerOf(line).id,
      productId: line.cart_item.product_id,
      price: line.cart_item.price_gross,
      quantity: line.quantity,
      name: line.cart_item.name,
      services: this.getCartServices(line),
      servicesV2: forOffer(offered, offerOf(line).id).map((service) => ({
        ...service,
        checked: this.rowsOf(line).some(({ serviceId }) => serviceId === service.id),
      })),
    }));
  }

  setCartForSynerise(): void {
    this.gUserStorage.set(STORAGE_KEY, this.cartForSynerise, { ofCustomer: true });
  }

  /** With the transports and payments that the cart can have now. */
  async setCartItemsForSynerise(): Promise<void> {
    this.shouldUpdateDataForSynerise = false;
    if (this.gCartService.items.length > 0) {
      // It brings the transports' too.
      await this.gChunks.loadChunk('Payment');
      await Promise.all([
        this.gTransportService.current?.loadTransportGroups(),
        this.gPaymentService.current?.loadPaymentGroups(),
      ]);
    }
    this.setCartForSynerise();
  }

  @OnEvent(CartReloadedEvent)
  onCartReload(): void {
    this.shouldUpdateDataForSynerise = true;
    this.setCartForSynerise();
  }

  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    this.gUserStorage.remove(STORAGE_KEY);
  }

  /** Each of these three does nothing while no picture is stored. */
  updateTransports(): void {
    this.update('availableDelivery', 'delivery');
  }

  updatePayments(): void {
    this.update('availablePayment', 'payment');
  }

  @OnEvent(CartServicesLoadedEvent)
  updateProducts(): void {
    this.update('cartItems');
  }

  private update(...fields: (keyof CartSnapshotService['cartForSynerise'])[]): void {
    const stored = this.gUserStorage.get<object>(STORAGE_KEY);
    if (!stored) return;
    const now = this.cartForSynerise;
    this.gUserStorage.set(STORAGE_KEY, { ...stored, ...Object.fromEntries(fields.map((name) => [name, now[name]])) });
  }

  private rowsOf(line: CartElement) {
    return this.gCartService.servicesV2InCart.filter((row) => row.parentHash === line.cart_item.hash);
  }

  private getCartServices(line: CartElement) {
    const services = this.gServicesService.current;
    const rows = this.rowsOf(line);
    const attached = (services?.cartServicesV2 ?? []).filter(({ id }) => rows.some((row) => row.serviceId === id));
    return (services?.getServicesForProduct(line.cart_item.product_id) ?? []).map((service) => {
      const sku = getOfferItemId(service);
      const isSubItem = line.sub_items?.some((item) => item._embedded?.offer?.id === service.id);
      return {
        offerId: service.id,
        sku,
        name: service.name,
        price: service.price_gross,
        productId: service.product_id,
        checked: isSubItem || attached.some((it) => it.erp_index === sku),
        serviceType: SERVICE_TYPES[service.internal_code?.toLowerCase() ?? ''] ?? '',
      };
    });
  }
}
