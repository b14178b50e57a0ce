/*
 * Runs the modal that lists an offer's stores, from opening it to telling that nothing was found.
 * A search takes the offer and a place or the typed address, reads its limits from the control
 * panel and lets POSAvailabilityService load the stores, which stay in that service's state. A
 * change of product or address cancels the search and clears those stores, so the list belongs to
 * what the modal shows. An event can open it too, with a postal code if there is one.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Latest } from '@/framework/utils/requests/Latest';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { Offer, OfferEmblem } from '@/services/product/records';
import type { PageChoicesService } from '@/services/productPage/PageChoicesService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { OpenAvailabilityModalEvent } from '../events';
import { Points } from '../identifiers';
import type { SearchPlace } from '../contract/records';
import type { OnlyInShopEmblemService } from './OnlyInShopEmblemService';
import type { POSAvailabilityService } from './POSAvailabilityService';

/** The places from which a product's stores are asked for. */
export const PosAvailabilitySource = {
  PRODUCT_LISTING: 'PRODUCT_LISTING',
  PRODUCT_COMPARISON: 'PRODUCT_COMPARISON',
  PRODUCT_SHOW: 'PRODUCT_SHOW',
} as const;

/**
 * Asked for as the page size, so that the stores come in one answer.
 */
const ONE_PAGE = 9999;

/** The one modal that tells in which stores an offer can be had. Open it with `setOffer`, then `setOpen(true)`. */
export class PosAvailabilityDrawerService {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;
  @inject(Points.OnlyInShopEmblemService) readonly gOnlyInShopEmblemService!: OnlyInShopEmblemService;
  @inject(Points.POSAvailabilityService) readonly gPOSAvailabilityService!: POSAvailabilityService;

  @OfCustomer() @Serializable('PosAvailabilityDrawerService.state') readonly state = {
    modalListOpen: false,
    /** Opened for a pickup within the hour. */
    isOzg: false,
    currentOffer: null as Offer | null,
    address: '',
    isLoading: false,
    /** A search has ended. */
    isSubmitted: false,
    /** Only stores that have the product are listed. */
    filterVisiblePos: false,
  };

  private readonly fSearches = new Latest();
  /**
   * Undefined after a search by the typed address, so a retry then uses the address as it stands
   * at that moment.
   */
  @OfCustomer() private fLastPlace?: SearchPlace;
  private fPageChoices: PageChoicesService | null = null;

  get hasPoints(): boolean {
    return this.gPOSAvailabilityService.state.points.length > 0;
  }

  get onlyInShopEmblem(): OfferEmblem | null {
    return this.state.currentOffer && this.gOnlyInShopEmblemService.getEmblem(this.state.currentOffer);
  }

  get productAvailableToSend(): boolean {
    // An offer without an emblem, or no offer at all, counts as one that can be sent.
    return !this.gOnlyInShopEmblemService.isOzg(this.onlyInShopEmblem);
  }

  /** Of the product page that has opened it. */
  get pageChoices(): PageChoicesService | null {
    return this.fPageChoices;
  }

  setOpen(isOpen: boolean, isOzg = false): void {
    // The second flag falls back to false when it isn't given, so closing also ends the mode for a
    // pickup within the hour.
    Object.assign(this.state, { modalListOpen: isOpen, isOzg });
  }

  /** The stores that were found for another offer go. */
  setOffer(offer: Offer | null, pageChoices: PageChoicesService | null = null): void {
    this.fPageChoices = pageChoices;
    // Compares the products and not the objects, so a fresh copy of the same offer keeps its
    // stores. Going from an offer to null counts as a change.
    if (offer?.product_id !== this.state.currentOffer?.product_id) this.forgetSearch();
    this.state.currentOffer = offer;
  }

  /** The stores that were found for another place go. */
  setAddress(address: string): void {
    if (address !== this.state.address) this.forgetSearch();
    this.state.address = address;
  }

  setLoading(isLoading: boolean): void {
    this.state.isLoading = isLoading;
  }

