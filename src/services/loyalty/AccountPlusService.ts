import { Api } from '@/api/identifiers';
import type { MercureSubscriberService } from '@/api/live/MercureSubscriberService';
import type { AppService } from '@/framework/app/AppService';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { ViewStackNavigatedEvent } from '@/framework/navigation/events';
import { Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Latest } from '@/framework/utils/requests/Latest';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import { sleep } from '@/framework/utils/time/sleep';
import { PromotionImpressionEvent, PromotionImpressionsFlushEvent } from '@/services/analytics/events';
import { Content } from '@/services/content/identifiers';
import { isBlankLandingPage } from '@/services/content/isBlankLandingPage';
import type { LandingPageService } from '@/services/content/LandingPageService';
import type { CustomerRepository } from '@/services/customer/CustomerRepository';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import type { LoyaltyCardDetails } from '@/services/customer/records';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import type { AccountPlusRepository } from './AccountPlusRepository';
import { Loyalty } from './identifiers';
import type { AccountPlusExpirationData } from './records';

/** In milliseconds, before each try: a phone that has just woken up may take a moment to find its network. */
const PAUSES = [0, 3000];

const initialState = () => ({
  isLoading: false,
  modalVisibility: { accountPlusStillActive: false },
  modalAvailability: { accountPlusStillActive: false },
  expirationData: null as AccountPlusExpirationData | null,
});

