import type { Events, EventType, Subscription } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { ClassDecorator, createClassDecorator, inject, nameOf } from '@/framework/ioc';
import { deepCopy } from '@/framework/utils/objects/deepCopy';
import { Latest } from '@/framework/utils/requests/Latest';
import { Requests } from '@/framework/utils/requests/Requests';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import { CustomerLeftEvent, LoginSuccessfulEvent } from './events';

interface Options {
  /** Stays when the session is lost, until somebody logs in: for what the customer is in the middle of paying. */
  outlastsSession?: boolean;
}

/** A service that is bound again gets its marks anew; by then the property may hold something of a customer. */
const firstValues = new WeakMap<object, Record<string, unknown>>();

class CustomerProperty extends ClassDecorator<Options> {
  @inject(Korvo.Events) readonly gEvents!: Events;

  private fSubscriptions: Subscription[] = [];
  private fIsOverdue = false;

  private get holder(): Record<string, unknown> {
    return this.instance as Record<string, unknown>;
  }

  override created(): void {
    firstValues.set(this.instance, {
      [this.propertyName]: deepCopy(this.holder[this.propertyName]),
      ...firstValues.get(this.instance),
    });
    this.listen(CustomerLeftEvent, ({ isSessionLost }) => {
      this.fIsOverdue = isSessionLost && this.options.outlastsSession === true;
      if (!this.fIsOverdue) this.forget();
    });
    this.listen(LoginSuccessfulEvent, () => {
      if (this.fIsOverdue) this.forget();
      this.fIsOverdue = false;
    });
  }

  override destroyed(): void {
    for (const subscription of this.fSubscriptions) this.gEvents.off(subscription);
    this.fSubscriptions = [];
  }

  private listen<T extends object>(type: EventType<T>, handler: (event: T) => void): void {
    const listener = { className: nameOf(this.instance), methodName: this.propertyName };
    this.fSubscriptions.push(this.gEvents.on(type, handler, listener));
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
export const OfCustomer = (options: Options = {}) => createClassDecorator(CustomerProperty, options);
