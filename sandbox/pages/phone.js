// Stands in for the phone around the web view, as far as its wallet needs one. The page's address says which.
const platform = location.pathname.split('/').at(-1);
const listeners = [];
const emit = (plugin, event, data) => {
  for (const entry of listeners) if (entry.plugin === plugin && entry.event === event) entry.listener(data);
};

const SHEET = `<style>
  :host{all:initial}
  dialog{box-sizing:border-box;width:100%;max-width:30rem;margin:auto auto 0;padding:20px;border:0;border-radius:16px 16px 0 0;background:#fff;color:#111;font:16px/1.5 system-ui,sans-serif}
  dialog::backdrop{background:#0008}h1,p{margin:0 0 8px}h1{font-size:20px}strong{display:block;font-size:30px}
  button{display:block;width:100%;min-height:48px;margin:8px 0;border:1px solid #777;border-radius:24px;background:none;color:inherit;font:inherit;font-weight:600}
  button[value=pay]{border:0;background:#111;color:#fff}
</style><dialog aria-labelledby="wallet"><form method="dialog"><h1 id="wallet"></h1><p>Quendrix, Visa •••• 1111<strong></strong></p>
  <button value="pay">Potwierdź</button><button value="refused">Zapłać kartą bez środków</button><button value="">Anuluj</button>
  <small>To portfel piaskownicy. Żadne pieniądze nie zmieniają tu właściciela.</small></form></dialog>`;

/** The wallet's token: "pay", "refused", or empty when the sheet was closed. */
function showSheet(wallet, zloty) {
  const host = document.body.appendChild(document.createElement('div'));
  const root = host.attachShadow({ mode: 'open' });
  root.innerHTML = SHEET;
  root.querySelector('h1').textContent = wallet;
  root.querySelector('strong').textContent = zloty.toLocaleString('pl', { style: 'currency', currency: 'PLN' });
  const sheet = root.querySelector('dialog');
  sheet.showModal();
  return new Promise((resolve) => {
    sheet.addEventListener('close', () => {
      host.remove();
      resolve(sheet.returnValue);
    });
  });
}

const applePay = {
  canMakePayments: () => ({ canMakePayments: true }),
  async makeRequest({ summaryItems: [{ amount }] }) {
    const paymentData = await showSheet('Apple Pay', amount);
    if (!paymentData) throw new Error('The customer has closed the sheet');
    return { token: { paymentData } };
  },
  completeLastPayment() {},
};

let googleToken;
const endGooglePay = (errorType) => emit('TkzGooglePay', 'google-pay-payment', { success: !errorType, errorType });
const googlePay = {
  async requestPayment({ totalPrice }) {
    googleToken = await showSheet('Google Pay', totalPrice / 100);
    if (googleToken) emit('TkzGooglePay', 'google-pay-token', { token: googleToken, version: '1' });
    else endGooglePay('CANCELED');
  },
  /** As the operator's library does, it completes the transaction that the platform has begun. */
  async onTransactionRegistered({ token }) {
    const body = JSON.stringify({ decision: googleToken === 'pay' ? 'pay' : 'refuse' });
    const { is_paid } = await (await fetch(`/_sandbox/bank_mobile/${token}`, { method: 'POST', body })).json();
    endGooglePay(is_paid ? undefined : 'REFUSED');
  },
  cancelTransaction: () => endGooglePay('CANCELED'),
};

/** The phone is Anna's. The sandbox takes an e-mail address for a provider's token. */
const signIn = () => ({ credential: { accessToken: 'anna@example.test', authorizationCode: 'anna@example.test' } });

/** The computer's pictures are the phone's. */
const camera = {
  // Android's camera forgets a call that asks for photos alone.
  requestPermissions: () => (platform === 'ios' ? { photos: 'granted' } : new Promise(() => {})),
  getPhoto: () =>
    new Promise((resolve, reject) => {
      const picker = Object.assign(document.createElement('input'), { type: 'file', accept: 'image/*' });
      picker.addEventListener('cancel', () => reject(new Error('User cancelled photos app')));
      picker.addEventListener('change', () => {
        const reader = new FileReader();
        reader.addEventListener('load', () => resolve({ format: 'jpeg', dataUrl: reader.result }));
        reader.readAsDataURL(picker.files[0]);
      });
      picker.click();
    }),
};

const documents = new Map();
const filesystem = {
  writeFile({ path, data }) {
    if (path.includes('/')) throw new Error('Missing parent directory');
    documents.set(path, data);
    return { uri: path };
  },
};
const fileOpener = {
  async open({ filePath }) {
    window.open(URL.createObjectURL(await (await fetch(documents.get(filePath))).blob()));
  },
};

/** The console shows what is measured. */
const tell = (name) => (options) => console.debug(name, options);

/** The advertisement that the customer has tapped, which the application hears of once it listens. */
const advertisement = new URLSearchParams(location.search).get('advertisement');
const appsFlyer = {
  initSDK() {
    if (!advertisement) return;
    const deep_link_value = new URL(advertisement, location.origin).href;
    const deepLink = { deep_link_value, utm_source: 'gazetka', utm_medium: 'cpc', utm_campaign: 'tydzien-prania' };
    emit('AppsFlyerPlugin', 'udl_callback', { status: 'FOUND', deepLink });
  },
  getAppsFlyerUID: () => ({ uid: '1700000000-42' }),
  logEvent: tell('AppsFlyer'),
  stop: tell('AppsFlyer stops'),
  updateServerUninstallToken() {},
};

