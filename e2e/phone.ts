import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { PhoneBrowser } from './PhoneBrowser';
import { addParts, type PhoneParts } from './phoneParts';
import { refusal } from './refusal';
import type { Shop } from './Shop';

export type Platform = 'android' | 'ios';

/**
 * What the phone's plugins answer, by plugin and call: a value, a `refusal`, `silence`, or a function of the call's
 * options. Any other plugin answers as in a browser. A line is written from the plugin's source, its Java and its Swift.
 */
type Answers = Record<string, Record<string, unknown>>;

const unimplemented = refusal('UNIMPLEMENTED', 'not implemented');

export interface Phone extends PhoneParts {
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
  /** The phone has ended the application, and starts it anew: by a link, by a tapped notification, or by its icon. */
  restart(by?: { link?: string; notification?: object }): Promise<void>;
  /** What the application asked of a plugin, the latest last. */
  calls(plugin: string, method: string): Promise<unknown[]>;
}

type KeychainItem = { prefixedKey: string; data: string };

const INFO = { name: 'Quendrix', id: 'test.quendrix', version: '3.15.0', build: '31500042' };

const newPhone = (keychain: Map<string, string>, permitted = { display: 'prompt' }): Answers => ({
  App: { getInfo: INFO, getLaunchUrl: null, getState: { isActive: true }, minimizeApp: null },
  AppUpdate: { getAppUpdateInfo: { availableVersionCode: '31500042' }, openAppStore: null },
  AppsFlyerPlugin: {
    initSDK: { res: 'success' },
    getAppsFlyerUID: { uid: '1700000000-42' },
    logEvent: { res: 'ok' },
    stop: { isStopped: true },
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
  Geolocation: {
    checkPermissions: { location: 'granted', coarseLocation: 'granted' },
    getCurrentPosition: { coords: { latitude: 52.2297, longitude: 21.0122 } },
  },
  InAppReview: { requestReview: null },
  LocalNotifications: {
    checkPermissions: () => permitted,
    requestPermissions: () => Object.assign(permitted, { display: 'granted' }),
  },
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
  TkzPushNotifications: { getNotifications: { notifications: [] }, clearNotifications: null, markAsRead: null },
});

/** What an iPhone answers otherwise. Its store sells the application in Poland, and opens a page by its number. */
const newIPhone = (): Answers => ({
  App: { getInfo: INFO, getLaunchUrl: null, getState: { isActive: true }, minimizeApp: unimplemented },
  AppTrackingTransparency: { requestPermission: { status: 'authorized' }, getStatus: { status: 'authorized' } },
  AppUpdate: {
    getAppUpdateInfo: (options?: { country?: string }) =>
      options?.country === 'PL'
        ? { updateAvailability: 1 }
        : refusal(undefined, 'Required app information could not be fetched'),
    openAppStore: (options?: { appId?: string }) =>
      options?.appId ? null : refusal(undefined, 'appId must be provided.'),
  },
  Device: { getInfo: { platform: 'ios', operatingSystem: 'ios', model: 'iPhone17,1', iOSVersion: 180_000 } },
});

/** Plays a phone around the page, for as long as it is used. */
export async function playPhone(
  { page, shop, platform }: { page: Page; shop: Shop; platform: Platform },
  use: (phone: Phone) => Promise<void>,
): Promise<void> {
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
  // The address for notifications follows the answer.
  answers.PushNotifications.register = () =>
    void setTimeout(() => emit('PushNotifications', 'registration', { value: 'e2e-token' }).catch(() => undefined), 50);
  await page.exposeFunction('phoneCall', async (plugin: string, method: string, options: unknown) => {
    const answer = answers[plugin]?.[method];
    return (await (typeof answer === 'function' ? answer(options) : answer)) ?? null;
  });
  const parts = await addParts(page, platform, emit, answers);
  const plugins = Object.entries(answers).map(([name, methods]) => ({ name, methods: Object.keys(methods) }));
  const phone = `(${installPhone})(${JSON.stringify({ platform, plugins })});`;
  // A page within the page has no way to the phone.
  await page.addInitScript({ content: `if (window === window.top) {${phone}${CAPACITOR}}` });
  await use({
    ...parts,
    answers,
    keychain,
    emit,
    browser,
    leave: () => page.evaluate(() => window.phone.leave()),
    comeBack: (link) => page.evaluate((url) => window.phone.comeBack(url), link),
    async restart({ link, notification } = {}) {
      await browser.end();
      answers.App.getLaunchUrl = link ? { url: link } : null;
      await page.reload({ waitUntil: 'commit' });
      if (link) await emit('App', 'appUrlOpen', { url: link });
      const tap = { actionId: 'tap', notification };
      if (notification) await emit('PushNotifications', 'pushNotificationActionPerformed', tap);
    },
    calls: (plugin, method) =>
      page.evaluate(
        ([name, what]) => window.phone.calls.filter((call) => call.plugin === name && call.method === what),
        [plugin, method],
      ),
  });
  await browser.end();
}

interface Call {
  plugin: string;
  method: string;
  options: unknown;
}

/** What Capacitor's script in the page posts to the phone. */
interface Message {
  callbackId: string;
  pluginId: string;
  methodName: string;
  options: { eventName?: string; callbackId?: string };
}

declare global {
  interface Window {
    phone: {
      emit(plugin: string, event: string, data?: unknown): void;
      leave(): void;
      comeBack(link?: string): void;
      calls: Call[];
    };
    phoneCall(plugin: string, method: string, options: unknown): Promise<Partial<ReturnType<typeof refusal>> | null>;
  }
}

/** The half of Capacitor's bridge that runs in the page; both systems have the same. */
const CAPACITOR = readFileSync('node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js', 'utf8');

/** Runs in the page before the application, and is the other half of the bridge. */
function installPhone({ platform, plugins }: { platform: string; plugins: { name: string; methods: string[] }[] }) {
  const isIPhone = platform === 'ios';
  const calls: Call[] = [];
  const listeners: Message[] = [];
  /** A phone keeps what may have started the application until that listens. AppsFlyer tells only who listens. */
  const KEPT = ['appUrlOpen', 'localNotificationActionPerformed', 'pushNotificationActionPerformed', 'udl_callback'];
  if (!isIPhone) KEPT.push('registration', 'registrationError', 'pushNotificationReceived');
  const kept: { plugin: string; event: string; data: unknown }[] = [];

  const answer = ({ callbackId, pluginId, methodName }: Message, result: object) =>
    (window as unknown as { Capacitor: { fromNative(answer: object): void } }).Capacitor.fromNative({
      callbackId,
      pluginId,
      methodName,
      ...result,
    });

  function emit(plugin: string, event: string, data?: unknown) {
    const listening = listeners.filter(({ pluginId, options }) => pluginId === plugin && options.eventName === event);
    if (listening.length === 0 && KEPT.includes(event)) kept.push({ plugin, event, data });
    for (const listener of listening) answer(listener, { success: true, save: true, data });
    // Android's button reaches the page in two ways.
    if (event === 'backButton') document.dispatchEvent(new Event('backbutton'));
  }

  const tellState = (isActive: boolean) => emit('App', 'appStateChange', { isActive });

  function leave() {
    if (isIPhone) tellState(false);
    emit('App', 'pause');
    if (!isIPhone) tellState(false);
  }

  function comeBack(link?: string) {
    if (isIPhone) emit('App', 'resume');
    if (link) emit('App', 'appUrlOpen', { url: link });
    tellState(true);
    if (!isIPhone) emit('App', 'resume');
  }

  // Whoever hides the page has turned to another application.
  document.addEventListener('visibilitychange', () => (document.hidden ? leave() : comeBack()));

  function listen(message: Message) {
    listeners.push(message);
    const isHeard = ({ plugin, event }: (typeof kept)[number]) =>
      plugin === message.pluginId && event === message.options.eventName;
    for (const entry of kept.filter(isHeard)) {
      kept.splice(kept.indexOf(entry), 1);
      emit(entry.plugin, entry.event, entry.data);
    }
  }

  function forget(isForgotten: (listener: Message) => boolean) {
    listeners.splice(0, listeners.length, ...listeners.filter((listener) => !isForgotten(listener)));
  }

  async function receive(message: Message) {
    const { pluginId: plugin, methodName: method, options } = message;
    // An iPhone's console, and errors of the page.
    if (!method || plugin === 'Console') return;
    if (method === 'removeListener') return forget(({ callbackId }) => callbackId === options.callbackId);
    if (method === 'removeAllListeners') forget(({ pluginId }) => pluginId === plugin);
    // The phone answers in its own time.
    if (method === 'addListener') return void Promise.resolve().then(() => listen(message));
    calls.push({ plugin, method, options });
    const data = await window.phoneCall(plugin, method, options);
    const error = data?.refusedWith;
    if (!error) return answer(message, { success: true, ...(data !== null && { data }) });
    answer(message, { success: false, error: { ...error, ...(isIPhone && { errorMessage: error.message }) } });
  }

  Object.assign(window, {
    // Without it, a plugin that the table lacks would be missing, and no browser would answer for it.
    CapacitorCustomPlatform: { name: platform, plugins: {} },
    Capacitor: {
      Plugins: {},
      PluginHeaders: plugins.map(({ name, methods }) => ({
        name,
        methods: [
          { name: 'addListener' },
          { name: 'removeListener' },
          ...['removeAllListeners', ...methods].map((method) => ({ name: method, rtype: 'promise' })),
        ],
      })),
    },
    ...(isIPhone
      ? { webkit: { messageHandlers: { bridge: { postMessage: receive } } } }
      : { androidBridge: { postMessage: (text: string) => receive(JSON.parse(text) as Message) } }),
    phone: { calls, emit, leave, comeBack },
  });
}