  setSubmitted(isSubmitted: boolean): void {
    this.state.isSubmitted = isSubmitted;
  }

  setFilterVisiblePos(isOn: boolean): void {
    this.state.filterVisiblePos = isOn;
  }

  @OnEvent(OpenAvailabilityModalEvent)
  onOpenAvailabilityModalEvent({ offer, postalCode }: OpenAvailabilityModalEvent): void {
    // Without a postal code the address typed earlier stays and serves the next search.
    if (postalCode) this.setAddress(postalCode);
    this.setOffer(offer);
    this.setOpen(true);
  }

  /** Searches around the place, or else the typed address. Never fails. */
  async loadPoints(place?: SearchPlace): Promise<void> {
    // Makes earlier searches outdated, so that the checks after each wait end them.
    const isLatest = this.fSearches.begin();
    const { currentOffer: offer } = this.state;
    this.fLastPlace = place;
    this.setLoading(true);
    // Without an offer nothing is asked for, yet the search still ends as submitted.
    if (offer) {
      const limits = await this.loadLimits();
      // An outdated search leaves without touching the flags: they belong to the newer search, or
      // forgetSearch has already lowered them.
      if (!isLatest()) return;
      // Sorting is off, so the stores keep the order in which the platform sent them.
      await this.gPOSAvailabilityService.loadPoints(offer.product_id, place ?? this.state.address, limits, false);
      if (!isLatest()) return;
      this.tellOutcome(place);
    }
    Object.assign(this.state, { isLoading: false, isSubmitted: true });
  }

  /** The last search, once more. */
  retry(): Promise<void> {
    return this.loadPoints(this.fLastPlace);
  }

  clearPoints(): void {
    this.gPOSAvailabilityService.reset();
  }

  /** Closes. The typed place stays for the next product. */
  reset(): void {
    // Setting the offer to null forgets the search and its stores, but not the address.
    this.setOpen(false);
    this.setOffer(null);
  }

  private async loadLimits() {
    const [limit, inStore, toSend] = await Promise.all([
      this.gControlPanelService.getValue(ControlPanelKeys.POS_STORES_LIMIT),
      this.gControlPanelService.getValue(ControlPanelKeys.POS_STORES_AVAILABLE_MIN_LIMIT),
      this.gControlPanelService.getValue(ControlPanelKeys.POS_STORES_SZS_AVAILABLE_MIN_LIMIT),
    ]);
    // An empty store limit is left out, as Number would make 0 of it. The limit for sending goes
    // along only if the product can be sent, and a typed quantity of '3' asks for at least 3
    // pieces, while an unreadable one asks for none.
    return {
      limit: limit ? Number(limit) : undefined,
      posAvailableMinLimit: Number(inStore),
      posSZSAvailableMinLimit: this.productAvailableToSend ? Number(toSend) : undefined,
      minStock: this.gPOSAvailabilityService.quantity ?? undefined,
      paginationLimit: ONE_PAGE,
      isOzg: this.state.isOzg,
    };
  }

  private tellOutcome(place?: SearchPlace): void {
    const { points, isError } = this.gPOSAvailabilityService.state;
    // Sorts a copy, because the list is frozen and sorting it in place would throw. A store
    // without a distance counts as 0 and so comes first.
    const [nearest] = [...points].sort((a, b) => (a.distance ?? 0) - (b.distance ?? 0));
    // Written straight into the state: setAddress would see a new address and clear the stores
    // that were just found. A search by the typed text leaves that text alone.
    if (nearest && place) this.state.address = `${nearest.postcode} ${nearest.city}`;
    // A failed load is empty too, but it must not be told as a search without results.
    if (nearest || isError) return;
    this.gSnackbarService.info({ message: this.gTranslationService.translate('Common.UIInputCity.error.noResult') });
  }

  private forgetSearch(): void {
    this.fSearches.cancel();
    this.fLastPlace = undefined;
    // The cancelled search returns early and won't lower the loading flag itself, so it is done
    // here.
    Object.assign(this.state, { isLoading: false, isSubmitted: false });
    this.clearPoints();
  }
}
