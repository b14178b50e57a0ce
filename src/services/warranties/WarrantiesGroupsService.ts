/*
 * Holds the state for choosing a warranty for one offer: groups, periods, payment method, kind of
 * customer and the chosen warranty. Data flows from the repository into `warrantiesGroups`, from
 * there into `periodGroups`, and the getters and selection methods work on these two. The expected
 * order is setCurrentOffer, loadWarrantiesGroups, then loadInitialDate, because a load by itself
 * does not rebuild the period options. A period, a payment method and a warranty are chosen
 * separately, so the find-and-select methods bring one in line after another has changed.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { CustomerLeftEvent } from '@/services/customer/events';
import type { Offer } from '@/services/product/records';
import { Warranties } from './identifiers';
import {
  ClientType,
  type WarrantiesGroupsV1Response,
  type WarrantyClientTypeOption,
  WarrantyGroupName,
  type WarrantyGroupV1,
  type WarrantyOptionV1,
  type WarrantyPaymentMethodOption,
  type WarrantyPeriodOption,
  type WarrantyPeriodOptionsGroup,
} from './contract/records';
import { baseState, WARRANTY_BACKGROUND, WarrantiesBase } from './WarrantiesBase';
import type { WarrantiesGroupsRepository } from './WarrantiesGroupsRepository';
import { type CheckedAdvantage, checkedAdvantages, isProtection, periodOptionsOf } from './warrantyGroupsV1';

/**
 * Shared by the initial list and the initial choice. Matching reads `isCompany` and not the
 * object's identity, so an equal copy works as well.
 */
const PRIVATE_CLIENT: WarrantyClientTypeOption = { label: ClientType.PRIVATE, value: 'private', isCompany: false };
const COMPANY_CLIENT: WarrantyClientTypeOption = { label: ClientType.COMPANY, value: 'company', isCompany: true };

/** The first generation of warranties. Screens show its groups, but none of them loads any today. */
export class WarrantiesGroupsService extends WarrantiesBase {
  @inject(Warranties.WarrantiesGroupsRepository) readonly gWarrantiesGroupsRepository!: WarrantiesGroupsRepository;

  /**
   * The order of `paymentMethods` is a rule: instalments first, one-time second.
   * selectWarrantyBasedOnId and selectInitialPaymentMethod pick them by position.
   * `selectedPaymentMethod` starts as null, and until it is set no warranty counts as possible.
   */
  @Serializable('TKZ0026A00:WarrantiesGroupsService.state') protected override fState = {
    ...baseState(),
    warrantyContext: 'PreCart',
    warrantiesGroups: [] as WarrantyGroupV1[],
    periodGroups: [] as WarrantyPeriodOptionsGroup[],
    paymentMethods: [
      { isInstallment: true, availabilityGroupCounter: 0 },
      { isInstallment: false, availabilityGroupCounter: 0 },
    ] as WarrantyPaymentMethodOption[],
    clientTypes: [PRIVATE_CLIENT, COMPANY_CLIENT],
    selectedClientType: PRIVATE_CLIENT,
    selectedPaymentMethod: null as WarrantyPaymentMethodOption | null,
    /** Its value is the code of the producer's warranty. */
    selectedManufacturerWarranty: null as { value: string } | null,
    selectedWarranty: null as WarrantyOptionV1 | null,
    isWarrantyReSelected: false,
    backgroundUrl: null as string | null,
    paymentModal: { isVisible: false, contextWarranty: null as WarrantyOptionV1 | null },
    infoModal: { isVisible: false },
  };

  /**
   * Lets a load find out, after waiting, whether a newer one has begun meanwhile.
   */
  private readonly fLoads = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get selectedWarranty(): WarrantyOptionV1 | null {
    return this.fState.selectedWarranty;
  }

  get isSelectedWarranty(): boolean {
    return this.selectedWarranty !== null;
  }

  /**
   * False also when nothing is chosen, so callers that need to tell the two apart must check
   * isSelectedWarranty too.
   */
  get isSelectedStandardWarranty(): boolean {
    return this.selectedWarranty?.groupName === WarrantyGroupName.NO_ADDITIONAL_PROTECTION;
  }

  get isCallOperatorProcessInvalid(): boolean {
    return this.isSelectedWarranty && !this.isSelectedStandardWarranty && this.owesOperatorEmail;
  }

