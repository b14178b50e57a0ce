import { Capacitor } from '@capacitor/core';
import { App, Device } from '@/framework/device/startPlugins';

/** From this version on Android draws every application below its own bars. */
const EDGE_TO_EDGE_SDK = 35;

/** Other browsers don't have it. */
interface ChromiumElement extends Element {
  scrollIntoViewIfNeeded(): void;
}

/** Keeps what the customer reads and taps clear of the phone's bars, see the class in `toolkit.css`. */
export class EdgeToEdgeService {
  async initialize(): Promise<void> {
    if (Capacitor.getPlatform() !== 'android') return;
    const { androidSDKVersion = 0 } = await Device.getInfo();
    if (androidSDKVersion < EDGE_TO_EDGE_SDK) return;
    document.body.classList.add('edge-to-edge');
    // Nor does the page become lower by itself when the keyboard opens, and scroll to the field that has called it.
    const makeRoom = (height = 0) => {
      document.body.style.setProperty('--keyboard', `${height}px`);
      document.body.classList.toggle('has-keyboard', height > 0);
      if (height > 0) (document.activeElement as ChromiumElement | null)?.scrollIntoViewIfNeeded();
    };
    window.addEventListener('keyboardWillShow', (event) =>
      makeRoom((event as Event & { keyboardHeight?: number }).keyboardHeight),
    );
    window.addEventListener('keyboardWillHide', () => makeRoom());
    // It closes without a word when the customer turns to another application.
    void App.addListener('pause', () => makeRoom());
  }
}
