import { Capacitor } from '@capacitor/core';
import { Device } from '@/framework/device/startPlugins';

/** From this version on Android draws every application below its own bars. */
const EDGE_TO_EDGE_SDK = 35;

/** Other browsers don't have it. */
interface ChromiumElement extends Element {
  scrollIntoViewIfNeeded(): void;
}

/** Keeps what the customer reads and taps clear of the phone's bars and keyboard, see the classes in `toolkit.css`. */
export class EdgeToEdgeService {
  async initialize(): Promise<void> {
    this.watchKeyboard();
    if (Capacitor.getPlatform() !== 'android') return;
    const { androidSDKVersion = 0 } = await Device.getInfo();
    if (androidSDKVersion >= EDGE_TO_EDGE_SDK) document.body.classList.add('edge-to-edge');
  }

  private watchKeyboard() {
    const makeRoom = (height = 0) => {
      document.body.style.setProperty('--keyboard', `${height}px`);
      document.body.classList.toggle('has-keyboard', height > 0);
    };
    window.addEventListener('keyboardWillShow', (event) => {
      makeRoom((event as Event & { keyboardHeight?: number }).keyboardHeight);
      // Where the keyboard lies over the page, nobody else scrolls to the field that has called it.
      if (document.body.classList.contains('edge-to-edge'))
        (document.activeElement as ChromiumElement | null)?.scrollIntoViewIfNeeded();
    });
    window.addEventListener('keyboardWillHide', () => makeRoom());
    // Of a keyboard that closes while another application is in front nobody hears. One that comes back says so.
    document.addEventListener('visibilitychange', () => document.hidden && makeRoom());

    // Nor does Android tell how high one is that stays open while the phone is turned or unfolded: it closes.
    let width = window.innerWidth;
    window.addEventListener('resize', () => {
      if (window.innerWidth === width) return;
      width = window.innerWidth;
      if (document.body.matches('.edge-to-edge.has-keyboard')) (document.activeElement as HTMLElement | null)?.blur();
    });
  }
}
