import { Reactive } from '@/framework/state/stateProperties';

/** The base of each service that opens one modal or drawer of the root layout. */
export class ModalVisibilityService {
  @Reactive() state: { isVisible: boolean } = { isVisible: false };

  get isVisible(): boolean {
    return this.state.isVisible;
  }

  show(): void {
    this.state.isVisible = true;
  }

  hide(): void {
    this.state.isVisible = false;
  }
}
