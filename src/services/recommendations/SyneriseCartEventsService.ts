/*
 * Keeps the services a customer ticks in a campaign's offer, and adds products and services to the
 * cart with one share request. The ticks are held as one list of offer and product pairs, which
 * getters split by generation and turn into the shapes that SNEventHandleAddItems accepts. That
 * method takes its input from the caller and doesn't clear the ticks; clearSelectedServices does.
 * A failure passes from add, which records its kind, through a reload of the cart to an alert.
 */
import { injectLater, type Later } from '@/framework/app/injectLater';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Busy } from '@/framework/utils/requests/Busy';
import { Cart } from '@/services/cart/identifiers';
import type { ShareResult } from '@/services/cart/contract/records';
import type { ShareCartRepository } from '@/services/cart/share/ShareCartRepository';
import type { CheckoutService } from '@/services/checkout/CheckoutService';
import { Checkout } from '@/services/checkout/identifiers';
import { ProductServices } from '@/services/productServices/identifiers';
import type { ServicesService } from '@/services/productServices/ServicesService';
import type { AlertService } from '@/services/ui/AlertService';
import { UI } from '@/services/ui/identifiers';
import type { PromotedProduct, PromotedService } from './records';

type Id = number | string;

export interface CampaignItem {
  productId: Id;
  quantity: number;
  /** Services of the first generation. */
  productServiceId?: number[];
}

export interface CampaignService {
  productId: number;
  id: number;
}

const FAILURES = {
  products: 'Checkout.cart.snevent.error.products',
  services: 'Checkout.cart.snevent.error.services',
};
/**
 * An answer with any other status is treated as a failure in add.
 */
const SUCCESSES: ShareResult['status'][] = ['SHARE_SUCCESS', 'SHARE_SERVICES_SUCCESS'];

