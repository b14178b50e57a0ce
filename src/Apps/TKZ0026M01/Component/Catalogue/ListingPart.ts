/*
 * Gives components of a listing screen the services they share and a common way to report
 * interactions. Subclasses such as FiltersPanel read the listing through the context provider and
 * the selection through the filters service, and call `track` with just the action, since category
 * and label are added here.
 */
import { BaseComponent, inject } from '@/framework/components';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { UAInteractionEvent } from '@/services/analytics/events';
import type { GTMProductCommonHelper } from '@/services/analytics/listeners/tagManager/GTMProductCommonHelper';
import { Analytics } from '@/services/analytics/identifiers';
import type { FiltersService } from '@/services/catalogue/filters/FiltersService';
import { Catalogue } from '@/services/catalogue/identifiers';
import type { ProductListContextProvider } from '@/services/catalogue/listing/ProductListContextProvider';
import { Search } from '@/services/search/identifiers';
import type { SearchService } from '@/services/search/SearchService';

/** A part of a listing screen, which works on the services of that screen. */
export abstract class ListingPart extends BaseComponent {
  @inject(Analytics.GTMProductCommonHelper) readonly gGTMProductCommonHelper!: GTMProductCommonHelper;
  @inject(Catalogue.FiltersService) readonly gFiltersService!: FiltersService;
  @inject(Catalogue.ProductListContextProvider) readonly gProductListContextProvider!: ProductListContextProvider;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Search.SearchService) readonly gSearchService!: SearchService;

  /**
   * Read from the provider on each access, so a part needn't keep a listing of its own.
   */
  get listing() {
    return this.gProductListContextProvider.provider;
  }

  track(eventaction: string) {
    // Passes a function instead of a finished event, so the category and label are worked out only
    // when it is called.
    this.gEvents.publish(UAInteractionEvent, () => ({
      eventaction,
      eventcategory: this.gSearchService.listingEventCategory,
      eventlabel: this.gGTMProductCommonHelper.getActiveCategoryName(),
    }));
  }
}
