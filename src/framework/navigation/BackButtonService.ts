import { Capacitor } from '@capacitor/core';
import { App } from '@/framework/device/startPlugins';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { afterPaintOrIdle } from '@/framework/utils/time/afterPaint';
import { watchBrowserBackButton } from './watchBrowserBackButton';

/** Who is asked first when several want the back button. */
export enum EPriority {
  Overlay,
  Modal,
  ViewCustom,
  View,
  App,
}

export enum EHandlerResult {
  /** The press is for the next handler. */
  PROPAGATE_NEXT = 0,
  /** The handler took the press. */
  STOP_PROPAGATION = 1,
}

/** A pending result counts as having taken the press. */
export type BackButtonHandler = () => EHandlerResult | boolean | Promise<unknown>;

const PRIORITIES = [EPriority.Overlay, EPriority.Modal, EPriority.ViewCustom, EPriority.View, EPriority.App];

declare global {
  interface Window {
    /** Does what the hardware button does. */
    _korvo_backButton?: () => void;
  }
}

/** Offers each press of the back button to the handlers by priority, the newest first. */
export class BackButtonService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  private readonly fHandlers = new Map<EPriority, BackButtonHandler[]>();

  on(priority: EPriority, handler: BackButtonHandler): void {
    const handlers = this.fHandlers.get(priority);
    if (handlers) handlers.push(handler);
    else this.fHandlers.set(priority, [handler]);
  }

  off(priority: EPriority, handler: BackButtonHandler): void {
    const handlers = this.fHandlers.get(priority);
    if (!handlers) {
      this.gLogger.warn('BackButtonService', `Trying to unregister non-existing handler: ${String(handler)}`);
      return;
    }
    this.fHandlers.set(
      priority,
      handlers.filter((known) => known !== handler),
    );
  }

  /** True when a handler took the press. */
  handleBackButton(): boolean {
    return PRIORITIES.some((priority) =>
      // A copy: handlers that come or go during the press don't change who is asked.
      [...(this.fHandlers.get(priority) ?? [])].reverse().some((handler) => Boolean(handler())),
    );
  }

  @OnEvent(FrontReadyEvent)
  onFrontReady(): void {
    window._korvo_backButton = () => void this.handleBackButton();
    if (Capacitor.isNativePlatform()) void App.addListener('backButton', () => void this.handleBackButton());
    // Nobody goes back before the first frame, which the browser's history would hold up.
    else void afterPaintOrIdle().then(() => watchBrowserBackButton(() => this.handleBackButton()));
  }
}
