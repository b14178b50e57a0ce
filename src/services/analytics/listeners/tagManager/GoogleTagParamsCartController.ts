import { injectLater, type Later } from '@/framework/app/injectLater';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { MarketplaceCartsLoadedEvent, MiniCartReloadedEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { MiniCartService } from '@/services/cart/mini/MiniCartService';
import { CartStorageKey } from '@/services/cart/contract/storageKeys';
import { UpdateGTPDataEvent } from '@/services/checkout/contract/events';
import { TransportGroupChangedEvent } from '@/services/delivery/contract/events';
import { PaymentGroupChangedEvent } from '@/services/payment/contract/events';
import {
  getOfferAttribute,
  getOfferEan,
  getOfferItemId,
  getUnassignedAttribute,
} from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import type { WarrantyOptionV1 } from '@/services/warranties/contract/records';
import { Analytics } from '../../identifiers';
import type { GoogleAnalyticsService } from './GoogleAnalyticsService';
import { formatPrice, SERVICE, WARRANTY } from './itemValues';

type TagParams = Record<string, unknown>;

/** One entry of the cart, as each of the lists holds a part of it. */
export interface TaggedLine {
  gaId: string;
  gaQuantities: number;
  gaCategoryNames: string;
  gaCategoryId: string;
  gaValue: string;
  gaBrands: string;
  gaModels: string;
  gaEans: string;
}

/** Where the lists are kept, and what the page's parameters call them. */
const LISTS: [keyof TaggedLine, string, string][] = [
  ['gaId', CartStorageKey.PRODUCT_IDS, 'ecomm_prodid'],
  ['gaQuantities', CartStorageKey.PRODUCT_QUANTITIES, 'ecomm_quantity'],
  ['gaCategoryNames', CartStorageKey.PRODUCT_CATEGORY_NAMES, 'ecomm_category'],
  ['gaCategoryId', CartStorageKey.PRODUCT_CATEGORY_IDS, 'ecomm_category_id'],
  ['gaValue', CartStorageKey.PRODUCT_VALUES, 'ecomm_pvalue'],
  ['gaBrands', CartStorageKey.PRODUCT_BRANDS, 'ecomm_brand'],
  ['gaModels', CartStorageKey.PRODUCT_MODELS, 'ecomm_model'],
  ['gaEans', CartStorageKey.PRODUCT_EANS, 'id2'],
];

const CONFIRMATION = 'potwierdzenie';
const STEPS: Record<string, string | undefined> = {
  'Checkout:Cart': 'zawartosc',
  'Checkout:Account': 'logowanie',
  'Checkout:Login': 'logowanie',
  'Checkout:Address': 'adres',
  'Cart:Transport': 'dostawa',
  'Checkout:Transport': 'dostawa',
  'Cart:Payment': 'platnosc',
  'Checkout:Payment': 'platnosc',
  'Checkout:DeliveryCalendar': 'kalendarz',
  'Checkout:Summary': 'podsumowanie',
  'Order:OrderConfirmation': CONFIRMATION,
  'Order:OrderConfirmationSimple': CONFIRMATION,
  'Order:OrderConfirmationTPay': CONFIRMATION,
  'Order:OrderConfirmationPayPo': CONFIRMATION,
  'Order:OrderConfirmationInstalments': CONFIRMATION,
  'Order:OrderConfirmationNew': CONFIRMATION,
};
const OF_CUSTOMER = { ofCustomer: true };

/** Keeps what is in the cart on the phone, and describes the steps of the checkout with it. */
export class GoogleTagParamsCartController {
  @inject(Analytics.GoogleAnalyticsService) readonly gGoogleAnalyticsService!: GoogleAnalyticsService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @injectLater('Cart', Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: Later<MarketPlaceCartService>;
  @injectLater('Cart', Cart.MiniCartService) readonly gMiniCartService!: Later<MiniCartService>;

  private fUpdate?: Promise<void>;

  isStep(route: string): boolean {
    return route in STEPS;
  }

  /** With the cart as it was loaded last. */
  async describeStep(route: string): Promise<TagParams | null> {
    await this.fUpdate?.catch(() => undefined);
    return this.paramsFor(route);
  }

  /** Null for a route that is no step of the checkout. */
  paramsFor(route: string): TagParams | null {
    const step = STEPS[route];
    if (!step) return null;
    const params: TagParams = {
      ecomm_pagename: step,
      ...(route !== 'Checkout:Cart' && this.paymentCartData()),
      ...this.standardCartData(),
    };
    return step === CONFIRMATION ? { ...params, ecomm_pagetype: 'purchase', ecomm_pagetype2: 'purchase' } : params;
  }

  standardCartData(): TagParams {
    const lists = LISTS.map(([, key, name]) => [name, this.listOf(key).join('|')]);
    return {
      ecomm_pagetype: 'cart',
      cartid: this.gUserStorage.get(CartStorageKey.ID) ?? 0,
      ecomm_totalvalue: this.gUserStorage.get(CartStorageKey.TOTAL_VALUE) ?? 0,
      ...(Object.fromEntries(lists) as TagParams),
      ecomm_pagetype2: 'checkout',
    };
  }

  paymentCartData(): TagParams {
    return {
      deliv: this.listOf(CartStorageKey.DELIVERY_IDS).join(),
      pay: this.listOf(CartStorageKey.PAYMENT_IDS).join(),
    };
  }

  /** The step in front is described anew. */
  @OnEvent(MarketplaceCartsLoadedEvent)
  @OnEvent(UpdateGTPDataEvent)
  async updateCartParams(): Promise<void> {
    this.fUpdate = this.updateLists();
    const route = this.gMarketPlaceCartService.current?.currentRoute ?? '';
    if (this.isStep(route)) this.gGoogleAnalyticsService.setGoogleTagParams(this.describeStep(route));
    await this.fUpdate;
  }

  updateLocalStorageOnUpdateGTPDataEvent(cart: MarketPlaceCartService): void {
    if (cart.isEmpty) return this.resetCartDataInLocalStorage();
    const elements = cart.legacyCartElements;
    const ownOffers = elements.map((element) => element.cart_item._embedded.offer);
    const sellersLines = cart.cartItems.flatMap(({ item_id: id, quantity, price }) => {
      const offer = cart.productOffer(id);
      return offer ? lineOf(offer, quantity, price) : [];
    });
    const gifts = elements.flatMap(({ sub_items }) => (sub_items ?? []).filter(({ type }) => type === 'GRATIS'));
    this.store(
      [
        ...elements.map(({ quantity }, at) => lineOf(ownOffers[at], quantity, ownOffers[at].price_gross)),
        ...sellersLines,
        ...gifts.map((gift) => ({
          ...extraLine('Gratis', gift.name ?? '', 1, gift.price_gross),
          gaEans: String((gift._embedded?.offer && getOfferEan(gift._embedded.offer)) ?? ''),
        })),
        ...cart.legacyCartServices.map(({ type, erp_id: id = '', quantity = 1, priceGross, serviceId }) => ({
          ...extraLine(kindOf(type), id, quantity, priceGross),
          gaEans: String(serviceId ?? ''),
        })),
      ],
      cart.state.summary?.total,
      [cart.legacyCart?.cart_number, ...cart.carts.map(({ cart_index: index }) => index)].filter(Boolean),
      ownOffers,
    );
    // A cart without a payment leaves the last one standing: the confirmation still reads it.
    if (cart.paymentNames) cart.setCartTransportAndPayment();
    const { payment, billingAddress } = cart.summary?._embedded ?? {};
    const isCompany = Boolean((billingAddress as { nip?: string } | null | undefined)?.nip);
    this.set(CartStorageKey.INSTALMENT_CONFLICT, Boolean(payment) && cart.isInstalmentsPayment && isCompany);
  }

  @OnEvent(MiniCartReloadedEvent)
  updateLocalStorageOnMiniCartReloadedEvent(): void {
    const { summary: [summary] = [], productsList: offers = [] } = this.gMiniCartService.current?.state ?? {};
    if (!summary) return;
    const lines = summary.items.flatMap(({ product_id: id, quantity, price }) => {
      const offer = offers.find(({ product_id: other }) => other === id);
      return offer ? lineOf(offer, quantity, price) : [];
    });
    const services = summary.services.map(({ type, service_id: id, quantity, price, ref_number: ean }) => ({
      ...extraLine(kindOf(type), String(id), quantity, price),
      gaEans: ean,
    }));
    this.store([...lines, ...services], summary.total, summary.cart_indexes, offers);
  }

  @OnEvent(PaymentGroupChangedEvent)
  handlePaymentChange(): void {
    this.gMarketPlaceCartService.current?.setCartTransportAndPayment();
  }

  @OnEvent(TransportGroupChangedEvent)
  handleOnTransportGroupChange(): void {
    this.gMarketPlaceCartService.current?.setCartTransportInLocalStorage();
  }

  /** An accessory that the pre-cart has added, before the cart is read again. */
  updateAccessoryData(offer: Offer): void {
    this.updatePreCartInLocalStorage(lineOf(offer, 1, offer.price_gross));
  }

  updateWarrantyData(warranty?: WarrantyOptionV1): void {
    if (!warranty) return;
    this.updatePreCartInLocalStorage(extraLine(WARRANTY, warranty.periodCode, 1, warranty.price.amount));
  }

  updatePreCartInLocalStorage(line: TaggedLine): void {
    const total = this.gMarketPlaceCartService.current?.state.summary?.total ?? this.gMiniCartService.current?.total;
    this.set(CartStorageKey.TOTAL_VALUE, formatPrice(total));
    for (const [field, key] of LISTS) this.set(key, [...this.listOf(key), line[field]]);
  }

  resetCartDataInLocalStorage(): void {
    const { ID, IS_FULL, TOTAL_VALUE } = CartStorageKey;
    for (const key of [ID, IS_FULL, TOTAL_VALUE, ...LISTS.map(([, list]) => list)]) this.gUserStorage.remove(key);
  }

  setCartFull(): void {
    const isFull = this.listOf(CartStorageKey.PRODUCT_IDS).length > 0;
    this.gUserStorage.setAsPlain(CartStorageKey.IS_FULL, isFull ? 'y' : 'n', OF_CUSTOMER);
  }

  /** They wait for the sellers' offers, which they would lack otherwise. */
  private async updateLists(): Promise<void> {
    const cart = await this.gMarketPlaceCartService.get();
    await cart.loadCartsOffers();
    this.updateLocalStorageOnUpdateGTPDataEvent(cart);
  }

  private store(lines: TaggedLine[], total: number | undefined, id: unknown[], offers: readonly Offer[]): void {
    this.set(CartStorageKey.TOTAL_VALUE, formatPrice(total));
    this.set(CartStorageKey.ID, id);
    for (const [field, key] of LISTS) {
      this.set(
        key,
        lines.map((line) => line[field]),
      );
    }
    this.set(
      CartStorageKey.AVAILABILITY,
      offers.map(({ availability }) => availability?.type ?? ''),
    );
    const hasBenefits = offers.some((offer) => getUnassignedAttribute(offer, 'konto_korzysci'));
    this.set(CartStorageKey.PLUS_BENEFITS, hasBenefits);
    this.setCartFull();
  }

  private set(key: string, value: unknown): void {
    this.gUserStorage.set(key, value, OF_CUSTOMER);
  }

  private listOf(key: string): unknown[] {
    const stored = this.gUserStorage.get(key);
    return Array.isArray(stored) ? stored : [];
  }
}

function lineOf(offer: Offer, quantity: number, price?: number): TaggedLine {
  const [category] = offer.categories ?? [];
  const isGift = (offer.type as string) === 'GRATIS';
  return {
    gaId: getOfferItemId(offer),
    gaQuantities: quantity,
    gaCategoryNames: isGift ? 'Gratis' : (category?.name ?? ''),
    gaCategoryId: isGift ? '' : String(category?.id ?? ''),
    gaValue: formatPrice(price),
    gaBrands: isGift ? 'Gratis' : (getOfferAttribute(offer, 'producer') ?? ''),
    gaModels: isGift ? '' : (getOfferAttribute(offer, 'model') ?? ''),
    gaEans: getOfferEan(offer) ?? '',
  };
}

function extraLine(kind: string, id: string, quantity: number, price?: number): TaggedLine {
  return {
    gaId: id,
    gaQuantities: quantity,
    gaCategoryNames: kind,
    gaCategoryId: '',
    gaValue: formatPrice(price),
    gaBrands: kind,
    gaModels: '',
    gaEans: '',
  };
}

function kindOf(type?: string): string {
  return type === 'warranty' ? WARRANTY : SERVICE;
}
