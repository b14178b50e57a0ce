import type { ConsentStatusString } from 'firebase/analytics';
import type { AppConfig } from '@/framework/config/AppConfig';
import type { FirebaseSdk } from './FirebaseAnalyticsService';

/** Firebase's own SDK for browsers, which measures nothing until it is switched on. */
export async function loadWebFirebase(config: AppConfig['analytics']['firebase']): Promise<FirebaseSdk> {
  const [{ initializeApp }, sdk] = await Promise.all([import('firebase/app'), import('firebase/analytics')]);
  const app = initializeApp(config);
  let analytics: ReturnType<typeof sdk.initializeAnalytics> | undefined;
  // Created by the first call that measures, so that the consent is known before its script loads.
  const get = () => (analytics ??= sdk.initializeAnalytics(app, { config: { send_page_view: false } }));
  return {
    async setConsent({ type, status }) {
      sdk.setConsent({ [type.toLowerCase()]: status.toLowerCase() as ConsentStatusString });
    },
    async setEnabled({ enabled }) {
      sdk.setAnalyticsCollectionEnabled(get(), enabled);
    },
    async setUserId({ userId }) {
      sdk.setUserId(get(), userId);
    },
    async setUserProperty({ key, value }) {
      sdk.setUserProperties(get(), { [key]: value });
    },
    async setCurrentScreen({ screenName }) {
      sdk.logEvent(get(), 'screen_view' as string, { firebase_screen: screenName });
    },
    async logEvent({ name, params }) {
      sdk.logEvent(get(), name, params);
    },
    async getAppInstanceId() {
      return {};
    },
  };
}