const TRACKING = 'phone:tracking';
const tracking = {
  getStatus: () => ({ status: localStorage.getItem(TRACKING) ?? 'notDetermined' }),
  requestPermission() {
    if (!localStorage.getItem(TRACKING)) {
      const isAllowed = confirm('Zezwolić aplikacji na śledzenie Twoich działań w aplikacjach innych firm?');
      localStorage.setItem(TRACKING, isAllowed ? 'authorized' : 'denied');
    }
    return tracking.getStatus();
  },
};

const PERMISSION = 'phone:notifications';
const permission = () => ({ display: localStorage.getItem(PERMISSION) ?? 'prompt' });
const decide = (question) => localStorage.setItem(PERMISSION, confirm(question) ? 'granted' : 'denied');

/** What the panel sends comes as a banner, which can be tapped. */
function showNotification({ id, title, text, action, payload }) {
  if (permission().display !== 'granted' || !isRegistered) return;
  const notification = { id: String(id), title, body: text, data: { actionType: action, actionPayload: payload } };
  emit('PushNotifications', 'pushNotificationReceived', notification);
  const style =
    'position:fixed;inset:8px 8px auto;z-index:100000;padding:12px 16px;border:0;border-radius:16px;background:#fff;color:#111;font:15px/1.4 system-ui;text-align:left;box-shadow:0 4px 24px #0006';
  const banner = Object.assign(document.createElement('button'), { innerText: `${title}\n${text}`, style });
  banner.addEventListener('click', () => {
    banner.remove();
    emit('PushNotifications', 'pushNotificationActionPerformed', { notification });
  });
  document.body.append(banner);
  setTimeout(() => banner.remove(), 8000);
}

let isRegistered = false;
new BroadcastChannel('sandbox-notifications').onmessage = ({ data }) => showNotification(data);
const notifications = {
  LocalNotifications: {
    checkPermissions: permission,
    requestPermissions() {
      if (permission().display === 'prompt') void decide('Zezwolić aplikacji na wysyłanie powiadomień?');
      return permission();
    },
  },
  NativeSettings: {
    open({ optionAndroid: page }) {
      setTimeout(() => {
        if (page === 'app_notification') void decide('Ustawienia telefonu: czy aplikacja może wysyłać powiadomienia?');
        else alert('Ustawienia telefonu: tu aplikacja dostaje zgody na zdjęcia i lokalizację.');
        emit('App', 'resume');
      }, 500);
    },
  },
  PushNotifications: {
    register() {
      isRegistered = true;
      emit('PushNotifications', 'registration', { value: 'sandbox-phone' });
    },
    unregister: () => void (isRegistered = false),
  },
  TkzPushNotifications: { getNotifications: () => ({ notifications: [] }), clearNotifications() {}, markAsRead() {} },
};

/** What isn't here answers as in a browser. */
const plugins = {
  ...(platform === 'ios' ? { TkzApplePay: applePay, AppTrackingTransparency: tracking } : { TkzGooglePay: googlePay }),
  ...notifications,
  App: { getInfo: () => ({ version: '3.15.0', build: '31500042' }) },
  AppUpdate: { getAppUpdateInfo: () => ({}), openAppStore: () => alert('Sklep z aplikacjami.') },
  AppsFlyerPlugin: appsFlyer,
  BiometricAuthNative: { checkBiometry: () => ({ strongBiometryIsAvailable: false }) },
  Camera: camera,
  FileOpener: fileOpener,
  Filesystem: filesystem,
  FirebaseAnalytics: {
    getAppInstanceId: () => ({ appInstanceId: 'sandbox' }),
    logEvent: tell('Firebase'),
    initiateOnDeviceConversionMeasurementWithEmailAddress: tell('Firebase conversions'),
    initiateOnDeviceConversionMeasurementWithPhoneNumber: tell('Firebase conversions'),
    setConsent: tell('Firebase consent'),
    setCurrentScreen() {},
    setEnabled: tell('Firebase enabled'),
    setUserId() {},
    setUserProperty() {},
  },
  FirebaseAuthentication: {
    signInWithApple: signIn,
    signInWithFacebook: signIn,
    signInWithGoogle: signIn,
    signOut() {},
  },
  InAppReview: { requestReview: () => alert('Sklep pyta o gwiazdki.') },
  Keyboard: { setAccessoryBarVisible() {} },
  PrivacyScreen: { enable() {}, disable() {} },
  ScreenReader: { isEnabled: () => ({ value: false }) },
  SecureStorage: {
    setSynchronizeKeychain() {},
    internalGetItem: ({ prefixedKey }) => ({ data: localStorage.getItem(prefixedKey) }),
    internalSetItem: ({ prefixedKey, data }) => localStorage.setItem(prefixedKey, data),
    internalRemoveItem: ({ prefixedKey }) => ({ success: localStorage.removeItem(prefixedKey) ?? true }),
  },
  StatusBar: { setStyle() {}, setBackgroundColor() {} },
  SystemBars: { setStyle() {} },
};

Object.assign(window, {
  CapacitorCustomPlatform: { name: platform, plugins: {} },
  Capacitor: {
    PluginHeaders: Object.entries(plugins).map(([name, methods]) => ({
      name,
      methods: [
        { name: 'addListener', rtype: 'callback' },
        ...['removeListener', ...Object.keys(methods)].map((method) => ({ name: method, rtype: 'promise' })),
      ],
    })),
    nativePromise: async (plugin, method, options) => plugins[plugin][method]?.(options),
    nativeCallback: async (plugin, _, { eventName: event }, listener) => listeners.push({ plugin, event, listener }),
  },
  /** Another tab of the browser is another application. */
  watchPhone() {
    document.addEventListener('visibilitychange', () => {
      emit('App', 'appStateChange', { isActive: !document.hidden });
      emit('App', document.hidden ? 'pause' : 'resume');
    });
  },
});
