import { injectLater, type Later } from '@/framework/app/injectLater';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import { Buyback } from '@/services/buyback/identifiers';
import type { RepurchaseService } from '@/services/buyback/RepurchaseService';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { Precart } from '@/services/precart/identifiers';
import type { PrecartService } from '@/services/precart/PrecartService';
import type { WarrantiesChoice } from '@/services/precart/PrecartWarrantiesService';
import { Product } from '@/services/product/identifiers';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { ProductListAdditionalService } from '@/services/product/queries/ProductListAdditionalService';
import type { Offer } from '@/services/product/records';
import type { AccessoriesService } from '@/services/productPage/accessories/AccessoriesService';
import type { ProductShowGiftCardService } from '@/services/productPage/giftCard/ProductShowGiftCardService';
import type { ProductShowNewGiftCardService } from '@/services/productPage/giftCard/ProductShowNewGiftCardService';
import { ProductPage } from '@/services/productPage/identifiers';
import { isGiftCard, isNewGiftCard } from '@/services/product/offer/productStates';
import { AddServicesToCartTrackingEvent } from '@/services/productServices/contract/events';
import type { ServicesService } from '@/services/productServices/ServicesService';
import { AddWarrantyToCartTrackingEvent } from '@/services/warranties/contract/events';
import { Warranties } from '@/services/warranties/identifiers';
import type { WarrantiesGroupsService } from '@/services/warranties/WarrantiesGroupsService';
import type { WarrantiesService } from '@/services/warranties/WarrantiesService';
import type { CartService } from './CartService';
import { AddToCartTrackingEvent } from './contract/events';
import { Cart } from './identifiers';
import type { MarketPlaceCartService } from './MarketPlaceCartService';
import type { AddToCartRequest } from './contract/records';
import { isOfferRefused } from './refusals/refusals';

export interface AddToCartData extends AddToCartRequest {
  offer: Offer;
  /** For analytics: the list that the offer stands in, and its place there. */
  list?: string;
  index?: number;
}

/** What the customer chose on the offer's own product page. */
export interface PageChoices {
  services: ServicesService | null;
  warranties: WarrantiesService | null;
  oldGiftCard: ProductShowGiftCardService | null;
  newGiftCard: ProductShowNewGiftCardService | null;
  /** The list that a chosen warranty is reported under. */
  warrantyList: string;
}

export interface Adding {
  data: AddToCartData;
  page: PageChoices | null;
  showPreCart: boolean;
  tracking: Omit<AddToCartTrackingEvent['product'], 'offer' | 'amount'>;
  /** Called when the offer is in the cart, before the pre-cart opens. */
  onAdded?(): void;
}

interface Prepared {
  precart: PrecartService;
  /** The warranties chosen on the product's page. */
  choice: WarrantiesChoice | null;
  /** Loads under way, which never fail. */
  extras: Promise<unknown>[];
}

