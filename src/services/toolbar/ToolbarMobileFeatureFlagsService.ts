import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';

declare global {
  interface Window {
    /** The flags that a host page lets developers change. */
    __EDITABLE_FLAGS__?: Record<string, unknown>;
  }
}

const FEATURE_FLAGS_MOBILE = 'FEATURE_FLAGS_MOBILE';
const ENDPOINT = '/korvo-api/toolbar/feature-flags';

/** The flags of the host page, which its server switches. */
export class ToolbarMobileFeatureFlagsService {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;

  @Reactive() private fCurrentFeatureFlags: Record<string, unknown> = {};

  get currentFeatureFlags(): Readonly<Record<string, unknown>> {
    return this.fCurrentFeatureFlags;
  }

  get storageFeatureFlags(): Record<string, unknown> | null {
    return this.gUserStorage.get(FEATURE_FLAGS_MOBILE);
  }

  get hasEditableFlags(): boolean {
    return Boolean(window.__EDITABLE_FLAGS__);
  }

  prepareFeatureFlags(): void {
    const flags = { ...window.__EDITABLE_FLAGS__ };
    this.gUserStorage.set(FEATURE_FLAGS_MOBILE, flags);
    this.fCurrentFeatureFlags = flags;
  }

  /** Never fails: the page shows the flag's new value once it is loaded anew. */
  async setFeatureFlag(flag: string, value: unknown): Promise<void> {
    try {
      await fetch(ENDPOINT, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({ flag, value }),
      });
    } catch (error) {
      console.error(`Cannot update feature flag ${flag}`, error);
    }
  }
}