  /** The groups that get a tile. */
  get listedGroups(): WarrantyGroupV1[] {
    // `every` holds for an empty list, so a group without period groups is listed here, while the
    // `some` in warrantiesGroupsWithoutStandardGroup drops it. A group that mixes protection and
    // other period codes is treated the opposite way.
    return this.fState.warrantiesGroups.filter(({ period_groups }) =>
      period_groups.every(({ period_code }) => isProtection(period_code)),
    );
  }

  get warrantiesGroupsWithoutStandardGroup(): WarrantyGroupV1[] {
    return this.fState.warrantiesGroups.filter(({ period_groups }) =>
      period_groups.some(({ period_code }) => isProtection(period_code)),
    );
  }

  /** The groups that can be had with the chosen payment method. */
  get warrantiesGroups(): WarrantyGroupV1[] {
    // Depends on `periodGroups` and the chosen payment method, so it is empty until
    // loadInitialDate has set both. The kind of customer plays no part.
    return this.warrantiesGroupsWithoutStandardGroup.filter(
      ({ group_id }) => this.getAllPossiblePeriodOptionsForGroup(group_id).length > 0,
    );
  }

  get operatorBasicWarrantiesGroup(): WarrantyGroupV1[] {
    return this.groupsOfVariant('warranty_variant_group_basic');
  }

  get operatorAdditionalWarrantiesGroup(): WarrantyGroupV1[] {
    return this.groupsOfVariant('warranty_variant_group_additional');
  }

  /**
   * Leaving out `context` sets it back to 'PreCart' rather than keeping the earlier one. Nothing
   * is loaded here.
   */
  setCurrentOffer(offer: Offer | null, context = 'PreCart'): void {
    this.fState.currentOffer = offer;
    this.fState.warrantyContext = context;
  }

  async loadWarrantiesGroups(): Promise<void> {
    const isLatest = this.fLoads.begin();
    // Read before the wait, so a change of offer during the request does not alter which product
    // this load asks for or names in its warning.
    const productId = this.fState.currentOffer?.product_id;
    this.fState.isLoading = Boolean(productId);
    const warning = ['loadWarrantiesGroups', 'Cannot load warranties groups for product'] as const;
    const answer = productId ? await this.read(productId, warning) : null;
    // An overtaken load must stop before touching anything, `isLoading` included, since that flag
    // now belongs to the newer load.
    if (!isLatest()) return;
    // A failed load or a missing product empties the groups, whereas the background is replaced
    // only when there is an answer.
    this.fState.warrantiesGroups = answer?.warranty_structure ?? [];
    if (answer) this.setWarrantiesBackground(answer);
    this.fState.isLoading = false;
  }

  /**
   * Leaves the state alone and hands the answer to the caller; a failed request gives null.
   */
  getWarrantiesGroups(productId: number): Promise<WarrantiesGroupsV1Response | null> {
    return this.read(productId, ['getProductWarranties', 'Cannot load warranties for product']);
  }

  /**
   * An answer without the background parameter clears the one from an earlier product.
   */
  setWarrantiesBackground({ warranty_additional_params: params }: WarrantiesGroupsV1Response): void {
    const background = params?.find(({ additional_param_code: code }) => code === WARRANTY_BACKGROUND);
    this.fState.backgroundUrl = background?.additional_param_value ?? null;
  }

  override async loadInitialCmsContent(): Promise<void> {
    await Promise.all([this.loadWarrantyTooltipData(), super.loadInitialCmsContent()]);
  }

  resetVariantsGroups(): void {
    this.fState.warrantiesGroups = [];
  }

  /** Starts the choice anew from the loaded groups; with `select`, each has a period chosen. */
  loadInitialDate(select = true): void {
    // The order matters: the counters are taken from the period options, and the initial payment
    // method from the counters.
    this.setPeriodOptions();
    this.setPaymentMethodsOpitions();
    this.selectInitialPeriodOption(select);
    this.selectInitialPaymentMethod();
  }

  selectInitialPeriodOption(select = true): void {
    for (const { groupId, periodOptions } of this.fState.periodGroups) {
      const fitting = periodOptions.filter(({ warranty }) => warranty.some(this.isForClient));
      // `fitting` keeps the order of the options: an e-catalogue operator starts with the last,
      // others with the first. With none fitting, `initial` is undefined and the group ends up
      // without a chosen period.
      const initial = fitting.at(this.isEcatalogOperator ? -1 : 0);
      this.selectPeriodOption(groupId, select ? initial?.code : undefined);
    }
  }