/** What a tap on an add button does: the offer goes into the cart with what was chosen for it, and more is offered. */
export class AddToCartService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Product.ProductListAdditionalService) readonly gAdditionalService!: ProductListAdditionalService;
  @injectLater('Buyback', Buyback.RepurchaseService) readonly gRepurchaseService!: Later<RepurchaseService>;
  @injectLater('Precart', Precart.PrecartService) readonly gPrecartService!: Later<PrecartService>;
  @injectLater('ProductPage', ProductPage.AccessoriesService) readonly gAccessoriesService!: Later<AccessoriesService>;
  @injectLater('Warranties', Warranties.WarrantiesService) readonly gWarrantiesService!: Later<WarrantiesService>;
  @injectLater('Warranties', Warranties.WarrantiesGroupsService)
  readonly gWarrantiesGroupsService!: Later<WarrantiesGroupsService>;

  get isCartBusy(): boolean {
    return this.gCartService.state.isBusy || Boolean(this.gAccessoriesService.current?.state.isLoading);
  }

  /** Never fails: of a refusal the customer has been told. */
  async addToCart(adding: Adding): Promise<void> {
    const { offer } = adding.data;
    this.gUserTimingService.startMeasure('APP_CART_ADD', { items_quantity: this.gCartService.count });
    try {
      await this.add(adding);
    } catch (error) {
      this.gLogger.warn('Cart:AddToCartButton.addToCart()', 'Cannot add item to cart.', error);
      // What the screen promises of it is no longer true.
      if (isOfferRefused(error)) this.gEvents.publish(LongAbsenceEvent);
    }
    this.gUserTimingService.stopMeasure('APP_CART_ADD');
    if (this.gMarketPlaceCartService.isFirstCartStep) {
      void this.gCartService.reloadCartAdditionals({ loadServices: true });
      void this.gAdditionalService.loadOffers({ productId: offer.product_id });
    }
  }

  private async add({ data, page, showPreCart, tracking, onAdded }: Adding): Promise<void> {
    const { offer } = data;
    const warranty = page && this.gWarrantiesGroupsService.current?.selectedWarranty;
    const services = page?.services?.selectedServicesV2.map(({ name }) => name);
    const view = this.viewInFront;
    const preparing = showPreCart ? this.preparePrecart(data, page?.warranties ?? null) : null;
    const added = await this.addOffer(data, page);
    if (!added) return;
    const prepared = await preparing;
    const hasGoneOn = this.viewInFront !== view;
    if (warranty) {
      const mainProdIdMobile = getOfferItemId(offer);
      this.gEvents.publish(AddWarrantyToCartTrackingEvent, {
        warranty,
        listValue: page.warrantyList,
        mainProdIdMobile,
      });
    }
    // The pre-cart reads the cart itself. It would cover the word of refused services, or what the customer does now.
    const opened = added.hasServices && !hasGoneOn ? prepared : null;
    if (!opened) await this.gCartService.refresh();
    void this.gCartService.reloadCartAdditionals({ loadServices: false });
    this.gWarrantiesGroupsService.current?.loadInitialDate(false);

    onAdded?.();
    if (opened) this.openPrecart(opened, offer, services);
    else if (prepared) {
      if (added.hasServices) prepared.precart.confirmBriefly();
      void this.orNothing(() => prepared.precart.skipPrecart(prepared.choice));
    }
    // They have gone with the offer.
    if (prepared) page?.warranties?.resetChoices();
    this.gEvents.publish(AddToCartTrackingEvent, { product: { ...tracking, offer, amount: data.quantity ?? 1 } });
    void this.orNothing(async () => (await this.gRepurchaseService.get()).saveValuationByDeviceTypeIfNeeded({ offer }));
  }

  /** Its services follow at once: the cart knows its line only until the next add, and the pre-cart may take long. */
  private async addOffer(data: AddToCartData, page: PageChoices | null): Promise<{ hasServices: boolean } | null> {
    const isAdded = await this.gCartService.addToCart(withGiftCardAmount(data, page), { reloadCart: false });
    return isAdded ? { hasServices: !page?.services || (await this.addServices(data.offer, page.services)) } : null;
  }

  /** False when they were refused; the offer stays in the cart without them. */
  private async addServices(offer: Offer, services: ServicesService): Promise<boolean> {
    const { selectedServicesIds, selectedServicesV2Ids, servicesSource } = services.state;
    if (selectedServicesIds.length + selectedServicesV2Ids.length === 0) return true;
    const [hash] = this.gCartService.state.itemHash ?? [];
    try {
      if (selectedServicesIds.length > 0)
        await this.gCartService.addServicesToCart(offer.id, selectedServicesIds, false);
    } catch {
      return false;
    }
    const hasV2 = hash && selectedServicesV2Ids.length > 0;
    if (hasV2 && !(await this.gCartService.addServicesV2ToCart(hash, selectedServicesV2Ids))) return false;
    const { selectedServicesV2, flatGroupedServices, cartServicesV2 } = services;
    const allServices = [...flatGroupedServices, ...cartServicesV2];
    const added = { selectedServicesIds, selectedServicesV2, offer, allServices, servicesSource };
    this.gEvents.publish(AddServicesToCartTrackingEvent, added);
    services.forgetSelected();
    return true;
  }

  private get viewInFront() {
    return this.gMainTabsService.getViewStackForActiveTab()?.getActiveViewController();
  }

  /** The pre-cart waits for nothing that it offers beside the product. */
  private preparePrecart(data: AddToCartData, onPage: WarrantiesService | null): Promise<Prepared | null> {
    return this.orNothing(async () => {
      const precart = await this.gPrecartService.get();
      const choice = onPage && precart.choiceFor(data.offer, onPage);
      const extras = [() => this.loadAccessories(data), () => this.loadWarranties(data.offer, onPage)];
      return { precart, choice, extras: extras.map((load) => this.orNothing(load)) };
    });
  }

  private openPrecart({ precart, extras }: Prepared, offer: Offer, services?: string[]): void {
    precart.openPrecart(offer, services);
    for (const extra of extras) void extra.then(() => precart.makeRoom(offer));
  }

  private async loadAccessories({ offer, pos_id: posId }: AddToCartData): Promise<void> {
    const accessories = await this.gAccessoriesService.get();
    const known = this.gAdditionalService.withAdditionals(offer);
    accessories.clearStateData();
    if (!known.has_accessory) return;
    if (!known.has_accessory_group) return accessories.loadAccessoriesByProductId(offer.product_id);
    if (!posId) return accessories.loadListWithFirstGroupProductAccessories(offer.product_id);
    // Whoever picks it up in a store finds these there too.
    await accessories.loadAccessoriesGroups(offer.product_id, posId);
    await accessories.loadAccessoriesByProductIdGQL();
  }

  /** With what was chosen on the product's page. */
  private async loadWarranties(offer: Offer, onPage: WarrantiesService | null): Promise<void> {
    const warranties = await this.gWarrantiesService.get();
    if (onPage?.holdsWarrantiesOf(offer)) warranties.takeOver(onPage);
    // What is left there of an add that was refused wasn't chosen now.
    else if (warranties.holdsWarrantiesOf(offer)) warranties.resetChoices();
    else {
      warranties.setCurrentOffer(offer);
      await warranties.loadWarrantiesData();
    }
    this.gWarrantiesGroupsService.current?.resetVariantsGroups();
  }

  /** What goes with an add never fails it. */
  private async orNothing<T>(work: () => Promise<T>): Promise<T | null> {
    try {
      return await work();
    } catch (error) {
      this.gLogger.warn('Cart:AddToCartService', 'Cannot load what goes with an added offer.', error);
      return null;
    }
  }
}

/** Without a chosen amount a gift card has the price that it is shown with. */
function withGiftCardAmount(data: AddToCartData, page: PageChoices | null): AddToCartRequest {
  if (!isGiftCard(data.offer)) return data;
  const isNew = isNewGiftCard(data.offer);
  const amount = (isNew ? page?.newGiftCard : page?.oldGiftCard)?.amount || data.gift_card_custom_price;
  const offer = page?.oldGiftCard?.state.giftCard.selectedOffer ?? data.offer;
  return { ...data, offer, gift_card_custom_price: amount || data.offer.price_gross || undefined };
}
