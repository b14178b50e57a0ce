import { Capacitor, registerPlugin } from '@capacitor/core';
import type {
  AuthCredential,
  SignInWithGoogleOptions,
  SignInWithOAuthOptions,
} from '@capacitor-firebase/authentication';
import type { AppService } from '@/framework/app/AppService';
import { AppTrackingTransparency } from '@/framework/device/trackingPlugins';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { CustomerLeftEvent } from '@/services/customer/events';
import { TrackingRefusedError } from './TrackingRefusedError';
import { WebSignIn } from './WebSignIn';

type SignInMethod = 'signInWithGoogle' | 'signInWithFacebook' | 'signInWithApple';
type Scopes = { scopes: string[] };

/** Under the plugin's own name for it. The plugin can't be a promise's value: it would be asked for `then`. */
interface SignIn {
  FirebaseAuthentication: { signOut(): Promise<void> } & {
    [M in SignInMethod]: (
      options: SignInWithOAuthOptions & SignInWithGoogleOptions,
    ) => Promise<{ credential: AuthCredential | null }>;
  };
}

/** Lets the customer sign in with an account of another service, whose token the platform accepts. */
export class FirebaseAuthProvider {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  private fSignIn: Promise<SignIn> | null = null;

  /**
   * Sets Firebase up in a browser; a phone's own project has done that. Whoever offers a sign-in calls it,
   * since a browser opens a window only right after the tap. Never fails: the sign-in tries again.
   */
  async initialize(): Promise<void> {
    if (Capacitor.isNativePlatform()) return;
    try {
      await this.load();
    } catch (error) {
      this.gLogger.warn('FirebaseAuthProvider', 'Failed to initialize', error);
    }
  }

  async signInWithGoogle(options: Scopes): Promise<string | null> {
    try {
      return (await this.signIn('signInWithGoogle', options))?.accessToken ?? null;
    } finally {
      // Android would take the same account next time without a question, even one that the shop has refused.
      if (Capacitor.getPlatform() === 'android') await this.handleSignOut();
    }
  }

  async signInWithFacebook(options: Scopes): Promise<string | null> {
    if (Capacitor.getPlatform() === 'ios') {
      // The phone asks its owner once; later it answers by itself.
      const { status } = await AppTrackingTransparency.requestPermission();
      if (status !== 'authorized') throw new TrackingRefusedError('Facebook needs the consent to tracking');
    }
    return (await this.signIn('signInWithFacebook', options))?.accessToken ?? null;
  }

  signInWithApple(options: Scopes): Promise<AuthCredential | null> {
    return this.signIn('signInWithApple', options);
  }

  @OnEvent(CustomerLeftEvent)
  async handleSignOut(): Promise<void> {
    // A browser keeps no sign-in from an earlier visit.
    if (!this.fSignIn && !Capacitor.isNativePlatform()) return;
    try {
      await (await this.load()).FirebaseAuthentication.signOut();
    } catch (error) {
      this.gLogger.warn('FirebaseAuthProvider', 'Failed to sign out user', error);
    }
  }

  private async signIn(method: SignInMethod, { scopes }: Scopes): Promise<AuthCredential | null> {
    const { FirebaseAuthentication } = await this.load();
    const { credential } = await FirebaseAuthentication[method]({
      mode: 'popup',
      scopes,
      skipNativeAuth: false,
      // With it Android hands over no access token once the customer has agreed before.
      useCredentialManager: false,
    });
    return credential;
  }

  private load(): Promise<SignIn> {
    return (this.fSignIn ??= this.create().catch((error: unknown) => {
      this.fSignIn = null;
      throw error;
    }));
  }

  private async create(): Promise<SignIn> {
    // A phone needs none of the plugin's scripts, which are those for browsers.
    if (Capacitor.isNativePlatform()) return { FirebaseAuthentication: registerPlugin('FirebaseAuthentication') };
    const { analytics, links } = this.gAppService.getConfig();
    if (!analytics.firebase.apiKey) return { FirebaseAuthentication: new WebSignIn(links.webSignInUrl) };

    const [{ initializeApp }, plugin] = await Promise.all([
      import('firebase/app'),
      import('@capacitor-firebase/authentication'),
    ]);
    initializeApp(analytics.firebase);
    // The platform's tokens keep the customer logged in, so Firebase needn't store who they are.
    await plugin.FirebaseAuthentication.setPersistence({ persistence: plugin.Persistence.InMemory });
    return plugin;
  }
}