/** Puts what a campaign offers into the cart: products, and services for those that are in it. */
export class SyneriseCartEventsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Cart.ShareCartRepository) readonly gShareCartRepository!: ShareCartRepository;
  @inject(Checkout.CheckoutService) readonly gCheckoutService!: CheckoutService;
  @inject(UI.AlertService) readonly gAlertService!: AlertService;
  @injectLater('ProductServices', ProductServices.ServicesService) readonly gServicesService!: Later<ServicesService>;

  @Reactive() private fState = {
    errors: [] as (keyof typeof FAILURES)[],
    isLoading: false,
    selectedProductServices: [] as { offerId: Id; productId: Id }[],
  };

  /**
   * Keeps isLoading in step with the work that runs inside during.
   */
  private readonly fBusy = new Busy((isLoading) => (this.fState.isLoading = isLoading));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get servicesV2() {
    // Empty until the services module is loaded. Until then isV2 finds no match, and ticked
    // services count as first generation.
    return this.gServicesService.current?.cartServicesV2 ?? [];
  }

  get selectedProductServicesV1() {
    return this.fState.selectedProductServices.filter(({ offerId }) => !this.isV2(offerId));
  }

  get selectedProductServicesV2() {
    return this.fState.selectedProductServices.filter(({ offerId }) => this.isV2(offerId));
  }

  get parsedSelectedProductServicesV2(): CampaignService[] {
    // Ids may be ticked as strings, but the request needs numbers, so both are converted here.
    return this.selectedProductServicesV2.map((it) => ({ productId: Number(it.productId), id: Number(it.offerId) }));
  }

  /** A service of the first generation comes with its product. */
  get itemsToAddToCart(): CampaignItem[] {
    const all = this.fState.selectedProductServices;
    return this.selectedProductServicesV1.map(({ productId }) => ({
      productId,
      quantity: 1,
      productServiceId: all.filter((it) => it.productId === productId).map(({ offerId }) => Number(offerId)),
    }));
  }

  isSelected({ productId }: PromotedProduct, { offerId }: PromotedService): boolean {
    // Compared strictly, so 7 and '7' are different ids. Callers must use the same type here as in
    // setSelectedService.
    return this.fState.selectedProductServices.some((it) => it.offerId === offerId && it.productId === productId);
  }

  setSelectedService(isSelected: boolean, offerId: Id, productId: Id): void {
    // The same pair is taken out first in either case, so ticking twice doesn't create a duplicate
    // and unticking an absent pair changes nothing.
    const others = this.fState.selectedProductServices.filter(
      (it) => it.offerId !== offerId || it.productId !== productId,
    );
    this.fState.selectedProductServices = isSelected ? [...others, { offerId, productId }] : others;
  }

  clearSelectedServices(): void {
    this.fState.selectedProductServices = [];
  }

  clearErrors(): void {
    this.fState.errors = [];
  }

  /**
   * Never fails; false when not all of it was added. The cart is then reloaded in any case: a part may be in it,
   * and the customer must see what they would pay for.
   */
  async SNEventHandleAddItems(items: CampaignItem[], services: CampaignService[], reload = true): Promise<boolean> {
    // With nothing to add, this counts as success and causes no request, no loading state and no
    // reload.
    if (items.length + services.length === 0) return true;
    return this.fBusy.during(async () => {
      const isAdded = await this.add(items, services);
      // Passing reload as false skips the reload only after success. The reload comes before the
      // alert, so the message appears over the cart as it really is.
      if (reload || !isAdded) await this.gCheckoutService.totalReloadCart();
      if (!isAdded) this.handleSNEventError();
      return isAdded;
    });
  }

  private async add(items: CampaignItem[], services: CampaignService[]): Promise<boolean> {
    // Spreading false adds no key, so a kind without entries is absent from the JSON instead of
    // being sent empty.
    const wanted = {
      ...(items.length > 0 && { items: itemsToAddTransformer(items) }),
      ...(services.length > 0 && { servicesV2: services.map(({ id, productId }) => ({ id, parent: productId })) }),
    };
    try {
      const request = { product_id_and_services: JSON.stringify(wanted) };
      const answer = await this.gShareCartRepository.addItemsByUrlShare(request);
      // A refusal arrives as a normal answer, so it is thrown to share the catch below with
      // network errors. An empty answer counts as success.
      if (answer && !SUCCESSES.includes(answer.status)) throw new Error(answer.message);
      return true;
    } catch (error) {
      this.gLogger.warn('SyneriseEventsService:catchError', 'Cannot add the offer of a campaign', error);
      // A request with both kinds is recorded as 'products'; 'services' means that services were
      // sent alone.
      this.fState.errors.push(items.length > 0 ? 'products' : 'services');
      return false;
    }
  }

  private handleSNEventError(): void {
    // Errors collect until clearErrors is called, so the set keeps a repeated kind from being
    // named twice in the message.
    const kinds = [...new Set(this.fState.errors)].map((kind) => this.gTranslationService.translate(FAILURES[kind]));
    const message = this.gTranslationService.translate('Checkout.cart.snevent.error.generic', {
      items: kinds.join(', '),
    });
    this.gAlertService.error(message);
  }

  private isV2(offerId: Id): boolean {
    // Converted because a ticked id may be a string: '31' matches the service with id 31.
    return this.servicesV2.some(({ id }) => id === Number(offerId));
  }
}

function itemsToAddTransformer(items: CampaignItem[]) {
  // Product 7 with quantity 2 and service 31 becomes the key 7 with parent '7,2' and
  // serviceOfferIds {31: 31}. Without services the field is undefined, which JSON.stringify leaves
  // out.
  const entries = items.map(({ productId, quantity, productServiceId: ids }) => [
    productId,
    { parent: `${productId},${quantity}`, serviceOfferIds: ids && Object.fromEntries(ids.map((id) => [id, id])) },
  ]);
  // Keyed by product, so when a product occurs more than once, its last entry is the one that is
  // sent.
  return Object.fromEntries(entries) as Record<string, object>;
}
