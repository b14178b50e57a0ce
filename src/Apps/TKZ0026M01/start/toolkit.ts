import { Capacitor } from '@capacitor/core';
import type { IonicConfig } from '@ionic/core';
import { IonicVue } from '@ionic/vue';
import type { App } from 'vue';

/** Pages move as people know it from their phone. */
export async function loadToolkit(): Promise<(app: App) => void> {
  const look: IonicConfig =
    Capacitor.getPlatform() === 'ios'
      ? { mode: 'ios', navAnimation: (await import('@/framework/navigation/iosPageTransition')).iosPageTransition }
      : { mode: 'md' };
  return (app) =>
    app.use(IonicVue, {
      ...look,
      animated: !matchMedia('(prefers-reduced-motion: reduce)').matches,
      innerHTMLTemplatesEnabled: true,
      // Nobody asks for these, and to measure the window the browser would lay out a frame that is about to go.
      platform: { phablet: () => false, tablet: () => false },
      // `BackButtonService` alone decides who gets a press.
      hardwareBackButton: false,
    });
}
