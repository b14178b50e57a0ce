/*
 * Applies the working selection of filters to the listing and reports how that went. Submitting
 * goes through `submitFilter`, whether the drawer stays open or `submitFilterAndClose` closes it
 * first; clearing takes the second way. The listing keeps its outcome in `state.status`, which is
 * read here after the request instead of catching an error.
 */
import { Emits, inject, Prop } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Analytics } from '@/services/analytics/identifiers';
import type { UserTimingService } from '@/services/analytics/timing/UserTimingService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { ListingPart } from '../ListingPart';

const MEASURE = 'APP_APPLY_FILTERS_ON_LISTING_VIEW';

/** What the two drawers of filters do alike. Ticks change the working selection only; these apply it. */
@Emits(['close'])
export abstract class FiltersPanel extends ListingPart {
  @Prop({ type: Boolean }) readonly isOpen!: boolean;

  @inject(Analytics.UserTimingService) readonly gUserTimingService!: UserTimingService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  get isLoading() {
    return this.listing.state.status === 'loading' || this.gFiltersService.state.isLoading;
  }

  /** With the drawer open, which hides the listing's own word of a failure. */
  async submitFilter(address?: string) {
    if (this.gFiltersService.hasPriceBound) this.track('Filtr: CENA');
    await this.listing.applyFilters(address);
    // `isOpen` is read after the wait, so a drawer closed in the meantime shows no snackbar.
    if (this.isOpen && this.listing.state.status === 'failed') {
      this.gSnackbarService.error({ message: this.gTranslationService.translate('Product.filters.error') });
    }
  }

  async submitFilterAndClose(address?: string) {
    const { hasPriceBound, state } = this.gFiltersService;
    // Measured only if there is a price bound or an active filter; after clearing there may be
    // neither.
    if (hasPriceBound || state.filtersActive.length) this.gUserTimingService.startMeasure(MEASURE);
    // Closes before the request, so the customer sees the listing while it loads.
    this.$emit('close');
    await this.submitFilter(address);
    this.gUserTimingService.stopMeasure(MEASURE);
  }

  handleClear() {
    // Has to come before submitting, or the old selection would be applied again.
    this.gFiltersService.clearFilters();
    void this.submitFilterAndClose();
  }
}
