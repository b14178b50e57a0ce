import type { View } from '@/framework/navigation/ViewRegistry';
import { ViewName } from '@/services/navigation/viewNames';
import NavigationMain from '../Component/Layout/NavigationMain.vue';
import HomePage from '../View/Home/HomePage.vue';

/** The screens of the first frame. The table of all others follows it. */
export const firstViews: View[] = [
  [ViewName.HOME, HomePage],
  [ViewName.LAYOUT_MAIN, NavigationMain],
];
