import type { AsyncContainerLoader } from '@/framework/app/AsyncContainerLoader';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';

/** What an application offers the pages that it shows in a web view of its own. */
export interface HostApplication {
  callHandler(name: string, argument?: unknown): unknown;
}

/**
 * Looks once, before scripts of others run, for who shows this page: what they add later under that name is no
 * application, and must not be told who is logged in.
 */
export class HostWindowService {
  @inject(Korvo.AsyncContainerLoader) readonly gAsyncContainerLoader!: AsyncContainerLoader;

  private fHost: HostApplication | null = null;

  get host(): HostApplication | null {
    return this.fHost;
  }

  @OnEvent(FrontStartupEvent)
  async findHost(): Promise<void> {
    this.fHost = (window as { flutter_inappwebview?: HostApplication }).flutter_inappwebview ?? null;
    if (this.fHost || window.opener) await this.gAsyncContainerLoader.loadChunk('HostApplication');
  }
}
