/*
 * Keeps one reactive flag per drawer name, which setVisibility writes and isVisible reads. A name
 * that was never set counts as closed.
 */
import { Reactive } from '@/framework/state/stateProperties';
import type { ComplaintDrawerName } from '../constants';

/** Which drawers and modals about complaints are open. */
export class ComplaintDrawersService {
  @Reactive() private readonly fState: Partial<Record<ComplaintDrawerName, boolean>> = {};

  isVisible(name: ComplaintDrawerName): boolean {
    return this.fState[name] ?? false;
  }

  setVisibility(name: ComplaintDrawerName, isVisible: boolean): void {
    this.fState[name] = isVisible;
  }
}
