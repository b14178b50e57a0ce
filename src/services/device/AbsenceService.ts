import { Capacitor } from '@capacitor/core';
import { App, InAppBrowser } from '@/framework/device/plugins';
import { FrontStartupEvent, LongAbsenceEvent, ResumeApplicationEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';

/** In milliseconds; as long as makes a return a new visit. */
const LONG = 30 * 60_000;

/** Tells a long absence from a short look at another application. Prices and the words for days change at midnight. */
export class AbsenceService {
  @inject(Korvo.Events) readonly gEvents!: Events;

  private fLeftAt: number | null = null;

  @OnEvent(FrontStartupEvent)
  onFrontStartup(): void {
    void App.addListener('pause', () => (this.fLeftAt ??= Date.now()));
    void App.addListener('resume', () => void this.gEvents.trigger(ResumeApplicationEvent));
    // An iPhone that runs out of memory starts the application anew below a browser that stays open.
    if (Capacitor.getPlatform() === 'ios')
      void InAppBrowser.addListener('closeEvent', () => void this.gEvents.trigger(ResumeApplicationEvent));
  }

  @OnEvent(ResumeApplicationEvent)
  onResume(): void {
    const [left, now] = [this.fLeftAt, Date.now()];
    this.fLeftAt = null;
    if (left === null) return;
    const isOtherDay = new Date(left).toDateString() !== new Date(now).toDateString();
    if (isOtherDay || now - left >= LONG) this.gEvents.publish(LongAbsenceEvent);
  }
}
