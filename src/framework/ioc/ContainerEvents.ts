import type { ServiceKey } from './types';

type Listener = (keys: ServiceKey<unknown>[]) => void;

/** What a container tells of itself. It can't use the event bus, which is one of its services. */
export class ContainerEvents {
  private readonly fListeners: Listener[] = [];

  /** Hears of the keys that an expansion has bound, before their services are created. */
  onExpanded(listener: Listener): void {
    this.fListeners.push(listener);
  }

  callOnExpanded(keys: ServiceKey<unknown>[]): void {
    for (const listener of this.fListeners) listener(keys);
  }
}
