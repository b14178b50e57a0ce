/*
 * Keeps the payment groups, the marked group and its bank in one state, and sends each choice to
 * the platform through the repository. Marking a group only sets its id; saving it clears the
 * bank, records the group, loads its banks and restores the remembered one, which is looked up
 * under the marked id. A reloaded cart moves the mark to its own group, and a leaving customer
 * resets everything. Failures are mostly logged and swallowed, but `setPaymentGroup` and
 * `getPaymentConfig` pass them on.
 */
import { Api } from '@/api/identifiers';
import type { AppConfig } from '@/framework/config/AppConfig';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Latest } from '@/framework/utils/requests/Latest';
import { Address } from '@/services/address/identifiers';
import type { CartAddressService } from '@/services/address/CartAddressService';
import type { CartService } from '@/services/cart/CartService';
import { CartReloadedEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import { CartStorageKey } from '@/services/cart/contract/storageKeys';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { Content } from '@/services/content/identifiers';
import type { ImageService } from '@/services/content/ImageService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import type { ApplePayService } from '@/services/orderPayment/wallets/ApplePayService';
import type { GooglePayService } from '@/services/orderPayment/wallets/GooglePayService';
import { suggestedBankIconOf } from './banks';
import { PaymentGroupChangedEvent } from './contract/events';
import {
  frontParameter,
  frontParameterIds,
  FrontParameterKeys,
  isExcludedOnMobileApp,
  paymentTypeOf,
} from './contract/frontParameters';
import { Payment } from './identifiers';
import { PaymentCodes, PaymentStrategy } from './contract/paymentCodes';
import type { PaymentRepository } from './PaymentRepository';
import type {
  PaymentBank,
  PaymentConfigurationEntry,
  PaymentGroup,
  PaymentMethod,
  SuggestedBank,
} from './contract/records';

/**
 * A function and not a constant, so that each reset gets new arrays instead of ones that were
 * already filled.
 */
const initialState = () => ({
  isBusy: false,
  isPaymentGroupsLoading: false,
  paymentGroups: [] as PaymentGroup[],
  isPaymentBanksLoading: false,
  banks: [] as PaymentBank[],
  /** Marked in the list of banks, or taken from the cart or the suggestion. */
  preselectedBank: null as PaymentBank | null,
  /** Recorded on the cart. */
  savedBank: null as PaymentBank | null,
  isSelectBankError: false,
  selectedPaymentGroupId: null as number | null,
  /** The bank that was chosen last in each group. */
  rememberedBanks: [] as { bank: PaymentBank; paymentGroupId: number | null }[],
  suggestedBank: null as SuggestedBank | null,
});

/** The payment groups of the retailer's own cart, the chosen one and its bank. */
export class PaymentService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Address.CartAddressService) readonly gCartAddressService!: CartAddressService;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Content.ImageService) readonly gImageService!: ImageService;
  @inject(OrderPayment.ApplePayService) readonly gApplePayService!: ApplePayService;
  @inject(OrderPayment.GooglePayService) readonly gGooglePayService!: GooglePayService;
  @inject(Payment.PaymentRepository) readonly gPaymentRepository!: PaymentRepository;
  /** The configuration of the stage whose payment pages are used. */
  @inject(Api.PaymentConfig) readonly paymentConfig!: AppConfig;

  @Serializable('Checkout.PaymentService.state') readonly state = initialState();

  /**
   * Groups and banks are tracked apart, so that starting a load of one doesn't make a running load
   * of the other outdated.
   */
  private readonly fGroupLoads = new Latest();
  private readonly fBankLoads = new Latest();

  get availablePaymentGroups(): PaymentGroup[] {
    return this.state.paymentGroups.filter((group) => {
      // Only rules the group out. An available Apple Pay group still has to pass the checks below.
      if (this.getPaymentType(group) === PaymentCodes.APPLE_PAY && !this.gApplePayService.state.isAvailable)
        return false;
      // One method with this strategy is enough, wherever it stands in the group, and the device's
      // support then decides alone: the mobile exclusion isn't consulted.
      if (this.hasGooglePayStrategy(group.payment)) return this.gGooglePayService.isSupported;
      return !this.isPaymentExcludeOnMobileApp(group);
    });
  }

  get currentPaymentGroupId(): number | null {
    return this.state.selectedPaymentGroupId;
  }

  /**
   * Null also when the marked id isn't among the loaded groups, so a set id doesn't guarantee a
   * group.
   */
  get currentPaymentGroup(): PaymentGroup | null {
    return this.state.paymentGroups.find(({ id }) => id === this.currentPaymentGroupId) ?? null;
  }

  /**
   * The preselected bank wins over the one recorded on the cart while both are set.
   */
  get currentBank(): PaymentBank | null {
    return this.state.preselectedBank ?? this.state.savedBank;
  }

  get isSplitPayment(): boolean {
    return this.gCartService.isSplitPayment;
  }

  get leasingNotAvailable(): boolean {
    return this.gCartAddressService.isLeasingDisabled;
  }

  get firstPaymentGroup(): PaymentGroup | undefined {
    return this.state.paymentGroups[0];
  }

  get paymentGroupFromCart(): PaymentGroup | null {
    return this.gCartService.state.summary?._embedded?.paymentGroup ?? null;
  }

  /**
   * The cart's group counts only if it is still offered. With groups 3 and 5 loaded and group 7 on
   * the cart, the choice falls to the one flagged as default, else to the first. Undefined when no
   * groups are loaded.
   */
  get defaultPaymentGroup(): PaymentGroup | undefined {
    const group = this.paymentGroupFromCart;
    return group && this.isGroupInPaymentGroups(group.id) ? group : this.defaultPaymentGroupWithoutCartPayment;
  }

  get defaultPaymentGroupWithoutCartPayment(): PaymentGroup | undefined {
    return this.state.paymentGroups.find(({ default_group }) => default_group) ?? this.firstPaymentGroup;
  }

  get isLeasingAndIsNotCompatible(): boolean {
    // Without a leasing group the left side is undefined, which never strictly equals a number or
    // null, so an unmarked step isn't taken for leasing.
    return (
      this.getPaymentGroupByType(PaymentCodes.LEASING)?.id === this.currentPaymentGroupId && this.leasingNotAvailable
    );
  }

  get isSuggestedBankEnabled(): boolean {
    return this.gControlPanelService.getValueSync(ControlPanelKeys.SUGGESTED_BANK_ENABLED) === '1';
  }

  get isSelectedApplePay(): boolean {
    return this.getPaymentType(this.currentPaymentGroup) === PaymentCodes.APPLE_PAY;
  }

  /**
   * Ids become strings here because `checkIfSelectedBankIsInWhiteList` compares them as strings.
   */
  get banksWhiteList(): string[] {
    return frontParameterIds(this.currentPaymentGroup?.payment[0], FrontParameterKeys.BANKS_WHITE_LIST).map(String);
  }

  /**
   * The first method speaks for the whole group; later methods don't affect the type.
   */
  getPaymentType(group: PaymentGroup | null): string {
    return paymentTypeOf(group?.payment[0]);
  }

  getPaymentGroupByType(type: string): PaymentGroup | null {
    return this.state.paymentGroups.find((group) => this.getPaymentType(group) === type) ?? null;
  }

  isGroupInPaymentGroups(groupId: number | null): boolean {
    return this.state.paymentGroups.some(({ id }) => id === groupId);
  }

  isPaymentExcludeOnMobileApp(group: PaymentGroup): boolean {
    return isExcludedOnMobileApp(group.payment[0]);
  }

  hasGooglePayStrategy(methods: readonly PaymentMethod[]): boolean {
    return methods.some(({ strategies }) => strategies?.includes(PaymentStrategy.ONLY_GOGLE_PAY));
  }

  /**
   * A group has banks to choose from when its first method carries a link to them.
   */
  hasBankOffers(group: PaymentGroup): boolean {
    return Boolean(group.payment[0]?._links?.banks);
  }

  /** After a failure the earlier ones stay. */
  loadPaymentGroups(): Promise<void> {
    return this.fGroupLoads.untilNewest(async (isLatest) => {
      this.state.isPaymentGroupsLoading = true;
      try {
        // A null answer counts as an empty list and replaces the earlier groups; only a thrown
        // error keeps them.
        const groups = (await this.gPaymentRepository.getPaymentGroups()) ?? [];
        // An answer overtaken by a newer load is dropped. The ascending order matters beyond
        // display, since `firstPaymentGroup` is the last resort for the default.
        if (isLatest()) this.state.paymentGroups = groups.sort((one, other) => one.sort_order - other.sort_order);
      } catch (error) {
        this.gLogger.warn('PaymentService.loadData', 'Cannot load payment', error);
      } finally {
        // An overtaken load leaves the flag alone, because the newer one is still running and will
        // clear it.
        if (isLatest()) this.state.isPaymentGroupsLoading = false;
      }
    });
  }

  /** The screen marks a tile before the platform has answered. */
  preselectPaymentGroup(group: PaymentGroup): void {
    this.state.selectedPaymentGroupId = group.id;
  }

  clearPreselectedPaymentGroup(): void {
    this.state.selectedPaymentGroupId = null;
  }

  /** Fails when the platform refuses. */
  async setPaymentGroup(group: PaymentGroup): Promise<void> {
    try {
      // Happens before the request, so the bank is gone even if the platform then refuses the
      // group. The remembered banks stay.
      this.clearSelectedBank();
      await this.gPaymentRepository.setSelectedPaymentGroup(group);
      // Comes after the group is recorded, since the bank belongs to it. Bank failures are caught
      // further down and don't make this method fail.
      await this.checkSelectedPaymentGroupForBanks(group);
      this.gUserStorage.set(CartStorageKey.PAYMENT_NAMES, group.payment[0]?.display_name ?? '', { ofCustomer: true });
      // Published last, when the restored bank has already been tried, so listeners see the final
      // state.
      this.gEvents.publish(PaymentGroupChangedEvent);
    } catch (error) {
      this.gLogger.warn('PaymentService.setPaymentGroup', 'Cannot load payment', error);
      throw error;
    }
  }

  /**
   * Saves a group before marking it, so a refusal throws and leaves the earlier mark in place.
   */
  async setDefaultPaymentGroup(): Promise<void> {
    const choose = async (group: PaymentGroup | undefined) => {
      if (!group) return;
      await this.setPaymentGroup(group);
      this.preselectPaymentGroup(group);
    };
    // A split cart prefers the fast transfer whatever is marked, and the return skips the checks
    // meant for an unsplit cart.
    if (this.isSplitPayment) {
      const transfer = this.getPaymentGroupByType(PaymentCodes.FAST_TRANSFER);
      if (transfer) await choose(transfer);
      else if (this.defaultPaymentGroup) await this.setPaymentGroup(this.defaultPaymentGroup);
      return;
    }
    // Tests the group and not the id: a mark on group 7 when only 3 and 5 are loaded also leads to
    // the default.
    if (!this.currentPaymentGroup) await choose(this.defaultPaymentGroup);
    // Runs after the line above so that it also covers a group chosen there. The cart's group is
    // left out, as it may be the very leasing that has to be replaced.
    if (this.isLeasingAndIsNotCompatible) await choose(this.defaultPaymentGroupWithoutCartPayment);
  }

  /**
   * A failure is only logged, and the local mark and bank are left as they are.
   */
  async resetPayment(): Promise<void> {
    await this.gPaymentRepository
      .resetPaymentGroup()
      .catch((error) => this.gLogger.warn('PaymentService.resetPayment', 'Cannot reset payment group', error));
  }

  /** Who comes back to a group gets the bank that they chose in it. */
  async checkSelectedPaymentGroupForBanks(group: PaymentGroup): Promise<void> {
    if (!this.hasBankOffers(group)) return;
    // Forced, because the list may still hold the banks of the group chosen before.
    await this.loadPaymentBanks(group.payment[0].id, true);
    const bank = this.getRememberedBank(this.currentPaymentGroupId);
    // Needs the list loaded above, in which `setPaymentBank` looks the bank up by id.
    if (bank) await this.setPaymentBank(bank.id);
  }

  async loadPaymentBanks(methodId?: number, force = false): Promise<void> {
    // Any filled list is enough here, whichever method it was loaded for, so a caller that changes
    // the method has to pass `force`.
    if (this.state.banks.length > 0 && !force) return;
    const isLatest = this.fBankLoads.begin();
    this.state.isPaymentBanksLoading = true;
    try {
      const banks = await this.gPaymentRepository.getPaymentBanks(methodId);
      // On failure or when overtaken, the list stays as it was.
      if (isLatest()) this.state.banks = banks;
    } catch (error) {
      this.gLogger.warn('PaymentService.getPaymentBanks', 'Cannot get banks for payment', error);
    } finally {
      if (isLatest()) this.state.isPaymentBanksLoading = false;
    }
  }

  /** `isSelectBankError` tells how it ended. */
  async setPaymentBank(bankId: number): Promise<void> {
    this.setBusy(true);
    try {
      // The platform comes first: if it refuses, the saved and the remembered bank keep their
      // earlier values.
      await this.gPaymentRepository.setPaymentBank(bankId);
      // The banks must be loaded beforehand. An id that isn't in the list gives null, which
      // empties the saved bank and remembers nothing.
      const bank = this.state.banks.find(({ id }) => id === bankId) ?? null;
      this.state.isSelectBankError = false;
      this.setSavedBank(bank);
      if (bank) this.saveRememberedBank(bank, this.currentPaymentGroupId);
    } catch (error) {
      this.state.isSelectBankError = true;
      this.gLogger.warn('PaymentService.setPaymentBank', 'Cannot set banks for payment', error);
    } finally {
      this.setBusy(false);
    }
  }

  setSavedBank(bank: PaymentBank | null): void {
    this.state.savedBank = bank;
  }

  /**
   * Leaves `rememberedBanks` alone, or coming back to a group couldn't restore its bank.
   */
  clearSelectedBank(): void {
    Object.assign(this.state, { preselectedBank: null, savedBank: null, suggestedBank: null });
  }

  saveRememberedBank(bank: PaymentBank, paymentGroupId: number | null): void {
    // Drops the group's earlier pair, so there is at most one per group. If group 3 had bank 104
    // and now gets 102, only 102 remains for it, while the pair of group 5 is untouched.
    const others = this.state.rememberedBanks.filter((pair) => pair.paymentGroupId !== paymentGroupId);
    this.state.rememberedBanks = [...others, { bank, paymentGroupId }];
  }

  getRememberedBank(groupId: number | null): PaymentBank | null {
    return this.state.rememberedBanks.find(({ paymentGroupId }) => paymentGroupId === groupId)?.bank ?? null;
  }

  async setBankFromCartPaymentData(): Promise<void> {
    const bank = this.gCartService.state.summary?._embedded?.payment?._embedded?.bank;
    // The comparison by id avoids sending a bank that is already held. A cart without a bank
    // changes nothing here.
    if (bank && bank.id !== this.state.savedBank?.id) await this.adoptBank(bank);
  }

  isCheckSuggestedBankDisabled(group: PaymentGroup): boolean {
    // A bank already in use is never replaced by a suggestion, and a group that is no longer
    // marked gets none.
    return Boolean(this.currentBank) || !this.isSuggestedBankEnabled || group.id !== this.currentPaymentGroupId;
  }

  /**
   * An empty list admits no bank, so a group without the parameter gets no suggestion.
   */
  checkIfSelectedBankIsInWhiteList({ bank_id }: SuggestedBank): boolean {
    return this.banksWhiteList.includes(String(bank_id));
  }

  /** Only one operator knows which bank a customer paid with before. */
  async checkSuggestedBank(group: PaymentGroup): Promise<void> {
    // Lower-cased before comparing, as is the operator's name below, so the case of the platform's
    // values doesn't matter.
    const isTransfer = this.getPaymentType(group).toLowerCase() === PaymentCodes.FAST_TRANSFER;
    const isTpay =
      frontParameter(group.payment[0], FrontParameterKeys.PAYMENT_NAME).toLowerCase() === PaymentCodes.TPAY;
    if (isTransfer && isTpay && !this.isCheckSuggestedBankDisabled(group)) await this.loadAndSetSuggestedBank(group);
  }

  async loadAndSetSuggestedBank(group: PaymentGroup): Promise<void> {
    // Returns nothing and doesn't throw; the result is read from the state. After a failure that
    // is the earlier value, null if the bank was cleared before.
    await this.loadSuggestedBank();
    const bank = this.state.suggestedBank;
    if (!bank || !this.checkIfSelectedBankIsInWhiteList(bank)) return;
    const icon = suggestedBankIconOf(group.payment[0], bank.bank_id);
    const image = this.gImageService.transform(icon, 'filemanager_original', { useHack: true }) ?? '';
    // Reshapes the suggestion into a bank, with `bank_id` becoming `id`, so that it is handled
    // like one picked from the list.
    await this.adoptBank({ id: bank.bank_id, name: bank.name, image });
  }

  async loadSuggestedBank(): Promise<void> {
    this.setBusy(true);
    try {
      this.state.suggestedBank = await this.gPaymentRepository.getSuggestedBank();
    } catch (error) {
      this.gLogger.warn('PaymentService.loadSuggestedBank', 'Cannot load suggested bank', error);
    } finally {
      this.setBusy(false);
    }
  }

  /**
   * Unlike `setPaymentBank`, it touches neither the busy flag nor `isSelectBankError`, so a
   * suggestion that fails shows the customer no bank error.
   */
  async saveSuggestedBank(bankId: number): Promise<void> {
    await this.gPaymentRepository
      .setPaymentBank(bankId)
      .catch((error) => this.gLogger.warn('PaymentService.saveSuggestedBank', 'Cannot save suggested bank', error));
  }

  /** Fails when it can't be had. */
  async getPaymentConfig(methodId: number): Promise<PaymentConfigurationEntry[] | null> {
    try {
      return await this.gPaymentRepository.getPaymentConfig(methodId);
    } catch (error) {
      this.gLogger.warn('PaymentService.getPaymentConfig', 'Cannot load config for payment', error);
      throw error;
    }
  }

  setBusy(isBusy: boolean): void {
    this.state.isBusy = isBusy;
  }

  @OnEvent(CartReloadedEvent)
  onCartReloaded(): void {
    // A cart without a group leaves the mark as it is, so a reload doesn't undo a choice that is
    // still being saved to an empty cart.
    if (this.paymentGroupFromCart) this.preselectPaymentGroup(this.paymentGroupFromCart);
  }

  @OnEvent(CustomerLeftEvent)
  resetState(): void {
    // Both loads are cancelled before the state is replaced, or a late answer could put old groups
    // or banks into the fresh state.
    this.fGroupLoads.cancel();
    this.fBankLoads.cancel();
    // Copies into the existing object, because `state` is readonly and others may hold it. The
    // remembered banks go too, so the next customer doesn't inherit them.
    Object.assign(this.state, initialState());
  }

  private async adoptBank(bank: PaymentBank): Promise<void> {
    // Set before the request, so `currentBank` is filled during the wait and a second suggestion
    // is held off.
    this.setSavedBank(bank);
    await this.saveSuggestedBank(bank.id);
    this.state.preselectedBank = bank;
  }
}
