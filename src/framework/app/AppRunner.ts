import type { App, Component } from 'vue';
import { PROVIDED } from '@/framework/components';
import { createApplication } from '@/framework/components/ComponentBridge';
import type { ComponentConfigService } from '@/framework/components/ComponentConfigService';
import {
  AppBeforeCreateEvent,
  AppCreatedEvent,
  AppRunFinishedEvent,
  FrontBeforeRenderEvent,
  FrontReadyEvent,
  FrontStartupEvent,
} from '@/framework/events/appEvents';
import type { Events, EventType } from '@/framework/events/Events';
import { OnDispose } from '@/framework/events/OnDispose';
import { Korvo } from '@/framework/identifiers';
import { Container, inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';

const MOUNT_POINT = '#korvo';

/** Builds the component tree and puts it on the page, telling the services of each step. */
export class AppRunner {
  @inject(Container) readonly gContainer!: Container;
  @inject(Korvo.ComponentConfigService) readonly gComponentConfigService!: ComponentConfigService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  private fApp?: App;

  async run(root: Component): Promise<void> {
    void this.gEvents.trigger(FrontStartupEvent);
    await this.gTranslationService.createTranslations();
    await this.announce(AppBeforeCreateEvent);

    const app = this.createApp(root);
    this.fApp = app;
    void this.gEvents.trigger(AppCreatedEvent, { app });
    await this.announce(FrontBeforeRenderEvent);

    performance.mark('korvo_hydration_start');
    app.mount(MOUNT_POINT);
    performance.mark('korvo_hydration_end');
    performance.measure('korvo_hydration_time', 'korvo_hydration_start', 'korvo_hydration_end');

    await this.announce(FrontReadyEvent);
    void this.gEvents.trigger(AppRunFinishedEvent);
  }

  /**
   * Builds a tree with all that components rely on, also for a part that stands by itself, as a form in content.
   * Its components read the `provided` values as they would an ancestor's.
   */
  createApp(root: Component, props: Record<string, unknown> = {}, provided: Record<string, unknown> = {}): App {
    const provide = Object.fromEntries(Object.entries(provided).map(([name, value]) => [PROVIDED + name, () => value]));
    const app = createApplication({
      component: root,
      container: this.gContainer,
      componentOptions: { props, provide },
      extraParams: { i18n: this.gTranslationService.i18n.instance },
    });
    app.config.errorHandler = (error, _component, where) => this.gLogger.error('AppRunner', where, error);
    this.gComponentConfigService.initialize(app);
    return app;
  }

  @OnDispose()
  unmount(): void {
    this.fApp?.unmount();
  }

  /** Waits for the handlers. The bus logs one that fails; the application starts all the same. */
  private async announce(step: EventType<object>): Promise<void> {
    try {
      await this.gEvents.trigger(step);
    } catch {
      // Nothing to do.
    }
  }
}
