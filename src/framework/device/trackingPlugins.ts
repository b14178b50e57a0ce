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
export const FirebaseAnalytics = registerPlugin<FirebaseAnalyticsPlugin>('FirebaseAnalytics');

declare global {
  interface Window {
    /** On Android only. */
    ClarityPlugin?: {
      initialize(
        projectId: string,
        succeed: () => void,
        fail: (error: unknown) => void,
        options: { isIonic: boolean },
      ): void;
    };
  }
}

/** This plugin is of an older kind, which puts itself into the window. */
export const Clarity = {
  initialize: ({ projectId }: { projectId: string }) =>
    new Promise<void>((resolve, reject) => {
      if (!window.ClarityPlugin) throw new Error('Clarity is not implemented here');
      window.ClarityPlugin.initialize(projectId, resolve, reject, { isIonic: true });
    }),
};
