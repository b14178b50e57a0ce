export type DeviceType = 'other' | 'tablet' | 'mobile' | 'desktop';

const CONSOLE_OR_TV = /smart-?tv|viera|sonydtv|googletv|webtv|playstation|nintendo|xbox|psp/i;
const TABLET =
  /ipad|tablet|kindle|playbook|silk|android(?!.*mobile)|windows(?!.*phone)(.*touch)|puffin(?!.*(IP|AP|WP))/i;
const PHONE =
  /mobi|ipod|phone|blackberry|opera mini|fennec|minimo|symbian|archos|skyfire|puffin|blazer|bolt|gobrowser|iris|maemo|semc|teashark|uzard/i;
const DESKTOP = /Mac|Windows|Linux/;
const DESKTOP_MIN_WIDTH = 800;

/** The first whose pattern matches counts: browsers also name those that they resemble. */
const BROWSERS: [RegExp, string][] = [
  [/firefox/i, 'Firefox'],
  [/chrome/i, 'Chrome'],
  [/safari/i, 'Safari'],
  [/opr|opera/i, 'Opera'],
  [/msie|trident/i, 'Internet Explorer'],
];
const SYSTEMS = ['Android', 'Mac OS', 'Windows', 'Linux'];

/** What the web view's user agent tells about the device. */
export class DeviceDetectorService {
  getDeviceType(): DeviceType {
    const { userAgent } = navigator;
    if (CONSOLE_OR_TV.test(userAgent)) return 'other';
    if (TABLET.test(userAgent)) return 'tablet';
    if (PHONE.test(userAgent)) return 'mobile';
    return DESKTOP.test(userAgent) && screen.width > DESKTOP_MIN_WIDTH ? 'desktop' : 'other';
  }

  getBrowser(): string {
    return BROWSERS.find(([pattern]) => pattern.test(navigator.userAgent))?.[1] ?? 'Other';
  }

  /** The system's name and version, as in "Android 14; Pixel 8". */
  getOsName(): string {
    const { userAgent } = navigator;
    const name = SYSTEMS.find((system) => userAgent.toLowerCase().includes(system.toLowerCase())) ?? 'Other';
    const version = new RegExp(`${name} ([^)]*)`, 'i').exec(userAgent)?.[1] ?? '';
    return `${name} ${version}`;
  }
}
