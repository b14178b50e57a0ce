import { Reactive } from '@/framework/state/stateProperties';

/** A guest has no loyalty card. */
export class PendingAccountPlusService {
  readonly isActive = false;
  readonly wasActivated = false;
  @Reactive() isLPLoaded = false;

  async loadAccountPlusLP(): Promise<void> {
    this.isLPLoaded = true;
  }
}
