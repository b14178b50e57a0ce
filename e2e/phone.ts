import { PhoneBrowser } from './PhoneBrowser';
import { test as base, expect } from './test';

export { expect };

/**
 * What the phone's plugins answer, by plugin and call: a value, a `refusal`, or a function of the call's options.
 * Any other plugin answers as in a browser.
 */
type Answers = Record<string, Record<string, unknown>>;

/** The call fails with this code, as when the customer cancels a prompt. */
export const refusal = (code: string) => ({ refusedWith: code });

interface Phone {
  /** What the application has stored there; it outlives a reload of the page. */
  keychain: Map<string, string>;
  /** Sets an answer before the application starts, as in `phone.answers.App.getInfo = { build: '30000001' }`. */
  answers: Answers;
  /** Something happens on the phone: the back button is pressed, a link is opened, … */
  emit(plugin: string, event: string, data?: unknown): Promise<void>;
  /** Shows pages of the web over the application. */
  browser: PhoneBrowser;
  /** The customer turns to another application. */
  leave(): Promise<void>;
  /** They come back, maybe by a link of the other application. */
  comeBack(link?: string): Promise<void>;
  /** What the application asked of a plugin, the latest last. */
  calls(plugin: string, method: string): Promise<unknown[]>;
}

type KeychainItem = { prefixedKey: string; data: string };

const newPhone = (keychain: Map<string, string>): Answers => ({
  App: { getInfo: { version: '3.15.0', build: '31500042' }, getLaunchUrl: null, minimizeApp: null },
  AppUpdate: { getAppUpdateInfo: { availableVersionCode: '31500042' }, openAppStore: null },
  AppsFlyerPlugin: {
    initSDK: null,
    getAppsFlyerUID: { uid: '1700000000-42' },
    logEvent: null,
    updateServerUninstallToken: null,
  },
  BiometricAuthNative: { checkBiometry: { strongBiometryIsAvailable: false }, internalAuthenticate: null },
  Device: { getInfo: { platform: 'android', operatingSystem: 'android', model: 'Pixel 9', androidSDKVersion: 35 } },
  FirebaseAnalytics: {
    getAppInstanceId: { appInstanceId: 'e2e' },
    logEvent: null,
    setConsent: null,
    setCurrentScreen: null,
    setEnabled: null,
    setUserId: null,
    setUserProperty: null,
  },
  FirebaseAuthentication: {
    signInWithGoogle: refusal('canceled'),
    signInWithFacebook: refusal('canceled'),
    signOut: null,
  },
  Geolocation: {
    checkPermissions: { location: 'granted', coarseLocation: 'granted' },
    getCurrentPosition: { coords: { latitude: 52.2297, longitude: 21.0122 } },
  },
  InAppReview: { requestReview: null },
  Keyboard: {},
  LocalNotifications: { checkPermissions: { display: 'prompt' }, requestPermissions: { display: 'granted' } },
  NativeSettings: { open: null },
  PushNotifications: { register: null, unregister: null },
  PrivacyScreen: { enable: null, disable: null },
  ScreenBrightness: { getBrightness: { brightness: 0.4 }, setBrightness: null },
  ScreenReader: { isEnabled: { value: false } },
  SecureStorage: {
    setSynchronizeKeychain: null,
    internalGetItem: ({ prefixedKey }: KeychainItem) => ({ data: keychain.get(prefixedKey) ?? null }),
    internalSetItem: ({ prefixedKey, data }: KeychainItem) => void keychain.set(prefixedKey, data),
    internalRemoveItem: ({ prefixedKey }: KeychainItem) => ({ success: keychain.delete(prefixedKey) }),
  },
  StatusBar: { setStyle: null, setBackgroundColor: null },
  SystemBars: { setStyle: null },
  TkzGooglePay: {},
  TkzPushNotifications: { getNotifications: { notifications: [] }, clearNotifications: null, markAsRead: null },
});

/** What an iPhone answers otherwise. Its store sells the application in Poland, and opens a page by its number. */
const newIPhone = (): Answers => ({
  AppTrackingTransparency: { requestPermission: { status: 'authorized' }, getStatus: { status: 'authorized' } },
  AppUpdate: {
    getAppUpdateInfo: (options?: { country?: string }) =>
      options?.country === 'PL' ? { updateAvailability: 1 } : refusal('Required app information could not be fetched'),
    openAppStore: (options?: { appId?: string }) => (options?.appId ? null : refusal('appId must be provided.')),
  },
  Device: { getInfo: { platform: 'ios', operatingSystem: 'ios', model: 'iPhone17,1', iOSVersion: 180_000 } },
});

