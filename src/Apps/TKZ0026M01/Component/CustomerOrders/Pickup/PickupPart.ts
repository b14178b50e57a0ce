import { addHours, format } from 'date-fns';
import { BaseComponent, inject, Prop } from '@/framework/components';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { ShowOrderQRCodeEvent } from '@/services/customerOrders/events';
import { readOrder } from '@/services/customerOrders/readOrder';
import type { CustomerOrder, OrderContact } from '@/services/customerOrders/records';
import { trackAccountAction } from '../../Account/trackAccountAction';

/** Hours that an order waits, unless the shop says otherwise. */
export const PICKUP_TIME = 48;

/** What the panels for each kind of pickup share. */
export abstract class PickupPart extends BaseComponent {
  @Prop({ type: Object, required: true }) readonly order!: CustomerOrder;
  @Prop({ type: Object, default: null }) readonly details!: OrderContact | null;
  @Prop({ type: String, default: '' }) readonly qrCode!: string;

  @inject(Korvo.Events) readonly gEvents!: Events;

  get place() {
    if (!this.details) return [];
    const { street, house_number: house, postcode, city } = this.details;
    return [[street, house].filter(Boolean).join(' '), [postcode, city].filter(Boolean).join(' ')].filter(Boolean);
  }

  protected deadline(since: string | undefined, hours: number): string {
    return since ? format(addHours(new Date(since), hours), 'dd.MM.yyyy HH:mm') : '';
  }

  protected zoomCode(title: string, description: string): void {
    this.gEvents.publish(ShowOrderQRCodeEvent, { qrCode: this.qrCode, orderId: this.order.id, title, description });
  }

  protected track(action: string): void {
    trackAccountAction(this.gEvents, action, `${this.order.number} | ${readOrder(this.order).status.name ?? ''}`);
  }
}
