import { Capacitor } from '@capacitor/core';
import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { AfterRequestEvent } from '@/api/events';
import { Api } from '@/api/identifiers';
import { Camera, FileOpener, Filesystem } from '@/framework/device/filePlugins';
import { Device as DevicePlugin } from '@/framework/device/startPlugins';
import {
  App,
  AppUpdate,
  Geolocation,
  InAppBrowser,
  NativeSettings,
  Network,
  Share,
  StatusBar,
  Style,
} from '@/framework/device/plugins';
import { Deferred } from '@/framework/events/Deferred';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { Common } from '@/services/common/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { RootViewTabChangedEvent } from '@/services/navigation/events';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarProps } from '@/services/ui/SnackbarService';
import { EdgeToEdgeService } from './EdgeToEdgeService';
import { Device } from './identifiers';
import { deviceLoader } from './loader';
import { MobileFileService } from './files/MobileFileService';
import { PhoneSettingsService } from './PhoneSettingsService';
import { ShareLinkService } from './ShareLinkService';
import { UpdateService } from './UpdateService';

// The plugins' own objects answer every property, so their calls can't be replaced one by one.
vi.mock('@/framework/device/plugins', async (original) => ({
  ...(await original<object>()),
  App: { addListener: vi.fn(), getInfo: vi.fn() },
  AppUpdate: { getAppUpdateInfo: vi.fn() },
  InAppBrowser: {
    open: vi.fn(),
    openWebView: vi.fn(),
    close: vi.fn(),
    addListener: vi.fn(),
    removeAllListeners: vi.fn(),
  },
  Geolocation: { checkPermissions: vi.fn() },
  NativeSettings: { open: vi.fn(async () => undefined) },
  Network: { addListener: vi.fn(), getStatus: vi.fn() },
  Share: { canShare: vi.fn(), share: vi.fn() },
  StatusBar: { setStyle: vi.fn(), setBackgroundColor: vi.fn() },
}));
vi.mock('@/framework/device/startPlugins', async (original) => ({
  ...(await original<object>()),
  Device: { getInfo: vi.fn() },
}));
vi.mock('@/framework/device/filePlugins', async (original) => ({
  ...(await original<object>()),
  Camera: { requestPermissions: vi.fn(), getPhoto: vi.fn() },
  FileOpener: { open: vi.fn() },
  Filesystem: { writeFile: vi.fn() },
}));

const logger = { info: vi.fn(), warn: vi.fn(), error: vi.fn() };
const alert = vi.fn();
const success = vi.fn();
const getValue = vi.fn();
const PAY = 'https://pay.shop.test';
let container: Container;

beforeEach(() => {
  container = new Container();
  container.bindMock(Korvo.Logger, logger);
  container.bind(Korvo.Events, Events);
  container.bindMock(Korvo.AppService, { getConfig: () => ({ baseUrl: 'https://shop.test/' }) as never });
  container.bindMock(Api.PaymentConfig, {
    baseUrl: 'https://shop.test/',
    payments: { baseUrl: PAY, baseMobileUrl: '' },
  });
  container.bindMock(Korvo.TranslationService, { translate: (key) => key });
  container.bindMock(Common.ControlPanelService, { getValue });
  container.bindMock(Common.FileDownloadService, {});
  container.bindMock(Common.FileService, {});
  container.bindMock(Common.FileRepository, { uploadFile: async (base64) => `resource of ${base64.length}` });
  container.bindMock(UI.NotificationService, { alert });
  container.bindMock(UI.SnackbarService, { success });
  deviceLoader(container);
  container.bind(Device.MobileFileService, MobileFileService);
  container.bind(Device.PhoneSettingsService, PhoneSettingsService);
  container.bind(Device.ShareLinkService, ShareLinkService);
  vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
});

