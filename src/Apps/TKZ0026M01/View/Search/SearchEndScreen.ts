import { Prop } from '@/framework/components';
import { EHandlerResult, EPriority } from '@/framework/navigation/BackButtonService';
import { OnBackButton } from '@/framework/navigation/OnBackButton';
import { SearchPart } from '../../Component/Search/SearchPart';

/** A screen on which a search has ended without offers. Its way back passes the listing below it by. */
export abstract class SearchEndScreen extends SearchPart {
  @Prop({ type: String, default: '' }) readonly searchValue!: string;
  @Prop({ type: String, default: '' }) readonly viewStackName!: string;

  handleBack() {
    this.gSearchService.clear();
    void this.gSearchService.redirectToSearchView(this.gViewStackController.get(this.viewStackName));
  }

  @OnBackButton(EPriority.ViewCustom)
  onBackButton() {
    this.handleBack();
    return EHandlerResult.STOP_PROPAGATION;
  }
}
