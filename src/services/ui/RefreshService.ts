import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { PullToRefreshEvent } from './events';

type Refresher = HTMLElement & { complete(): Promise<void> };

interface Handler {
  callback: () => Promise<void>;
  element: HTMLElement | null;
}

const REFRESH_EVENT = 'ionRefresh';

/** Connects a view's pull-to-refresh element with what loads the view again. */
export class RefreshService {
  @inject(Korvo.Events) readonly gEvents!: Events;

  private readonly fHandlers = new Map<string, Handler>();

  /** The first callback for an id stays until `handleUnmount`. */
  async handleRefresh(id: string, callback: () => Promise<unknown>): Promise<void> {
    if (this.fHandlers.has(id)) return;
    const handler: Handler = {
      element: document.getElementById(id),
      callback: async () => {
        await (document.getElementById(id) as Refresher | null)?.complete();
        await callback();
        await this.gEvents.trigger(PullToRefreshEvent);
      },
    };
    this.fHandlers.set(id, handler);
    handler.element?.addEventListener(REFRESH_EVENT, handler.callback);
  }

  handleUnmount(id: string): void {
    const handler = this.fHandlers.get(id);
    handler?.element?.removeEventListener(REFRESH_EVENT, handler.callback);
    this.fHandlers.delete(id);
  }
}
