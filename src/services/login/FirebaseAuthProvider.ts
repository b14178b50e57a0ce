import { registerPlugin } from '@capacitor/core';
import type { AuthCredential, FirebaseAuthenticationPlugin } from '@capacitor-firebase/authentication';
import type { AppService } from '@/framework/app/AppService';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { CustomerLeftEvent } from '@/services/customer/events';
import { WebSignIn } from './WebSignIn';

type SignInMethod = 'signInWithGoogle' | 'signInWithFacebook' | 'signInWithApple';
type Scopes = { scopes: string[] };

const webSignIn = new WebSignIn();
const FirebaseAuthentication = registerPlugin<FirebaseAuthenticationPlugin>('FirebaseAuthentication', {
  web: webSignIn,
});

/** Lets the customer sign in with an account of another service, whose token the platform accepts. */
export class FirebaseAuthProvider {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  async signInWithGoogle(options: Scopes): Promise<string | null> {
    return (await this.signIn('signInWithGoogle', options))?.accessToken ?? null;
  }

  async signInWithFacebook(options: Scopes): Promise<string | null> {
    return (await this.signIn('signInWithFacebook', options))?.accessToken ?? null;
  }

  signInWithApple(options: Scopes): Promise<AuthCredential | null> {
    return this.signIn('signInWithApple', options);
  }

  @OnEvent(CustomerLeftEvent)
  async handleSignOut(): Promise<void> {
    try {
      await FirebaseAuthentication.signOut();
    } catch (error) {
      this.gLogger.warn('FirebaseAuthProvider', 'Failed to sign out user', error);
    }
  }

  private async signIn(method: SignInMethod, { scopes }: Scopes): Promise<AuthCredential | null> {
    webSignIn.pageUrl = this.gAppService.getConfig().links.webSignInUrl;
    const { credential } = await FirebaseAuthentication[method]({ mode: 'popup', scopes, skipNativeAuth: false });
    return credential;
  }
}
