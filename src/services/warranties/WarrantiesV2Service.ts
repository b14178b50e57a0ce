/*
 * Keeps the warranty choice for one offer in a single reactive state, which the getters read and
 * the setters change. Both loads fetch through the repository and store the answer in a callback,
 * after which a non-null answer has the cart's warranty and then the default payment type applied.
 * The rules for choosing lie in the base class and in the `warrantyChoice` functions, which get
 * `fState` itself and not a copy, so `chooseOption` and `alignOption` change it in place.
 */
import { Reactive } from '@/framework/state/stateProperties';
import {
  type ProductOfferWarrantiesV2,
  WarrantyClientType,
  type WarrantyGroupV2,
  type WarrantyOptionV2,
  WarrantyPaymentType,
} from './contract/records';
import { baseStateV2, WarrantiesV2Base } from './WarrantiesV2Base';
import { alignOption, chooseOption, emptyChoice, groupOf } from './warrantyChoice';

/** `WarrantiesService` for a screen that knows a single offer: one set of groups and one choice. */
export class WarrantiesV2Service extends WarrantiesV2Base {
  /**
   * A key that both spreads define takes its value from `emptyChoice`, which comes later; the
   * payment type thus starts as monthly, with nothing chosen.
   */
  @Reactive() protected override fState = {
    ...baseStateV2(),
    ...emptyChoice(),
    warrantiesData: null as ProductOfferWarrantiesV2[] | null,
  };

  readonly isVariantB = false;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get warrantiesData() {
    return this.fState.warrantiesData;
  }

  get parameters() {
    return this.fState.warrantiesParams;
  }

  get structure(): WarrantyGroupV2[] {
    return this.groupsOf(this.fState, this.selectedPaymentType);
  }

  get clientType(): WarrantyClientType {
    return this.fState.clientType;
  }

  get clientTypeIsCompany(): boolean {
    return this.clientType === WarrantyClientType.COMPANY;
  }

  get selectedPaymentType(): WarrantyPaymentType {
    return this.fState.selectedPaymentType;
  }

  get isInstallmentType(): boolean {
    return this.selectedPaymentType === WarrantyPaymentType.INSTALLMENT;
  }

  get selectedWarranty(): WarrantyOptionV2 | null {
    return this.fState.selectedWarranty;
  }

  get isSelectedWarranty(): boolean {
    return this.selectedWarranty !== null;
  }

  /**
   * Looked up by id in the loaded groups, so it is null while there are none, even if
   * `selectedGroupId` is still set.
   */
  get selectedWarrantyGroup(): WarrantyGroupV2 | null {
    return groupOf(this.fState);
  }

  get hasCompanyWarranties(): boolean {
    return this.offersToCompanies(this.fState);
  }

  get hasBackgroundUrl(): boolean {
    return Boolean(this.parameters?.warranty_background);
  }

  get warrantyAddedOrChanged(): string {
    return this.addedOrChanged(this.fState);
  }

  /**
   * Without a chosen warranty this is false, whatever `owesOperatorEmail` says.
   */
  get isCallOperatorProcessInvalid(): boolean {
    return this.isSelectedWarranty && this.owesOperatorEmail;
  }

  loadWarrantiesGroups(): Promise<void> {
    return this.load(
      ['WarrantiesV2Service.loadWarrantiesGroups', 'Cannot load warranties v2 groups for product'],
      (productId) => this.gWarrantiesV2Repository.getProductWarrantiesGroups(productId),
      (answer) => {
        // A null answer clears the groups and parameters but skips `applyLoaded`, so this callback
        // leaves the chosen option and payment type alone.
        this.fState.warrantiesStructure = answer?.structure ?? null;
        this.fState.warrantiesParams = answer?.parameters ?? null;
        if (answer) this.applyLoaded();
      },
    );
  }

  /** Keeps the answer for each offer as it came; the groups to choose from stay as they are. */
  loadWarrantiesData(): Promise<void> {
    return this.load(
      ['WarrantiesV2Service.loadWarrantiesData', 'Cannot load grouped warranties for product'],
      (productId) => this.gWarrantiesV2Repository.getProductWarrantiesGroups(productId, 'v3'),
      (answer) => {
        this.fState.warrantiesData = answer;
        if (answer) this.applyLoaded();
      },
    );
  }

  setCartWarranty(): void {
    this.applyCartWarranty(this.fState);
  }

  setDefaultPaymentMethod(): void {
    this.applyDefaultPaymentType(this.fState, this.fState.cartSelectedWarranty);
  }

  /**
   * Changes the id alone: the chosen option may still belong to the former group until
   * `updateSelectedWarranty` runs.
   */
  setSelectedWarrantyGroup(groupId: number | null): void {
    this.fState.selectedGroupId = groupId;
  }

  setSelectedWarrantyDuration(months: number | null): void {
    this.fState.warrantyDuration = months;
  }

  setWarrantySource(source: string | null): void {
    this.fState.selectedWarrantySource = source;
  }

  setInstallmentWarrantiesLength(count: number): void {
    this.fState.installmentWarrantiesLength = count;
  }

  setOneTimeWarrantiesLength(count: number): void {
    this.fState.oneTimeWarrantiesLength = count;
  }

  /**
   * Sets the duration along with the option, so a 24-month option leaves `warrantyDuration` at 24
   * and null clears it. The group id is not touched.
   */
  selectWarranty(option: WarrantyOptionV2 | null): void {
    chooseOption(this.fState, option);
  }

  selectPaymentMethod(type: WarrantyPaymentType): void {
    this.changePaymentType(this.fState, type);
  }

  /**
   * Searches the selected group for the current customer and payment type. With 36 months chosen
   * and only 12 and 24 on offer, in that order, it takes the 12-month option and the duration
   * becomes 12. Without a group or a fitting option, both become null.
   */
  updateSelectedWarranty(): void {
    alignOption(this.fState, this.clientType);
  }

  /** Gives the message for the customer. */
  toggleWarranty(option: WarrantyOptionV2 | null, groupId: number): string {
    return this.toggle(this.fState, option, groupId, () => this.resetSelectedWarranty());
  }

  /**
   * Compares ids because `structure` may give other objects than the one that was chosen.
   */
  checkedItem(option: WarrantyOptionV2): boolean {
    return this.selectedWarranty?.id === option.id;
  }

  /**
   * Looks through the groups for either payment and customer type; if an id occurs more than once,
   * the last one wins.
   */
  findWarrantyInStructureById(optionId: number): WarrantyOptionV2 | null {
    const options = this.fState.warrantiesStructure?.flatMap(({ services }) => services) ?? [];
    return options.filter(({ id }) => id === optionId).at(-1) ?? null;
  }

  /**
   * The cart's warranty and the source are reset whatever the flags say. `warrantyDuration` stays,
   * so once a group is set again `updateSelectedWarranty` can look for the same length.
   */
  resetSelectedWarranty(keepParentHash = false, keepChoice = false): void {
    this.setCartSelectedWarranty(null);
    this.setWarrantySource(null);
    if (!keepChoice) Object.assign(this.fState, { selectedWarranty: null, selectedGroupId: null });
    if (!keepParentHash) this.setParentHash(null);
  }

  resetLoadedWarranties(): void {
    Object.assign(this.fState, { warrantiesStructure: null, warrantiesParams: null });
  }

  /**
   * The order matters: `setDefaultPaymentMethod` reads `cartSelectedWarranty`, so the cart has to
   * be applied before it.
   */
  private applyLoaded(): void {
    this.setCartWarranty();
    this.setDefaultPaymentMethod();
  }
}
