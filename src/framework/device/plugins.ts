import { registerPlugin, type PermissionState, type PluginListenerHandle } from '@capacitor/core';
import type { ScreenBrightnessPlugin } from '@capacitor-community/screen-brightness';

/*
 * The phone as far as the application uses it: its plugins under the names by which the phone's own
 * part offers them. In a browser a fall-back answers in a plugin's place. Which phone it is tells
 * `Capacitor.getPlatform()`.
 */

export { App, Device, Keychain, KeychainAccess } from './startPlugins';

// These bring their fall-backs along, or are asked for on phones only.
export { Clipboard } from '@capacitor/clipboard';
export { Geolocation } from '@capacitor/geolocation';
export { Haptics, NotificationType } from '@capacitor/haptics';
export { Keyboard } from '@capacitor/keyboard';
export { Network } from '@capacitor/network';
export { PrivacyScreen } from '@capacitor/privacy-screen';
export { ScreenReader } from '@capacitor/screen-reader';
export { Share } from '@capacitor/share';
export { StatusBar, Style } from '@capacitor/status-bar';
export { AppUpdate, AppUpdateAvailability } from '@capawesome/capacitor-app-update';

/** A browser keeps the brightness to itself. */
export const ScreenBrightness = registerPlugin<ScreenBrightnessPlugin>('ScreenBrightness', {
  web: { getBrightness: async () => ({ brightness: 1 }), setBrightness: async () => undefined },
});

export interface BrowserPage {
  url: string;
  /** Shown above the page on a phone. */
  title?: string;
  isPresentAfterPageLoad: boolean;
  headers: Record<string, string>;
  /** Pages may open links in new windows. */
  allowBlankLinks: boolean;
  showLoader: boolean;
  /** In a browser: whose pages may tell where they are. Without any, the page can't reach the application. */
  trustedOrigins: string[];
}

interface PhoneBrowserPage extends BrowserPage {
  /** A link for a new window opens in that of the page. */
  openBlankTargetInWebView: boolean;
  activeNativeNavigationForWebview: boolean;
  enabledSafeBottomMargin?: boolean;
  handleDownloads?: boolean;
  toolbarType?: string;
  showReloadButton?: boolean;
  backgroundColor?: string;
}

export interface InAppBrowserPlugin {
  /** In a browser. An iPhone would lose the page once a further window of it is closed. */
  open(page: BrowserPage): Promise<void>;
  openWebView(page: PhoneBrowserPage): Promise<{ id: string } | void>;
  setUrl(options: Pick<BrowserPage, 'url' | 'trustedOrigins'> & { id?: string }): Promise<void>;
  /** Without the name of a window, the one above. */
  close(window?: { id?: string; isAnimated?: boolean }): Promise<void>;
  addListener(
    event: 'urlChangeEvent' | 'closeEvent' | 'confirmBtnClicked',
    listener: (event: { id?: string; url: string }) => void,
  ): Promise<PluginListenerHandle>;
  /** A page has opened a further window above itself, by a link or by a script, whose address is unknown. */
  addListener(
    event: 'popupWindowOpened',
    listener: (event: { id: string; url?: string }) => void,
  ): Promise<PluginListenerHandle>;
  addListener(
    event: 'downloadCompleted',
    listener: (event: { id?: string; sourceUrl: string; handledBy: 'external' | 'inAppBrowser' }) => void,
  ): Promise<PluginListenerHandle>;
  /** A page has asked for another application. */
  addListener(
    event: 'customSchemeIntercepted',
    listener: (event: { id?: string; url: string; opened: boolean }) => void,
  ): Promise<PluginListenerHandle>;
  removeAllListeners(): Promise<void>;
}

/** Shows pages of the web on top of the application. */
export const InAppBrowser = registerPlugin<InAppBrowserPlugin>('InAppBrowser', {
  web: async () => new (await import('./InAppBrowserWeb')).InAppBrowserWeb(),
});

/** Notifications of the shop's service. Browsers have none. */
export const PushNotifications = registerPlugin<{
  register(): Promise<void>;
  unregister(): Promise<void>;
  addListener(event: 'registration', listener: (token: { value: string }) => void): Promise<PluginListenerHandle>;
  addListener(
    event: 'pushNotificationActionPerformed',
    listener: (action: PushNotificationAction) => void,
  ): Promise<PluginListenerHandle>;
  addListener(
    event: 'pushNotificationReceived',
    listener: (notification: PushNotification) => void,
  ): Promise<PluginListenerHandle>;
}>('PushNotifications');

export interface PushNotification {
  id?: string;
  title?: string;
  data?: { actionType?: string; actionPayload?: string };
}

export interface PushNotificationAction {
  notification?: PushNotification;
}

/** Asked only whether the phone lets the application show notifications. */
export const LocalNotifications = registerPlugin<{
  checkPermissions(): Promise<{ display: PermissionState }>;
  requestPermissions(): Promise<{ display: PermissionState }>;
}>('LocalNotifications');

/** The phone's own settings. The call doesn't wait until the customer is back. */
export const NativeSettings = registerPlugin<{
  open(page: { optionAndroid: string; optionIOS: string }): Promise<unknown>;
}>('NativeSettings');

/** The store's own question for stars, which it shows as seldom as it likes, and tells nobody. Fails without a store. */
export const InAppReview = registerPlugin<{ requestReview(): Promise<void> }>('InAppReview');

/** A notification that has reached the phone while the application didn't run. */
export interface StoredNotification {
  id?: string;
  title?: string;
  body?: string;
  read?: boolean;
  createdAt?: string;
  data?: { image?: string };
  actionType?: string;
  actionPayload?: string;
  /** The platform doesn't know of it. */
  isExternal?: boolean;
}

export interface TkzPushNotificationsPlugin {
  getNotifications(): Promise<{ notifications: StoredNotification[] }>;
  getNotification(options: { id: string }): Promise<StoredNotification | undefined>;
  clearNotifications(): Promise<void>;
  clearNotification(options: { id: string }): Promise<void>;
  markAsRead(options: { notificationId?: string }): Promise<void>;
  markAllAsRead(): Promise<void>;
  addListener(event: 'notificationRuntimeReceived', listener: () => void): Promise<PluginListenerHandle>;
}

/** What the phone itself has kept of the notifications. */
export const TkzPushNotifications = registerPlugin<TkzPushNotificationsPlugin>('TkzPushNotifications', {
  web: async () => new (await import('./TkzPushNotificationsWeb')).TkzPushNotificationsWeb(),
});
