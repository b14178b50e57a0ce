import { BaseComponent, Prop } from '@/framework/components';
import { idOf, pointDataOf } from '@/services/points/pointShapes';
import type { CarrierPoint } from '@/services/points/contract/records';

/** What the details of every carrier's point are made of. */
export abstract class CarrierPointDetails extends BaseComponent {
  @Prop({ type: Object, required: true }) readonly point!: CarrierPoint;

  get address() {
    const { description, street, number, post_code, town } = pointDataOf(this.point);
    return { code: `(${idOf(this.point)})`, parts: [description, `${street} ${number}`, `${post_code} ${town}`] };
  }
}
