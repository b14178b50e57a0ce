import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { StateRestoredEvent, type StateRestoreService } from '@/framework/state/StateRestoreService';
import type { State } from '@/framework/state/StateUtils';

export interface StateEntry {
  /** The key under which the service gives its state, such as "Cart:CartService.state". */
  name: string;
  data: unknown;
  /** Characters of its JSON. */
  size?: number;
}

/** The states of all services, for the toolbar's panel. */
export class ToolbarStateService {
  @inject(Korvo.StateRestoreService) readonly gStateRestoreService!: StateRestoreService;

  @Reactive() private readonly fState = {
    /** As the host page has brought them along. */
    initialState: [] as StateEntry[],
    currentState: [] as StateEntry[],
    isInitialStateLoaded: false,
    isCurrentStateLoaded: false,
  };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  @OnEvent(StateRestoredEvent)
  loadInitialState({ state }: StateRestoredEvent): void {
    if (this.fState.isInitialStateLoaded) return;
    const entries = this.entriesOf(state).map((entry) => ({ ...entry, size: JSON.stringify(entry.data).length }));
    this.fState.initialState.push(...entries);
    this.fState.isInitialStateLoaded = true;
  }

  /** What was restored; once. */
  loadCurrentState(): void {
    if (this.fState.isCurrentStateLoaded) return;
    this.setStateCurrentState(this.gStateRestoreService.getRestoredState());
    this.fState.isCurrentStateLoaded = true;
  }

  /** As the states are now. */
  loadState(): void {
    this.fState.currentState = [];
    this.setStateCurrentState(this.gStateRestoreService.getState());
    this.fState.isCurrentStateLoaded = true;
  }

  setStateCurrentState(states: State): void {
    this.fState.currentState.push(...this.entriesOf(states));
  }

  /** The toolbar's own states are no news. */
  isValidKey(key: string): boolean {
    return !key.startsWith('Toolbar:');
  }

  private entriesOf(states: State): StateEntry[] {
    return Object.entries(states)
      .filter(([name]) => this.isValidKey(name))
      .map(([name, data]) => ({ name, data }));
  }
}
