import { Reactive } from '@/framework/state/stateProperties';

/** Whether the step in front says that something couldn't be loaded or saved. */
export class ComplaintCanNotFetchOrSaveToBackendAlertService {
  @Reactive() private readonly fState = { isVisible: false };

  get isAlertVisible(): boolean {
    return this.fState.isVisible;
  }

  showAlert(): void {
    this.fState.isVisible = true;
  }

  hideAlert(): void {
    this.fState.isVisible = false;
  }
}
