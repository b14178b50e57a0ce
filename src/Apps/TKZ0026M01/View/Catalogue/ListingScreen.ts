import { Prop } from '@/framework/components';
import { inject } from '@/framework/ioc';
import { CustomPageViewEvent } from '@/services/analytics/events';
import type { GTMHelper } from '@/services/analytics/listeners/tagManager/GTMHelper';
import { Analytics } from '@/services/analytics/identifiers';
import type { TrackedView } from '@/services/analytics/records';
import type { ActiveFilter, ListingCategory } from '@/services/catalogue/records';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import type { VirtualPageViewContext } from '@/services/navigation/VirtualPageViewContext';
import { ListingPart } from '../../Component/Catalogue/ListingPart';

/** What the two listing screens do alike. Analytics reads its getters while it is in front. */
export abstract class ListingScreen extends ListingPart implements TrackedView {
  @Prop({ type: Object, default: null }) readonly category!: ListingCategory | null;
  @Prop({ type: Number }) readonly producerId!: number | undefined;
  @Prop({ type: String, default: null }) readonly searchQuery!: string | null;
  @Prop({ type: Array, default: null }) readonly activeFilters!: ActiveFilter[] | null;
  @Prop({ type: Boolean, default: true }) readonly shouldShowVariants!: boolean;

  @inject(Analytics.GTMHelper) readonly gGTMHelper!: GTMHelper;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;

  get loadedOffers() {
    return this.listing.state.offers;
  }

  get attributionToken() {
    return 'attributionToken' in this.listing ? (this.listing.attributionToken as string | null) : null;
  }

  get selectedProducers() {
    return this.gFiltersService.getSelectedFilterByCode('producent').map(({ name }) => name);
  }

  $beforeDestroy() {
    this.listing.close();
  }

  /** What stands around the offers comes anew with them. */
  refresh() {
    void this.listing.loadBanners(this.category?.id ?? null, this.searchQuery);
  }

  protected async start() {
    const { category, searchQuery, producerId, activeFilters } = this;
    this.announceSearch();
    await Promise.all([
      this.listing.init({ category: category ?? undefined, searchQuery, producerId, activeFilters }),
      this.gControlPanelService.getValue(ControlPanelKeys.UPCOMING_PRICE_INFO),
    ]);
  }

  protected announce(context: VirtualPageViewContext, name: string) {
    this.announceSearch();
    if (this.category) context.setAdditionalData({ category: this.category });
    this.gEvents.publish(CustomPageViewEvent, { pagePath: '', name });
  }

  private announceSearch() {
    this.gSearchService.setResultsPage(Boolean(this.searchQuery));
    this.gGTMHelper.setSearchResult(Boolean(this.searchQuery));
  }
}
