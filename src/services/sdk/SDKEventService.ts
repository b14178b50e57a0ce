import { OnDispose } from '@/framework/events/OnDispose';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { SDKAfterZoneReadyEvent, SDKBeforeZoneReadyEvent } from './events';
import { SDKEventName } from './records';

type Callback = (detail: never) => unknown;

/** Tells page scripts what happens, through events of the window. */
export class SDKEventService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  /** While a script that has lost the customer's consent is on the page: its listeners can't be told from others. */
  isMuted = false;

  /** By type, then by source text: a script that runs again doesn't listen twice. */
  private readonly fListeners = new Map<string, Map<string, Callback>>();
  private fStored: { type: string; data: unknown }[] = [];

  get eventTarget(): EventTarget {
    return window;
  }

  dispatchEvent(type: string, data?: unknown): void {
    if (!this.isMuted) this.eventTarget.dispatchEvent(new CustomEvent(type, { detail: data || null }));
  }

  addEventListener(type: string, callback: Callback): void {
    const callbacks = this.fListeners.get(type) ?? new Map<string, Callback>();
    this.fListeners.set(type, callbacks);
    this.eventTarget.addEventListener(type, this.handleEvent);
    const callbackBody = String(callback);
    if (!callbacks.has(callbackBody)) callbacks.set(callbackBody, callback);
    for (const stored of this.fStored) if (stored.type === type) this.call(callbacks.get(callbackBody)!, stored.data);
  }

  dispatchEventForCurrentAndFutureListeners(type: string, data: unknown): void {
    this.dispatchEvent(type, data);
    this.fStored.push({ type, data });
  }

  clearListenerCallbacksForType(type: string): void {
    this.fListeners.get(type)?.clear();
  }

  clearEventFromFutureListeners(type: string): void {
    this.fStored = this.fStored.filter((stored) => stored.type !== type);
  }

  /** The scripts that listen to the type or set a zone's data: the next page brings its own. */
  clearDOMFromScriptArtifactsWithListeners(type: string): void {
    const marks = ['Korvo.setZoneData', ...["'", '"', '`'].map((q) => `Korvo.addEventListener(${q}${type}${q}`)];
    for (const script of document.querySelectorAll('script:not([src])')) {
      if (marks.some((mark) => script.textContent.includes(mark))) script.remove();
    }
  }

  @OnEvent(SDKBeforeZoneReadyEvent)
  dispatchBeforeZoneReadyEvent({ zone }: SDKBeforeZoneReadyEvent): void {
    this.dispatchEvent(SDKEventName.ZONE_BEFORE_READY_EVENT, { zone });
  }

  @OnEvent(SDKAfterZoneReadyEvent)
  dispatchAfterZoneReadyEvent({ zone }: SDKAfterZoneReadyEvent): void {
    this.dispatchEvent(SDKEventName.ZONE_AFTER_READY_EVENT, { zone });
  }

  @OnDispose()
  dispose(): void {
    for (const type of this.fListeners.keys()) this.eventTarget.removeEventListener(type, this.handleEvent);
  }

  private readonly handleEvent = (event: Event): void => {
    const callbacks = Array.from(this.fListeners.get(event.type)?.values() ?? []);
    for (const callback of callbacks) this.call(callback, (event as CustomEvent).detail);
  };

  /** One campaign's mistake doesn't silence the others. */
  private call(callback: Callback, detail: unknown): void {
    try {
      callback(detail as never);
    } catch (error) {
      this.gLogger.warn('SDKEventService', 'A listener of a page script failed', error);
    }
  }
}