/** A journey in the application as it runs on an Android phone; on an iPhone with `test.use({ platform: 'ios' })`. */
export const test = base.extend<{ phone: Phone; platform: 'android' | 'ios' }>({
  platform: ['android', { option: true }],

  phone: async ({ page, shop, platform }, use) => {
    const keychain = new Map<string, string>();
    shop.keepSession = (token) => keychain.set('TKZ__tour', token);
    const answers = { ...newPhone(keychain), ...(platform === 'ios' && newIPhone()) };
    // Passed when the page opens, so that a journey can change the answers first.
    const emit = (plugin: string, event: string, data?: unknown) =>
      page.evaluate(([name, what, details]) => window.phone.emit(name, what, details), [plugin, event, data] as const);
    const browser = new PhoneBrowser(page, platform, (event, data) =>
      emit('InAppBrowser', event, data).catch(() => undefined),
    );
    answers.InAppBrowser = browser.calls;
    await page.exposeFunction('phoneCall', (plugin: string, method: string, options: unknown) => {
      const answer = answers[plugin]?.[method];
      return (typeof answer === 'function' ? answer(options) : answer) ?? null;
    });
    await page.addInitScript(installPhone, {
      platform,
      plugins: Object.entries(answers).map(([name, methods]) => ({ name, methods: Object.keys(methods) })),
    });
    await use({
      answers,
      keychain,
      emit,
      browser,
      async leave() {
        if (platform === 'ios') await emit('App', 'appStateChange', { isActive: false });
        await emit('App', 'pause');
        if (platform === 'android') await emit('App', 'appStateChange', { isActive: false });
      },
      async comeBack(link) {
        const open = () => link && emit('App', 'appUrlOpen', { url: link });
        if (platform === 'android') await open();
        else await emit('App', 'resume');
        if (platform === 'ios') await open();
        await emit('App', 'appStateChange', { isActive: true });
        if (platform === 'android') await emit('App', 'resume');
      },
      calls: (plugin, method) =>
        page.evaluate(
          ([name, what]) => window.phone.calls.filter((call) => call.plugin === name && call.method === what),
          [plugin, method],
        ),
    });
    await browser.end();
  },
});

interface Call {
  plugin: string;
  method: string;
  options: unknown;
}

declare global {
  interface Window {
    phone: { emit(plugin: string, event: string, data?: unknown): void; calls: Call[] };
    phoneCall(plugin: string, method: string, options: unknown): Promise<{ refusedWith?: string } | null>;
  }
}

/** Runs in the page before the application: takes the place of the bridge between web view and phone. */
function installPhone({ platform, plugins }: { platform: string; plugins: { name: string; methods: string[] }[] }) {
  const listeners: { plugin: string; event: string; listener: (data: unknown) => void }[] = [];
  const calls: Call[] = [];
  /** A phone keeps what may have started the application until that listens. */
  const STARTING = ['appUrlOpen', 'pushNotificationActionPerformed', 'udl_callback'];
  const waiting: { event: string; data: unknown }[] = [];
  const headers = plugins.map(({ name, methods }) => ({
    name,
    methods: [
      { name: 'addListener', rtype: 'callback' },
      { name: 'removeListener', rtype: 'promise' },
      { name: 'removeAllListeners', rtype: 'promise' },
      ...methods.map((method) => ({ name: method, rtype: 'promise' })),
    ],
  }));
  Object.assign(window, {
    CapacitorCustomPlatform: { name: platform, plugins: {} },
    Capacitor: {
      PluginHeaders: headers,
      async nativePromise(plugin: string, method: string, options: unknown) {
        calls.push({ plugin, method, options });
        if (method === 'removeAllListeners') {
          const others = listeners.filter((entry) => entry.plugin !== plugin);
          listeners.splice(0, listeners.length, ...others);
          return undefined;
        }
        const answer = await window.phoneCall(plugin, method, options);
        if (answer?.refusedWith) throw Object.assign(new Error('The phone refuses'), { code: answer.refusedWith });
        return answer;
      },
      nativeCallback(
        plugin: string,
        _method: string,
        options: { eventName: string },
        listener: (data: unknown) => void,
      ) {
        listeners.push({ plugin, event: options.eventName, listener });
        for (const entry of waiting.filter(({ event }) => event === options.eventName)) {
          waiting.splice(waiting.indexOf(entry), 1);
          listener(entry.data);
        }
        return Promise.resolve(String(listeners.length));
      },
    },
    phone: {
      calls,
      emit(plugin: string, event: string, data: unknown) {
        const listening = listeners.filter((entry) => entry.plugin === plugin && entry.event === event);
        for (const { listener } of listening) listener(data);
        // The page hears of its keyboard too, without the plugin.
        if (plugin === 'Keyboard') window.dispatchEvent(Object.assign(new Event(event), data));
        if (STARTING.includes(event) && listening.length === 0) waiting.push({ event, data });
        // This press reaches the page in two ways.
        if (event === 'backButton') document.dispatchEvent(new Event('backbutton'));
      },
    },
  });
}
