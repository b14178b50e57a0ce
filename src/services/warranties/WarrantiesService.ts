import { SSRAfterRenderEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import type { CartService } from '@/services/cart/CartService';
import { WarrantyDrawerOpenEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { CartElement, CartServiceRow, SetItem } from '@/services/cart/contract/records';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { EditorAddToCartEvent } from '@/services/content/events';
import { CustomerLeftEvent } from '@/services/customer/events';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { servicesOfSetItems, warrantiesOfItem, warrantiesOfLine } from './cartWarranties';
import {
  type LineWarranty,
  type ProductOfferWarrantiesV2,
  WarrantyClientType,
  type WarrantyGroupV2,
  type WarrantyOfferEntry,
  type WarrantyOptionV2,
  WarrantyPaymentType,
} from './contract/records';
import { baseStateV2, WarrantiesV2Base } from './WarrantiesV2Base';
import { alignOption, chooseOption, emptyChoice, groupOf, termsOf } from './warrantyChoice';

type OfferId = number | null | undefined;

/**
 * The warranties of the offer that the customer looks at, and their choice: one entry for a product,
 * one for each item of a set. A choice is only held here; the pre-cart or the cart line sends it.
 * An operation for an offer without an entry does nothing.
 *
 * Each product page has an instance of its own, which keeps the choice as long as the page; the
 * application's is that of the pre-cart and of the cart's lines.
 */
export class WarrantiesService extends WarrantiesV2Base {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;
  @injectOptional(Cart.CartService) readonly gCartService!: CartService | null;

  @Serializable('TKZ0026A00:WarrantiesService.state') protected override fState = {
    ...baseStateV2(),
    /** Null after a load that failed or had no product. */
    warrantiesData: [{ ...emptyChoice(), productOffer: null }] as WarrantyOfferEntry[] | null,
    /** The product that the entries' groups are of. */
    loadedProductId: null as number | null,
    isGroupedWarrantiesEnabled: false,
  };

  /** A view of the page waits for the answer that the page has asked for. */
  private readonly fRequests = new SharedRequests<ProductOfferWarrantiesV2[]>();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get warrantiesData(): WarrantyOfferEntry[] | null {
    return this.fState.warrantiesData;
  }

  get isSet(): boolean {
    return this.entries.length > 1;
  }

  get groupedWarrantiesEnabled(): boolean {
    return this.fState.isGroupedWarrantiesEnabled;
  }

  /** For `currentOffer`. What was chosen for an offer stays chosen, also when they can't be loaded anew. */
  loadWarrantiesData(offerId?: OfferId): Promise<void> {
    const productId = this.fState.currentOffer?.product_id ?? null;
    return this.load(
      ['WarrantiesService.loadWarrantiesData', 'Cannot load grouped warranties for product'],
      (id) => this.fRequests.run(id, () => this.gWarrantiesV2Repository.getProductWarrantiesGroups(id, 'v3')),
      (answer) => {
        // What can't be loaded anew stays, and the choice with it.
        if (!answer && productId !== null && productId === this.fState.loadedProductId) return;
        this.fState.warrantiesData = answer?.map((element) => this.entryFor(element)) ?? null;
        this.fState.loadedProductId = answer ? productId : null;
        if (this.fState.cartSelectedWarranty) this.setCartWarranty(offerId);
        this.setDefaultPaymentMethod(offerId);
      },
    );
  }

  /** Goes on with what a product's page has loaded, and with what is chosen there. */
  takeOver({ state: { currentOffer, loadedProductId, clientType }, warrantiesData }: WarrantiesService): void {
    this.fLoads.cancel();
    const entries = warrantiesData?.map((entry) => ({ ...entry })) ?? null;
    Object.assign(this.fState, {
      currentOffer,
      loadedProductId,
      clientType,
      warrantiesData: entries,
      isLoading: false,
    });
  }

  /** What it holds may be another product's. */
  holdsWarrantiesOf(offer: Pick<Offer, 'product_id'> | null | undefined): boolean {
    return this.fState.loadedProductId === offer?.product_id;
  }

  @OnEvent(SSRAfterRenderEvent)
  async loadGroupedWarrantiesSetting(): Promise<void> {
    const key = ControlPanelKeys.ENABLE_GROUPED_WARRANTIES;
    this.fState.isGroupedWarrantiesEnabled = (await this.gControlPanelService.getValue(key)) === '1';
  }

  @OnEvent(EditorAddToCartEvent)
  async loadGroupedWarrantiesSettingForLP(): Promise<void> {
    if (this.gRouter.currentRoute.name === 'Product:CustomList') await this.loadGroupedWarrantiesSetting();
  }

  findWarranty(offerId: OfferId): WarrantyOfferEntry | null {
    return (offerId && this.entries.find(({ productOffer }) => productOffer?.id === offerId)) || null;
  }

  getFilteredWarranties(): WarrantyOfferEntry[] {
    return this.entries.filter(({ warrantiesStructure }) => warrantiesStructure?.length);
  }

  getIdsProductsWithWarranty(): number[] {
    return this.getFilteredWarranties().flatMap(({ productOffer }) => productOffer?.id ?? []);
  }

  /** The groups with their options for the kind of customer and the entry's payment type. */
  structure(offerId: OfferId): WarrantyGroupV2[] {
    return this.groupsOf(this.findWarranty(offerId), this.selectedPaymentType(offerId));
  }

  /** The warranties of an offer, with both payment types. */
  allAvailablePayments(offerId: OfferId): WarrantyGroupV2[] {
    return this.groupsOf(this.findWarranty(offerId));
  }

  /** Of the product, or the item of a set, that the warranty protects; for analytics. */
  productCodeOf({ relation }: WarrantyOptionV2): string {
    const { currentOffer } = this.fState;
    if (!currentOffer || !this.warrantiesData) return '';
    if (!currentOffer.is_product_set) return getOfferItemId(currentOffer);
    return this.getCurrentProductOffer(relation)?.code ?? '';
  }

  parameters(offerId: OfferId) {
    return this.findWarranty(offerId)?.warrantiesParams ?? null;
  }

  getCurrentProductOffer(offerId: OfferId) {
    return this.findWarranty(offerId)?.productOffer ?? null;
  }

  selectedPaymentType(offerId: OfferId): WarrantyPaymentType {
    return this.findWarranty(offerId)?.selectedPaymentType ?? WarrantyPaymentType.INSTALLMENT;
  }

  isInstallmentType(offerId: OfferId): boolean {
    return this.findWarranty(offerId)?.selectedPaymentType === WarrantyPaymentType.INSTALLMENT;
  }

  installmentWarrantiesLength(offerId: OfferId): number | null {
    return this.findWarranty(offerId)?.installmentWarrantiesLength ?? null;
  }

  oneTimeWarrantiesLength(offerId: OfferId): number | null {
    return this.findWarranty(offerId)?.oneTimeWarrantiesLength ?? null;
  }

  selectedWarranty(offerId: OfferId): WarrantyOptionV2 | null {
    return this.findWarranty(offerId)?.selectedWarranty ?? null;
  }

  isSelectedWarranty(offerId: OfferId): boolean {
    return this.selectedWarranty(offerId) !== null;
  }

  checkedItem(option: WarrantyOptionV2, offerId: OfferId): boolean {
    return this.selectedWarranty(offerId)?.id === option.id;
  }

  selectedWarrantyGroup(offerId: OfferId): WarrantyGroupV2 | null {
    return groupOf(this.findWarranty(offerId));
  }

  selectedWarrantyGroupId(offerId: OfferId): number | null {
    return this.findWarranty(offerId)?.selectedGroupId ?? null;
  }

  warrantyDuration(offerId: OfferId): number | null {
    return this.findWarranty(offerId)?.warrantyDuration ?? null;
  }

  hasCompanyWarranties(offerId: OfferId): boolean {
    return this.offersToCompanies(this.findWarranty(offerId));
  }

  hasBackgroundUrl(offerId: OfferId): boolean {
    return Boolean(this.parameters(offerId)?.warranty_background);
  }

  clientType(): WarrantyClientType {
    return this.fState.clientType;
  }

  clientTypeIsCompany(): boolean {
    return this.fState.clientType === WarrantyClientType.COMPANY;
  }

  warrantyAddedOrChanged(offerId: OfferId): string {
    return this.addedOrChanged(this.findWarranty(offerId));
  }

  isCallOperatorProcessInvalid(offerId: OfferId): boolean {
    return this.isSelectedWarranty(offerId) && this.owesOperatorEmail;
  }

  setSelectedWarrantyGroup(groupId: number | null, offerId: OfferId): void {
    this.update(offerId, { selectedGroupId: groupId });
  }

  setSelectedWarrantyDuration(months: number | null, offerId: OfferId): void {
    this.update(offerId, { warrantyDuration: months });
  }

  setWarrantySource(listName: string | null, offerId: OfferId): void {
    this.update(offerId, { selectedWarrantySource: listName });
  }

  setInstallmentWarrantiesLength(count: number, offerId: OfferId): void {
    this.update(offerId, { installmentWarrantiesLength: count });
  }

  setOneTimeWarrantiesLength(count: number, offerId: OfferId): void {
    this.update(offerId, { oneTimeWarrantiesLength: count });
  }

  selectWarranty(option: WarrantyOptionV2 | null, offerId: OfferId): void {
    const entry = this.findWarranty(offerId);
    if (entry) chooseOption(entry, option);
  }

  /** A chosen option gives way to its counterpart with this payment type. */
  selectPaymentMethod(type: WarrantyPaymentType, offerId: OfferId): void {
    const entry = this.findWarranty(offerId);
    if (entry) this.changePaymentType(entry, type);
  }

  updateSelectedWarranty(offerId: OfferId): void {
    const entry = this.findWarranty(offerId);
    if (entry) alignOption(entry, this.fState.clientType);
  }

  setSelectedServiceByIds(groupId: number | undefined, optionId: number, offerId: OfferId): void {
    const option = groupOf(this.findWarranty(offerId), groupId ?? null)?.services.find(({ id }) => id === optionId);
    if (!option) return;
    this.update(offerId, { selectedGroupId: groupId, selectedPaymentType: termsOf(option).payment_type });
    this.selectWarranty(option, offerId);
  }

  /** Gives the message for the customer. */
  toggleWarranty(option: WarrantyOptionV2 | null, groupId: number, offerId: OfferId): string {
    return this.toggle(this.findWarranty(offerId), option, groupId, () => this.resetSelectedWarranty(false, offerId));
  }

  /** Without an offer, the first entry's. */
  resetSelectedWarranty(keepParentHash = false, offerId?: OfferId): void {
    const entry = this.findWarranty(offerId) ?? this.entries[0];
    if (!entry) return;
    Object.assign(entry, { selectedWarranty: null, selectedGroupId: null });
    this.setWarrantySource(null, offerId);
    this.setCartSelectedWarranty(null);
    if (!keepParentHash) this.setParentHash(null);
  }

  resetLoadedWarranties(offerId: OfferId): void {
    this.update(offerId, { warrantiesParams: null, warrantiesStructure: null });
  }

  /** Nothing is chosen any more; the groups stay, for the screens that show them. */
  resetChoices(): void {
    for (const { productOffer } of this.entries) this.resetSelectedWarranty(false, productOffer?.id);
  }

  resetAllWarranties(): void {
    const nothing = {
      warrantiesParams: null,
      warrantiesStructure: null,
      selectedWarranty: null,
      selectedGroupId: null,
    };
    for (const entry of this.entries) Object.assign(entry, nothing);
    this.fState.loadedProductId = null;
    // A company's warranty in the cart changes it for its own line only.
    this.setClientType(WarrantyClientType.PERSON);
  }

  /** Shows `cartSelectedWarranty` as the offer's choice. */
  setCartWarranty(offerId: OfferId): void {
    const entry = this.findWarranty(offerId);
    if (entry) this.applyCartWarranty(entry);
  }

  getFilteredServicesForSingleItem(services: CartServiceRow[], cartElement: CartElement): LineWarranty[] {
    return warrantiesOfItem(services, cartElement);
  }

  getFilteredServicesForSet(services: CartServiceRow[], setItems: SetItem[]): LineWarranty[] {
    return servicesOfSetItems(services, setItems);
  }

  getWarrantyServiceStructureByCartElement(cartElement: CartElement): LineWarranty[] {
    return warrantiesOfLine(this.gCartService?.subItemsWarranties ?? [], cartElement);
  }

  /** Shows what the line has in the cart as the choice. */
  setWarrantiesDataByCartElement(cartElement: CartElement): void {
    for (const { frontParameters, serviceId, offer_id } of this.getWarrantyServiceStructureByCartElement(cartElement)) {
      if (frontParameters?.warranty) this.setClientType(frontParameters.warranty.client_type);
      this.setSelectedServiceByIds(frontParameters?.configuration_group?.id, serviceId, offer_id);
    }
  }

  async openWarrantyDrawer(request: { cartElement: CartElement; offerId: number; embeddedOffer?: Offer }) {
    const { cartElement, offerId, embeddedOffer: offer = cartElement.cart_item._embedded.offer } = request;
    this.setParentHash(cartElement.cart_item.hash);
    await this.gEvents.trigger(WarrantyDrawerOpenEvent, { cartElement, offerId, offer });
  }

  @OnEvent(CustomerLeftEvent)
  forgetChoice(): void {
    this.resetChoices();
    this.setClientType(WarrantyClientType.PERSON);
  }

  private get entries(): WarrantyOfferEntry[] {
    return this.fState.warrantiesData ?? [];
  }

  private entryFor({ product_offer, structure, parameters }: ProductOfferWarrantiesV2): WarrantyOfferEntry {
    const before = this.findWarranty(product_offer?.id) ?? emptyChoice();
    return { ...before, productOffer: product_offer, warrantiesStructure: structure, warrantiesParams: parameters };
  }

  private setDefaultPaymentMethod(offerId: OfferId): void {
    for (const entry of this.entries) {
      this.applyDefaultPaymentType(entry, entry.productOffer?.id === offerId ? this.fState.cartSelectedWarranty : null);
    }
  }

  private update(offerId: OfferId, change: Partial<WarrantyOfferEntry>): void {
    const entry = this.findWarranty(offerId);
    if (entry) Object.assign(entry, change);
  }
}
