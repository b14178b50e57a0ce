import { test as base, expect } from './test';

export { expect };

/** What the phone's plugins answer, by plugin and call. Any other plugin answers as in a browser. */
type Answers = Record<string, Record<string, unknown>>;

interface Phone {
  /** Sets an answer before the application starts, as in `phone.answers.App.getInfo = { build: '30000001' }`. */
  answers: Answers;
  /** Something happens on the phone: the back button is pressed, a link is opened, … */
  emit(plugin: string, event: string, data?: unknown): Promise<void>;
  /** What the application asked of a plugin, the latest last. */
  calls(plugin: string, method: string): Promise<unknown[]>;
}

const newPhone = (): Answers => ({
  App: { getInfo: { version: '3.15.0', build: '31500042' }, getLaunchUrl: null, minimizeApp: null },
  AppUpdate: { getAppUpdateInfo: { availableVersionCode: '31500042' }, openAppStore: null },
  Device: { getInfo: { platform: 'android', operatingSystem: 'android', model: 'Pixel 9', androidSDKVersion: 35 } },
  ScreenReader: { isEnabled: { value: false } },
  SecureStorage: { setSynchronizeKeychain: null, internalGetItem: { data: null }, internalSetItem: null },
  StatusBar: { setStyle: null, setBackgroundColor: null },
});

/** A journey in the application as it runs on an Android phone. */
export const test = base.extend<{ phone: Phone }>({
  phone: async ({ page }, use) => {
    const answers = newPhone();
    // Passed when the page opens, so that a journey can change the answers first.
    await page.exposeFunction('phoneCall', (plugin: string, method: string) => answers[plugin]?.[method] ?? null);
    await page.addInitScript(installPhone, newPhone());
    await use({
      answers,
      emit: (plugin, event, data) =>
        page.evaluate(([name, what, details]) => window.phone.emit(name, what, details), [
          plugin,
          event,
          data,
        ] as const),
      calls: (plugin, method) =>
        page.evaluate(
          ([name, what]) => window.phone.calls.filter((call) => call.plugin === name && call.method === what),
          [plugin, method],
        ),
    });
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
    phoneCall(plugin: string, method: string): Promise<unknown>;
  }
}

/** Runs in the page before the application: takes the place of the bridge between web view and phone. */
function installPhone(plugins: Answers) {
  const listeners: { plugin: string; event: string; listener: (data: unknown) => void }[] = [];
  const calls: Call[] = [];
  const headers = Object.entries(plugins).map(([name, answers]) => ({
    name,
    methods: [
      { name: 'addListener', rtype: 'callback' },
      { name: 'removeListener', rtype: 'promise' },
      ...Object.keys(answers).map((method) => ({ name: method, rtype: 'promise' })),
    ],
  }));
  Object.assign(window, {
    CapacitorCustomPlatform: { name: 'android', plugins: {} },
    Capacitor: {
      PluginHeaders: headers,
      nativePromise(plugin: string, method: string, options: unknown) {
        calls.push({ plugin, method, options });
        return window.phoneCall(plugin, method);
      },
      nativeCallback(plugin: string, _method: string, options: { eventName: string }, listener: () => void) {
        listeners.push({ plugin, event: options.eventName, listener });
        return Promise.resolve(String(listeners.length));
      },
    },
    phone: {
      calls,
      emit(plugin: string, event: string, data: unknown) {
        for (const entry of listeners) if (entry.plugin === plugin && entry.event === event) entry.listener(data);
        // This press reaches the page in two ways.
        if (event === 'backButton') document.dispatchEvent(new Event('backbutton'));
      },
    },
  });
}
