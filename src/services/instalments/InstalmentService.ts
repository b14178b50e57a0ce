import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { InstalmentCalculatorType } from '@/services/product/offer/offerValues';
import type { BankOffer } from '@/services/product/records';
import { InstalmentOptionSelectedEvent } from './events';
import { Instalments } from './identifiers';
import type { InstalmentRepository } from './InstalmentRepository';
import type { BankOffers, InstalmentBank, InstalmentItem, InstalmentOption } from './records';

const STORED_INSTALMENT = 'Instalment:StoredInstalment';

interface StoredInstalment {
  bank?: InstalmentBank | null;
  option?: InstalmentOption | null;
  item?: InstalmentItem | null;
}

const initialState = () => ({
  /** Also while nothing was asked for yet. */
  isLoading: true,
  isError: false,
  instalment: null as BankOffers | null,
  selectedBank: null as InstalmentBank | null,
  selectedOption: null as InstalmentOption | null,
  selectedItem: null as InstalmentItem | null,
  /** What is to be financed, as the screen knows it. */
  amount: 0,
  firstPayment: 0,
  isFinishedInstalmentLoading: false,
  /** The best offers, by product. */
  loadedInstalments: {} as Record<number, BankOffer>,
  scope: InstalmentCalculatorType.CALCULATOR as InstalmentCalculatorType,
});

/**
 * The banks' offers for an offer, the cart or an order, and the customer's choice among them. All
 * screens share one choice, so each clears the state when it opens. Amounts are whole
 * grosze, but for those that say "hundredths of a grosz".
 */
