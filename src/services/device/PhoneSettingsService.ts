import { Capacitor } from '@capacitor/core';
import { Geolocation, NativeSettings } from '@/framework/device/plugins';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { UI } from '@/services/ui/identifiers';
import type { NotificationService } from '@/services/ui/NotificationService';
import type { SnackbarProps } from '@/services/ui/SnackbarService';

/** What was refused once, the phone doesn't ask about again: only its settings allow it, and this leads there. */
export class PhoneSettingsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(UI.NotificationService) readonly gNotificationService!: NotificationService;

  /** For a snackbar: why the customer's place couldn't be found. */
  async explainNoPosition(): Promise<SnackbarProps> {
    const text = (key: string) => this.gTranslationService.translate(key);
    if (!(await isPositionRefused())) return { message: text('Common.geolocation.error') };
    const message = text('Common.geolocation.refused');
    // A browser keeps its settings to itself.
    if (!Capacitor.isNativePlatform()) return { message };
    const link = { link: text('Common.PhoneSettings.Open'), linkBottomPosition: true, linkAction: () => this.open() };
    return { message, ...link, timeout: 10_000 };
  }

  tellPhotosRefused(): Promise<void> {
    return this.gNotificationService.alert({
      message: this.gTranslationService.translate('Common.FileService.Photo.Refused'),
      buttons: [
        { text: this.gTranslationService.translate('Common.PhoneSettings.Open'), handler: () => this.open() },
        { text: this.gTranslationService.translate('Alert.Drawer.CloseBtn'), role: 'cancel' },
      ],
    });
  }

  private open(): void {
    NativeSettings.open({ optionAndroid: 'application_details', optionIOS: 'app' }).catch((error: unknown) =>
      this.gLogger.warn('PhoneSettingsService:open', 'Cannot open the settings of the phone', error),
    );
  }
}

async function isPositionRefused(): Promise<boolean> {
  try {
    // Whoever allows only a rough position is found all the same.
    return (await Geolocation.checkPermissions()).coarseLocation === 'denied';
  } catch {
    return false;
  }
}
