import type { Container } from '@/framework/ioc';
import { PaymentChangeAvailabilityService } from './change/PaymentChangeAvailabilityService';
import { PaymentChangeRepository } from './change/PaymentChangeRepository';
import { PaymentChangeService } from './change/PaymentChangeService';
import { PaymentMethodModalService } from './change/PaymentMethodModalService';
import { CheckoutResetService } from './CheckoutResetService';
import { MarketplaceConfirmationService } from './confirmation/MarketplaceConfirmationService';
import { MarketplaceOrderRepository } from './confirmation/MarketplaceOrderRepository';
import { MarketplaceOrderService } from './confirmation/MarketplaceOrderService';
import { UnpaidOrderService } from './confirmation/UnpaidOrderService';
import { Order } from './identifiers';
import { OrderRepository } from './OrderRepository';
import { OrderService } from './OrderService';
import { InfoBoxAddressesService } from './summary/InfoBoxAddressesService';
import { MarketplaceStepperValidator } from './summary/MarketplaceStepperValidator';
import { MarketplaceSummaryService } from './summary/MarketplaceSummaryService';
import { SplitCartService } from './summary/SplitCartService';

export function orderLoader(container: Container): void {
  container.bind(Order.PaymentChangeAvailabilityService, PaymentChangeAvailabilityService);
  container.bind(Order.PaymentChangeRepository, PaymentChangeRepository);
  container.bind(Order.PaymentChangeService, PaymentChangeService);
  container.bind(Order.PaymentMethodModalService, PaymentMethodModalService);
  container.bind(Order.CheckoutResetService, CheckoutResetService);
  container.bind(Order.MarketplaceConfirmationService, MarketplaceConfirmationService);
  container.bind(Order.MarketplaceOrderRepository, MarketplaceOrderRepository);
  container.bind(Order.MarketplaceOrderService, MarketplaceOrderService);
  container.bind(Order.UnpaidOrderService, UnpaidOrderService);
  container.bind(Order.OrderRepository, OrderRepository);
  container.bind(Order.OrderService, OrderService);
  container.bind(Order.InfoBoxAddressesService, InfoBoxAddressesService);
  container.bind(Order.MarketplaceStepperValidator, MarketplaceStepperValidator);
  container.bind(Order.MarketplaceSummaryService, MarketplaceSummaryService);
  container.bind(Order.SplitCartService, SplitCartService);
}
