import type { UserTimingMeasure } from '@/services/analytics/timing/userTimingMeasures';
import { ViewName } from '@/services/navigation/viewNames';

/** What an entry does in place of opening a view. */
export type MenuAction =
  'complaints' | 'game' | 'rewards' | 'plus' | 'findShop' | 'rateApp' | 'accessibility' | 'cookies';

/**
 * One row of the menu, as plain data without behaviour: whoever draws the menu acts on it.
 * Optional members are left out where they don't apply, so a missing flag means no. For trackedAs
 * a missing value and null differ: missing means that the keys on the screen are recorded, null
 * that nothing is, so the two mustn't be merged by a check such as `??`.
 */
export interface MenuEntry {
  /**
   * A translation key, not the text itself. It also names the entry in the analytics unless
   * trackedAs is given, so a renamed key changes what is recorded.
   */
  label: string;
  /**
   * Not unique: the application's settings and those for cookies share one, so it can't identify
   * an entry.
   */
  icon: string;
  /**
   * Some entries, such as the help centre, have none, so it can't serve as a key for a list; the
   * labels in the table below are all different.
   */
  testId?: string;
  /** What most come for */
  isMain?: boolean;
  /**
   * A view stands here bare and an action is wrapped in an object, which tells the two apart:
   * orders have ViewName.ACCOUNT_ORDERS, complaints { action: 'complaints' }. In the table below a
   * measure goes only with a view, since an action promises no screen that would end it.
   */
  opens: ViewName | { action: MenuAction };
  /** Ended by the screen that opens. */
  measure?: UserTimingMeasure;
  /** The keys of section and label for the analytics, where they aren't those on the screen; null for no record. */
  trackedAs?: [section: string, label: string] | null;
}

/**
 * A titled group of entries. The two flags are independent of each other and, like those of an
 * entry, mean no when left out.
 */
export interface MenuSection {
  /**
   * A translation key that is also the section's name in the analytics for entries without
   * trackedAs. Notifications stand under Help but are recorded under AccountSettings, which is why
   * they name both keys themselves.
   */
  title: string;
  /**
   * Required here, unlike for an entry.
   */
  testId: string;
  /**
   * Lets the drawing code single out this section without comparing titles. Its entries are
   * recorded under LotteryName and not under the section's title, so they too carry trackedAs.
   */
  isLottery?: boolean;
  /** Needed now and then: it stands back behind what is the customer's own. */
  isQuiet?: boolean;
  /**
   * The order here is the order of the data; isMain doesn't follow from it, as in the shopping
   * section the first and the last entry have it.
   */
  entries: MenuEntry[];
}

/**
 * The whole account menu, with the two quiet sections last. One array is shared by all who import
 * it, and readonly covers only the list of sections: their entries could still be changed through
 * the type, so filter into a new array rather than editing in place. A new action needs a name in
 * MenuAction as well as an entry here.
 */
