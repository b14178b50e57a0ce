/*
 * Takes over the subscription life cycle of `EventSubscription` and swaps the bus alone, so that
 * subscribing, catching up and unsubscribing go through the injected `gCoreEvents`.
 */
import { Korvo } from '@/framework/identifiers';
import { createClassDecorator, inject } from '@/framework/ioc';
import type { CoreEvents } from './CoreEvents';
import type { EventType } from './Events';
import { EventSubscription } from './OnEvent';

class CoreEventSubscription extends EventSubscription {
  @inject(Korvo.CoreEvents) readonly gCoreEvents!: CoreEvents;

  protected override get bus() {
    return this.gCoreEvents;
  }
}

/** Like `OnEvent`, on the bus `CoreEvents`, which whoever uses it binds. */
export const OnCoreEvent = (type: EventType<object>) => createClassDecorator(CoreEventSubscription, type);
