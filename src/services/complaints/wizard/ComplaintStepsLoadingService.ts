import { Deferred } from '@/framework/events/Deferred';
import { Reactive } from '@/framework/state/stateProperties';

/** What the parts of a step know of each other's work. */
export class ComplaintStepsLoadingService {
  @Reactive() private readonly fState = { isLoading: false, isLoadingNextStep: false };

  private fLoading: Deferred<void> | null = null;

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
    if (isLoading) this.fLoading ??= new Deferred();
    else {
      this.fLoading?.resolve();
      this.fLoading = null;
    }
  }

  /** By then all questions are there: whoever wants to go on waits for them. */
  untilLoaded(): Promise<void> {
    return this.fLoading?.promise ?? Promise.resolve();
  }

  setLoadingNextStep(isLoading: boolean): void {
    this.fState.isLoadingNextStep = isLoading;
  }
}
