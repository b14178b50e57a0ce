import { Capacitor } from '@capacitor/core';
import { markRaw } from 'vue';
import { AfterRequestEvent } from '@/api/events';
import { Api } from '@/api/identifiers';
import type { AppConfig } from '@/framework/config/AppConfig';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { decodeBase64Unicode } from '@/framework/utils/text/base64';
import { Latest } from '@/framework/utils/requests/Latest';
import { SharedRequests } from '@/framework/utils/requests/SharedRequests';
import { waitUntil } from '@/framework/utils/time/waitUntil';
import { CartReloadedEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent, LoginSuccessfulEvent } from '@/services/customer/events';
import { InpostPayBasketChangedEvent, InpostPayOrderCreatedEvent } from '../events';
import { OrderPayment } from '../identifiers';
import { InpostPayConstants } from './InpostPayConstants';
import type { InpostPayRepository } from './InpostPayRepository';
import {
  initialiseInpostPayWidget,
  INPOST_PAY_ELEMENT,
  type InpostPayConfiguration,
  type InpostPayWidget,
} from './inpostPayWidget';

const { STORAGE_KEY, INPOST_PAY_ENABLED, ControlPanel, BasketEvent } = InpostPayConstants;

/** Lets a customer finish the cart in InPost's own service, whose widget stands under the cart. */
export class InpostPayService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Api.PaymentConfig) readonly gPaymentConfig!: AppConfig;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(OrderPayment.InpostPayRepository) readonly gInpostPayRepository!: InpostPayRepository;

  @Reactive() private fState = {
    configuration: { apiBaseUrl: '', merchantClientId: '' },
    configurationError: false,
    /** For the current cart. */
    isAvailable: false,
    /** For the current customer. */
    isEnabled: false,
    /** The platform's word about a basket that differs from the cart. */
    desyncMessage: null as string | null,
    widgetInstance: null as InpostPayWidget | null,
  };

  private readonly fProfiles = new Latest();
  private readonly fChecks = new Latest();
  private readonly fOwner = new Latest();
  private readonly fInitialisations = new SharedRequests<void>();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  getWidgetConfiguration(): InpostPayConfiguration {
    return {
      ...this.fState.configuration,
      basketBindingApiKey: this.getBasketBindingApiKey(),
      unboundWidgetClicked: () => this.bindBasket(),
      handleBasketEvent: (name) => this.handleBasketEvent(name),
      language: 'pl',
      webView: true,
    };
  }

  getBasketBindingApiKey(): string | undefined {
    return this.gUserStorage.get<string>(STORAGE_KEY) ?? undefined;
  }

  getAnalyticsData() {
    return { non_personalized_ads: false, app_instance_id: '', system: '', user_id: null };
  }

  async loadConfiguration(): Promise<void> {
    try {
      const [apiBaseUrl, merchantClientId] = await Promise.all([
        this.gControlPanelService.getValue(ControlPanel.INPOST_PAY_API_BASE_URL),
        this.gControlPanelService.getValue(ControlPanel.INPOST_PAY_MERCHANT_CLIENT_ID),
      ]);
      this.fState.configuration = { apiBaseUrl: apiBaseUrl ?? '', merchantClientId: merchantClientId ?? '' };
      this.fState.configurationError = !apiBaseUrl || !merchantClientId;
    } catch (error) {
      this.gLogger.warn('InpostPayService:loadConfiguration', 'Cannot load configuration', error);
    }
  }

  async initWidget(): Promise<void> {
    await this.loadConfiguration();
    if (this.fState.configurationError) {
      this.gLogger.error('InpostPayService:initWidget', 'InpostPay widget configuration is incorrect.');
    }
    try {
      const widget = await initialiseInpostPayWidget(
        this.gPaymentConfig.inpostPay.script,
        this.getWidgetConfiguration(),
      );
      this.fState.widgetInstance = markRaw(widget);
    } catch (error) {
      this.gLogger.warn('InpostPayService:initWidget', 'Cannot initialise the widget', error);
    }
  }

  async refreshWidget(): Promise<void> {
    const { isEnabled, isAvailable, widgetInstance } = this.fState;
    if (!isEnabled || !isAvailable) return;
    if (widgetInstance) widgetInstance.refresh(this.getWidgetConfiguration());
    else await this.fInitialisations.run('widget', () => this.initWidget());
  }

  async checkAvailability(): Promise<void> {
    const isLatest = this.fChecks.begin();
    const isAvailable =
      this.fState.isEnabled && (await this.gInpostPayRepository.checkAvailability().catch(() => false));
    if (!isLatest()) return;
    this.fState.isAvailable = isAvailable;
    void this.refreshWidget();
  }

  /** The key of the binding; empty when it failed. */
  async bindBasket(): Promise<string> {
    const isOwnerHere = this.fOwner.current();
    try {
      const { binding_api_key: key } = await this.gInpostPayRepository.bindBasket(this.getAnalyticsData());
      if (!isOwnerHere()) return '';
      this.gUserStorage.set(STORAGE_KEY, key, { ofCustomer: true });
      return key;
    } catch (error) {
      this.gLogger.warn('InpostPayService:bindBasket', 'Cannot bind basket', error);
      return '';
    }
  }

  handleBasketEvent(name: string): true {
    if (name === BasketEvent.BASKET_PRODUCT_CHANGED) this.gEvents.publish(InpostPayBasketChangedEvent);
    else if (name === BasketEvent.ORDER_CREATED) this.gEvents.publish(InpostPayOrderCreatedEvent);
    else this.gLogger.debug('InpostPayService:handleBasketEvent', 'Unrecognized basket event', name);
    return true;
  }

  setDesyncMessage(message: string | null): void {
    this.fState.desyncMessage = message;
  }

  /** What the widget's button reads, without its count of products. Only phones report it. */
  async getInpostPayButtonLabel(): Promise<string | null> {
    if (!Capacitor.isNativePlatform()) return null;
    const root = () => document.querySelector(INPOST_PAY_ELEMENT)?.shadowRoot;
    try {
      await waitUntil(() => Boolean(root()), { poolingInterval: 100, timeout: 2000 });
    } catch {
      this.gLogger.warn('InpostPayService:getInpostPayButtonLabel', 'Cannot find inpost pay button');
    }
    const button = root()?.querySelector('.button')?.cloneNode(true) as Element | undefined;
    button?.querySelector('.product-count')?.remove();
    return button ? this.reformatButtonLabel(button.textContent ?? '') : null;
  }

  reformatButtonLabel(text: string): string {
    return text.replace(/\s+/g, ' ').trim();
  }

  @OnEvent(CustomerAfterLoadUserProfileEvent)
  async onLoginSuccessfull({ profile }: CustomerAfterLoadUserProfileEvent): Promise<void> {
    const isLatest = this.fProfiles.begin();
    if (!profile) return void (this.fState.isEnabled = false);
    const hasRole = profile.roles?.some((role) => role === 'INPOST_PAY_ENABLED');
    const isEnabled =
      hasRole || (await this.gControlPanelService.getValue(INPOST_PAY_ENABLED).catch(() => null)) === '1';
    if (!isLatest() || !isEnabled || this.fState.isEnabled) return;
    this.fState.isEnabled = true;
    // The cart may have been quicker than the profile.
    if (!this.gMarketPlaceCartService.isEmpty) this.onCartReloaded();
  }

  @OnEvent(CustomerLeftEvent)
  onLoggedOut(): void {
    this.fProfiles.cancel();
    this.fChecks.cancel();
    Object.assign(this.fState, { isEnabled: false, isAvailable: false, desyncMessage: null });
  }

  /** No customer takes over the binding of another. */
  @OnEvent(LoginSuccessfulEvent)
  @OnEvent(CustomerLeftEvent)
  onLoggedAndLogout(): void {
    this.fOwner.cancel();
    this.gUserStorage.remove(STORAGE_KEY);
  }

  @OnEvent(CartReloadedEvent)
  onCartReloaded(): void {
    void this.checkAvailability();
  }

  @OnEvent(InpostPayBasketChangedEvent)
  @OnEvent(InpostPayOrderCreatedEvent)
  async onBasketChanged(): Promise<void> {
    await this.gMarketPlaceCartService.refresh();
  }

  @OnEvent(AfterRequestEvent)
  onOndrelApiRequest({ responseData }: AfterRequestEvent): void {
    try {
      const header = responseData.headers.get(InpostPayConstants.Headers.DESYNC_MESSAGE);
      if (header) this.setDesyncMessage(decodeBase64Unicode(header));
    } catch (error) {
      this.setDesyncMessage(this.gTranslationService.translate('Common.InpostPay.Unbound.Info'));
      this.gLogger.error('InpostPayService:onOndrelApiRequest', 'Cannot decode desync message', error);
    }
  }
}
