import { Prop } from '@/framework/components';
import {
  type AnyService,
  describeService,
  isAddedAutomatically,
  isServiceV1,
} from '@/services/productServices/serviceRules';
import { trackServiceChosen, trackServiceSeen } from '@/services/productServices/trackService';
import { LineServicePart } from './LineServicePart';

/** A tile for one service; a tap changes the cart at once. */
export abstract class LineServiceTile<Service extends AnyService> extends LineServicePart {
  @Prop({ type: Object, required: true }) readonly service!: Service;

  protected readonly detailsEvent: string = 'openDetails';
  /** Also the one that removes the service. */
  protected readonly tracksEveryTap: boolean = false;
  /** What the event of an addition counts from; the others count from 1. */
  protected readonly firstIndex: number = 0;

  get look() {
    return describeService(this.service);
  }

  get isChecked(): boolean {
    return this.gLineServicesService.has(this.service);
  }

  get isDisabled(): boolean {
    const service: AnyService = this.service;
    return !isServiceV1(service) && isAddedAutomatically(service);
  }

  /** For `ServiceTile`. */
  get tile() {
    return {
      name: this.service.name,
      isSelected: this.isChecked,
      isDisabled: this.isDisabled || this.gLineServicesService.isWaiting(this.service.id),
      isBusy: this.gLineServicesService.busyServiceId === this.service.id,
      lockedHint: this.tooltip,
      onToggle: () => this.handleChange(),
      onDetails: () => this.$emit(this.detailsEvent, this.service),
      onSeen: () => this.track(trackServiceSeen, this.service),
    };
  }

  async handleChange() {
    if (this.isDisabled || this.isSelectedOptionsInOtherDelivery) return;
    if (!this.isChecked || this.tracksEveryTap) this.track(trackServiceChosen, this.service);
    if (this.isChecked) await this.gLineServicesService.remove(this.service);
    else await this.gLineServicesService.add(this.service, this.index + this.firstIndex);
  }

  protected handleSaved(isMeant: (service: AnyService) => boolean) {
    if (isMeant(this.service)) void this.handleChange();
  }
}
