/*
 * Ticks and unticks services on a product page and tells analytics about it. A service belongs to
 * one of two generations, each kept by its own injected service, and `isTicked` asks the same one
 * that `toggle` changes. Subclasses call `toggle` for a choice and `reportSeen` for an impression;
 * both send the list's name, the offer and a position.
 */
import { BaseComponent, inject, Prop } from '@/framework/components';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import type { Offer } from '@/services/product/records';
import { ProductServices } from '@/services/productServices/identifiers';
import { type AnyService, isServiceV1 } from '@/services/productServices/serviceRules';
import type { ServicesService } from '@/services/productServices/ServicesService';
import type { ServicesV2Service } from '@/services/productServices/ServicesV2Service';
import { trackServiceChosen, trackServiceSeen } from '@/services/productServices/trackService';

/** What ticks services on a product page. Nothing reaches the cart before the product does. */
export abstract class PageServicePart extends BaseComponent {
  @Prop({ type: Object, required: true }) readonly offer!: Offer;
  @Prop({ type: String, default: '' }) readonly listName!: string;
  /** Its place in the list, from 0. */
  @Prop({ type: Number, default: 0 }) readonly index!: number;
  @Prop({ type: Boolean }) readonly disabledClick!: boolean;
  @Prop({ type: Boolean }) readonly isImpressionEventSent!: boolean;
  @inject(ProductServices.ServicesService) readonly gServicesService!: ServicesService;
  @inject(ProductServices.ServicesV2Service) readonly gServicesV2Service!: ServicesV2Service;
  @inject(Korvo.Events) readonly gEvents!: Events;

  /**
   * The first generation is looked up by the service alone, the second by the offer's id and the
   * service's id together.
   */
  isTicked(service: AnyService): boolean {
    return isServiceV1(service)
      ? this.gServicesService.isSelected(service)
      : this.gServicesV2Service.isServiceV2Selected(this.offer.id, service.id);
  }

  /** `position` is what analytics are told, from 1. */
  protected toggle(service: AnyService, position = this.index + 1): void {
    if (this.disabledClick) return;
    this.$emit('click', service);
    if (isServiceV1(service)) this.gServicesService.toggleService(service, this.listName);
    else this.gServicesV2Service.toggleServiceV2(service, this.offer.id);
    // Asked again after the change, so ticking is tracked and unticking is not. With `index` 2,
    // the default position is 3.
    if (this.isTicked(service)) trackServiceChosen(this.gEvents, service, this.placeAt(position));
  }

  protected reportSeen(service: AnyService): void {
    // The flag is a prop: the parent has to set it on `onImpressionEvent`, or the next call
    // reports the same service again.
    if (this.isImpressionEventSent) return;
    trackServiceSeen(this.gEvents, service, this.placeAt(this.index + 1));
    this.$emit('onImpressionEvent', service.id);
  }

  private placeAt(index: number) {
    return { index, list: this.listName, offer: this.offer };
  }
}