describe('MobileFileService', () => {
  /** Bytes as the service estimates them. */
  const photoOf = (size: number) => ({ format: 'jpeg', dataUrl: ','.padEnd(((size + 2) * 4) / 3, 'x') });
  const pick = async (size: number) => {
    vi.mocked(Camera.getPhoto).mockResolvedValue(photoOf(size) as never);
    await container.get(Device.MobileFileService).loadPhotos();
  };

  it('removes the photo meant, also after others came and went', async () => {
    const service = container.get(Device.MobileFileService);
    for (const size of [1000, 2002, 3001]) await pick(size);
    service.removePhoto(service.state.photos[0]);
    await pick(4000);
    service.removePhoto(service.state.photos[1]);
    expect(service.state.photos.map(({ size }) => size)).toEqual([2002, 4000]);
  });

  it('forgets the photos of a customer who leaves, also one that is still uploaded', async () => {
    container.flushQueue();
    const service = container.get(Device.MobileFileService);
    await pick(1000);
    const picking = pick(2000);
    await container.get(Korvo.Events).trigger(CustomerLeftEvent);
    await picking;
    expect(service.state.photos).toEqual([]);
  });

  it('holds photos up to their common limit', async () => {
    const { state } = container.get(Device.MobileFileService);
    for (const size of [1_000_000, 1_500_001, 499_999]) await pick(size);
    expect(state).toMatchObject({ isError: true, photos: { length: 2 } });
    await pick(499_000);
    expect(state).toMatchObject({ isError: false, photos: { length: 3 } });
  });

  it('says so when a photo cannot be added, but not when the customer changed their mind', async () => {
    const service = container.get(Device.MobileFileService);
    vi.mocked(Camera.getPhoto).mockRejectedValue(new Error('User cancelled photos app'));
    await service.loadPhotos();
    expect(alert).not.toHaveBeenCalled();
    vi.mocked(Camera.getPhoto).mockRejectedValue(new Error('no access'));
    await service.loadPhotos();
    expect(alert).toHaveBeenCalledOnce();
  });

  it.each([
    ['denied', new Error('User denied access to photos'), 'Common.FileService.Photo.Refused'],
    ['granted', new Error('no access'), 'Common.FileService.Photo.Error'],
  ])('leads to the settings of a phone that keeps its photos back: %s', async (photos, error, message) => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('ios');
    vi.mocked(Camera.requestPermissions).mockResolvedValueOnce({ photos } as never);
    vi.mocked(Camera.getPhoto).mockRejectedValue(error);
    await container.get(Device.MobileFileService).loadPhotos();
    expect(alert).toHaveBeenLastCalledWith(expect.objectContaining({ message }));
  });

  it('tells whoever waits with a form that its photo wasn’t taken, once', async () => {
    const service = container.get(Device.MobileFileService);
    const upload = new Deferred<string>();
    const uploadFile = vi.spyOn(container.get(Common.FileRepository), 'uploadFile').mockReturnValue(upload.promise);
    const picking = pick(1000);
    await vi.waitFor(() => expect(uploadFile).toHaveBeenCalled());
    const waiting = service.untilUploaded();
    upload.reject(new Error('offline'));
    expect(await waiting).toBe(false);
    await picking;
    expect(await service.untilUploaded()).toBe(true);
  });

  it('saves a document where the phone lets it and shows it', async () => {
    vi.mocked(Filesystem.writeFile)
      .mockRejectedValueOnce(new Error('no documents'))
      .mockResolvedValue({ uri: 'file:///cache/faktura.pdf' });
    await container.get(Device.MobileFileService).downloadFile(new Blob(['%PDF']), 'FV/2026/1.pdf');
    expect(vi.mocked(Filesystem.writeFile).mock.lastCall?.[0]).toMatchObject({ path: 'FV-2026-1.pdf' });
    expect(FileOpener.open).toHaveBeenCalledWith({
      filePath: 'file:///cache/faktura.pdf',
      contentType: 'application/pdf',
    });
  });
});

