import { createServiceIdentifier } from '@/framework/ioc';
import type { PaymentChangeAvailabilityService } from './change/PaymentChangeAvailabilityService';
import type { PaymentChangeRepository } from './change/PaymentChangeRepository';
import type { PaymentChangeService } from './change/PaymentChangeService';
import type { PaymentMethodModalService } from './change/PaymentMethodModalService';
import type { CheckoutResetService } from './CheckoutResetService';
import type { MarketplaceConfirmationService } from './confirmation/MarketplaceConfirmationService';
import type { MarketplaceOrderRepository } from './confirmation/MarketplaceOrderRepository';
import type { MarketplaceOrderService } from './confirmation/MarketplaceOrderService';
import type { UnpaidOrderService } from './confirmation/UnpaidOrderService';
import type { OrderRepository } from './OrderRepository';
import type { OrderService } from './OrderService';
import type { InfoBoxAddressesService } from './summary/InfoBoxAddressesService';
import type { MarketplaceStepperValidator } from './summary/MarketplaceStepperValidator';
import type { MarketplaceSummaryService } from './summary/MarketplaceSummaryService';
import type { SplitCartService } from './summary/SplitCartService';

export const Order = {
  PaymentChangeAvailabilityService: createServiceIdentifier<PaymentChangeAvailabilityService>(
    'Order:PaymentChangeAvailabilityService',
  ),
  PaymentChangeRepository: createServiceIdentifier<PaymentChangeRepository>('Order:PaymentChangeRepository'),
  PaymentChangeService: createServiceIdentifier<PaymentChangeService>('Order:PaymentChangeService'),
  PaymentMethodModalService: createServiceIdentifier<PaymentMethodModalService>('TKZ0026M01:PaymentMethodModalService'),
  CheckoutResetService: createServiceIdentifier<CheckoutResetService>('TKZ0026M01:CheckoutResetService'),
  MarketplaceConfirmationService: createServiceIdentifier<MarketplaceConfirmationService>(
    'Marketplace:MarketplaceConfirmationService',
  ),
  MarketplaceOrderRepository: createServiceIdentifier<MarketplaceOrderRepository>('Cart:MarketplaceOrderRepository'),
  MarketplaceOrderService: createServiceIdentifier<MarketplaceOrderService>('Cart:MarketplaceOrderService'),
  UnpaidOrderService: createServiceIdentifier<UnpaidOrderService>('Order:UnpaidOrderService'),
  OrderRepository: createServiceIdentifier<OrderRepository>('Order:OrderRepository'),
  OrderService: createServiceIdentifier<OrderService>('Order:OrderService'),
  InfoBoxAddressesService: createServiceIdentifier<InfoBoxAddressesService>('TKZ0026A01:InfoBoxAddressesService'),
  MarketplaceStepperValidator: createServiceIdentifier<MarketplaceStepperValidator>(
    'TKZ0026M01:MarketplaceStepperValidator',
  ),
  MarketplaceSummaryService: createServiceIdentifier<MarketplaceSummaryService>('TKZ0026M01:MarketplaceSummaryService'),
  SplitCartService: createServiceIdentifier<SplitCartService>('Checkout:SplitCartService'),
};
