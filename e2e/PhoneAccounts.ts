import { refusal } from './refusal';

interface SignIn {
  scopes?: string[];
  useCredentialManager?: boolean;
  useLimitedLogin?: boolean;
}

const CANCELLED = {
  google: { android: '12501: ', ios: 'The user canceled the sign-in flow.' },
  facebook: { android: 'Sign in canceled.', ios: 'Sign in canceled.' },
  apple: {
    android: 'The web operation was canceled by the user.',
    ios: 'The operation couldn’t be completed. (com.apple.AuthenticationServices.AuthorizationError error 1001.)',
  },
};

/** The accounts that the phone's owner has with others, and signs in with. */
export class PhoneAccounts {
  /** Who signs in. The sandbox takes an e-mail address for a provider's token. Nobody: the customer cancels. */
  owner: string | null = null;

  private fHasAgreed = false;
  /** Android asks nobody which Google account it is while it knows the last one, over a restart too. */
  private fGoogleAccount: string | null = null;

  constructor(
    private readonly fPlatform: 'android' | 'ios',
    private readonly fIsTrackingAllowed: () => boolean,
  ) {}

  readonly calls = {
    signInWithGoogle: ({ useCredentialManager = true }: SignIn) => {
      const account = this.fGoogleAccount ?? this.owner;
      if (!account) return this.cancel('google');
      if (this.fPlatform === 'android') this.fGoogleAccount = account;
      // Android's newer way tells the token only as the customer agrees, which is once.
      const isWithoutToken = this.fPlatform === 'android' && useCredentialManager && this.fHasAgreed;
      this.fHasAgreed = true;
      return answer('google.com', { idToken: 'id', ...(!isWithoutToken && { accessToken: account }) });
    },
    signInWithFacebook: ({ useLimitedLogin }: SignIn) => {
      if (!this.owner) return this.cancel('facebook');
      if (this.fPlatform === 'android') return answer('facebook.com', { accessToken: this.owner });
      if (useLimitedLogin) return answer('facebook.com', { idToken: 'id', nonce: 'nonce' });
      // Facebook's library limits the login by itself then, and the plugin takes it for a cancelled one.
      return this.fIsTrackingAllowed() ? answer('facebook.com', { accessToken: this.owner }) : this.cancel('facebook');
    },
    signInWithApple: () =>
      this.owner
        ? answer('apple.com', { idToken: 'id', nonce: 'nonce', authorizationCode: this.owner })
        : this.cancel('apple'),
    signOut: () => (this.fGoogleAccount = null),
  };

  /** No code comes with it. */
  private cancel(provider: keyof typeof CANCELLED) {
    return refusal(undefined, CANCELLED[provider][this.fPlatform]);
  }
}

const answer = (providerId: string, credential: object) => ({
  user: { displayName: 'Anna', email: null },
  credential: { providerId, ...credential },
  additionalUserInfo: null,
});
