import BlikProvider from '../Blik/BlikProvider.vue';
import CardP24Provider from '../Card/CardP24Provider.vue';
import CardProvider from '../Card/CardProvider.vue';
import ApplePayProvider from './ApplePayProvider.vue';
import BankProvider from './BankProvider.vue';
import BankwireProvider from './BankwireProvider.vue';
import CashOnDeliveryProvider from './CashOnDeliveryProvider.vue';
import GooglePayProvider from './GooglePayProvider.vue';
import InstallmentProvider from './InstallmentProvider.vue';
import LeasingProvider from './LeasingProvider.vue';
import PayPoProvider from './PayPoProvider.vue';
import UnknownProvider from './UnknownProvider.vue';

/** What pays each kind of payment, by the name that its provider gives. The operators' twins of BLIK are one. */
export const PROVIDER_COMPONENTS: Record<string, object> = {
  bankwireProvider: BankwireProvider,
  'cash-on-deliveryProvider': CashOnDeliveryProvider,
  'card-on-deliveryProvider': CashOnDeliveryProvider,
  'inpost-pointProvider': CashOnDeliveryProvider,
  shopProvider: CashOnDeliveryProvider,
  BankProvider,
  PayPoProvider,
  installmentProvider: InstallmentProvider,
  leasingProvider: LeasingProvider,
  blikProvider: BlikProvider,
  blikP24Provider: BlikProvider,
  cardProvider: CardProvider,
  cardP24Provider: CardP24Provider,
  'apple-payProvider': ApplePayProvider,
  'google-payProvider': GooglePayProvider,
  unknownProvider: UnknownProvider,
};
