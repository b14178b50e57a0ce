import type { AuthCredential } from '@capacitor-firebase/authentication';

type Result = Promise<{ credential: AuthCredential | null }>;

/** No event tells that another window was closed. */
const CLOSE_CHECK_INTERVAL = 300;

/**
 * Stands in for Firebase in a browser that has no settings for it. A page in a window of its own is
 * told the provider, and posts `{ credential }` to its opener.
 */
export class WebSignIn {
  constructor(private readonly fPageUrl: string) {}

  signInWithGoogle(): Result {
    return this.ask('google');
  }

  signInWithFacebook(): Result {
    return this.ask('facebook');
  }

  signInWithApple(): Result {
    return this.ask('apple');
  }

  /** Nothing stays signed in here. */
  async signOut(): Promise<void> {}

  private async ask(provider: string): Result {
    const url = new URL(this.fPageUrl);
    url.searchParams.set('provider', provider);
    const popup = window.open(url, 'sign-in', 'popup,width=420,height=620');
    if (!popup) throw new Error('The browser opens no window for the sign-in');

    return new Promise((resolve) => {
      const finish = (credential: AuthCredential | null) => {
        clearInterval(timer);
        window.removeEventListener('message', handleMessage);
        popup.close();
        resolve({ credential });
      };
      const handleMessage = ({ source, origin, data }: MessageEvent<{ credential?: AuthCredential } | null>) => {
        if (source === popup && origin === url.origin) finish(data?.credential ?? null);
      };
      const timer = setInterval(() => popup.closed && finish(null), CLOSE_CHECK_INTERVAL);
      window.addEventListener('message', handleMessage);
    });
  }
}
