import { Capacitor } from '@capacitor/core';
import { Api } from '@/api/identifiers';
import { Korvo } from '@/framework/identifiers';
import { afterPaintOrIdle } from '@/framework/utils/time/afterPaint';
import { until } from '@/framework/utils/time/until';
import { whenIdle } from '@/framework/utils/time/whenIdle';
import { Device } from '@/services/device/identifiers';
import { UI } from '@/services/ui/identifiers';
import { keepTranslatedTexts } from '@/services/ui/keepTranslatedTexts';
import { separateQuickTaps } from '@/services/ui/separateQuickTaps';
import AppComponent from './AppComponent.vue';
import { configureContainer, type Screens } from './configureContainer';
import { measureLaunches } from './launchTimes';
import { loadChunksWhenIdle } from './loadChunksWhenIdle';

/** Brings the application from the host page to the mounted root component, with today's screens or those given. */
export async function startApplication(screens?: Screens): Promise<void> {
  const container = await configureContainer(screens);

  /** A part that fails is logged, and the application starts without it. */
  const attempt = async (part: string, work: () => unknown): Promise<void> => {
    try {
      await work();
    } catch (error) {
      container.get(Korvo.Logger).error('startApplication', part, error);
    }
  };

  container.unlock();
  // The phone is asked first, and answers while the services are created.
  void attempt('device id', () => container.get(Api.DeviceIdService).initialize());
  void attempt('edge to edge', () => container.get(Device.EdgeToEdgeService).initialize());
  await attempt('services', () => container.flushQueue());
  void attempt('chunks', () => loadChunksWhenIdle(container));
  void attempt('run', () => container.get(Korvo.AppRunner).run(AppComponent));
  void attempt('launch times', () => measureLaunches(container));

  // The shell has the phone to itself, and so has the page that the next frame puts into it.
  await afterPaintOrIdle();
  await afterPaintOrIdle();
  container.get(Korvo.LoggerStorage).isLoggingEnabled = true;
  const chunks = container.get(Korvo.AsyncContainerLoader);
  void chunks.loadChunk('Base');
  // What the home page's products are drawn with comes while that is being set up.
  chunks.fetchAhead('Offers');
  // One that can't be had now comes when the customer tries again.
  await until(() => chunks.isLoaded('Base'));
  // A tap on a notification may have started the application, and waits there to be heard.
  if (Capacitor.isNativePlatform()) void whenIdle().then(() => chunks.loadChunk('AfterHome'));
  await attempt('screen reader', () => container.get(Device.ScreenReaderService).initialize());
  void attempt('swipes', () => container.get(UI.SwipeService).initialize());
  void attempt('missing clicks', () => container.get(UI.MissingClickHelper).initialize());
  separateQuickTaps();
  keepTranslatedTexts();
}
