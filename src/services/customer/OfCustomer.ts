import type { Events, Subscription } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { ClassDecorator, createClassDecorator, inject, nameOf } from '@/framework/ioc';
import { deepCopy } from '@/framework/utils/objects/deepCopy';
import { Latest } from '@/framework/utils/requests/Latest';
import { Requests } from '@/framework/utils/requests/Requests';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import { CustomerLeftEvent } from './events';

/** A service that is bound again gets its marks anew; by then the property may hold something of a customer. */
const firstValues = new WeakMap<object, Record<string, unknown>>();

class CustomerProperty extends ClassDecorator {
  @inject(Korvo.Events) readonly gEvents!: Events;

  private fSubscription?: Subscription;

  private get holder(): Record<string, unknown> {
    return this.instance as Record<string, unknown>;
  }

  override created(): void {
    firstValues.set(this.instance, {
      [this.propertyName]: deepCopy(this.holder[this.propertyName]),
      ...firstValues.get(this.instance),
    });
    const listener = { className: nameOf(this.instance), methodName: this.propertyName };
    this.fSubscription = this.gEvents.on(CustomerLeftEvent, () => this.forget(), listener);
  }

  override destroyed(): void {
    if (this.fSubscription) this.gEvents.off(this.fSubscription);
  }

  private forget(): void {
    for (const member of Object.values(this.instance)) {
      if (member instanceof Requests || member instanceof Latest) member.cancel();
      if (member instanceof SharedRequests) member.clear();
    }
    this.holder[this.propertyName] = deepCopy(firstValues.get(this.instance)?.[this.propertyName]);
  }
}

/**
 * What the property holds belongs to a customer: once they have left, its first value comes back, and no
 * answer that is on its way to the object is wanted any more. Objects of classes in it stay as they are.
 *
 *     @OfCustomer() @Reactive() private fState = atRest();
 */
export const OfCustomer = () => createClassDecorator(CustomerProperty, undefined);
