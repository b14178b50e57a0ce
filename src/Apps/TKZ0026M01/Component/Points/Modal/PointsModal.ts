import type { PosTemplateMap } from './PosTemplateMap.vue';
import { nextTick } from 'vue';
import { ApiError, ApiErrorType } from '@/api/ApiError';
import { BaseComponent, inject, Ref, Watch } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Latest } from '@/framework/utils/requests/Latest';
import { Device } from '@/services/device/identifiers';
import type { PhoneSettingsService } from '@/services/device/PhoneSettingsService';
import type { PointModalState } from '@/services/points/modals/PointModalState';
import { latLngOf } from '@/services/points/pointShapes';
import type { AnyPoint, Coordinates, PointsTab } from '@/services/points/contract/records';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';

/** What the modals around `PosTemplate` share: the frame's wiring, and one search at a time that tells how it ended. */
export abstract class PointsModal<P extends AnyPoint> extends BaseComponent {
  @Ref('map') readonly map!: PosTemplateMap | null;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Device.PhoneSettingsService) readonly gPhoneSettingsService!: PhoneSettingsService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  isSearching = false;
  /** The list shows no other place's points then. */
  isPlaceUnknown = false;

  /** Told to whoever doesn't see the list. The customer's own moves of the map change nothing of it. */
  found = '';

  private readonly fSearches = new Latest();

  abstract get modal(): PointModalState<P>;
  /** The points of the list. */
  abstract get listed(): readonly P[];

  get state() {
    return this.modal.state;
  }

  /** For `v-bind` on the frame. */
  get frame() {
    const { isVisible, activeTab, searchModel } = this.state;
    return {
      isVisible,
      activeTab,
      searchModel,
      isSearching: this.isSearching,
      found: this.found,
      setTabFn: (tab: PointsTab) => this.modal.setTab(tab),
      onSetSearchModel: (text: string) => this.modal.setSelectedSearchModel(text),
      onLoadPoints: () => this.search('Common.error.loadingPoints', (isLatest) => this.searchByText(isLatest)),
      onGeolocate: () => this.search('Common.error.noPointsNear', (isLatest) => this.searchByPosition(isLatest)),
      onClear: () => this.handleClear(),
      onClose: () => this.modal.hide(),
    };
  }

  $mounted() {
    if (this.state.isVisible) void this.showMap();
  }

  @Watch('state.isVisible') async showMap() {
    this.fSearches.cancel();
    this.isSearching = false;
    if (!this.state.isVisible) return;
    await nextTick();
    await this.search('Common.error.loadingPoints', (isLatest) => this.open(isLatest));
  }

  handleSelect(point: P | null) {
    this.modal.setSelectedPoint(point);
  }

  /** The customer's own choice from what is listed ends what a search would still do: it would take the point away. */
  handleChoice(point: P | null) {
    if (point && this.listed.length > 0) {
      this.fSearches.cancel();
      this.isSearching = false;
    }
    this.handleSelect(point);
  }

  handleClear() {
    this.modal.setSelectedPoint(null);
    this.map?.resetMap();
  }

  /** The customer's own move ends what a search would still do to the map. */
  handleMapViewChange(latitude: number, longitude: number, radius: number) {
    return this.search('Common.error.loadingPoints', () => this.listAround({ latitude, longitude }, radius), false);
  }

  protected abstract open(isLatest: () => boolean): Promise<unknown>;
  protected abstract searchByText(isLatest: () => boolean): Promise<unknown>;
  protected abstract searchByPosition(isLatest: () => boolean): Promise<unknown>;
  protected abstract listAround(place: Coordinates, radius: number): Promise<unknown>;

  /** Shows a place in place of a point. */
  protected focusOn(place: Coordinates, zoom: number) {
    this.modal.setSelectedPoint(null);
    this.map?.focusOnPointBasedOnCoord(latLngOf(place), zoom);
  }

  protected async search(failureKey: string, work: (isLatest: () => boolean) => Promise<unknown>, showsLoader = true) {
    const isLatest = this.fSearches.begin();
    this.isSearching = showsLoader;
    this.isPlaceUnknown = false;
    if (showsLoader) this.found = '';
    try {
      await work(isLatest);
      // An empty list beside a full map tells nothing to whoever has named no place yet.
      const isTold = this.listed.length > 0 || this.state.searchModel !== '';
      if (showsLoader && isLatest() && !this.isPlaceUnknown && isTold) {
        this.found = this.gTranslationService.translateChoice('Checkout.Delivery.Pos.Found', this.listed.length);
      }
    } catch (error) {
      // The services have logged why.
      if (!isLatest()) return;
      if (!(error instanceof ApiError)) this.tellFailure(failureKey);
      else if (error.type !== ApiErrorType.GEOLOCATION) this.tellFailure('Common.error.loadingPoints');
      else this.gSnackbarService.error(await this.gPhoneSettingsService.explainNoPosition());
    }
    if (isLatest()) this.isSearching = false;
  }

  protected tellUnknownPlace() {
    this.isPlaceUnknown = true;
    this.tellFailure('Common.error.unknownPlace');
  }

  protected tellFailure(key: string) {
    this.gSnackbarService.error({ message: this.gTranslationService.translate(key) });
  }
}
