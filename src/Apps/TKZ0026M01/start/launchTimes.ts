import { Capacitor } from '@capacitor/core';
import { App } from '@/framework/device/startPlugins';
import { AppStateChangeEvent } from '@/framework/events/appEvents';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { Analytics } from '@/services/analytics/identifiers';

declare global {
  interface Window {
    /** When the host page began to load, in milliseconds since 1970. */
    __START_LAUNCH_APP__TIME__?: number;
  }
}

/**
 * Measures on phones how long a launch takes, and how long a return to the foreground: that is the
 * time between the page's signal and the platform's, which come in another order on each platform.
 */
export function measureLaunches(container: Container): void {
  const platform = Capacitor.getPlatform();
  if (platform === 'web') return;
  const timing = container.get(Analytics.UserTimingService);
  const events = container.get(Korvo.Events);
  const start = () => timing.startMeasure('APP_LAUNCH_WARM', { platform });
  const stop = () => timing.stopMeasure('APP_LAUNCH_WARM');
  const isAndroid = platform === 'android';

  timing.startMeasure('APP_LAUNCH_COLD', { platform }, window.__START_LAUNCH_APP__TIME__);
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible') (isAndroid ? stop : start)();
  });
  void App.addListener('appStateChange', ({ isActive }) => {
    void events.trigger(AppStateChangeEvent, { isActive });
    if (isActive) (isAndroid ? start : stop)();
  });
}
