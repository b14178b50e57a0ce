import { ViewName } from './viewNames';

export enum TabNames {
  TAB_HOME = 'tab-home',
  TAB_CATEGORIES = 'tab-categories',
  TAB_ACCOUNT_PLUS = 'tab-account-plus',
  TAB_CART = 'tab-cart',
  TAB_ACCOUNT = 'tab-account',
}

interface Tab {
  /** The name of its view stack. */
  stack: string;
  firstView: string;
  /** The text keys of its lines. */
  label: string[];
  spokenLabel: string;
  /** The icon's name without "-on" and "-off"; the loyalty programme shows its logo. */
  icon?: string;
  buttonTestId: string;
  pageTestId: string;
}

/** In their order in the bar. The page draws them from here too before the application has come (`tools/firstFrame.ts`). */
export const TABS: Record<TabNames, Tab> = {
  [TabNames.TAB_HOME]: {
    stack: 'home',
    firstView: ViewName.HOME,
    label: ['Layout.Tabs.Home'],
    spokenLabel: 'Layout.wcagbar.tabs.home',
    icon: 'home',
    buttonTestId: 'startTab',
    pageTestId: 'homeTabView',
  },
  [TabNames.TAB_CATEGORIES]: {
    stack: 'categories',
    firstView: ViewName.CATEGORIES,
    label: ['Layout.Tabs.Categories'],
    spokenLabel: 'Layout.wcagbar.tabs.categories',
    icon: 'categories',
    buttonTestId: 'categoriesTab',
    pageTestId: 'categoriesTabView',
  },
  [TabNames.TAB_ACCOUNT_PLUS]: {
    stack: 'account-plus',
    firstView: ViewName.LANDING_PAGE_INTERNAL,
    label: ['Layout.Tabs.AccountPlus.FirstLine', 'Layout.Tabs.AccountPlus.SecondLine'],
    spokenLabel: 'Layout.wcagbar.tabs.accountPlus',
    buttonTestId: 'accountPlusTab',
    pageTestId: 'accountPlusTabView',
  },
  [TabNames.TAB_CART]: {
    stack: 'cart',
    firstView: ViewName.CART,
    label: ['Layout.Tabs.Cart'],
    spokenLabel: 'Layout.wcagbar.tabs.cart',
    icon: 'checkout',
    buttonTestId: 'cartTab',
    pageTestId: 'cartTabView',
  },
  [TabNames.TAB_ACCOUNT]: {
    stack: 'account',
    firstView: ViewName.ACCOUNT,
    label: ['Layout.Tabs.Account'],
    spokenLabel: 'Layout.wcagbar.tabs.account',
    icon: 'account',
    buttonTestId: 'accountTab',
    pageTestId: 'accountTabView',
  },
};

/** Some customers have no tab for the loyalty programme. */
export const MAIN_STACKS = Object.values(TABS)
  .filter((tab) => tab !== TABS[TabNames.TAB_ACCOUNT_PLUS])
  .map(({ stack }) => stack);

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
