/*
 * Hands the page SDK to campaign scripts: those that came early wait in `window.sdkCallbacks`,
 * later ones call `initSDK` and are served at once.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { SDKObjectPublishedEvent } from './events';
import type { PageSDK } from './SDKClientService';

type SDKCallback = (sdk: PageSDK) => unknown;

declare global {
  interface Window {
    sdkCallbacks?: SDKCallback[];
    initSDK?: (callback: SDKCallback) => void;
  }
}

/** Campaign scripts begin with `initSDK(callback)`, which calls back as soon as there is a page SDK. */
export class SDKInitService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  @OnEvent(SDKObjectPublishedEvent)
  run(): void {
    // Catches each failure, so one broken callback doesn't keep the rest of the queue from
    // running.
    const call = (callback: SDKCallback) => {
      try {
        callback(window.Korvo!);
      } catch (error) {
        this.gLogger.warn('SDKInitService:run', 'A callback of a page script failed', error);
      }
    };
    window.initSDK = call;
    // `splice(0)` empties the queue, so a second publication calls nobody twice.
    (window.sdkCallbacks ??= []).splice(0).forEach(call);
  }
}
