import { Capacitor } from '@capacitor/core';
import { Device } from '@/framework/device/startPlugins';

/** From this version on Android draws every application below its own bars. */
const EDGE_TO_EDGE_SDK = 35;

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
    });
    window.addEventListener('keyboardWillHide', () => makeRoom());
    // Of a keyboard that closes while another application is in front nobody hears. One that comes back says so.
    document.addEventListener('visibilitychange', () => document.hidden && makeRoom());
  }
}
