import { Capacitor } from '@capacitor/core';
import type { AppService } from '@/framework/app/AppService';
import { App, AppUpdate, AppUpdateAvailability } from '@/framework/device/plugins';
import { FrontStartupEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';

const TAG = 'UpdateService';

/** Where the application is sold. Unless told, an iPhone asks the American store, which may not know it. */
const STORE = { country: 'PL' };

declare global {
  interface Window {
    /** Shows or hides the prompt, for test tools. */
    _korvo_forceUpdate?: (isVisible: boolean, isMandatory?: boolean) => void;
  }
}

/** Asks the customer to install a newer version, where the shop demands it until they do. */
export class UpdateService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;

  @Reactive() private fState = {
    isVisible: false,
    isMandatoryUpdate: false,
    currentVersion: '',
    minVersion: '',
    storeVersion: '',
  };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  @OnEvent(FrontStartupEvent)
  async onFrontStartup(): Promise<void> {
    this.installTestApi();
    if (Capacitor.isNativePlatform()) await this.checkVersion();
  }

  setVisible(isVisible: boolean): void {
    this.fState.isVisible = isVisible;
  }

  async openStore(): Promise<void> {
    if (!Capacitor.isNativePlatform()) throw new Error("can't open store on web");
    // An iPhone wants the number alone; Android knows the application by itself.
    await AppUpdate.openAppStore({ appId: this.gAppService.getConfig().native.ios.appId.replace(/^id/, '') });
  }

  installTestApi(): void {
    window._korvo_forceUpdate = (isVisible, isMandatoryUpdate = false) =>
      Object.assign(this.fState, { isVisible, isMandatoryUpdate });
  }

  async getBuildNumber(): Promise<string | null> {
    return (await App.getInfo()).build || null;
  }

  /** Apple's store names no builds. */
  async getBuildNumberInStore(): Promise<string | null> {
    return (await AppUpdate.getAppUpdateInfo(STORE)).availableVersionCode || null;
  }

  /** A build is named by three digits of the version and a running number of any length. */
  getComparableBuildNumber(build: string): number {
    const [, version, number] = /^(\d{3})(\d{2,})$/.exec(build) ?? [];
    if (!version) throw new Error('Invalid build version');
    return Number(version) * 100_000 + Number(number);
  }

  private async checkVersion(): Promise<void> {
    try {
      const [minVersion, currentVersion, storeVersion] = await Promise.all([
        this.gControlPanelService.getValue(ControlPanelKeys.MIN_REQUIRED_BUILD),
        this.getBuildNumber(),
        this.getBuildNumberInStore(),
      ]);
      if (!minVersion || !currentVersion) return;
      const isOlderThan = (build: string) =>
        this.getComparableBuildNumber(currentVersion) < this.getComparableBuildNumber(build);
      const isMandatoryUpdate = isOlderThan(minVersion);
      const hasNewer = storeVersion
        ? isOlderThan(storeVersion)
        : (await AppUpdate.getAppUpdateInfo(STORE)).updateAvailability === AppUpdateAvailability.UPDATE_AVAILABLE;
      Object.assign(this.fState, { minVersion, currentVersion, storeVersion: storeVersion ?? '', isMandatoryUpdate });
      if (!hasNewer && !isMandatoryUpdate) return;

      this.gLogger.info(TAG, 'App version is outdated, showing update dialog');
      if (isMandatoryUpdate) this.gLogger.info(TAG, 'Update is mandatory');
      this.setVisible(true);
    } catch (error) {
      this.gLogger.warn(TAG, 'Failed to check for updates', error);
    }
  }
}
