// What the application relies on of the recommendation service's script.

interface Tracker {
  init(configuration: object): void;
  client: {
    setUuid(uuid: string): void;
    getIdentityHash(): string | number;
    hashIdentity(email: string): string | number;
    setUuidAndIdentityHash(identityHash: string | number, uuid: string): void;
    setAccessToken(token: string): void;
    clearAccessToken(): void;
  };
  event?: {
    pageVisit(visit: { host: string; location: string; path: string }): unknown;
    trackCustomEvent?(action: string, parameters: object, label: string): unknown;
  };
  dynamicContent: { get(): unknown };
}

declare global {
  interface Window {
    /** Until the script has run, only its queue. */
    SR?: Tracker;
    SyneriseTC?: { sendFormData?(formType: string, data: object): unknown };
    SyneriseObjectNamespace?: string;
  }
}

const SCRIPT_ID = 'synerise_script';

/** Completes when the script has run and taken the configuration. Campaigns hear of either end on the window. */
export async function loadTrackingScript(src: string, configuration: object): Promise<void> {
  try {
    if (!document.getElementById(SCRIPT_ID)) await append(src);
    window.SR!.init(configuration);
  } catch (error) {
    window.dispatchEvent(new CustomEvent('SyneriseSDKErrorEvent', { bubbles: true, detail: { error } }));
    throw error;
  }
  window.dispatchEvent(new CustomEvent('SyneriseSDKReadyEvent', { bubbles: true, detail: {} }));
}

/** Fails while the script isn't there. */
export function trackerClient(): Tracker['client'] {
  if (!window.SR?.client) throw new Error('The tracking script is not loaded');
  return window.SR.client;
}

function append(src: string): Promise<unknown> {
  Object.assign(window, { SyneriseObjectNamespace: 'SR', SR: { q: [], t: Date.now() } });
  const script = Object.assign(document.createElement('script'), { id: SCRIPT_ID, src, fetchPriority: 'low' });
  return new Promise((resolve, reject) => {
    script.addEventListener('load', resolve);
    script.addEventListener('error', () => reject(new Error('Cannot load the tracking script')));
    document.body.append(script);
  });
}
