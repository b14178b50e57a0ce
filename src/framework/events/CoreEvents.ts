import { Events, type EventHandler, type EventType, type Subscription } from './Events';

/** A bus of its own for libraries of the framework's core, whose handlers get the event and nothing else. */
export class CoreEvents extends Events {
  override on<T extends object>(type: EventType<T>, handler: EventHandler<T>): Subscription {
    return super.on(type, (event) => (handler as (event: T) => unknown)(event));
  }
}
