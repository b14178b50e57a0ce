import { registerPlugin } from '@capacitor/core';
import { CookieStorage } from '@/framework/storage/CookieStorage';

interface TkzSyneriseSdkPlugin {
  initSynerise(keys: { token: string; salt: string }): Promise<void>;
  getUUID(): Promise<{ uuid: string } | undefined>;
  getClientId(): Promise<{ clientId: number } | undefined>;
  getCustomId(): Promise<string | undefined>;
  trackPushViewed(push: { label: string }): Promise<void>;
  trackPushClicked(push: { label: string }): Promise<void>;
  /** By e-mail address. */
  auth(customer: { authId: string }): Promise<void>;
  registerPush(address: { token: string }): Promise<void>;
}

const cookies = new CookieStorage();

async function nativeOnly(): Promise<undefined> {
  // Resolves with undefined and doesn't reject, so code that awaits such a call carries on in a
  // browser. `syncUser` relies on it when it goes from `auth` to `getUUID`.
  console.warn('[SyneriseSDK]', 'Method now available on Web, use Native call instead');
}

/** In a browser the visitor is known by the cookies of the tracking script. */
const TkzSyneriseSdkWeb: TkzSyneriseSdkPlugin = {
  async getUUID() {
    const uuid = cookies.get('_snrs_uuid');
    return uuid ? { uuid } : undefined;
  },
  async getClientId() {
    const clientId = cookies.get('_snrs_cid');
    // Cookies hold text, while the plugin's contract promises a number.
    return clientId ? { clientId: Number(clientId) } : undefined;
  },
  initSynerise: nativeOnly,
  getCustomId: nativeOnly,
  trackPushViewed: nativeOnly,
  trackPushClicked: nativeOnly,
  auth: nativeOnly,
  registerPush: nativeOnly,
};

/** The phone's own part of the recommendation service. */
export const TkzSyneriseSdk = registerPlugin<TkzSyneriseSdkPlugin>('TkzSyneriseSdk', { web: TkzSyneriseSdkWeb });
