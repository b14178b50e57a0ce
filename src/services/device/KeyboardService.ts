import { Capacitor } from '@capacitor/core';
import { Keyboard } from '@/framework/device/plugins';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';

/** The phone's keyboard, as far as the phone leaves it to the application. */
export class KeyboardService {
  /** An iPhone's digits have no key that ends the typing: "Gotowe" stands in the bar above them, hidden by default. */
  @OnEvent(FrontStartupEvent)
  onFrontStartup(): void {
    if (Capacitor.getPlatform() === 'ios') void Keyboard.setAccessoryBarVisible({ isVisible: true });
  }
}
