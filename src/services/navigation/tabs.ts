import { ViewName } from './viewNames';

export enum TabNames {
  TAB_HOME = 'tab-home',
  TAB_CATEGORIES = 'tab-categories',
  TAB_ACCOUNT_PLUS = 'tab-account-plus',
  TAB_CART = 'tab-cart',
  TAB_ACCOUNT = 'tab-account',
}

/** The view stack of each tab. */
export const TAB_STACKS: Record<TabNames, string> = {
  [TabNames.TAB_HOME]: 'home',
  [TabNames.TAB_CATEGORIES]: 'categories',
  [TabNames.TAB_ACCOUNT_PLUS]: 'account-plus',
  [TabNames.TAB_CART]: 'cart',
  [TabNames.TAB_ACCOUNT]: 'account',
};

/** Some customers have no tab for the loyalty programme. */
export const MAIN_STACKS = Object.values(TAB_STACKS).filter((name) => name !== TAB_STACKS[TabNames.TAB_ACCOUNT_PLUS]);

/** Steps of a process, on which the tab bar gets out of the way. */
export const COLLAPSING_VIEWS: string[] = [
  ViewName.CART_ADDRESS_FORM,
  ViewName.CART_TRANSPORT,
  ViewName.CART_PAYMENT,
  ViewName.CART_DELIVERY,
  ViewName.CART_SUMMARY,
  ViewName.CART_PRODUCT_SERVICES_MODAL,
  ViewName.CART_PAYMENT_GIFT_CARD,
  ViewName.COMPLAINT_CATEGORIES,
  ViewName.COMPLAINT_REASON_STEP,
  ViewName.COMPLAINT_DATA_STEP,
  ViewName.COMPLAINT_DESCRIPTION_STEP,
  ViewName.COMPLAINT_SUMMARY_STEP,
];
