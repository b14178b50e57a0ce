/*
 * Gives the parts of the buyback programme one view of the shared RepurchaseService: its state,
 * the device and the price estimated for it. The device type comes from a component above and
 * selects which summary is read. Steps are changed through the service, so the other parts see the
 * change as well.
 */
import { BaseComponent, inject, InjectProvided } from '@/framework/components';
import { Buyback } from '@/services/buyback/identifiers';
import { RepurchaseDeviceType, type RepurchaseStep } from '@/services/buyback/records';
import type { RepurchaseService } from '@/services/buyback/RepurchaseService';
import { Common } from '@/services/common/identifiers';
import type { PriceService } from '@/services/common/settings/PriceService';

/** A part of the buyback programme; the product page tells it which kind of device is meant. */
export abstract class RepurchasePart extends BaseComponent {
  @InjectProvided('deviceType', { default: null }) readonly deviceType!: RepurchaseDeviceType | null;
  @InjectProvided('foxwayGroupId', { default: null }) readonly foxwayGroupId!: string | null;
  @inject(Buyback.RepurchaseService) readonly gRepurchaseService!: RepurchaseService;
  @inject(Common.PriceService) readonly gPriceService!: PriceService;

  get state() {
    return this.gRepurchaseService.state;
  }

  get device(): string {
    return this.gRepurchaseService.getDeviceStringByDeviceType(this.deviceType);
  }

  /**
   * Anything but a laptop gets the smartphone icon, also when `deviceType` is null.
   */
  get deviceIcon(): string {
    return this.deviceType === RepurchaseDeviceType.LAPTOP ? 'trade-in-laptop' : 'trade-in-smartfon';
  }

  /** Empty while there is no price for the answers given. */
  get estimatedPrice(): string {
    // The summary may be absent, and a price of 0 counts as no price, so both give an empty text.
    const summary = this.gRepurchaseService.getSummaryDataByDeviceType(this.deviceType);
    return summary?.price && !this.state.isPriceMissing ? this.gPriceService.priceToString(summary.price) : '';
  }

  protected goBackTo(step: RepurchaseStep): void {
    this.gRepurchaseService.setCurrentStep(step);
    this.gRepurchaseService.setFormReady(true);
  }
}
