import { ViewName } from '@/services/navigation/viewNames';

/** The text keys of the screens that the back button names. */
export const SCREEN_NAMES: Record<string, string> = {
  [ViewName.HOME]: 'Layout.ScreenName.Home',
  [ViewName.CATEGORIES]: 'Layout.ScreenName.Categories',
  [ViewName.CATEGORY_MENU_ITEM]: 'Layout.ScreenName.Categories',
  [ViewName.SEARCH]: 'Layout.ScreenName.Search',
  [ViewName.PRODUCT_LIST]: 'Layout.ScreenName.ProductList',
  [ViewName.PRODUCT_SHOW]: 'Layout.ScreenName.Product',
  [ViewName.PRODUCT_COMPARISON]: 'Layout.ScreenName.Comparison',
  [ViewName.CART]: 'Layout.ScreenName.Cart',
  [ViewName.ACCOUNT]: 'Layout.ScreenName.Account',
  [ViewName.ACCOUNT_ORDERS]: 'Layout.ScreenName.Orders',
  [ViewName.ACCOUNT_ORDER]: 'Layout.ScreenName.Order',
  [ViewName.ACCOUNT_WISHLIST]: 'Layout.ScreenName.WishList',
  [ViewName.ACCOUNT_RETURNS]: 'Layout.ScreenName.Returns',
  [ViewName.ACCOUNT_COMPLAINTS]: 'Layout.ScreenName.Complaints',
  [ViewName.HELP_CENTER]: 'Layout.ScreenName.HelpCenter',
};
