import { createServiceIdentifier } from '@/framework/ioc';
import type { BlikWSService } from './blik/BlikWSService';
import type { WSConnectionService } from './blik/WSConnectionService';
import type { CustomerCardsRepository } from './cards/CustomerCardsRepository';
import type { CustomerCardsService } from './cards/CustomerCardsService';
import type { MarketplaceCardPaymentService } from './cards/MarketplaceCardPaymentService';
import type { P24CardPaymentService } from './cards/P24CardPaymentService';
import type { P24Repository } from './cards/P24Repository';
import type { TPayRepository } from './cards/TPayRepository';
import type { TPayService } from './cards/TPayService';
import type { InpostPayRepository } from './inpostPay/InpostPayRepository';
import type { InpostPayService } from './inpostPay/InpostPayService';
import type { MarketplacePaymentManagerService } from './MarketplacePaymentManagerService';
import type { OrderPaymentRepository } from './OrderPaymentRepository';
import type { OrderPaymentService } from './OrderPaymentService';
import type { UnopenedPageService } from './UnopenedPageService';
import type { ApplePayRepository } from './wallets/ApplePayRepository';
import type { ApplePayService } from './wallets/ApplePayService';
import type { GooglePayService } from './wallets/GooglePayService';

export const OrderPayment = {
  BlikWSService: createServiceIdentifier<BlikWSService>('Order:BlikWSService'),
  WSConnectionService: createServiceIdentifier<WSConnectionService>('Order:WSConnectionService'),
  CustomerCardsRepository: createServiceIdentifier<CustomerCardsRepository>('TKZ0026A00:CustomerCardsRepository'),
  CustomerCardsService: createServiceIdentifier<CustomerCardsService>('TKZ0026A00:CustomerCardsService'),
  MarketplaceCardPaymentService: createServiceIdentifier<MarketplaceCardPaymentService>(
    'TKZ0026M01:MarketplaceCardPaymentService',
  ),
  P24CardPaymentService: createServiceIdentifier<P24CardPaymentService>('Order:P24CardPaymentService'),
  P24Repository: createServiceIdentifier<P24Repository>('Order:P24Repository'),
  TPayRepository: createServiceIdentifier<TPayRepository>('Order:TPayRepository'),
  TPayService: createServiceIdentifier<TPayService>('Order:TPayService'),
  InpostPayRepository: createServiceIdentifier<InpostPayRepository>('Checkout:InpostPayRepository'),
  InpostPayService: createServiceIdentifier<InpostPayService>('Checkout:InpostPayService'),
  MarketplacePaymentManagerService: createServiceIdentifier<MarketplacePaymentManagerService>(
    'Marketplace:MarketplacePaymentManagerService',
  ),
  OrderPaymentRepository: createServiceIdentifier<OrderPaymentRepository>('Order:OrderPaymentRepository'),
  OrderPaymentService: createServiceIdentifier<OrderPaymentService>('TKZ0026M01:OrderPaymentService'),
  UnopenedPageService: createServiceIdentifier<UnopenedPageService>('Order:UnopenedPageService'),
  ApplePayRepository: createServiceIdentifier<ApplePayRepository>('Order:ApplePayRepository'),
  ApplePayService: createServiceIdentifier<ApplePayService>('TKZ0026M01:ApplePayService'),
  GooglePayService: createServiceIdentifier<GooglePayService>('TKZ0026M01:GooglePayService'),
};
