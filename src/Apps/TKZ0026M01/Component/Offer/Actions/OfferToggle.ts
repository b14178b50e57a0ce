import { BaseComponent, inject, Prop } from '@/framework/components';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { UAInteractionEvent } from '@/services/analytics/events';
import { Analytics } from '@/services/analytics/identifiers';
import type { UAEventsGlobalHelper } from '@/services/analytics/listeners/tagManager/UAEventsGlobalHelper';
import { Navigation } from '@/services/navigation/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import type { VirtualPageViewService } from '@/services/navigation/VirtualPageViewService';
import type { Offer } from '@/services/product/records';
import { Search } from '@/services/search/identifiers';
import type { SearchService } from '@/services/search/SearchService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';

/** A button that puts an offer on one of the customer's lists, or takes it off. */
export abstract class OfferToggle extends BaseComponent {
  @Prop({ type: Object, required: true }) readonly offer!: Offer;
  @Prop({ type: Boolean }) readonly isOnlyIcon!: boolean;
  @Prop({ type: Boolean }) readonly isListing!: boolean;
  @Prop({ type: Boolean }) readonly isCircle!: boolean;
  @Prop({ type: String, default: 'tertiary' }) readonly variant!: string;

  @inject(Analytics.UAEventsGlobalHelper) readonly gUAEventsGlobalHelper!: UAEventsGlobalHelper;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Navigation.VirtualPageViewService) readonly gVirtualPageViewService!: VirtualPageViewService;
  @inject(Search.SearchService) readonly gSearchService!: SearchService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  isLoading = false;

  /** `list` is what analytics calls the list. */
  protected track(list: string, isAdded: boolean) {
    const isOnListing = this.gVirtualPageViewService.state.currentView === ViewName.PRODUCT_LIST;
    const added = isOnListing ? 'dodano' : 'dodaj';
    const place = this.isOnlyIcon && !this.isListing ? ' | sticky' : '';
    const { listingEventCategory, state } = this.gSearchService;
    this.gEvents.publish(UAInteractionEvent, () => ({
      eventaction: `${list} | ${isAdded ? added : 'usuń'}${place}`,
      eventcategory: isOnListing || state.isResultsPage ? listingEventCategory : 'KartaProduktu',
      eventlabel: this.gUAEventsGlobalHelper.getEventLabel(this.offer),
    }));
  }
}