it.each<[string, string, boolean, Partial<SnackbarProps>]>([
  ['denied', 'denied', true, { link: 'Common.PhoneSettings.Open', message: 'Common.geolocation.refused' }],
  ['denied', 'denied', false, { message: 'Common.geolocation.refused' }],
  ['denied', 'granted', true, { message: 'Common.geolocation.error' }],
])('says why there is no position: exact %s, rough %s, phone %s', async (location, coarseLocation, isPhone, why) => {
  vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(isPhone);
  vi.mocked(Geolocation.checkPermissions).mockResolvedValue({ location, coarseLocation } as never);
  const explanation = await container.get(Device.PhoneSettingsService).explainNoPosition();
  expect(explanation).toMatchObject(why);
  expect(explanation.link).toBe(why.link);
  vi.mocked(NativeSettings.open).mockClear();
  explanation.linkAction?.();
  expect(NativeSettings.open).toHaveBeenCalledTimes(why.link ? 1 : 0);
});

it.each([
  ['android', 35, true],
  ['android', 34, false],
  ['ios', undefined, false],
])('knows that %s %s draws the page below its bars: %s', async (platform, androidSDKVersion, isBelow) => {
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
  vi.mocked(DevicePlugin.getInfo).mockResolvedValue({ androidSDKVersion } as never);
  document.body.className = '';
  await new EdgeToEdgeService().initialize();
  expect(document.body.classList.contains('edge-to-edge')).toBe(isBelow);
});

it.each(['ios', 'android'])(
  'knows on %s whether the keyboard is open, also after another application was in front',
  async (platform) => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
    vi.mocked(DevicePlugin.getInfo).mockResolvedValue({ androidSDKVersion: 30 } as never);
    await new EdgeToEdgeService().initialize();
    const isOpen = () => document.body.classList.contains('has-keyboard');
    const open = () => window.dispatchEvent(Object.assign(new Event('keyboardWillShow'), { keyboardHeight: 300 }));
    open();
    expect(isOpen()).toBe(true);
    window.dispatchEvent(new Event('keyboardWillHide'));
    expect(isOpen()).toBe(false);
    open();
    vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
    document.dispatchEvent(new Event('visibilitychange'));
    expect(isOpen()).toBe(false);
  },
);

it('closes the keyboard of a turned phone where it lies over the page, since nobody tells its new height', async () => {
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
  vi.mocked(DevicePlugin.getInfo).mockResolvedValue({ androidSDKVersion: 35 } as never);
  await new EdgeToEdgeService().initialize();
  const field = document.body.appendChild(document.createElement('input'));
  onTestFinished(() => field.remove());
  Object.assign(field, { scrollIntoViewIfNeeded: () => undefined }).focus();
  window.dispatchEvent(Object.assign(new Event('keyboardWillShow'), { keyboardHeight: 300 }));
  window.dispatchEvent(new Event('resize'));
  expect(document.activeElement).toBe(field);
  vi.spyOn(window, 'innerWidth', 'get').mockReturnValue(844);
  window.dispatchEvent(new Event('resize'));
  expect(document.activeElement).not.toBe(field);
});

it('blames the connection for a failure only while nothing comes through it', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  container.flushQueue();
  const network = container.get(Device.NetworkService);
  vi.setSystemTime(Date.now() + 60_000);
  expect(network.isToBlame).toBe(true);
  await container.get(Korvo.Events).trigger(AfterRequestEvent, { responseData: { status: 500 } } as never);
  expect(network.isToBlame).toBe(false);
});

it('takes no change of networks for a lost connection, though it is to blame for what fails meanwhile', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  container.flushQueue();
  const network = container.get(Device.NetworkService);
  const none = { connected: false, connectionType: 'none' } as const;
  const mobile = { connected: true, connectionType: 'cellular' } as const;
  vi.mocked(Network.getStatus).mockResolvedValue(mobile);
  await network.onFrontStartup();
  const [, tell] = vi.mocked(Network.addListener).mock.lastCall!;
  const change = (status: typeof none | typeof mobile) => {
    vi.mocked(Network.getStatus).mockResolvedValue(status);
    tell(status);
  };

  change(none);
  expect([network.state.isConnected, network.isToBlame]).toEqual([true, true]);
  await vi.advanceTimersByTimeAsync(500);
  change(mobile);
  await vi.advanceTimersByTimeAsync(300);
  // The next change counts from its own beginning.
  change(none);
  await vi.advanceTimersByTimeAsync(500);
  expect(network.state.isConnected).toBe(true);
  change(mobile);
  await vi.advanceTimersByTimeAsync(5_000);
  expect(network.state.isConnected).toBe(true);

  change(none);
  await vi.advanceTimersByTimeAsync(5_000);
  expect(network.state.isConnected).toBe(false);
  change(mobile);
  expect(network.state.isConnected).toBe(true);
});

