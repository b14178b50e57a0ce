/*
 * Ties each key of OlderCheckout to the class that serves it, ten bindings in one call. A
 * container gets them when this function is run on it, as payment.test.ts does through
 * container.expand. Classes here then find each other by key: CartTransportService injects
 * PosCommonMapModalService, which in turn injects three of the point modals.
 */
import type { Container } from '@/framework/ioc';
import { OlderCartAddressService } from './address/OlderCartAddressService';
import { CartPaymentService } from './payment/CartPaymentService';
import { CartSummaryService } from './order/CartSummaryService';
import { CartTransportService } from './transport/CartTransportService';
import { CheckoutAddressService } from './address/CheckoutAddressService';
import { InvoiceProFormaDrawerService } from './order/InvoiceProFormaDrawerService';
import { PickupDeliveryModalService } from './points/PickupDeliveryModalService';
import { PosCommonMapModalService } from './points/PosCommonMapModalService';
import { PosDPDPickupModalService } from './points/PosDPDPickupModalService';
import { PosInpostModalService } from './points/PosInpostModalService';
import { OlderCheckout } from './identifiers';

/** On top of the chunks of today's checkout. No chunk that customers load has these. */
export function olderCheckoutLoader(container: Container): void {
  container.bind(OlderCheckout.OlderCartAddressService, OlderCartAddressService);
  container.bind(OlderCheckout.CartPaymentService, CartPaymentService);
  container.bind(OlderCheckout.CartSummaryService, CartSummaryService);
  container.bind(OlderCheckout.CartTransportService, CartTransportService);
  container.bind(OlderCheckout.CheckoutAddressService, CheckoutAddressService);
  container.bind(OlderCheckout.InvoiceProFormaDrawerService, InvoiceProFormaDrawerService);
  container.bind(OlderCheckout.PickupDeliveryModalService, PickupDeliveryModalService);
  // This service injects the inpost, dpd and pickupPoint modals by their keys, so it can't do
  // without the bindings of those three.
  container.bind(OlderCheckout.PosCommonMapModalService, PosCommonMapModalService);
  // CartSummaryService injects this key as optional and skips its reset when it gets null.
  container.bind(OlderCheckout.PosDPDPickupModalService, PosDPDPickupModalService);
  container.bind(OlderCheckout.PosInpostModalService, PosInpostModalService);
}
