import { Reactive } from '@/framework/state/stateProperties';

/** What the parts of a step know of each other's work. */
export class ComplaintStepsLoadingService {
  @Reactive() private readonly fState = { isLoading: false, isLoadingNextStep: false };

  /** An answer is being saved, after which other questions may be asked. */
  get isLoading(): boolean {
    return this.fState.isLoading;
  }

  /** The step is being saved as a whole, and the next one opens. */
  get isLoadingNextStep(): boolean {
    return this.fState.isLoadingNextStep;
  }

  set(isLoading: boolean): void {
    this.fState.isLoading = isLoading;
  }

  setLoadingNextStep(isLoading: boolean): void {
    this.fState.isLoadingNextStep = isLoading;
  }
}
