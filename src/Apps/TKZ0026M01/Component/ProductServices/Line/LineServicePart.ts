import { BaseComponent, inject, Prop } from '@/framework/components';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { Offer } from '@/services/product/records';
import { CART_SERVICES_LIST } from '@/services/productServices/constants';
import { AddServiceEvent, AddServiceV1Event } from '@/services/productServices/contract/events';
import { ProductServices } from '@/services/productServices/identifiers';
import type { LineServicesService } from '@/services/productServices/LineServicesService';
import { type AnyService, isServiceV1 } from '@/services/productServices/serviceRules';
import type { trackServiceSeen } from '@/services/productServices/trackService';

/** What adds and removes services of the cart line whose services are shown. Ticked or not follows the cart. */
export abstract class LineServicePart extends BaseComponent {
  /** Its place in the list, from 0. */
  @Prop({ type: Number, default: 0 }) readonly index!: number;
  /** The line has services for the other way of delivery, which rule this one out. */
  @Prop({ type: Boolean }) readonly isSelectedOptionsInOtherDelivery!: boolean;
  @inject(ProductServices.LineServicesService) readonly gLineServicesService!: LineServicesService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.Events) readonly gEvents!: Events;

  get lineOffer(): Offer | undefined {
    return this.gLineServicesService.cartMainItem?.cart_item._embedded.offer;
  }

  get tooltip(): string | undefined {
    if (!this.isSelectedOptionsInOtherDelivery) return undefined;
    return this.gTranslationService.translate('Checkout.ProductServices.HodTooltip');
  }

  /** The button in the description of one of its services acts as a tap. */
  @OnEvent(AddServiceEvent) checkedService({ serviceId }: AddServiceEvent) {
    this.handleSaved((service) => !isServiceV1(service) && service.id === serviceId);
  }

  @OnEvent(AddServiceV1Event) checkedServiceV1({ serviceId }: AddServiceV1Event) {
    this.handleSaved((service) => isServiceV1(service) && service.id === serviceId);
  }

  protected abstract handleSaved(isMeant: (service: AnyService) => boolean): void;

  protected track(
    report: typeof trackServiceSeen,
    service: AnyService,
    index = this.index + 1,
    list = CART_SERVICES_LIST,
  ) {
    if (this.lineOffer) report(this.gEvents, service, { index, list, offer: this.lineOffer });
  }
}
