import { ScreenBrightness } from '@/framework/device/plugins';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';

/** Lights up the screen while a scanner reads a barcode off it. Levels run from 0 to 1. */
export class BrightnessService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  /** `initialBrightness` is what the screen had when the view with the barcode came. */
  @Reactive() private fState = { initialBrightness: 0, brightness: 0 };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  initForScreen(): Promise<void> {
    return this.updateBrightness(true);
  }

  /** False when the phone refuses. */
  async setBrightness(brightness: number): Promise<boolean> {
    try {
      await ScreenBrightness.setBrightness({ brightness });
      await this.updateBrightness();
      return true;
    } catch (error) {
      this.gLogger.error('BrightnessService:setBrightness', "Can't set screen brightness", error);
      return false;
    }
  }

  async restoreDefaultBrightness(): Promise<void> {
    await this.setBrightness(this.fState.initialBrightness);
  }

  async updateBrightness(isInitial = false): Promise<void> {
    try {
      const { brightness } = await ScreenBrightness.getBrightness();
      this.fState.brightness = brightness;
      if (isInitial) this.fState.initialBrightness = brightness;
    } catch (error) {
      this.gLogger.error('BrightnessService:updateBrightness', "Can't read screen brightness", error);
      this.fState.brightness = -1;
    }
  }
}
