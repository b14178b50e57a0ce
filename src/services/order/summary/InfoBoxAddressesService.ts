import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { capitalizeWords } from '@/framework/utils/text/capitalizeWords';
import type { CartSummaryAddress } from '@/services/address/contract/records';
import { UAInteractionEvent } from '@/services/analytics/events';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CartResources } from '@/services/cart/contract/records';
import { streetText } from '@/services/common/streetText';
import { EAddressType, EClientType } from '@/services/payment/contract/checkoutEnums';
import type { MarketplacePayment } from '@/services/payment/contract/records';
import type { InpostPoint } from '@/services/points/contract/records';
import type { InfoBoxAddress, InfoBoxRole } from '../contract/records';

const STEP_PATHS: Record<string, string | undefined> = {
  'Checkout:Address': '/koszyk/adres',
  'Checkout:Transport': '/koszyk/transport',
  'Checkout:Cart': '/koszyk/lista',
};

/** The customer's data for the summary, from the retailer's cart and the sellers' carts, all in one form. */
export class InfoBoxAddressesService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;

  get accountAddress(): InfoBoxAddress | null {
    return this.resolve(this.own.accountAddress, EAddressType.MAIN);
  }

  get airConditionerTransportAddress(): InfoBoxAddress | null {
    return this.resolve(this.own.installationSiteAddress, EAddressType.INSTALLATION_SITE);
  }

  get billingAddress(): InfoBoxAddress | null {
    const { billingAddress, accountAddress } = this.own;
    return this.resolve(this.isOtherBillingAddress ? billingAddress : accountAddress, EAddressType.BILLING);
  }

  get billingRecipientAddress(): InfoBoxAddress | null {
    return this.resolve(this.own.billingRecipientAddress, EAddressType.BILLING_RECIPIENT);
  }

  /** Every address and point that something goes to; null for none. */
  get transportAddress(): InfoBoxAddress[] | null {
    const { addresses, carts } = this.gMarketPlaceCartService.state;
    const all = [
      ...addresses.filter(({ address_type }) => address_type === EAddressType.SHIPPING),
      ...carts.flatMap(({ transport }) =>
        transport?.point ? this.pointAddress('shipping_point', transport.name, transport.point) : [],
      ),
      this.ownDeliveryAddress,
    ].filter((address) => address !== null);
    return all.length > 0 ? all : null;
  }

  get transport() {
    return this.own.transport ?? null;
  }

  get transportGroup() {
    return this.own.transportGroup ?? null;
  }

  get paymentGroup() {
    return this.own.paymentGroup ?? null;
  }

  get payment() {
    return this.own.payment ?? null;
  }

  get deliveryInpost() {
    return this.own.deliveryInpost ?? null;
  }

  get deliveryPos() {
    return this.own.deliveryPos ?? null;
  }

  get deliveryPickupPoint() {
    return this.own.deliveryPickupPoint ?? null;
  }

  get shipmentDate() {
    return this.own.shipmentDate ?? '';
  }

  /** What pays the sellers, where that isn't what pays the retailer. */
  get additionalPayment(): MarketplacePayment | null {
    const payment = this.gMarketPlaceCartService.state.marketplacePayment;
    return payment && payment.payment_id !== this.payment?.id ? payment : null;
  }

  get isCompany(): boolean {
    return this.accountAddress?.client_type === EClientType.COMPANY && Boolean(this.accountAddress.nip);
  }

  get isOtherBillingAddress(): boolean {
    return this.own.sameBillingAddress === false && Boolean(this.own.billingAddress);
  }

  mapToInfoBoxAddress(address: CartSummaryAddress | null | undefined, role: InfoBoxRole): InfoBoxAddress | null {
    if (!address) return null;
    const { address_type, company, phone_number, country = '', phone_prefix = '', ...same } = address;
    return {
      ...same,
      address_type: role,
      client_type: address_type,
      company_name: company,
      phone: phone_number,
      country,
      phone_prefix,
    };
  }

  getAddressRow(
    address: Pick<InfoBoxAddress, 'street' | 'house_number' | 'apartment_number'> | null | undefined,
  ): string {
    if (!address) return '';
    const stored = address.street ?? '';
    const street = stored === stored.toUpperCase() ? capitalizeWords(stored) : stored;
    const house = [address.house_number, address.apartment_number].filter(Boolean).join('/');
    return [streetText(street), house].filter(Boolean).join(' ');
  }

  getCityAndPostcodeRow(address: Pick<InfoBoxAddress, 'postcode' | 'city'> | null | undefined): string {
    return [address?.postcode, address?.city].filter(Boolean).join(' ');
  }

  getFullNameRow(address: InfoBoxAddress | null | undefined): string {
    return [address?.first_name, address?.last_name].filter(Boolean).join(' ');
  }

  handleGtmChange(view: string): void {
    this.gEvents.publish(UAInteractionEvent, { eventaction: 'Zmień', eventlabel: STEP_PATHS[view] ?? '' });
  }

  private get own(): CartResources {
    return this.gCartService.state.summary?._embedded ?? {};
  }

  private get ownDeliveryAddress(): InfoBoxAddress | null {
    const address = this.mapToInfoBoxAddress(this.own.transportAddress ?? this.own.accountAddress, 'legacy_shipping');
    if (!address || this.transport?.code !== 'inpost') return address;
    return (
      this.deliveryInpost && this.pointAddress('legacy_shipping', this.transport.display_name, this.deliveryInpost)
    );
  }

  /** The retailer's cart wins over the checkout's address of the same role. */
  private resolve(own: CartSummaryAddress | null | undefined, role: EAddressType): InfoBoxAddress | null {
    const { addresses } = this.gMarketPlaceCartService.state;
    return this.mapToInfoBoxAddress(own, role) ?? addresses.find(({ address_type }) => address_type === role) ?? null;
  }

  private pointAddress(
    role: InfoBoxRole,
    transportName: string | undefined,
    point: Partial<InpostPoint>,
  ): InfoBoxAddress {
    return {
      address_type: role,
      client_type: this.accountAddress?.client_type ?? '',
      company_name: 'Inpost',
      first_name: transportName ?? '',
      last_name: String(point.id ?? ''),
      city: point.city ?? point.town ?? '',
      postcode: point.post_code ?? '',
      street: point.street ?? '',
      house_number: point.house_number ?? point.number ?? '',
      description: point.description ?? '',
    };
  }
}
