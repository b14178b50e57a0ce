import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { UAInteractionEvent } from '@/services/analytics/events';
import type { CartService } from '@/services/cart/CartService';
import { ApiVersion } from '@/services/cart/contract/constants';
import { Cart } from '@/services/cart/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { getOfferAttribute } from '@/services/product/offer/OfferHelpers';
import { ServiceInternalCode } from './constants';
import { CartServicesLoadedEvent } from './contract/events';
import type { CartServicesV1Response, ServiceRecordV1, ServiceRecordV2 } from './contract/records';
import { frontParametersOf, isStandalone } from './serviceRules';
import { ServicesSelection } from './ServicesSelection';

/**
 * The additional services of one context. Each product page has an instance for its product; the
 * application's own one holds those of the cart, and the choice among its standalone services.
 */
export class ServicesService extends ServicesSelection {
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Korvo.Events) readonly gEvents!: Events;

  /** Nothing loads them today: the shop sells the second generation only. */
  fCartServices: CartServicesV1Response | null = null;

  /** The first generation's standalone services, but for those that the second has too. */
  get services(): ServiceRecordV1[] {
    const independents = this.fCartServices?.independents ?? [];
    return independents.filter((service) => !this.servicesV2ErpIds.has(getOfferAttribute(service, 'erp_id') ?? ''));
  }

  get standaloneServicesV2(): ServiceRecordV2[] {
    return this.cartServicesV2.filter(isStandalone);
  }

  /** The working choice differs from what is in the cart. */
  get hasAdditionalChanges(): boolean {
    const { toAddV1, toAddV2, toRemoveV1, toRemoveV2 } = this.additionalChanges();
    return [toAddV1, toAddV2, toRemoveV1, toRemoveV2].some((changes) => changes.length > 0);
  }

  /** The first generation's services for a product in the cart. */
  getServicesForProduct(productId: number): ServiceRecordV1[] {
    return this.fCartServices?.products[productId]?.additionals.filter(({ type }) => type === 'SERVICE') ?? [];
  }

  loadCartServices(): Promise<void> {
    return this.fRequests.load(
      'servicesV2',
      () => this.gServicesRepository.getCartServicesV2(),
      (answer) => {
        const wereKnown = this.standaloneServicesV2.length > 0;
        this.fState.servicesV2 = answer;
        // Whoever has begun to choose began with nothing ticked, and would save that.
        if (!wereKnown) this.setAdditionalSelectedServices();
        this.gEvents.publish(CartServicesLoadedEvent);
      },
      { tag: 'ServicesService:loadServices', message: 'Cannot load services' },
    );
  }

  addAdditionalService(service: ServiceRecordV1): void {
    if (this.hasAdditional(service)) this.warn('addAdditionalService - service already added');
    else this.fState.additionalServices.push(service);
  }

  addAdditionalServiceV2(service: ServiceRecordV2): void {
    if (this.hasAdditionalV2(service)) this.warn('addAdditionalServiceV2 - service already added');
    else this.fState.additionalServicesV2.push(service);
  }

  removeAdditionalService(service: ServiceRecordV1): void {
    if (!this.hasAdditional(service)) this.warn('removeAdditionalService - service not found');
    this.fState.additionalServices = this.fState.additionalServices.filter(
      ({ product_id }) => product_id !== service.product_id,
    );
  }

  removeAdditionalServiceV2(service: ServiceRecordV2): void {
    if (!this.hasAdditionalV2(service)) this.warn('removeAdditionalServiceV2 - service not found');
    this.fState.additionalServicesV2 = this.fState.additionalServicesV2.filter(({ id }) => id !== service.id);
  }

  hasAdditional(service: Pick<ServiceRecordV1, 'product_id'>): boolean {
    return this.fState.additionalServices.some(({ product_id }) => product_id === service.product_id);
  }

  hasAdditionalV2(service: Pick<ServiceRecordV2, 'id'>): boolean {
    return this.fState.additionalServicesV2.some(({ id }) => id === service.id);
  }

  isInCart({ product_id }: ServiceRecordV1): boolean {
    return this.gCartService.items.some(({ cart_item }) => cart_item.product_id === product_id);
  }

  isInCartV2({ id }: ServiceRecordV2): boolean {
    return this.gCartService.servicesV2InCart.some(({ serviceId }) => serviceId === id);
  }

  /** Starts the working choice from the cart. Whoever saves does this first, or the cart loses what it has. */
  setAdditionalSelectedServices(): void {
    this.fState.additionalServices = this.services.filter((service) => this.isInCart(service));
    this.fState.additionalServicesV2 = this.standaloneServicesV2.filter((service) => this.isInCartV2(service));
  }

  /** Names the standalone service that the confirmation asks about; without arguments, none. */
  setServiceToRemove({ productId = null as number | null, serviceId = null as number | null } = {}): void {
    this.fState.serviceIdToRemove = productId;
    this.fState.serviceV2IdToRemove = serviceId;
  }

  /** Takes the named service out of the cart and leaves the others; says whether it is gone. */
  async removeNamedService(): Promise<boolean> {
    const { serviceIdToRemove: productId, serviceV2IdToRemove: serviceId } = this.fState;
    this.setServiceToRemove();
    const line = this.gCartService.additionalServices.find(({ cart_item }) => cart_item.product_id === productId);
    const row = this.gCartService.servicesV2InCart.find((it) => isStandalone(it) && it.serviceId === serviceId);
    if (line) await this.gCartService.removeServiceFromCart(line.cart_item);
    if (row) await this.gCartService.removeServiceFromCart(row, true);
    await this.gCartService.refresh();
    this.setAdditionalSelectedServices();
    return (
      !this.gCartService.additionalServices.some(({ cart_item }) => cart_item.hash === line?.cart_item.hash) &&
      !this.gCartService.servicesV2InCart.some(({ hash }) => hash === row?.hash)
    );
  }

  /** Makes the cart's standalone services those of the working choice; says whether the reloaded cart agrees. */
  async saveAdditionalServices(): Promise<boolean> {
    const added = this.additionalChanges().toAddV2;
    this.fState.isSaving = true;
    try {
      try {
        await this.saveServices();
        await this.saveServicesV2();
      } finally {
        // What went through before a failure is in the cart too.
        await this.gCartService.refresh();
        for (const service of added) if (this.isInCartV2(service)) this.sendUAEvent(service);
      }
      return !this.hasAdditionalChanges;
    } finally {
      this.fState.isSaving = false;
    }
  }

  @OnEvent(CustomerLeftEvent)
  forgetAdditionalServices(): void {
    this.forgetSelected();
    this.fState.additionalServices = [];
    this.fState.additionalServicesV2 = [];
    this.setServiceToRemove();
  }

  private async saveServices(): Promise<void> {
    const { toAddV1, toRemoveV1 } = this.additionalChanges();
    for (const { cart_item } of toRemoveV1) await this.gCartService.removeServiceFromCart(cart_item);
    const ids = toAddV1.map(({ id }) => id);
    if (ids.length > 0) await this.gCartService.addServicesToCart(null, ids, false);
  }

  private async saveServicesV2(): Promise<void> {
    const { toAddV2, toRemoveV2 } = this.additionalChanges();
    for (const row of toRemoveV2) await this.gCartService.removeServiceFromCart(row, true);
    for (const { id } of toAddV2) await this.gCartService.addServiceToCart(null, id, ApiVersion.V2);
  }

  /** A service that isn't offered any more can't have been unticked, so it stays. */
  private additionalChanges() {
    const { items, servicesV2InCart } = this.gCartService;
    const untickedV1 = this.services.filter((service) => !this.hasAdditional(service));
    const untickedV2 = this.standaloneServicesV2.filter((service) => !this.hasAdditionalV2(service));
    return {
      toAddV1: this.fState.additionalServices.filter((service) => !this.isInCart(service)),
      toAddV2: this.fState.additionalServicesV2.filter((service) => isStandalone(service) && !this.isInCartV2(service)),
      toRemoveV1: items.filter(
        ({ type, cart_item }) =>
          type === 'subset' && untickedV1.some(({ product_id }) => product_id === cart_item.product_id),
      ),
      toRemoveV2: servicesV2InCart.filter(
        (row) => isStandalone(row) && untickedV2.some(({ id }) => id === row.serviceId),
      ),
    };
  }

  private sendUAEvent(service: ServiceRecordV2): void {
    const isApple = frontParametersOf(service).gtm_event_code?.toUpperCase() === ServiceInternalCode.APPLE;
    this.gEvents.publish(UAInteractionEvent, {
      eventaction: 'dodatkowe usługi',
      eventcategory: 'Koszyk',
      eventlabel: isApple ? service.name : ServiceInternalCode.SMS,
    });
  }

  private warn(message: string): void {
    this.gLogger.warn('ServicesService', `ExtServicesService.${message}`);
  }
}
