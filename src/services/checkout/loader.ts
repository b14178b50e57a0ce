/*
 * Binds the checkout's service classes to their identifiers in the container it is given, so that
 * other code can ask for them by identifier.
 */
import type { Container } from '@/framework/ioc';
import { CartStepperService } from './CartStepperService';
import { CheckoutService } from './CheckoutService';
import { Checkout } from './identifiers';
import { StepErrorService } from './StepErrorService';

export function checkoutLoader(container: Container): void {
  container.bind(Checkout.CartStepperService, CartStepperService);
  container.bind(Checkout.CheckoutService, CheckoutService);
  container.bind(Checkout.StepErrorService, StepErrorService);
}
