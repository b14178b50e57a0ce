/*
 * Keeps the cart's delivery postcode in step with the one in the address form. The value last
 * reported by a cart reload or accepted by a request is held in originalPostcode, and submit sends
 * the typed one only if it differs and the transport wants it checked. After a refusal there are
 * two ways on: setPreviousPostcode returns to the held value, while changeDeliveryDay keeps the
 * new one, saves the addresses and lets the customer pick a day. These paths all send their
 * request through setPostcode, which also decides whether the popup is shown.
 */
import { isRefusal } from '@/api/ApiError';
import type { Events } from '@/framework/events/Events';
import { FirstShowVisibility } from '@/framework/events/FirstShowVisibility';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { CartReloadedEvent, OpenDeliveryCalendarEvent } from '@/services/cart/contract/events';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import { isSessionLost } from '@/services/cart/refusals/refusals';
import type { CartResources } from '@/services/cart/contract/records';
import type { DeliveryCalendarService } from '@/services/delivery/calendar/DeliveryCalendarService';
import { Delivery } from '@/services/delivery/identifiers';
import type { TransportFrontParameters } from '@/services/delivery/contract/records';
import type { TransportRepository } from '@/services/delivery/TransportRepository';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { EAddressType } from '@/services/payment/contract/checkoutEnums';
import { FrontParameterKeys, hasFrontFlag, isFrontParameterTrue } from '@/services/payment/contract/frontParameters';
import { Address } from './identifiers';
import type { MarketplaceAddressManagerService } from './MarketplaceAddressManagerService';
import type { MarketplaceAddressService } from './MarketplaceAddressService';
import type { PostcodeParams } from './contract/records';

/** Makes sure that the chosen transport still reaches the postcode that the customer has typed. */
export class MarketplaceDeliveryPostcodeService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Address.MarketplaceAddressManagerService) readonly gAddressManagerService!: MarketplaceAddressManagerService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(Delivery.DeliveryCalendarService) readonly gDeliveryCalendarService!: DeliveryCalendarService;
  @inject(Delivery.TransportRepository) readonly gTransportRepository!: TransportRepository;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  /** The postcode that the cart delivers to. */
  @Reactive() readonly state = { originalPostcode: null as string | null };
  /**
   * Shown by setPostcode on a refusal and hidden by changeDeliveryDay once its requests have
   * succeeded.
   */
  readonly deliveryUnavailableForPostCodeVisibilityState = FirstShowVisibility.immediate();

  get embeddedData(): CartResources | null {
    return this.gAddressManagerService.embeddedData;
  }

  get transportParameters(): TransportFrontParameters {
    return this.embeddedData?.transport?.front_parameters ?? {};
  }

  get transportName(): string {
    return this.transportParameters.transport_name ?? this.embeddedData?.transport?.display_name ?? '';
  }

  get isShippingAddressVisible(): boolean {
    return this.gAddressManagerService.getAddressByType(EAddressType.SHIPPING).isVisible;
  }

  get addressService(): MarketplaceAddressService {
    return this.gAddressManagerService.deliveryAddress;
  }

  get postcode(): string | null {
    return this.addressService.state.address.postcode;
  }

  /** Fails when the postcode is refused. */
  async submit(): Promise<void> {
    const transport = this.embeddedData?.transport;
    // Either flag is enough. A transport with neither lets submit pass without a request, however
    // the postcode has changed.
    const isChecked =
      hasFrontFlag(transport, FrontParameterKeys.CHECK_POST_CODE_ADDRESS_2_0) ||
      isFrontParameterTrue(transport, FrontParameterKeys.POSTCODE_REQUIRED);
    // With 00-001 held and 00-002 typed a request goes out; once it is accepted, 00-002 is the
    // held value and a second submit sends nothing.
    if (isChecked && this.postcode !== this.state.originalPostcode)
      await this.setPostcode({ hideChangeTransportAlert: false });
  }

  /** Fails when it is refused, and the customer is asked what to do. A request without an answer refuses nothing. */
  async setPostcode(overrides: PostcodeParams = {}): Promise<void> {
    // The overrides are spread last, so a key that is named wins even when its value is undefined.
    // Called without any, it sends the typed postcode for the cart's present transport group.
    const params: PostcodeParams = {
      postcode: this.postcode,
      transportMethod: this.embeddedData?.transportGroup?.id,
      useV2Version: true,
      hideChangeTransportAlert: true,
      ...overrides,
    };
    try {
      // The held postcode changes only after this has succeeded, so a refusal leaves the former
      // one for setPreviousPostcode to return to.
      await this.gTransportRepository.setPostcode(params);
      // The addresses may still be refused, and then come with another postcode.
      this.state.originalPostcode = params.postcode ?? null;
    } catch (error) {
      // A lost session is a refusal as well, but it says nothing about the postcode, so the popup
      // stays away. The error is thrown on in either case, which stops submit and
      // changeDeliveryDay.
      if (isRefusal(error) && !isSessionLost(error)) this.deliveryUnavailableForPostCodeVisibilityState.show();
      this.gLogger.warn('MarketplaceDeliveryPostcodeService.setPostcode', 'Cannot set cart postcode', error);
      throw error;
    }
  }

  async setPreviousPostcode(): Promise<void> {
    // Read before the request, because setPostcode overwrites the held value on success.
    const postcode = this.state.originalPostcode;
    try {
      await this.setPostcode({ postcode: postcode ?? '' });
      // The form is put back only once the cart has accepted the old postcode. On failure the
      // typed one stays, and the error ends in the log without reaching the caller.
      this.addressService.fillAddress({ postcode });
    } catch (error) {
      this.gLogger.warn(
        'MarketplaceDeliveryPostcodeService.setPreviousPostcode',
        'Cannot set previous postcode',
        error,
      );
    }
  }

  /** The new address it is: the cart changes its delivery, and the customer picks a day. Fails when a step does. */
  async changeDeliveryDay(): Promise<void> {
    // Taken before the first request, since the customer may leave the page while the steps below
    // run; the calendar opens only if the page is still in front at the end.
    const isInFront = this.gMainTabsService.watchPage();
    this.gMarketPlaceCartService.updateDeliveryDayConflict(true);
    // The explicit undefined replaces the present transport group's id, because the delivery
    // itself is about to change.
    await this.setPostcode({ hideChangeTransportAlert: false, transportMethod: undefined });
    // Each step waits for the one before: the addresses are saved first, so that the refresh below
    // fetches a cart that has them. A failure here skips the rest, so no calendar opens.
    await this.gAddressManagerService.saveAddresses();
    // The new delivery may have a calendar where the former had none.
    await Promise.all([
      this.gMarketPlaceCartService.refresh(),
      this.gDeliveryCalendarService.setCalendarAvailability(true),
    ]);
    this.deliveryUnavailableForPostCodeVisibilityState.hide();
    if (isInFront()) this.gEvents.publish(OpenDeliveryCalendarEvent, { showSnackbar: true });
  }

  @OnEvent(CartReloadedEvent)
  onCartReloaded(): void {
    // A reload replaces whatever setPostcode has noted. If the delivery goes to the account's
    // address, that one counts: with sameTransportAddress set, 00-001 on the account and 00-002 on
    // the transport, 00-001 is held. Without cart data it becomes null.
    const { sameTransportAddress, accountAddress, transportAddress } = this.embeddedData ?? {};
    this.state.originalPostcode = (sameTransportAddress ? accountAddress : transportAddress)?.postcode ?? null;
  }
}
