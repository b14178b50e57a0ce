import { ClassDecorator, createClassDecorator, inject, nameOf } from '@/framework/ioc';
import { Korvo } from '@/framework/identifiers';
import type { Events, EventType, Subscription, TriggerContext } from './Events';

export class EventSubscription extends ClassDecorator<EventType<object>> {
  @inject(Korvo.Events) readonly gEvents!: Events;

  private fSubscription?: Subscription;

  protected get bus(): Events {
    return this.gEvents;
  }

  override created(): void {
    if (!this.method) return;
    const listener = { className: nameOf(this.instance), methodName: this.propertyName };
    this.fSubscription = this.bus.on(this.options, (event, context) => this.method?.(event, context), listener);
    // A component reads the state of things when it is made.
    if (!('$host' in this.instance)) this.bus.catchUp(this.fSubscription);
  }

  override destroyed(): void {
    if (this.fSubscription) this.bus.off(this.fSubscription);
  }
}

/** The method is called with each event of the type while its object lives; a service's also with a lasting one that it missed. */
export function OnEvent<T extends object>(
  type: EventType<T>,
): (
  target: object,
  propertyName: string,
  descriptor: { value?: (event: T, context: TriggerContext) => unknown },
) => void {
  return createClassDecorator(EventSubscription, type as EventType<object>);
}
