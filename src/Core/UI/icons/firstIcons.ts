import barcode from '@tabler/icons/outline/barcode.svg?raw';
import bell from '@tabler/icons/outline/bell.svg?raw';
import category from '@tabler/icons/outline/category.svg?raw';
import categoryFilled from '@tabler/icons/filled/category.svg?raw';
import heart from '@tabler/icons/outline/heart.svg?raw';
import home from '@tabler/icons/outline/home.svg?raw';
import homeFilled from '@tabler/icons/filled/home.svg?raw';
import scale from '@tabler/icons/outline/scale.svg?raw';
import search from '@tabler/icons/outline/search.svg?raw';
import shoppingCart from '@tabler/icons/outline/shopping-cart.svg?raw';
import shoppingCartFilled from '@tabler/icons/filled/shopping-cart.svg?raw';
import user from '@tabler/icons/outline/user.svg?raw';
import userFilled from '@tabler/icons/filled/user.svg?raw';

/** The icons of the first frame, which every customer waits for. */
export const firstIcons: Record<string, string> = {
  'home-off': home,
  'home-on': homeFilled,
  'categories-off': category,
  'categories-on': categoryFilled,
  'checkout-off': shoppingCart,
  'checkout-on': shoppingCartFilled,
  'account-off': user,
  'account-on': userFilled,
  bell,
  search,
  heart2: heart,
  'compare-products': scale,
  barcode,
};