  selectPaymentMethod(method: WarrantyPaymentMethodOption): void {
    // Does not move the chosen warranty; findAndSelectWarrantyForNewPayment does that. It also
    // clears the re-selected mark, so calling it after a re-selection loses the mark.
    this.fState.selectedPaymentMethod = method;
    this.fState.isWarrantyReSelected = false;
  }

  selectClientType(type: WarrantyClientTypeOption): void {
    this.fState.selectedClientType = type;
    // The periods are chosen again because those that fit depend on the kind of customer.
    this.selectInitialPeriodOption();
  }

  selectManufacturerWarranty(entry: { value: string } | null): void {
    this.fState.selectedManufacturerWarranty = entry;
  }

  selectWarranty(warranty: WarrantyOptionV1 | null): void {
    this.fState.selectedWarranty = warranty;
  }

  @OnEvent(CustomerLeftEvent)
  resetSelectedWarranty(): void {
    this.selectWarranty(null);
  }

  selectPeriodOption(groupId: number, code: string | undefined): void {
    // Marks the option with this code and unmarks the rest of the group, so an undefined or
    // unknown code leaves none chosen. An unknown group changes nothing.
    for (const option of this.findPeriodGroup(groupId)?.periodOptions ?? []) option.isSelected = option.code === code;
  }

  resetSelectedPeriodOption(groupId: number): void {
    this.selectPeriodOption(groupId, undefined);
  }

  findPeriodGroup(groupId: number): WarrantyPeriodOptionsGroup | null {
    return this.fState.periodGroups.find((group) => group.groupId === groupId) ?? null;
  }

  getAllPossiblePeriodOptionsForGroup(groupId: number): WarrantyPeriodOption[] {
    const options = this.findPeriodGroup(groupId)?.periodOptions ?? [];
    // One possible warranty is enough for a period to count, even if it is meant for the other
    // kind of customer. getCurrentWarranty is stricter and checks that as well.
    return options.filter(({ warranty }) => warranty.some((it) => this.checkWarrantyPossible(it)));
  }

  /** The period's warranty for the chosen payment method and kind of customer. */
  getCurrentWarranty(option: WarrantyPeriodOption | null | undefined): WarrantyOptionV1 | null {
    return option?.warranty.find((it) => this.checkWarrantyPossible(it) && this.isForClient(it)) ?? null;
  }

  findAndSelectNewPossiblePeriodOption({ groupId, periodOptions }: WarrantyPeriodOptionsGroup): void {
    const possible = periodOptions.find((option) => this.getCurrentWarranty(option));
    // When no period has a fitting warranty, the earlier choice of period stays.
    if (possible) this.selectPeriodOption(groupId, possible.code);
  }

  selectWarrantyBasedOnId(offerId: number): void {
    const found = this.fState.periodGroups.flatMap(warrantiesIn).find(({ offer_id }) => offer_id === offerId);
    // An unknown id leaves the whole choice as it was, payment method included.
    if (!found) return;
    // Position 0 is the instalment method and 1 the one-time method, as set up in `fState`.
    this.selectPaymentMethod(this.fState.paymentMethods[found.installment ? 0 : 1]);
    this.selectWarranty(found);
    this.selectPeriodOption(found.groupId, found.periodCode);
  }

  /** Moves the choice to this warranty, when the chosen group's chosen period has it. */
  findAndSelectWarrantyToCurrentWarranty({ offer_id }: WarrantyOptionV1): void {
    this.reselect(
      (option) => option.isSelected,
      (warranty) => warranty.offer_id === offer_id,
    );
  }

  /** Moves the choice to the same period with the other payment method. */
  findAndSelectWarrantyForNewPayment(): void {
    // May be null, but then `reselect` returns before it calls either condition.
    const before = this.selectedWarranty;
    this.reselect(
      (option) => option.code === before?.periodCode,
      (warranty) => warranty.installment !== before?.installment && this.isForClient(warranty),
    );
  }

  getWarrantiesGroupAttributes(groups: WarrantyGroupV1[]): CheckedAdvantage[][] {
    return groups.map(({ advantages }) => checkedAdvantages(advantages));
  }

