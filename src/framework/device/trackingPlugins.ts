import { registerPlugin, type PluginListenerHandle } from '@capacitor/core';
import type { AFEvent, AFInit, AppsFlyerPlugin as AppsFlyerSdk, OnDeepLink } from 'appsflyer-capacitor-plugin';
import type { AppTrackingTransparencyPlugin } from 'capacitor-plugin-app-tracking-transparency';
import type { FirebaseAnalyticsPlugin } from '@capacitor-firebase/analytics';

/*
 * What measures on a phone. The plugins are registered here, since the packages' own modules bring scripts
 * for browsers along. None of them answers in a browser.
 */

interface AppsFlyerPlugin extends Pick<AppsFlyerSdk, 'getAppsFlyerUID' | 'updateServerUninstallToken'> {
  initSDK(options: AFInit): Promise<unknown>;
  logEvent(event: AFEvent): Promise<unknown>;
  addListener(event: 'udl_callback', listener: (result: OnDeepLink) => void): Promise<PluginListenerHandle>;
}

export const AppsFlyer = registerPlugin<AppsFlyerPlugin>('AppsFlyerPlugin');
export const AppTrackingTransparency = registerPlugin<AppTrackingTransparencyPlugin>('AppTrackingTransparency');
export const Clarity = registerPlugin<{ initialize(options: { projectId: string }): Promise<void> }>('Clarity');
export const FirebaseAnalytics = registerPlugin<FirebaseAnalyticsPlugin>('FirebaseAnalytics');
