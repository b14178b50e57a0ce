import { Capacitor } from '@capacitor/core';
import { IonicVue } from '@ionic/vue';
import type { App } from 'vue';
import { iosPageTransition } from '@/framework/navigation/iosPageTransition';

/** Pages move as people know it from their phone. */
export function installToolkit(app: App): void {
  app.use(IonicVue, {
    ...(Capacitor.getPlatform() === 'ios' ? { mode: 'ios', navAnimation: iosPageTransition } : { mode: 'md' }),
    innerHTMLTemplatesEnabled: true,
    // `BackButtonService` alone decides who gets a press.
    hardwareBackButton: false,
  });
}
