export type DeviceType = 'other' | 'tablet' | 'mobile' | 'desktop';

const TVS = ['smart-?tv', 'viera', 'sonydtv', 'googletv', 'webtv'];
const CONSOLES = ['playstation', 'nintendo', 'xbox', 'psp'];
const TABLETS = [
  'ipad',
  'tablet',
  'kindle',
  'playbook',
  'silk',
  'android(?!.*mobile)',
  'windows(?!.*phone).*touch',
  'puffin(?!.*(IP|AP|WP))',
];
const PHONES = [
  'mobi|ipod|phone|blackberry|opera mini|fennec|minimo|symbian|archos|skyfire',
  'puffin|blazer|bolt|gobrowser|iris|maemo|semc|teashark|uzard',
];
const IOS = ['iPad', 'iPhone', 'iPod'];
const DESKTOPS = ['Mac', 'Windows', 'Linux'];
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
    if (this.isGamingConsole() || this.isSmartTv()) return 'other';
    if (this.isTabletDevice()) return 'tablet';
    if (this.isPhoneDevice()) return 'mobile';
    return this.isDesktopDevice() ? 'desktop' : 'other';
  }

  isSmartTv(): boolean {
    return this.validateRules(TVS);
  }

  isGamingConsole(): boolean {
    return this.validateRules(CONSOLES);
  }

  isTabletDevice(): boolean {
    return this.validateRules(TABLETS);
  }

  isNonWindowsTabletDevice(): boolean {
    return this.isTabletDevice() && !this.validateRules(['windows']);
  }

  isPhoneDevice(): boolean {
    return this.validateRules(PHONES);
  }

  isDesktopDevice(): boolean {
    const isSmall = this.isPhoneDevice() || this.isTabletDevice() || screen.width <= DESKTOP_MIN_WIDTH;
    return !isSmall && this.validateRules(DESKTOPS, '');
  }

  /** Newer ones call themselves a Mac. */
  isIPadDevice(): boolean {
    return navigator.userAgent.includes('iPad') || (navigator.platform === 'MacIntel' && navigator.maxTouchPoints > 1);
  }

  isIOS(): boolean {
    return this.validateRules(IOS);
  }

  isAppleOS(): boolean {
    return this.validateRules([...IOS, 'Mac']);
  }

  /** Whether the user agent fits one of the patterns. */
  validateRules(alternatives: string[], flags = 'i'): boolean {
    return new RegExp(alternatives.join('|'), flags).test(navigator.userAgent);
  }

  /** Empty for a browser that the user agent doesn't name. */
  getBrowserVersion(name: string): string {
    return navigator.userAgent.split(`${name}/`)[1]?.split(' ')[0] ?? '';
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
