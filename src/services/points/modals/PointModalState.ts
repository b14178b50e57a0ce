import { markRaw } from 'vue';
import { Reactive } from '@/framework/state/stateProperties';
import { ModalVisibilityService } from '@/services/ui/ModalVisibilityService';
import type { AnyPoint, PointsTab } from '../contract/records';

const closed = <P>() => ({
  isVisible: false,
  searchModel: '',
  activeTab: 'MAP' as PointsTab,
  /** Highlighted in the modal; no cart has it yet. */
  selectedPoint: null as P | null,
  detailsVisible: false,
  /** Tells that lockers can't write to the customer's phone number. */
  isPrefixDrawerVisible: false,
});

/** What every modal with a search field, a map, a list and a point's details holds. */
export abstract class PointModalState<P extends AnyPoint> extends ModalVisibilityService {
  @Reactive() override state = closed<P>();

  override hide(): void {
    Object.assign(this.state, closed<P>());
  }

  setSelectedSearchModel(text: string): void {
    this.state.searchModel = text;
  }

  setSelectedPoint(point: P | null): void {
    this.state.selectedPoint = point && markRaw({ ...point });
    this.setTab(this.state.activeTab);
  }

  /** The map shows the highlighted point's details in a drawer; the list has them in its row. */
  setTab(tab: PointsTab): void {
    this.state.activeTab = tab;
    this.state.detailsVisible = tab === 'MAP' && this.state.selectedPoint !== null;
  }

  openDetailsDrawer(): void {
    this.state.detailsVisible = true;
  }

  closeDetailsDrawer(): void {
    this.state.detailsVisible = false;
  }
}
