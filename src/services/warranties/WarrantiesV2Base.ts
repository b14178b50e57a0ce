import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CartServiceRow } from '@/services/cart/contract/records';
import type { Offer } from '@/services/product/records';
import type { ClientService } from '@/services/ui/ClientService';
import { UI } from '@/services/ui/identifiers';
import { Warranties } from './identifiers';
import {
  type WarrantyChoice,
  WarrantyClientType,
  type WarrantyGroupV2,
  type WarrantyOptionV2,
  WarrantyPaymentType,
} from './contract/records';
import { baseState, WarrantiesBase } from './WarrantiesBase';
import type { WarrantiesV2Repository } from './WarrantiesV2Repository';
import {
  alignOption,
  chooseOption,
  countPaymentTypes,
  groupOf,
  groupsOn,
  optionsOf,
  termsOf,
  yearsOf,
} from './warrantyChoice';

export function baseStateV2() {
  return {
    ...baseState(),
    isInfoModalVisible: false,
    /** The cart line whose warranties are being chosen. */
    parentHash: null as string | null,
    /** The warranty that the item being shown has in the cart. */
    cartSelectedWarranty: null as CartServiceRow | null,
    clientType: WarrantyClientType.PERSON as WarrantyClientType,
  };
}

/** The rules of one choice, for the service that holds one for each offer and for the one that holds a single one. */
export abstract class WarrantiesV2Base extends WarrantiesBase {
  @inject(Warranties.WarrantiesV2Repository) readonly gWarrantiesV2Repository!: WarrantiesV2Repository;
  @inject(UI.ClientService) readonly gClientService!: ClientService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  protected abstract override fState: ReturnType<typeof baseStateV2>;
  protected readonly fLoads = new Latest();

  get clientTypes(): WarrantyClientType[] {
    return [WarrantyClientType.PERSON, WarrantyClientType.COMPANY];
  }

  setCurrentOffer(offer: Offer | null): void {
    this.fState.currentOffer = offer;
  }

  setClientType(type: WarrantyClientType): void {
    this.fState.clientType = type;
  }

  setParentHash(hash: string | null): void {
    this.fState.parentHash = hash;
  }

  setCartSelectedWarranty(warranty: CartServiceRow | null): void {
    this.fState.cartSelectedWarranty = warranty;
  }

  showInfoModal(): void {
    this.fState.isInfoModalVisible = true;
  }

  hideInfoModal(): void {
    this.fState.isInfoModalVisible = false;
  }

  getWarrantyDurationInYears(months: number | null | undefined): number {
    return yearsOf(months);
  }

  /** Loads for the current offer and never fails: `store` gets null without a product or an answer. */
  protected async load<T>(
    [tag, failure]: [string, string],
    request: (productId: number) => Promise<T>,
    store: (answer: T | null) => void,
  ): Promise<void> {
    const isLatest = this.fLoads.begin();
    const productId = this.fState.currentOffer?.product_id;
    this.fState.isLoading = Boolean(productId);
    try {
      const answer = productId ? await request(productId) : null;
      if (isLatest()) store(answer);
    } catch (error) {
      this.gLogger.warn(tag, `${failure} ${productId}`, error);
      if (isLatest()) store(null);
    } finally {
      if (isLatest()) this.fState.isLoading = false;
    }
  }

  protected groupsOf(choice: WarrantyChoice | null, payment?: WarrantyPaymentType): WarrantyGroupV2[] {
    const terms = { client: this.fState.clientType, payment };
    return groupsOn(choice?.warrantiesStructure, terms, this.gClientService.isMobile);
  }

  protected offersToCompanies(choice: WarrantyChoice | null): boolean {
    const groups = choice?.warrantiesStructure ?? [];
    return groups.some((group) => optionsOf(group, { client: WarrantyClientType.COMPANY }).length > 0);
  }

  protected changePaymentType(choice: WarrantyChoice, type: string): void {
    const { INSTALLMENT, ONE_TIME } = WarrantyPaymentType;
    choice.selectedPaymentType = type === INSTALLMENT ? INSTALLMENT : ONE_TIME;
    if (choice.selectedWarranty) alignOption(choice, this.fState.clientType);
  }

  /** Takes the payment type of the chosen warranty, else of the one in the cart, else the usual one. */
  protected applyDefaultPaymentType(choice: WarrantyChoice, inCart: CartServiceRow | null): void {
    const commonest = countPaymentTypes(choice, this.fState.clientType);
    const chosen = choice.selectedWarranty ? termsOf(choice.selectedWarranty) : inCart?.frontParameters?.warranty;
    const usual = this.isPOSOperator ? WarrantyPaymentType.ONE_TIME : commonest;
    this.changePaymentType(choice, chosen?.payment_type ?? usual);
  }

  protected applyCartWarranty(choice: WarrantyChoice): void {
    const { cartSelectedWarranty: inCart } = this.fState;
    const group = groupOf(choice, inCart?.frontParameters?.configuration_group?.id ?? null);
    if (!group) return;
    choice.selectedGroupId = group.id;
    const option = group.services.find(({ id }) => id === inCart?.serviceId);
    if (!option) return;
    chooseOption(choice, option);
    this.setClientType(termsOf(option).client_type);
  }

  protected addedOrChanged(choice: WarrantyChoice | null): string {
    return choice?.selectedWarranty
      ? this.gTranslationService.translate('Product.common.warranties.changedWarranty')
      : this.gTranslationService.translate('Product.common.warranties.addedWarranty');
  }

  /** Gives the message for the customer. */
  protected toggle(choice: WarrantyChoice | null, option: WarrantyOptionV2 | null, groupId: number, reset: () => void) {
    if (!option) throw new Error('Warranty not found');
    if (choice?.selectedWarranty?.id === option.id) {
      reset();
      return this.gTranslationService.translate('Product.common.warranties.removedWarranty');
    }
    const message = this.addedOrChanged(choice);
    if (choice) {
      choice.selectedGroupId = groupId;
      chooseOption(choice, option);
    }
    return message;
  }
}
