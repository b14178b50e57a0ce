/*
 * Gives the components of the search screens one shared base: the search service with its state,
 * the phrase to search by, the reporting of interactions and the way to a product list. The state
 * belongs to the injected service and is not copied here, so parts using the same service read the
 * same input.
 */
import { BaseComponent, inject } from '@/framework/components';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import { UAInteractionEvent } from '@/services/analytics/events';
import type { ListingViewParams } from '@/services/catalogue/records';
import { ViewName } from '@/services/navigation/viewNames';
import { Search } from '@/services/search/identifiers';
import { getReplacedPhrase } from '@/services/search/phrases';
import type { SearchService } from '@/services/search/SearchService';

/** A part of the search screens. */
export abstract class SearchPart extends BaseComponent {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Search.SearchService) readonly gSearchService!: SearchService;

  get state() {
    return this.gSearchService.state;
  }

  /** Empty also for quotation marks alone, of which nothing is left to search by. */
  get phrase() {
    const phrase = this.state.searchInput.trim();
    // The replaced phrase only decides whether anything is left; what is returned is the trimmed
    // input. So "pralka" in quotation marks keeps them, and a pair of marks around a space gives
    // an empty text.
    return getReplacedPhrase(phrase).trim() && phrase;
  }

  protected track(eventaction: string) {
    this.gEvents.publish(UAInteractionEvent, { eventaction, eventlabel: 'Search Results', eventcategory: 'Search' });
  }

  protected openListing(params: ListingViewParams) {
    // Hands back what push returns, so that a caller can wait for it.
    return this.gViewStackController.getFor(this).push(ViewName.PRODUCT_LIST, params);
  }
}
