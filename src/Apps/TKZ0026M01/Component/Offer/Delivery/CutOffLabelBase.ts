import { BaseComponent, Prop, Watch } from '@/framework/components';
import {
  cancelCutoffRefresh,
  type CutOffGroup,
  cutoffOf,
  labelAt,
  meansSaturday,
  scheduleCutoffRefresh,
  usesOlderLabel,
} from '@/services/product/offer/cutOffLabels';
import type { Offer } from '@/services/product/records';

/** A line that names a day of delivery or pickup, and names a later one from the cut-off on. */
export abstract class CutOffLabelBase extends BaseComponent {
  @Prop({ type: Object, required: true }) readonly offer!: Offer;

  protected abstract readonly group: CutOffGroup;

  currentTime = Date.now();

  private fCutoffTimeout?: number;

  get pickupDate() {
    return this.offer._embedded?.pickupDate;
  }

  get cutoff() {
    return cutoffOf(this.pickupDate, this.group);
  }

  /** Empty when the offer names no day. */
  get dayLabel() {
    return labelAt(this.pickupDate, this.group, this.currentTime);
  }

  /** The platform's older texts don't tell a delivery on a Saturday, which the shop points out. */
  get isSaturday() {
    return usesOlderLabel(this.pickupDate, this.group) && meansSaturday(this.dayLabel, this.currentTime);
  }

  $beforeDestroy() {
    cancelCutoffRefresh(this.fCutoffTimeout);
  }

  /** The days may come later than the offer, and come anew after a night, mostly with the same words and cut-off. */
  @Watch('pickupDate', { immediate: true }) refreshTime() {
    cancelCutoffRefresh(this.fCutoffTimeout);
    this.currentTime = Date.now();
    this.fCutoffTimeout = scheduleCutoffRefresh(this.cutoff, this.currentTime, () => this.refreshTime());
  }
}
