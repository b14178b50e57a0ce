import { inject, Prop, Watch } from '@/framework/components';
import { Common } from '@/services/common/identifiers';
import type { PriceService } from '@/services/common/settings/PriceService';
import { lowestPriceOf } from '@/services/productServices/servicePrices';
import { type AnyService, describeService } from '@/services/productServices/serviceRules';
import { trackServiceSeen } from '@/services/productServices/trackService';
import { LineServicePart } from './LineServicePart';

/** One tile for all wraps of the line. It removes the chosen one, and leaves choosing to the drawer. */
export abstract class LineGiftTile<Service extends AnyService> extends LineServicePart {
  @Prop({ type: Array, required: true }) readonly services!: Service[];
  @inject(Common.PriceService) readonly gPriceService!: PriceService;

  protected readonly detailsControl: 'link' | 'icon' = 'link';

  get selectedService(): Service | undefined {
    return this.services.find((service) => this.gLineServicesService.has(service));
  }

  get currentService(): Service {
    return this.selectedService ?? this.services[0];
  }

  get lowestPrice(): string | null {
    const lowest = lowestPriceOf(this.services);
    return lowest === null || this.selectedService ? null : this.gPriceService.priceToString(lowest);
  }

  /** For `GiftTile`. */
  get tile() {
    return {
      selected: this.selectedService,
      lowestPrice: this.lowestPrice,
      isBusy: this.services.some(({ id }) => id === this.gLineServicesService.busyServiceId),
      isDisabled: this.services.every(({ id }) => this.gLineServicesService.isWaiting(id)),
      lockedHint: this.tooltip,
      details: describeService(this.currentService).long ? this.detailsControl : undefined,
      onToggle: () => this.handleChange(),
      onDetails: () => this.$emit('openDetails', this.currentService),
      onSeen: () => this.track(trackServiceSeen, this.currentService),
    };
  }

  @Watch('lowestPrice', { immediate: true }) handleLowestPrice() {
    this.$emit('setLowestPrice', this.lowestPrice);
  }

  async handleChange() {
    if (this.isSelectedOptionsInOtherDelivery) return;
    if (this.selectedService) await this.gLineServicesService.remove(this.selectedService);
    else this.$emit('openDrawer', this.currentService);
  }

  protected handleSaved(isMeant: (service: AnyService) => boolean) {
    if (isMeant(this.currentService)) void this.handleChange();
  }
}