export const MENU_SECTIONS: readonly MenuSection[] = [
  {
    title: 'Customer.Account.Menu.Shopping',
    testId: 'shoppingSection',
    entries: [
      {
        label: 'Customer.Account.Menu.MyOrders',
        icon: 'my-orders',
        testId: 'ordersButton',
        isMain: true,
        opens: ViewName.ACCOUNT_ORDERS,
        measure: 'APP_PROFILE_MOVE_TO_ORDER_LIST',
      },
      {
        label: 'Customer.Account.Menu.BillingDocuments',
        icon: 'menu-recipe',
        testId: 'receiptsAndInvoicesButton',
        opens: ViewName.ACCOUNT_BILLING_DOCUMENTS,
        measure: 'APP_PROFILE_MOVE_TO_BILLING_DOCUMENTS',
      },
      {
        label: 'Customer.Account.Menu.Opinions',
        icon: 'menu-opinion',
        testId: 'reviewsButton',
        opens: ViewName.ACCOUNT_REVIEWS,
        measure: 'APP_PROFILE_MOVE_TO_OPINIONS',
      },
      {
        label: 'Customer.Account.Menu.Complaints',
        icon: 'menu-complaint',
        testId: 'complaintsButton',
        opens: { action: 'complaints' },
      },
      {
        label: 'Customer.Account.Menu.Returns',
        icon: 'menu-returns',
        testId: 'refundsButton',
        isMain: true,
        opens: ViewName.ACCOUNT_RETURNS,
        measure: 'APP_PROFILE_MOVE_TO_RETURNS',
      },
    ],
  },
  {
    title: 'Customer.Account.Menu.SavedProducts',
    testId: 'savedProductsSection',
    entries: [
      {
        label: 'Customer.Account.Menu.Storage',
        icon: 'menu-heart',
        testId: 'wishlistButton',
        opens: ViewName.ACCOUNT_WISHLIST,
      },
      {
        label: 'Customer.Account.Menu.Comparisons',
        icon: 'menu-compare',
        testId: 'comparisonsButton',
        opens: ViewName.ACCOUNT_COMPARISON,
        measure: 'APP_PROFILE_MOVE_TO_COMPARISONS',
      },
      {
        label: 'Customer.Account.Menu.LastWatched',
        icon: 'menu-last-viewed',
        testId: 'lastSeenButton',
        opens: ViewName.ACCOUNT_LAST_SEEN,
        measure: 'APP_PROFILE_MOVE_TO_LAST_SEEN',
      },
    ],
  },
  {
    title: 'Customer.Account.Menu.Lottery',
    testId: 'lotterySection',
    isLottery: true,
    entries: [
      {
        label: 'Customer.Account.Menu.EnterGame',
        icon: 'play',
        testId: 'enterGameButton',
        opens: { action: 'game' },
        trackedAs: ['Customer.Account.Menu.LotteryName', 'Customer.Account.Menu.Lottery.Open'],
      },
      {
        label: 'Customer.Account.Menu.Rewards',
        icon: 'award',
        testId: 'rewardsButton',
        opens: { action: 'rewards' },
        trackedAs: ['Customer.Account.Menu.LotteryName', 'Customer.Account.Menu.Lottery.Rewards'],
      },
    ],
  },
  {
    title: 'Customer.Account.Menu.GiftCardsAndAccounts',
    testId: 'giftCardsAndDiscountsSection',
    entries: [
      {
        label: 'Customer.Account.Menu.GiftCards',
        icon: 'menu-gift-card',
        testId: 'giftCardsButton',
        opens: ViewName.ACCOUNT_GIFT_CARDS,
      },
      {
        label: 'Customer.Account.Menu.DiscountCoupons',
        icon: 'menu-coupons',
        testId: 'discountCodesButton',
        opens: ViewName.ACCOUNT_DISCOUNT_COUPONS,
        measure: 'APP_PROFILE_MOVE_TO_DISCOUNT_COUPONS',
      },
      {
        label: 'Customer.Account.Menu.QuendrixPlus',
        icon: 'menu-offer',
        testId: 'accountPlusButton',
        opens: { action: 'plus' },
      },
    ],
  },
  {
    title: 'Customer.Account.Menu.AccountSettings',
    testId: 'accountSettingsSection',
    entries: [
      {
        label: 'Customer.Account.Menu.MyData',
        icon: 'menu-my-data',
        testId: 'myDataButton',
        isMain: true,
        opens: ViewName.ACCOUNT_MY_DATA,
        measure: 'APP_PROFILE_MOVE_TO_MY_DATA',
      },
      {
        label: 'Customer.Account.Menu.Security',
        icon: 'menu-safety',
        testId: 'securityButton',
        opens: ViewName.ACCOUNT_SECURITY,
        measure: 'APP_PROFILE_MOVE_TO_SECURITY',
      },
    ],
  },
  {
    title: 'Customer.Account.Menu.Help',
    testId: 'helpAppSection',
    isQuiet: true,
    entries: [
      {
        label: 'Customer.Account.Menu.Notifications',
        icon: 'menu-bell',
        testId: 'notificationsButton',
        opens: ViewName.ACCOUNT_NOTIFICATIONS,
        measure: 'APP_PROFILE_MOVE_TO_NOTIFICATIONS',
        trackedAs: ['Customer.Account.Menu.AccountSettings', 'Customer.Account.Menu.Notifications'],
      },
      { label: 'Customer.Account.Menu.HelpCenter', icon: 'help-center', opens: ViewName.HELP_CENTER },
      {
        label: 'Customer.Account.Menu.FindShop',
        icon: 'map',
        testId: 'findShopButton',
        opens: { action: 'findShop' },
        trackedAs: null,
      },
      {
        label: 'Customer.Account.Menu.Contact',
        icon: 'customer-service',
        testId: 'contactButton',
        opens: ViewName.ACCOUNT_CONTACT,
      },
    ],
  },
  {
    title: 'Customer.Account.Menu.AboutApp',
    testId: 'aboutAppSection',
    isQuiet: true,
    entries: [
      {
        label: 'Customer.Account.Menu.ApplicationSettings',
        icon: 'app-settings',
        opens: ViewName.ACCOUNT_APPLICATION_SETTINGS,
      },
      { label: 'Customer.Account.Menu.RateApplication', icon: 'star-outline', opens: { action: 'rateApp' } },
      {
        label: 'Customer.Account.Menu.DigitalAccessibility',
        icon: 'digital-accessibility',
        opens: { action: 'accessibility' },
      },
      { label: 'Common.CookieSettings', icon: 'app-settings', opens: { action: 'cookies' }, trackedAs: null },
      {
        label: 'Customer.Account.Menu.Regulations',
        icon: 'rules',
        testId: 'regulationsButton',
        opens: ViewName.ACCOUNT_REGULATIONS,
      },
      {
        label: 'Customer.Account.Menu.ReportError',
        icon: 'report-error',
        testId: 'reportErrorButton',
        opens: ViewName.ACCOUNT_REPORT_ERROR,
      },
    ],
  },
];