export class InstalmentService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Instalments.InstalmentRepository) readonly gInstalmentRepository!: InstalmentRepository;

  @OfCustomer() @Serializable('Product:InstalmentService.state') private fState = initialState();

  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Every plan once; the selected bank's own where it has the plan. */
  get instalmentOptions(): InstalmentOption[] {
    const all = this.banks.flatMap((bank) => bank.options);
    return all
      .filter((option) => all.find((other) => isSamePlan(other, option)) === option)
      .map((option) => planOf(this.fState.selectedBank, option) ?? option);
  }

  /** The banks that have the selected plan. */
  get filteredBanksList(): InstalmentBank[] {
    const { selectedOption } = this.fState;
    return selectedOption ? this.banks.filter((bank) => planOf(bank, selectedOption)) : this.banks;
  }

  /** What the banks have made their offers for, which is what the cart or the order asks for. */
  get orderTotal(): number {
    return this.fState.instalment?.order_total ?? this.fState.amount;
  }

  /** One instalment of the selected item, in hundredths of a grosz. */
  get instalmentAmount(): number {
    return this.fState.selectedItem ? this.calculateAmount(this.fState.selectedItem) : 0;
  }

  /** One instalment as it is shown. */
  get monthlyInstalment(): number {
    return this.fState.selectedItem ? this.monthlyInstalmentOf(this.fState.selectedItem) : 0;
  }

  /** In hundredths of a grosz. */
  get minimalFirstPayment(): number {
    const percent = this.fState.selectedOption?.minimal_first_payment_percent ?? 0;
    return 100 * Math.round((percent * this.orderTotal) / 100);
  }

  /** For an offer's identifier or an order's hash; a failure is told by `isError`. */
  loadInstalmentForSource(
    id: number | string,
    source: InstalmentCalculatorType = InstalmentCalculatorType.CALCULATOR,
  ): Promise<void> {
    this.fState.scope = source;
    return this.load('source', async () => {
      const offers = await this.gInstalmentRepository.loadInstalmentForSource(id, source);
      return source === InstalmentCalculatorType.INSTALLMENT_FORM ? withOptionIdsAsText(offers) : offers;
    });
  }

  /** A failure is told by `isError`. */
  loadInstalmentForCart(): Promise<void> {
    return this.load('cart', () => this.gInstalmentRepository.loadInstalmentForCart());
  }

  async loadBestBankOfferForProduct(productId: number): Promise<BankOffer> {
    const known = this.fState.loadedInstalments;
    return (known[productId] ??= await this.gInstalmentRepository.loadBestBankOfferForProduct(productId));
  }

  /** One instalment, with simple interest over the whole time, in hundredths of a grosz. */
  calculateAmount({ installments_number: months, interest_on_loan: interest }: InstalmentItem): number {
    const loan = this.orderTotal - this.fState.firstPayment;
    return Math.max(0, (loan * ((months / 12) * interest + 100)) / months);
  }

  monthlyInstalmentOf(item: InstalmentItem): number {
    // Rounded first, so that the error of a division doesn't cost a grosz.
    return Math.trunc(Math.round(this.calculateAmount(item)) / 100);
  }

  /** The first payment and all instalments of the selected item; without interest that is the price. */
  get totalToPay(): number {
    const { selectedItem: item, firstPayment } = this.fState;
    return item?.interest_on_loan ? firstPayment + this.monthlyInstalment * item.installments_number : this.orderTotal;
  }

  /** The selected plan stays when the bank has it. */
  selectBank(bank: InstalmentBank): void {
    const option = planOf(bank, this.fState.selectedOption) ?? bank.options[0];
    this.fState.selectedBank = bank;
    this.selectOption(option);
  }

  /** With `syncBank` the plan's preferred bank is selected too. */
  selectOption(option: InstalmentOption, syncBank = false): void {
    this.fState.selectedOption = option;
    this.fState.selectedItem = this.defaultItemOf(option);

    const bank = syncBank ? this.bankFor(option) : undefined;
    if (bank && bank.provider_id !== this.fState.selectedBank?.provider_id) {
      // That bank's option of the same name has its own terms of the first payment.
      this.selectBank(bank);
      return;
    }

    const isFixed = option.disable_change_first_payment;
    this.fState.firstPayment = isFixed ? this.minimalFirstPayment / 100 : 0;
    if (isFixed) this.gEvents.publish(InstalmentOptionSelectedEvent, { option });
  }

  findDefaultBankBasedOnOrder(option: InstalmentOption): InstalmentBank | undefined {
    const candidates = this.banks.filter((bank) => planOf(bank, option));
    const preferred = (option.providers_sort_order ?? []).flatMap((id) =>
      candidates.filter((bank) => bank.provider_id === id),
    );
    return preferred[0] ?? candidates[0];
  }

  selectItem(item: InstalmentItem | null): void {
    this.fState.selectedItem = item;
  }

  setAmount(amount: number): void {
    this.fState.amount = amount;
  }

  setFirstPayment(amount: number): void {
    this.fState.firstPayment = amount;
  }

  saveInstalment(): void {
    const { selectedBank: bank, selectedOption: option, selectedItem: item } = this.fState;
    this.gUserStorage.set(STORED_INSTALMENT, { bank, option, item }, { ofCustomer: true });
  }

  /** Brings back the choice that was saved before the customer left for the bank. */
  loadFinishedInstalment(): void {
    this.fState.isFinishedInstalmentLoading = true;
    const stored = this.gUserStorage.get<StoredInstalment>(STORED_INSTALMENT);
    this.fState.selectedBank = stored?.bank ?? null;
    this.fState.selectedOption = stored?.option ?? null;
    this.fState.selectedItem = stored?.item ?? null;
    this.fState.isFinishedInstalmentLoading = false;
  }

  clearState(): void {
    this.fRequests.cancel();
    Object.assign(this.fState, initialState());
  }

  private get banks(): InstalmentBank[] {
    return this.fState.instalment?.elements ?? [];
  }

  private load(subject: string, request: () => Promise<BankOffers>): Promise<void> {
    return this.fRequests.load(
      'Product:InstalmentsService.loadInstalmentForOffer',
      async () => {
        const offers = await request();
        if (!offers.elements[0]?.options[0]) throw new Error('No bank has an offer');
        return offers;
      },
      (offers) => {
        this.fState.instalment = offers;
        this.chooseAgain({ ...this.fState });
      },
      { message: `Cannot load instalments for ${subject}` },
    );
  }

  /** What was chosen before the offers were loaded anew stays where they still have it; else it is the first. */
  private chooseAgain({ selectedBank, selectedOption, selectedItem, firstPayment }: typeof this.fState): void {
    const bank = this.banks.find(({ provider_id: id }) => id === selectedBank?.provider_id) ?? this.banks[0];
    this.selectBank(bank);
    const plan = planOf(bank, selectedOption);
    if (!plan) return;
    const months = selectedItem?.installments_number;
    const item = plan.installments.find((it) => it.display_by_scope && it.installments_number === months);
    if (item) this.selectItem(item);
    if (!plan.disable_change_first_payment) this.setFirstPayment(Math.min(firstPayment, this.orderTotal));
  }

  private defaultItemOf({ installments }: InstalmentOption): InstalmentItem | null {
    const offered = installments.filter((item) => item.display_by_scope);
    const isForm = this.fState.scope === InstalmentCalculatorType.INSTALLMENT_FORM;
    return offered.find((item) => (isForm ? item.is_default_on_mini_form : item.is_default)) ?? offered[0] ?? null;
  }

  private bankFor(option: InstalmentOption): InstalmentBank | undefined {
    if (option.providers_sort_order?.length) return this.findDefaultBankBasedOnOrder(option);
    return this.banks.find((bank) => bank.options.some(({ option_name }) => option_name === option.option_name));
  }
}

function isSamePlan(one: InstalmentOption, other: InstalmentOption): boolean {
  return one.option_name.toLowerCase() === other.option_name.toLowerCase();
}

/** The bank's own option for the plan. */
function planOf(bank: InstalmentBank | null, plan: InstalmentOption | null): InstalmentOption | undefined {
  return plan ? bank?.options.find((option) => isSamePlan(option, plan)) : undefined;
}

/** The order's form keeps the choice in a control whose values are texts. */
function withOptionIdsAsText(offers: BankOffers): BankOffers {
  const elements = offers.elements.map((bank) => ({
    ...bank,
    options: bank.options.map((option) => ({ ...option, option_id: String(option.option_id) })),
  }));
  return { ...offers, elements };
}
