import { Capacitor } from '@capacitor/core';
import { ScreenReader } from '@/framework/device/plugins';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { ScreenReaderStateChangedEvent } from './events';

/** Whether the phone reads the screen out. A browser doesn't tell. */
export class ScreenReaderService {
  @inject(Korvo.Events) readonly gEvents!: Events;

  @Reactive() private fIsEnabled = false;

  get isEnabled(): boolean {
    return this.fIsEnabled;
  }

  async initialize(): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    this.fIsEnabled = (await ScreenReader.isEnabled()).value;
    await ScreenReader.addListener('stateChange', ({ value }) => {
      this.fIsEnabled = value;
      void this.gEvents.trigger(ScreenReaderStateChangedEvent, { isEnabled: value });
    });
  }
}