describe('StatusBarService', () => {
  it('sets its style after a change of tabs, which does not wait for that', async () => {
    container.flushQueue();
    await container.get(Korvo.Events).trigger(RootViewTabChangedEvent);
    expect(StatusBar.setStyle).not.toHaveBeenCalled();
    await vi.waitFor(() => expect(StatusBar.setStyle).toHaveBeenCalledWith({ style: Style.Dark }));
  });

  it('sets the style of its page again once nothing covers an iPhone’s page any more', async () => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('ios');
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    const service = container.get(Device.StatusBarService);
    service.onFrontStartup();
    void service.setStyle(Style.Light);
    await vi.advanceTimersByTimeAsync(200);
    vi.mocked(StatusBar.setStyle).mockClear();
    document.dispatchEvent(new Event('visibilitychange'));
    await vi.advanceTimersByTimeAsync(2000);
    expect(StatusBar.setStyle).toHaveBeenCalledExactlyOnceWith({ style: Style.Light });
  });
});

describe('ShareLinkService', () => {
  it('shares a page of the shop, or copies its address and says so', async () => {
    const texts = { title: 'Pralka', urlCopiedMessage: 'Skopiowano' };
    const share = () => container.get(Device.ShareLinkService).shareLink('/p/9001', texts);
    vi.mocked(Share.canShare).mockResolvedValueOnce({ value: true });
    vi.mocked(Share.share).mockRejectedValueOnce(new Error('Share canceled'));
    await share();
    expect(Share.share).toHaveBeenCalledWith({ title: 'Pralka', url: 'https://shop.test/p/9001' });
    expect(success).not.toHaveBeenCalled();

    vi.mocked(Share.canShare).mockResolvedValueOnce({ value: false });
    await share();
    expect(await navigator.clipboard.readText()).toBe('https://shop.test/p/9001');
    expect(success).toHaveBeenCalledWith({ message: 'Skopiowano' });
  });
});

