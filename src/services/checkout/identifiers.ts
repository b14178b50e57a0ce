/*
 * Names the checkout's services for the container. The service classes are imported as types
 * alone, so a service can import this module without a cycle at run time.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { CartStepperService } from './CartStepperService';
import type { CheckoutService } from './CheckoutService';
import type { StepErrorService } from './StepErrorService';

export const Checkout = {
  CartStepperService: createServiceIdentifier<CartStepperService>('TKZ0026M01:CartStepperService'),
  CheckoutService: createServiceIdentifier<CheckoutService>('TKZ0026A00:CheckoutService'),
  StepErrorService: createServiceIdentifier<StepErrorService>('Checkout:StepErrorService'),
};
