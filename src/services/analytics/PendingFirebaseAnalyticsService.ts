/** Nothing is sent to Firebase yet, so it has given this installation no id, and a consent has nothing to switch on. */
export class PendingFirebaseAnalyticsService {
  async getAppInstanceId(): Promise<string> {
    return '';
  }

  setConsent(_flags: { type: string; status: string }[]): void {}

  setUserProperty(_name: string, _value: string): void {}

  setUserIdIfEmpty(): void {}

  enable(): void {}
}
