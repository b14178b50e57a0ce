import type { ConsentSettings } from 'firebase/analytics';
import type { AppConfig } from '@/framework/config/AppConfig';
import { Deferred } from '@/framework/events/Deferred';
import type { FirebaseSdk } from './FirebaseAnalyticsService';

/** Firebase's own SDK for browsers, which loads nothing of others before the customer has answered the banner. */
export async function loadWebFirebase(config: AppConfig['analytics']['firebase']): Promise<FirebaseSdk> {
  const [{ initializeApp }, sdk] = await Promise.all([import('firebase/app'), import('firebase/analytics')]);
  const app = initializeApp(config);
  let analytics: ReturnType<typeof sdk.initializeAnalytics> | undefined;
  const consents: ConsentSettings = {};
  const answer = new Deferred<void>();
  const get = async () => {
    await answer.promise;
    return (analytics ??= sdk.initializeAnalytics(app, { config: { send_page_view: false } }));
  };
  return {
    async setConsent({ type, status }) {
      // All of them each time: before its script is there the SDK keeps only what it was told last.
      Object.assign(consents, { [type.toLowerCase()]: status.toLowerCase() });
      sdk.setConsent({ ...consents });
      answer.resolve();
    },
    async setEnabled({ enabled }) {
      sdk.setAnalyticsCollectionEnabled(await get(), enabled);
    },
    async setUserId({ userId }) {
      sdk.setUserId(await get(), userId);
    },
    async setUserProperty({ key, value }) {
      sdk.setUserProperties(await get(), { [key]: value });
    },
    async setCurrentScreen({ screenName }) {
      sdk.logEvent(await get(), 'screen_view' as string, { firebase_screen: screenName });
    },
    async logEvent({ name, params }) {
      sdk.logEvent(await get(), name, params);
    },
    async getAppInstanceId() {
      return {};
    },
  };
}
