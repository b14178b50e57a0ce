import { ProductMenuView as View } from '@/services/productPage/ProductMenuView';

/** What analytics calls the lists of the views that have one; the opener may add to the name. */
export const TRACKED_LISTS: Partial<Record<View, string>> = {
  [View.SERVICES]: 'KP - usługi',
  [View.ACCESSORIES]: 'KP - akcesoria',
  [View.WARRANTIES]: 'KP - gwarancje',
};
