import { registerPlugin, type PluginListenerHandle } from '@capacitor/core';
import type { AFEvent, AFInit, AppsFlyerPlugin as AppsFlyerSdk, OnDeepLink } from 'appsflyer-capacitor-plugin';
import type { AppTrackingTransparencyPlugin } from 'capacitor-plugin-app-tracking-transparency';
import type { FirebaseAnalyticsPlugin } from '@capacitor-firebase/analytics';

/*
 * What measures on a phone. The plugins are registered here, since the packages' own modules bring scripts
 * for browsers along. None of them answers in a browser.
 */

interface AppsFlyerPlugin extends Pick<AppsFlyerSdk, 'getAppsFlyerUID' | 'stop' | 'updateServerUninstallToken'> {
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
      pause(succeed: () => void, fail: (error: unknown) => void): void;
      resume(succeed: () => void, fail: (error: unknown) => void): void;
    };
  }
}

/** This plugin is of an older kind, which puts itself into the window. */
export const Clarity = {
  initialize: ({ projectId }: { projectId: string }) =>
    callClarity((plugin, resolve, reject) => plugin.initialize(projectId, resolve, reject, { isIonic: true })),
  pause: () => callClarity((plugin, resolve, reject) => plugin.pause(resolve, reject)),
  resume: () => callClarity((plugin, resolve, reject) => plugin.resume(resolve, reject)),
};

function callClarity(
  call: (plugin: NonNullable<Window['ClarityPlugin']>, resolve: () => void, reject: (error: unknown) => void) => void,
): Promise<void> {
  return new Promise((resolve, reject) => {
    if (!window.ClarityPlugin) throw new Error('This phone has no Clarity plugin');
    call(window.ClarityPlugin, resolve, reject);
  });
}
