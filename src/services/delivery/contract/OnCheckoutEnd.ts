import { OnEvent } from '@/framework/events/OnEvent';
import { CustomerLeftEvent } from '@/services/customer/events';
import { OrderMadeEvent, ResetCheckoutEvent } from '@/services/order/contract/events';

/** The method is called when what was chosen for an order stops being anybody's: it is placed, reset or left. */
export function OnCheckoutEnd() {
  return (target: object, propertyName: string, descriptor: { value?: () => unknown }): void => {
    for (const event of [OrderMadeEvent, ResetCheckoutEvent, CustomerLeftEvent]) {
      OnEvent<object>(event)(target, propertyName, descriptor);
    }
  };
}
