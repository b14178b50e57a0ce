import type { BaseComponent } from '@/framework/components/BaseComponent';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import type { Events, Subscription } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { ClassDecorator, createClassDecorator, inject, nameOf } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Latest } from '@/framework/utils/requests/Latest';
import { sleep } from '@/framework/utils/time/sleep';
import { isInFront } from './isInFront';

interface Options {
  /** The page loads by itself each time that it comes to the front, so only the one in front needs this. */
  isLoadedWhenShown?: boolean;
}

/** In milliseconds, before each try: a phone that has just woken up may take a moment to find its network. */
const PAUSES = [0, 3000, 15_000];

class RenewalDecorator extends ClassDecorator<Options> {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  private fSubscription?: Subscription;
  private fWatcher?: IntersectionObserver;
  private readonly fRenewals = new Latest();

  override created(): void {
    const listener = { className: nameOf(this.instance), methodName: this.propertyName };
    this.fSubscription = this.gEvents.on(LongAbsenceEvent, () => this.renewWhenSeen(), listener);
  }

  override destroyed(): void {
    if (this.fSubscription) this.gEvents.off(this.fSubscription);
    this.fWatcher?.disconnect();
    this.fRenewals.cancel();
  }

  private renewWhenSeen(): void {
    const component = this.instance as BaseComponent;
    this.fWatcher?.disconnect();
    if (this.options.isLoadedWhenShown && !isInFront(component)) return;
    const node = component.$host.$el as Node | null;
    const element = node instanceof Element ? node : node?.parentElement;
    if (!element) return;
    this.fWatcher = new IntersectionObserver((entries, watcher) => {
      if (!entries.at(-1)?.isIntersecting) return;
      watcher.disconnect();
      void this.renew();
    });
    // A drawer stands outside the pages.
    this.fWatcher.observe(element.closest('.ion-page') ?? element);
  }

  private async renew(): Promise<void> {
    const isWanted = this.fRenewals.begin();
    for (const pause of PAUSES) {
      await sleep(pause);
      if (!isWanted()) return;
      try {
        if ((await this.method?.()) !== false) return;
      } catch (error) {
        this.gLogger.warn(`${nameOf(this.instance)}::${this.propertyName}`, 'Cannot renew the screen', error);
      }
    }
  }
}

/**
 * The method of a component loads today's prices and days after a long absence, once its page is seen again. It does so
 * behind what is shown: no loader, no page view, and place, loaded pages and whatever was chosen or typed stay. When it
 * fails or answers false, it is called again a little later.
 */
export const OnLongAbsence = (options: Options = {}) => createClassDecorator(RenewalDecorator, options);