describe('InAppBrowserService', () => {
  it.each([
    ["the shop's page", { url: 'https://shop.test/lp' }, ['https://shop.test', PAY]],
    [
      "a bank's page, which leads back to the shop,",
      { url: 'https://bank.test/', endsInShop: true },
      ['https://shop.test', PAY],
    ],
    ["a seller's page", { url: 'https://seller.test/' }, []],
  ])('lets %s reach the application as far as it may', async (_whose, page, trustedOrigins) => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(false);
    await container
      .get(Device.InAppBrowserService)
      .openBrowser({ ...page, isPresentAfterPageLoad: false, headers: {} });
    expect(vi.mocked(InAppBrowser.open).mock.lastCall?.[0]).toMatchObject({ trustedOrigins });
  });

  it('stays open when a further window of its page is closed, and ends with those that are left', async () => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    vi.mocked(InAppBrowser.openWebView).mockResolvedValue({ id: 'page' });
    vi.mocked(InAppBrowser.close).mockResolvedValue();
    const service = container.get(Device.InAppBrowserService);
    await service.openBrowser({ url: 'https://bank.test/', isPresentAfterPageLoad: false, headers: {} });
    const listeners = vi.mocked(InAppBrowser.addListener).mock.calls as unknown as [string, (event: object) => void][];
    const tell = (name: string, id: string) =>
      listeners
        .filter(([event]) => event === name)
        .at(-1)![1]({ id, url: '' });
    for (const id of ['terms', 'help']) tell('popupWindowOpened', id);
    tell('closeEvent', 'terms');
    expect(service.isBrowserOpen).toBe(true);
    await service.closeBrowser();
    const closed = vi.mocked(InAppBrowser.close).mock.calls.slice(-2);
    expect(closed).toMatchObject([[{ id: 'help' }], [{ id: 'page' }]]);
    expect(service.isBrowserOpen).toBe(false);
  });

  it('counts as closed when it could not open', async () => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(false);
    const service = container.get(Device.InAppBrowserService);
    const page = { url: 'https://shop.test/a', isPresentAfterPageLoad: false, headers: {} };
    await service.openBrowser(page);
    expect(service.isBrowserOpen).toBe(true);
    await service.openBrowser({ ...page, url: 'no address' });
    expect(service.isBrowserOpen).toBe(false);

    vi.mocked(InAppBrowser.open).mockRejectedValueOnce(new Error('no window'));
    vi.mocked(InAppBrowser.close).mockRejectedValueOnce(new Error('no browser'));
    await service.openBrowser(page);
    expect(service.isBrowserOpen).toBe(false);
  });

  it('puts the keyboard away before a page lies over it', async () => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    const field = document.body.appendChild(document.createElement('input'));
    field.focus();
    let focused: Element | null = field;
    vi.mocked(InAppBrowser.openWebView).mockImplementationOnce(async () => void (focused = document.activeElement));
    const page = { url: 'https://bank.test/', isPresentAfterPageLoad: false, headers: {} };
    await container.get(Device.InAppBrowserService).openBrowser(page);
    expect(focused).toBe(document.body);
    field.remove();
  });

  it('makes way for a link on a phone, but a payment stays', async () => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    const service = container.get(Device.InAppBrowserService);
    for (const endsInShop of [true, false]) {
      await service.openBrowser({ url: 'https://bank.test/', isPresentAfterPageLoad: false, headers: {}, endsInShop });
      await service.makeWay();
      expect(service.isBrowserOpen).toBe(endsInShop);
    }
  });

  it('tells a payment that a page of another link has taken its place, which stays open', async () => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    const service = container.get(Device.InAppBrowserService);
    const page = { url: 'https://bank.test/', isPresentAfterPageLoad: false, headers: {} };
    const wasOpen: boolean[] = [];
    const onBrowserClose = () => void wasOpen.push(service.isBrowserOpen);
    await service.openBrowser({ ...page, endsInShop: true, onBrowserClose });
    await service.openBrowser({ ...page, url: 'https://shop.test/zwroty' });
    expect([wasOpen, service.isBrowserOpen]).toEqual([[false], true]);
  });
});

describe('UpdateService', () => {
  it.each([
    { installed: '31500042', store: '31500042', minimum: '31000001', shown: false, mandatory: false },
    { installed: '31500042', store: '315100', minimum: '31000001', shown: true, mandatory: false },
    { installed: '31500042', store: '31600001', minimum: '31600001', shown: true, mandatory: true },
    { installed: '31500042', store: '31600001', minimum: '', shown: false, mandatory: false },
    // An iPhone, whose store names no builds.
    { installed: '31500042', store: undefined, minimum: '31600001', shown: true, mandatory: true },
    { installed: '31500042', store: undefined, minimum: '31000001', isNewer: true, shown: true, mandatory: false },
    { installed: '3150', store: '31600001', minimum: '31600001', shown: false, mandatory: false },
  ])(
    'installed $installed, store $store, minimum "$minimum"',
    async ({ installed, store, minimum, isNewer, shown, mandatory }) => {
      vi.mocked(App.getInfo).mockResolvedValue({ build: installed } as never);
      vi.mocked(AppUpdate.getAppUpdateInfo).mockResolvedValue({
        availableVersionCode: store,
        updateAvailability: isNewer ? 2 : 1,
      } as never);
      getValue.mockResolvedValue(minimum);
      const service = container.resolve(UpdateService);
      await service.onFrontStartup();
      expect(service.state).toMatchObject({ isVisible: shown, isMandatoryUpdate: mandatory });
    },
  );
});
