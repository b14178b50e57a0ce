import { ClassDecorator, createClassDecorator, inject } from '@/framework/ioc';
import { Korvo } from '@/framework/identifiers';
import type { Events, EventType, Subscription, TriggerContext } from './Events';

class EventSubscription extends ClassDecorator<EventType<object>> {
  @inject(Korvo.Events) readonly gEvents!: Events;

  private fSubscription?: Subscription;

  override created(): void {
    if (!this.method) return;
    this.fSubscription = this.gEvents.on(this.options, (event, context) => this.method?.(event, context));
  }

  override destroyed(): void {
    if (this.fSubscription) this.gEvents.off(this.fSubscription);
  }
}

/** The method is called with each event of the type while its object lives. */
export function OnEvent<T extends object>(
  type: EventType<T>,
): (
  target: object,
  propertyName: string,
  descriptor: { value?: (event: T, context: TriggerContext) => unknown },
) => void {
  return createClassDecorator(EventSubscription, type as EventType<object>);
}
