import { Capacitor, SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core';
import { StatusBar, Style } from '@/framework/device/plugins';
import { FrontReadyEvent, FrontStartupEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { ViewStackNavigatedEvent } from '@/framework/navigation/events';
import { sleep } from '@/framework/utils/time/sleep';
import { RootViewTabChangedEvent } from '@/services/navigation/events';
import { ToolkitModalToggleEvent } from '@/services/ui/events';

/** A style names the bar behind the text: "dark" has white text. */
const BACKGROUNDS: Record<Style, string> = {
  [Style.Dark]: '#000000',
  [Style.Light]: '#ffffff',
  [Style.Default]: '#ffffff',
};
/** The platform sets a style of its own while a page or sheet moves. */
const DELAY = 150;
/** As long as what has covered the page on an iPhone takes to go. */
const UNCOVERING = 1000;

/** The strip with the phone's clock and battery. */
export class StatusBarService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  private fStyle = Style.Dark;

  /** After photos, a document or a page of the web, an iPhone shows its clock as it was before any style was set. */
  @OnEvent(FrontStartupEvent)
  onFrontStartup(): void {
    if (Capacitor.getPlatform() !== 'ios') return;
    document.addEventListener('visibilitychange', () => {
      if (!document.hidden) void sleep(UNCOVERING).then(() => this.setStyle(this.fStyle));
    });
  }

  @OnEvent(RootViewTabChangedEvent)
  @OnEvent(ViewStackNavigatedEvent)
  @OnEvent(ToolkitModalToggleEvent)
  setStatusbarStyle(): void {
    // A page or tab that opens doesn't wait for it.
    void this.setStyle(Style.Dark);
  }

  /** Capacitor keeps the colour of the phone's buttons when the theme changes. */
  @OnEvent(FrontReadyEvent)
  watchTheme(): void {
    window.matchMedia('(prefers-color-scheme: dark)').addEventListener('change', () => this.setStatusbarStyle());
  }

  async setStyle(style: Style): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    this.fStyle = style;
    await sleep(DELAY);
    try {
      // Dark text goes on whatever lies below; white text needs a background, which the root layout draws.
      document.documentElement.style.setProperty(
        '--color-status-bar',
        style === Style.Dark ? BACKGROUNDS[style] : null,
      );
      await StatusBar.setStyle({ style });
      if (Capacitor.getPlatform() === 'android') await this.setAndroidBars(style);
    } catch (error) {
      this.gLogger.error('StatusBarService', `Cannot set StatusBar style: ${String(error)}`);
    }
  }

  /** Capacitor sets both bars anew whenever the phone is turned or folded, as it was told here. */
  private async setAndroidBars(style: Style): Promise<void> {
    await StatusBar.setBackgroundColor({ color: BACKGROUNDS[style] });
    const ofClock = style === Style.Dark ? SystemBarsStyle.Dark : SystemBarsStyle.Light;
    await SystemBars.setStyle({ bar: SystemBarType.StatusBar, style: ofClock });
    // The phone's buttons stand on black, or on the page where that lies below them.
    const isOnPage = document.body.classList.contains('edge-to-edge');
    const ofButtons = isOnPage ? SystemBarsStyle.Default : SystemBarsStyle.Dark;
    await SystemBars.setStyle({ bar: SystemBarType.NavigationBar, style: ofButtons });
  }
}