/** The customer's membership of the paid loyalty programme, which is sold on its landing page. */
export class AccountPlusService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Api.MercureSubscriberService) readonly gMercureSubscriberService!: MercureSubscriberService;
  @inject(Content.LandingPageService) readonly gLandingPageService!: LandingPageService;
  @inject(Customer.CustomerRepository) readonly gCustomerRepository!: CustomerRepository;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Loyalty.AccountPlusRepository) readonly gAccountPlusRepository!: AccountPlusRepository;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  @OfCustomer() @Serializable('TKZ0026A00:AccountPlusService.state') private fState = initialState();

  private readonly fLoads = new Latest();
  private readonly fOpenings = new SharedRequests<void>();
  private fIsListening = false;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get details(): LoyaltyCardDetails | null {
    return this.gCustomerService.cardDetails;
  }

  /** The customer has, or had, a membership. */
  get wasActivated(): boolean {
    return this.details !== null;
  }

  get isActive(): boolean {
    return this.gCustomerService.isPlusActive;
  }

  /** No blank page stands in front, waiting for the programme's. */
  get isLPLoaded(): boolean {
    const page = this.gMainTabsService.getViewStackForActiveTab()?.getCurrentViewParams();
    return !page || !isBlankLandingPage(page);
  }

  get expirationAlertTitle(): string {
    const days = this.fState.expirationData?.days_until_expiration ?? null;
    if (days === null) return '';
    const warning = this.gTranslationService.translate('Customer.accountPlus.expirationWarning');
    return `${warning} ${this.gTranslationService.translateChoice('Customer.accountPlus.expirationWarningDaysCount', days)}!`;
  }

  private get isRenewable(): boolean {
    return this.isActive && Boolean(this.fState.expirationData?.show_button);
  }

  /** Answers false after a failure; what was known stays then. */
  async loadExpirationData(): Promise<boolean> {
    if (!this.wasActivated) return true;
    const isLatest = this.fLoads.begin();
    this.fState.isLoading = true;
    const data = await this.gAccountPlusRepository.getAccountPlusExpirationData().catch((error: unknown) => {
      this.gLogger.warn('AccountPlusService:loadExpirationData', error);
    });
    if (!isLatest()) return true;
    if (data) this.fState.expirationData = data;
    this.fState.isLoading = false;
    if (this.isRenewable && !this.fIsListening) void this.initAccountPlusConnection();
    return data !== undefined;
  }

  async closeExpirationAlert(): Promise<void> {
    this.fState.isLoading = true;
    try {
      await this.gAccountPlusRepository.closeExpirationAlert();
      await this.loadExpirationData();
    } catch (error) {
      this.gLogger.warn('AccountPlusService:closeExpirationAlert', error);
    } finally {
      this.fState.isLoading = false;
    }
  }

  /** Where a customer joins or extends. */
  openLandingPage(title?: string): Promise<void> {
    return this.gLandingPageService.open(this.gAppService.getConfig().links.loyaltyPage, { title });
  }

  /** Fills the loyalty tab of somebody who was never a member. Its blank page asks for that whenever it is shown. */
  async loadAccountPlusLP(): Promise<void> {
    const { state } = this.gCustomerService;
    // Whoever has a membership isn't sold another while their profile is on its way, or is asked for again.
    if (state.isUnknown) await this.gCustomerService.loadUserProfile();
    if (this.wasActivated || state.isUnknown || this.isLPLoaded) return;
    const title = this.gTranslationService.translate('Layout.Tabs.AccountPlus.PageTitle');
    const { loyaltyPage } = this.gAppService.getConfig().links;
    await this.fOpenings.run(loyaltyPage, () => this.gLandingPageService.open(loyaltyPage, { title }, true));
  }

  setAccountPlusStillActiveModalVisibility(isVisible: boolean): void {
    this.fState.modalVisibility.accountPlusStillActive = isVisible;
  }

  setAccountPlusStillActiveModalAvailability(isAvailable: boolean): void {
    this.fState.modalAvailability.accountPlusStillActive = isAvailable;
  }

  sendPromotionImpressionEvent(impression: PromotionImpressionEvent): void {
    this.gEvents.publish(PromotionImpressionEvent, impression);
    this.gEvents.publish(PromotionImpressionsFlushEvent);
  }

  /** Listens for the activation of a customer who is no member now, or is offered to extend. */
  async initAccountPlusConnection(): Promise<void> {
    this.closeConnection();
    const { profile } = this.gCustomerService.state;
    const topic = profile?.mercure_topics?.loyalty_program_updates;
    if (!topic || (this.isActive && !this.isRenewable)) return;
    const config = { ...this.gAppService.getConfig().mercure.loyaltyProgram, token: profile.mercure_token };
    this.fIsListening = true;
    let wasOpen = false;
    try {
      await this.gMercureSubscriberService.initConnection<LoyaltyCardDetails>({
        config,
        topic,
        onMessage: (details) => this.handleUpdate(details),
        onOpen: () => {
          if (wasOpen) void this.catchUp();
          wasOpen = true;
        },
      });
    } catch (error) {
      this.gLogger.warn('ExtAccountPlusService:initAccountPlusConnection', error);
    }
  }

  /**
   * Not waited for: a hub that doesn't answer must not hold up a login. The offer to extend is known before the account
   * is opened, where it would push the menu down.
   */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  onCustomerAfterLoadUserProfileEvent(): void {
    void this.initAccountPlusConnection();
    if (this.isActive && !this.fState.expirationData) void this.loadExpirationData();
  }

  @OnEvent(ViewStackNavigatedEvent)
  reset(): void {
    this.setAccountPlusStillActiveModalVisibility(false);
  }

  @OnEvent(CustomerLeftEvent)
  onLogout(): void {
    this.closeConnection();
  }

  /** Nobody tells that a membership has ended. */
  @OnEvent(LongAbsenceEvent)
  async onLongAbsence(): Promise<void> {
    for (const pause of PAUSES) {
      await sleep(pause);
      if (!this.gCustomerService.isLoggedIn || (await this.catchUp())) return;
    }
  }

  /**
   * The hub doesn't repeat what it told while the connection was lost, as when a bank's application was in front. False
   * when the platform couldn't be asked.
   */
  private async catchUp(): Promise<boolean> {
    const { details } = this;
    const profile = await this.gCustomerRepository.getCustomerSummary().catch(() => null);
    // A message that has come meanwhile is newer.
    const isWanted = this.details === details && profile?.id === this.gCustomerService.userId;
    if (isWanted) this.handleUpdate(profile.card_details ?? null);
    return profile !== null;
  }

  /** A message that can't be read takes nobody's membership away. */
  private handleUpdate(details: LoyaltyCardDetails | null): void {
    if (!details || !this.gCustomerService.isLoggedIn) return;
    this.gCustomerService.setCardDetails(details);
    if (details.active) this.closeConnection();
    else if (!this.fIsListening) void this.initAccountPlusConnection();
    // The offer to extend belongs to the membership as it was.
    void this.loadExpirationData();
  }

  private closeConnection(): void {
    if (this.fIsListening) this.gMercureSubscriberService.closeConnection();
    this.fIsListening = false;
  }
}
