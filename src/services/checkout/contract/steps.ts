import { CartLocation } from '@/services/cart/contract/constants';
import { ViewName } from '@/services/navigation/viewNames';

const VIEWS = {
  [CartLocation.LIST]: ViewName.CART,
  [CartLocation.LOGIN]: ViewName.CHECKOUT_LOGIN,
  [CartLocation.TRANSPORT]: ViewName.CART_TRANSPORT,
  [CartLocation.CALENDAR]: ViewName.CART_DELIVERY,
  [CartLocation.PAYMENT]: ViewName.CART_PAYMENT,
  [CartLocation.ADDRESS]: ViewName.CART_ADDRESS_FORM,
  [CartLocation.SUMMARY]: ViewName.CART_SUMMARY,
};

export type StepViewName = (typeof VIEWS)[keyof typeof VIEWS] | typeof ViewName.CART_CONFIRMATION;

/** The steps that the header counts. */
export const NUMBERED_STEPS: readonly StepViewName[] = [
  ViewName.CART_TRANSPORT,
  ViewName.CART_PAYMENT,
  ViewName.CART_ADDRESS_FORM,
  ViewName.CART_SUMMARY,
];

/** Whatever isn't a step reads the cart as its list does. */
export function locationOfView(viewName: string): CartLocation {
  const [location = CartLocation.LIST] = Object.entries(VIEWS).find(([, view]) => view === viewName) ?? [];
  return location as CartLocation;
}

/** A location that has no view leads to the cart. */
export function viewOfLocation(location: string): StepViewName {
  return Object.hasOwn(VIEWS, location) ? VIEWS[location as keyof typeof VIEWS] : ViewName.CART;
}

export function isStepView(viewName: string): viewName is StepViewName {
  return (Object.values(VIEWS) as string[]).includes(viewName);
}
