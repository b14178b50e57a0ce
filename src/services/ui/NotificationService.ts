import type { AlertOptions, ToastOptions } from '@ionic/vue';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { type BackButtonService, EHandlerResult, EPriority } from '@/framework/navigation/BackButtonService';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { sanitizeHtml } from '@/framework/utils/text/sanitizeHtml';
import { NotificationButtonClickEvent } from './events';
import type { FocusTrapService } from './FocusTrapService';
import { UI } from './identifiers';

/** Switches off the toolkit's own focus trap. */
export const TOOLKIT_TRAP_OFF = 'ion-disable-focus-trap';

/** The toolkit's toast and its alert dialog. */
export class NotificationService {
  @inject(Korvo.BackButtonService) readonly gBackButtonService!: BackButtonService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(UI.FocusTrapService) readonly gFocusTrapService!: FocusTrapService;

  async toast(options: ToastOptions): Promise<void> {
    const { toastController } = await import('./toolkitMessages');
    const toast = await toastController.create({
      duration: 5000,
      position: 'bottom',
      color: 'medium',
      ...options,
      message: await safeMessageOf(options),
    });
    await toast.present();
  }

  /** Resolves once the dialog is on the screen, not when it closes. */
  async alert(options: AlertOptions): Promise<void> {
    const { alertController } = await import('./toolkitMessages');
    const alert = await alertController.create({
      cssClass: ['custom-alert', TOOLKIT_TRAP_OFF],
      htmlAttributes: { 'data-cy': 'customAlert' },
      buttons: [
        {
          text: this.gTranslationService.translate('Alert.Drawer.CloseBtn'),
          handler: async () => {
            await this.gEvents.trigger(NotificationButtonClickEvent);
          },
        },
      ],
      ...options,
      message: await safeMessageOf(options),
    });
    const trap = await this.gFocusTrapService.createFocusTrap(alert, {
      visibilityCheckElement: () => alert.querySelector<HTMLElement>('.alert-wrapper'),
      initialFocus: alert,
    });
    const handleBackButton = () => {
      if (alert.backdropDismiss) void alert.dismiss();
      return EHandlerResult.STOP_PROPAGATION;
    };
    this.gBackButtonService.on(EPriority.Overlay, handleBackButton);
    void alert.onDidDismiss().then(() => {
      this.gBackButtonService.off(EPriority.Overlay, handleBackButton);
      trap.deactivate();
    });
    await alert.present();
    // Without a header its message is all that can name it, and is read out once.
    const dialog = alert.querySelector('[role="alertdialog"]:not([aria-labelledby])');
    dialog?.setAttribute('aria-labelledby', dialog.getAttribute('aria-describedby') ?? '');
    dialog?.removeAttribute('aria-describedby');
    for (const guard of alert.querySelectorAll('[tabindex="0"][class*="alert"]')) guard.removeAttribute('tabindex');
    trap.activate();
  }
}

/** The toolkit shows a message as HTML, and its own filter lets some handlers run. */
async function safeMessageOf({ message = '' }: AlertOptions | ToastOptions) {
  return typeof message === 'string' && message.includes('<') ? sanitizeHtml(message) : message;
}
