/*
 * Gathers the cart, transports and payments of the retailer and the marketplace sellers into one
 * object for campaigns. Nothing is stored here: each getter derives its part from the cart,
 * delivery and payment services when it is read. Delivery and payment are loaded later, and until
 * then their lists are empty rather than an error. Entries for lines and transports carry a
 * seller, because ids alone don't tell whose they are.
 */
import type { AppService } from '@/framework/app/AppService';
import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { CartSnapshotService } from '@/services/cart/merge/CartSnapshotService';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { SellerCart } from '@/services/cart/contract/records';
import { Content } from '@/services/content/identifiers';
import type { ImageService } from '@/services/content/ImageService';
import { Delivery } from '@/services/delivery/identifiers';
import { NonDeliverableOptionCodes } from '@/services/delivery/contract/transportCodes';
import type { TransportService } from '@/services/delivery/TransportService';
import { paymentTypeOf } from '@/services/payment/contract/frontParameters';
import { Payment } from '@/services/payment/identifiers';
import type { MarketplacePaymentService } from '@/services/payment/MarketplacePaymentService';
import { getOfferItemId, getOfferSeller } from '@/services/product/offer/OfferHelpers';

/** The carts of all sellers in the campaigns' words. What is stored for them is `CartSnapshotService`'s narrower picture. */
export class CartForSyneriseService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Cart.CartSnapshotService) readonly gCartSnapshotService!: CartSnapshotService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Content.ImageService) readonly gImageService!: ImageService;
  @injectLater('Delivery', Delivery.TransportService) readonly gTransportService!: Later<TransportService>;
  @injectLater('Payment', Payment.MarketplacePaymentService)
  readonly gMarketplacePaymentService!: Later<MarketplacePaymentService>;

  get cartForSynerise() {
    return {
      cartItems: this.cartItemsForSynerise,
      totalPrice: this.gMarketPlaceCartService.cartTotalSummary.total ?? 0,
      delivery: this.selectedTransports,
      payment: this.selectedPayments,
      availablePayment: this.paymentList,
      availableDelivery: this.transports,
    };
  }

  get defaultSeller() {
    // The configured id is converted to a number, as in sellerOf, so that selectedTransports can
    // compare sellers strictly.
    const { id, name } = this.gAppService.getConfig().seller;
    return { sellerId: Number(id), sellerName: name };
  }

  get mpCarts(): SellerCart[] {
    return this.gMarketPlaceCartService.carts;
  }

  /** The retailer's lines first. */
  get cartItemsForSynerise() {
    // The retailer's lines come from the snapshot, so they are as recent as its last update, while
    // the sellers' lines below are read from the cart service itself.
    const own = this.gCartSnapshotService.cartItemsForSynerise.map((line) => ({ ...line, isMp: false }));
    const sellers = this.gMarketPlaceCartService.cartItems.map(({ item_id: id, price, quantity }) => {
      const offer = this.gMarketPlaceCartService.productOffer(id);
      // A line whose offer isn't known stays in the list with an empty sku and no name, so its
      // price and quantity still count.
      const product = { sku: offer ? getOfferItemId(offer) : '', offerId: offer?.id, name: offer?.name };
      return { ...product, productId: Number(id), price, quantity, services: [], servicesV2: [], isMp: true };
    });
    // Seller and image are looked up for both kinds of line in one pass, by productId; this is why
    // the sellers' lines get a numeric productId above.
    return [...own, ...sellers].map((line) => {
      const offer = this.gMarketPlaceCartService.productOffer(line.productId);
      const seller = getOfferSeller(offer);
      const image = this.gImageService.transform(offer?.gallery?.[0], 'gallery_150_150') ?? '';
      // A null sellerId means that the offer, or its seller, wasn't found.
      return { ...line, sellerId: seller ? Number(seller.identifier) : null, sellerName: seller?.name, image };
    });
  }

  get transports() {
    const { legacyCart, transports } = this.gMarketPlaceCartService;
    // Without a legacy cart the retailer has nothing to deliver, so its groups are left out even
    // if they are loaded.
    const groups = legacyCart ? (this.gTransportService.current?.transportGroups ?? []) : [];
    // The first transport stands for its whole group. A group without transports keeps its id, but
    // has no name, type or price, and its delivery is false.
    const own = groups.map(({ id, transport: [first] }) => ({
      id,
      name: first?.display_name,
      type: first?.type.code,
      price: first?.amount,
      delivery: this.delivery(first?.code),
      ...this.defaultSeller,
    }));
    // Transports are paired with carts by cart_index, not by position. A cart with no matching
    // entry adds nothing.
    const sellers = this.mpCarts.flatMap((cart) =>
      (transports?.find(({ cart_index: index }) => index === cart.cart_index)?.transports ?? []).map(
        ({ id, name, type, price }) => ({ id, name, type, price, delivery: this.delivery(type), ...sellerOf(cart) }),
      ),
    );
    return [...own, ...sellers];
  }

  get selectedTransports() {
    // One pair of transport and seller for the retailer and one for each seller's cart; where
    // nothing is chosen yet, the id is undefined.
    const chosen = [
      { id: this.gMarketPlaceCartService.legacyCart?._embedded?.transportGroup?.id, ...this.defaultSeller },
      ...this.mpCarts.map((cart) => ({ id: cart.transport?.id, ...sellerOf(cart) })),
    ];
    // Both id and seller must match. If transport 5 is chosen for seller 1, a transport 5 of
    // seller 2 isn't reported as selected.
    return this.transports.filter(({ id, sellerId }) => chosen.some((it) => it.id === id && it.sellerId === sellerId));
  }

  get paymentList() {
    return (this.gMarketplacePaymentService.current?.state.payments ?? []).map((payment) => ({
      id: payment.payment_id,
      name: payment.name,
      type: paymentTypeOf(payment),
      price: payment.price,
      availableOnLegacy: payment.available_on_legacy,
      availableOnMarketplace: payment.available_on_marketplace,
    }));
  }

  /** Where there are two, each names whom it pays. */
  get selectedPayments() {
    // Both choices are looked up in paymentList, so they have the same shape as the available
    // payments. A choice that is missing from the list counts as none.
    const [own, sellers] = [
      this.gMarketplacePaymentService.current?.selectedPayment,
      this.gMarketPlaceCartService.state.marketplacePayment,
    ].map((payment) => this.paymentList.find(({ id }) => id === payment?.payment_id));
    // One payment, or the same one on both sides, gives a single entry without a seller. With
    // neither, the inner empty array is flattened away and the result is empty.
    if (!own || !sellers || own.id === sellers.id) return [own ?? sellers ?? []].flat();
    return [
      { ...own, seller: [this.defaultSeller] },
      { ...sellers, seller: this.mpCarts.map(sellerOf) },
    ];
  }

  /** Whether the transport goes to an address. */
  delivery(code: string | undefined): boolean {
    // A missing code gives false, and a code that isn't among the non-deliverable ones gives true.
    return Boolean(code) && !NonDeliverableOptionCodes.includes(code!);
  }
}

function sellerOf({ seller }: SellerCart) {
  // The identifier goes first, and id is used only where it is null or undefined.
  return { sellerId: Number(seller.identifier ?? seller.id), sellerName: seller.name };
}
