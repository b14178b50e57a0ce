/*
 * Shows one service of the offer's list on a tile: the ticked one or, when none is ticked, the
 * first. A click either unticks it through the inherited `toggle` or emits `openDrawer`. The
 * details, the impression and the drawer's event all go by that same current service.
 */
import { inject, Prop } from '@/framework/components';
import { Common } from '@/services/common/identifiers';
import type { PriceService } from '@/services/common/settings/PriceService';
import { lowestPriceOf } from '@/services/productServices/servicePrices';
import { type AnyService, describeService } from '@/services/productServices/serviceRules';
import { PageServicePart } from './PageServicePart';

/** One tile for all wraps of the page's offer. It unticks the chosen one, and leaves choosing to the drawer. */
export abstract class PageGiftTile<Service extends AnyService> extends PageServicePart {
  @Prop({ type: Array, required: true }) readonly services!: Service[];
  @inject(Common.PriceService) readonly gPriceService!: PriceService;

  isDetailsOpen = false;

  get selectedService(): Service | undefined {
    return this.services.find((service) => this.isTicked(service));
  }

  get currentService(): Service {
    // Needs at least one entry in `services`; an empty list would give undefined in spite of the
    // type.
    return this.selectedService ?? this.services[0];
  }

  get serviceDetails(): Service | null {
    return this.isDetailsOpen ? this.currentService : null;
  }

  get lowestPrice(): string | null {
    const lowest = lowestPriceOf(this.services);
    // A lowest price of 0 is still passed on as a price, since only null stands for none.
    return lowest === null || this.selectedService ? null : this.gPriceService.priceToString(lowest);
  }

  /** For `GiftTile`. */
  get tile() {
    return {
      selected: this.selectedService,
      lowestPrice: this.lowestPrice,
      details: describeService(this.currentService).long ? 'icon' : undefined,
      onToggle: () => this.handleClick(),
      onDetails: () => (this.isDetailsOpen = true),
      onSeen: () => this.handleImpression(),
    };
  }

  handleClick() {
    // `toggle` tests `disabledClick` itself, so only the other branch has to do it here.
    if (this.selectedService) this.toggle(this.selectedService);
    else if (!this.disabledClick) this.$emit('openDrawer', this.currentService);
  }

  handleImpression() {
    this.reportSeen(this.currentService);
  }
}
