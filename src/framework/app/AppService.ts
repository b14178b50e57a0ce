import type { AppConfig } from '@/framework/config/AppConfig';
import { FrontReadyEvent, FrontStartupEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Reactive, Serializable } from '@/framework/state/stateProperties';

declare global {
  interface Window {
    /** Tells the scripts of others that pages change without being loaded anew. */
    dynamicNavigation?: boolean;
  }
}

type FrontPhase = 'UNKNOWN' | 'FRONT_LOADING' | 'FRONT_READY';

/** Knows the configuration, and how far the start-up is. */
export class AppService {
  @Serializable('Korvo:AppService.fConfig') private fConfig!: AppConfig;
  @Reactive() private fPhase: FrontPhase = 'UNKNOWN';

  /** Whoever needs the finished application and finds it in another phase waits for `FrontReadyEvent`. */
  get phase(): FrontPhase {
    return this.fPhase;
  }

  getConfig(): AppConfig {
    return this.fConfig;
  }

  setConfig(config: AppConfig): void {
    this.fConfig = config;
  }

  @OnEvent(FrontStartupEvent)
  onFrontStartup(): void {
    this.fPhase = 'FRONT_LOADING';
    window.dynamicNavigation = this.fConfig?.front?.navigationMode === 'spa';
  }

  @OnEvent(FrontReadyEvent)
  onFrontReady(): void {
    this.fPhase = 'FRONT_READY';
  }
}
