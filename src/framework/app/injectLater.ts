import { Korvo } from '@/framework/identifiers';
import type { Container, ServiceKey } from '@/framework/ioc';
import { injectBy } from '@/framework/ioc/metadata';

/** A service of a chunk that may not have arrived yet. */
export interface Later<T> {
  /** Null until it has; whatever shows it is drawn again then. */
  readonly current: T | null;
  /** Fetches the chunk where that is needed, and fails when it can't be had. */
  get(): Promise<T>;
}

/** For those who must not wait for a chunk, or weigh their own down with it. */
export function injectLater<T>(chunk: string, key: ServiceKey<T>) {
  return injectBy((container: Container): Later<T> => {
    const chunks = container.getOptional(Korvo.AsyncContainerLoader);
    return {
      get current() {
        // Asked in any case, since it is what tells a template of the arrival.
        chunks?.isLoaded(chunk);
        return container.getOptional(key);
      },
      async get() {
        if (!container.has(key)) await chunks?.require([chunk]);
        return container.get(key);
      },
    };
  });
}
