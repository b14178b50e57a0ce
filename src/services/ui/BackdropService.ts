import { Reactive } from '@/framework/state/stateProperties';

/** The one full-screen backdrop, shown while the phone's own prompt stands before the application. */
export class BackdropService {
  @Reactive() state = { isVisible: false };

  setIsVisible(isVisible: boolean): void {
    this.state.isVisible = isVisible;
  }
}
