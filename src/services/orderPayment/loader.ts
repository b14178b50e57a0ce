import type { Container } from '@/framework/ioc';
import { BlikWSService } from './blik/BlikWSService';
import { WSConnectionService } from './blik/WSConnectionService';
import { MarketplaceCardPaymentService } from './cards/MarketplaceCardPaymentService';
import { P24CardPaymentService } from './cards/P24CardPaymentService';
import { P24Repository } from './cards/P24Repository';
import { TPayRepository } from './cards/TPayRepository';
import { TPayService } from './cards/TPayService';
import { OrderPayment } from './identifiers';
import { InpostPayRepository } from './inpostPay/InpostPayRepository';
import { InpostPayService } from './inpostPay/InpostPayService';
import { MarketplacePaymentManagerService } from './MarketplacePaymentManagerService';
import { OrderPaymentRepository } from './OrderPaymentRepository';
import { OrderPaymentService } from './OrderPaymentService';
import { PlacedOrderKeeper } from './PlacedOrderKeeper';
import { UnopenedPageService } from './UnopenedPageService';
import { ApplePayRepository } from './wallets/ApplePayRepository';
import { ApplePayService } from './wallets/ApplePayService';
import { GooglePayService } from './wallets/GooglePayService';

export function orderPaymentLoader(container: Container): void {
  // The class is the only argument here, with no key from OrderPayment beside it.
  container.bind(PlacedOrderKeeper);
  container.bind(OrderPayment.BlikWSService, BlikWSService);
  container.bind(OrderPayment.WSConnectionService, WSConnectionService);
  container.bind(OrderPayment.MarketplaceCardPaymentService, MarketplaceCardPaymentService);
  container.bind(OrderPayment.P24CardPaymentService, P24CardPaymentService);
  container.bind(OrderPayment.P24Repository, P24Repository);
  container.bind(OrderPayment.TPayRepository, TPayRepository);
  container.bind(OrderPayment.TPayService, TPayService);
  container.bind(OrderPayment.InpostPayRepository, InpostPayRepository);
  container.bind(OrderPayment.InpostPayService, InpostPayService);
  container.bind(OrderPayment.MarketplacePaymentManagerService, MarketplacePaymentManagerService);
  container.bind(OrderPayment.OrderPaymentRepository, OrderPaymentRepository);
  container.bind(OrderPayment.OrderPaymentService, OrderPaymentService);
  container.bind(OrderPayment.UnopenedPageService, UnopenedPageService);
  container.bind(OrderPayment.ApplePayRepository, ApplePayRepository);
  container.bind(OrderPayment.ApplePayService, ApplePayService);
  container.bind(OrderPayment.GooglePayService, GooglePayService);
}
