/*
 * Holds the keys under which the older checkout's services are bound in the container and asked
 * for. Each key carries the type of its service, so `container.get` gives a typed result without a
 * cast. The services are imported as types only, which vanish at run time, so using a key doesn't
 * load the service's module and a service can import this object without a cycle.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { OlderCartAddressService } from './address/OlderCartAddressService';
import type { CartPaymentService } from './payment/CartPaymentService';
import type { CartSummaryService } from './order/CartSummaryService';
import type { CartTransportService } from './transport/CartTransportService';
import type { CheckoutAddressService } from './address/CheckoutAddressService';
import type { InvoiceProFormaDrawerService } from './order/InvoiceProFormaDrawerService';
import type { PickupDeliveryModalService } from './points/PickupDeliveryModalService';
import type { PosCommonMapModalService } from './points/PosCommonMapModalService';
import type { PosDPDPickupModalService } from './points/PosDPDPickupModalService';
import type { LegacyBlikWSService } from './blik/LegacyBlikWSService';
import type { PosInpostModalService } from './points/PosInpostModalService';

/**
 * The text of a key needn't match its property: `LegacyBlikWSService` is named
 * `OlderCheckout:BlikWSService`, and the prefixes vary too. Refer to the property, not the text.
 * That service is also bound under `OrderPayment.BlikWSService`, and both keys give the same
 * instance.
 */
export const OlderCheckout = {
  OlderCartAddressService: createServiceIdentifier<OlderCartAddressService>('TKZ0026M01:OlderCartAddressService'),
  CartPaymentService: createServiceIdentifier<CartPaymentService>('TKZ0026M01:CartPaymentService'),
  CartSummaryService: createServiceIdentifier<CartSummaryService>('TKZ0026M01:CartSummaryService'),
  CartTransportService: createServiceIdentifier<CartTransportService>('TKZ0026M01:CartTransportService'),
  CheckoutAddressService: createServiceIdentifier<CheckoutAddressService>('Checkout:CheckoutAddressService'),
  InvoiceProFormaDrawerService: createServiceIdentifier<InvoiceProFormaDrawerService>(
    'TKZ0026M01:InvoiceProFormaDrawerService',
  ),
  LegacyBlikWSService: createServiceIdentifier<LegacyBlikWSService>('OlderCheckout:BlikWSService'),
  PickupDeliveryModalService: createServiceIdentifier<PickupDeliveryModalService>(
    'TKZ0026M01:PickupDeliveryModalService',
  ),
  PosCommonMapModalService: createServiceIdentifier<PosCommonMapModalService>('TKZ0026M01:PosCommonMapModalService'),
  PosDPDPickupModalService: createServiceIdentifier<PosDPDPickupModalService>('TKZ0026M01:PosDPDPickupModalService'),
  PosInpostModalService: createServiceIdentifier<PosInpostModalService>('TKZ0026M01:PosInpostModalService'),
};
