import type { PluginListenerHandle } from '@capacitor/core';
import { App, ScreenBrightness } from '@/framework/device/plugins';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';

/** Lights up the screen while a scanner reads a barcode off it. Levels run from 0 to 1. */
export class BrightnessService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  /** `initialBrightness` is what the screen had when the view with the barcode came. */
  @Reactive() private fState = { initialBrightness: 0, brightness: 0 };

  /** One after the other, so that full brightness is never taken for the customer's own. */
  private fLastChange: Promise<unknown> = Promise.resolve();
  private fIsBright = false;
  private fWatch: Promise<PluginListenerHandle> | null = null;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** At its brightest while a barcode is shown. An iPhone would keep that for its other applications too. */
  lightUp(isNeeded: boolean): void {
    void this.fWatch?.then((watch) => watch.remove());
    this.fWatch = isNeeded ? App.addListener('appStateChange', ({ isActive }) => this.change(isActive)) : null;
    this.change(isNeeded);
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

  private change(isBright: boolean): void {
    if (isBright === this.fIsBright) return;
    this.fIsBright = isBright;
    this.fLastChange = this.fLastChange.then(async () => {
      if (!isBright) return this.restoreDefaultBrightness();
      await this.initForScreen();
      return this.setBrightness(1);
    });
  }
}