  /** What any of the groups covers, each name once. */
  getVisibleAttributes(groups: WarrantyGroupV1[]): CheckedAdvantage[] {
    const covered = this.getWarrantiesGroupAttributes(groups).flatMap((all) => all.filter((it) => it.isChecked));
    // Keeps an entry only at the first position of its name: for A, B, A the third has index 2
    // while findIndex gives 0, so it is dropped.
    return covered.filter(({ name }, index) => covered.findIndex((other) => other.name === name) === index);
  }

  showInfoModal(): void {
    this.fState.infoModal.isVisible = true;
  }

  hideInfoModal(): void {
    this.fState.infoModal.isVisible = false;
  }

  showPaymentModal(warranty: WarrantyOptionV1): void {
    // Visibility and warranty are replaced together, so the modal is not shown with the warranty
    // of an earlier opening.
    this.fState.paymentModal = { isVisible: true, contextWarranty: warranty };
  }

  hidePaymentModal(): void {
    this.fState.paymentModal = { isVisible: false, contextWarranty: null };
  }

  /**
   * An arrow function, because it is passed bare to `some` and would lose `this` as an ordinary
   * method.
   */
  readonly isForClient = ({ is_company }: { is_company: boolean }): boolean =>
    is_company === this.fState.selectedClientType.isCompany;

  private checkWarrantyPossible({ periodCode, installment }: WarrantyOptionV1): boolean {
    const method = this.fState.selectedPaymentMethod;
    // The payment type matters for protection periods only. With the one-time method chosen, a
    // protection warranty with `installment` true is refused, while one with another period code
    // passes either way.
    return method !== null && (!isProtection(periodCode) || installment === method.isInstallment);
  }

  private setPeriodOptions(): void {
    this.fState.periodGroups = this.fState.warrantiesGroups.map(periodOptionsOf);
  }

  private setPaymentMethodsOpitions(): void {
    for (const method of this.fState.paymentMethods) {
      const fits = (it: WarrantyOptionV1) =>
        isProtection(it.periodCode) && this.isForClient(it) && it.installment === method.isInstallment;
      // Counts groups, not warranties: a group with three fitting warranties adds 1.
      method.availabilityGroupCounter = this.fState.periodGroups.filter((it) => warrantiesIn(it).some(fits)).length;
    }
  }

  private selectInitialPaymentMethod(): void {
    const [monthly, oneTime] = this.fState.paymentMethods;
    // A tie goes to instalments: counters of 2 and 2 give `monthly`, and one-time needs at least 3
    // against 2. With both at 0 it is `monthly` too.
    this.selectPaymentMethod(oneTime.availabilityGroupCounter > monthly.availabilityGroupCounter ? oneTime : monthly);
  }

  private reselect(isPeriod: (option: WarrantyPeriodOption) => boolean, isWanted: (it: WarrantyOptionV1) => boolean) {
    const before = this.selectedWarranty;
    // Without a chosen protection warranty there is no counterpart to look for.
    if (!before || !isProtection(before.periodCode)) return;
    // The search stays in the group of the chosen warranty. If the period or the warranty is not
    // found, both the choice and the re-selected mark stay as they are.
    const found = this.findPeriodGroup(before.groupId)?.periodOptions.find(isPeriod)?.warranty.find(isWanted);
    if (!found) return;
    this.selectWarranty(found);
    this.fState.isWarrantyReSelected = true;
  }

  private groupsOfVariant(variant: string): WarrantyGroupV1[] {
    const code = this.fState.selectedManufacturerWarranty?.value ?? '';
    // One and the same period group must have both the variant and the producer's code; a match
    // spread over two period groups does not count.
    return this.fState.warrantiesGroups.filter(({ period_groups }) =>
      period_groups.some((it) => it.variant_group_name === variant && it.periodic_group_codes.includes(code)),
    );
  }

  private read(productId: number, [operation, failure]: readonly [string, string]) {
    // Turns a rejected request into a warning and null, so callers handle a missing answer instead
    // of an error.
    return this.gWarrantiesGroupsRepository.getProductWarrantiesGroups(productId).catch((error: unknown) => {
      this.gLogger.warn(`WarrantiesGroupsService.${operation}`, `${failure} ${productId}`, error);
      return null;
    });
  }
}

function warrantiesIn({ periodOptions }: WarrantyPeriodOptionsGroup): WarrantyOptionV1[] {
  return periodOptions.flatMap(({ warranty }) => warranty);
}
