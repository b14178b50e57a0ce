import { format } from 'date-fns';
import { BaseComponent, inject, Prop } from '@/framework/components';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { shopDate } from '@/services/common/shopTime';
import { ShowOrderQRCodeEvent } from '@/services/customerOrders/events';
import { pickupInWords } from '@/services/customerOrders/pickupInWords';
import { readOrder } from '@/services/customerOrders/readOrder';
import type { CustomerOrder, OrderContact } from '@/services/customerOrders/records';
import { trackAccountAction } from '../../Account/trackAccountAction';

/** What the panels for each kind of pickup share. */
export abstract class PickupPart extends BaseComponent {
  @Prop({ type: Object, required: true }) readonly order!: CustomerOrder;
  @Prop({ type: Object, default: null }) readonly details!: OrderContact | null;
  @Prop({ type: String, default: '' }) readonly qrCode!: string;

  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  /** Until when it waits. */
  protected abstract get until(): Date | null;

  get pickupDeadline() {
    return this.until ? format(shopDate(this.until), 'dd.MM.yyyy HH:mm') : '';
  }

  get deadlineInWords() {
    return pickupInWords(this.gTranslationService, this.until);
  }

  get place() {
    if (!this.details) return [];
    const { street, house_number: house, postcode, city } = this.details;
    return [[street, house].filter(Boolean).join(' '), [postcode, city].filter(Boolean).join(' ')].filter(Boolean);
  }

  protected zoomCode(title: string, description: string): void {
    this.gEvents.publish(ShowOrderQRCodeEvent, { qrCode: this.qrCode, orderId: this.order.id, title, description });
  }

  protected track(action: string): void {
    trackAccountAction(this.gEvents, action, `${this.order.number} | ${readOrder(this.order).status.name ?? ''}`);
  }
}
