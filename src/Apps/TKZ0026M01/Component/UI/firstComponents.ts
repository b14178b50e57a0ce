import type { App, Directive } from 'vue';
import { IonApp, IonContent } from '@ionic/vue';
import UIIcon from '@/Core/UI/Component/UIIcon.vue';
import UILoader from '@/Core/UI/Component/UILoader.vue';
import UISkeleton from '@/Core/UI/Component/UISkeleton.vue';
import { clickOutside } from '@/Core/UI/directives/clickOutside';
import { safeHtml } from '@/Core/UI/directives/safeHtml';
import { sectionTrap } from '@/Core/UI/directives/sectionTrap';
import { tabGroupFocus } from '@/Core/UI/directives/tabGroupFocus';
import ToolkitHeader from '@/Korvo/Mobile/Component/UI/ToolkitHeader.vue';
import { toolkitElement } from '@/Korvo/Mobile/Component/UI/toolkitElement';
import UIClickable from '@/Korvo/Mobile/Component/UI/UIClickable.vue';
import Slide from '@/Korvo/Mobile/Component/Widget/Slide.vue';
import Slider from '@/Korvo/Mobile/Component/Widget/Slider.vue';
import ViewStack from '@/Korvo/Mobile/ViewStack.vue';
import ActionLoader from './Loading/ActionLoader.vue';
import ScreenContent from './Page/ScreenContent.vue';
import UIBackdrop from './Overlays/UIBackdrop.vue';
import UIButton from './Controls/UIButton.vue';
import UIIconButton from './Controls/UIIconButton.vue';
import UIImage from './Page/UIImage.vue';

/** The part of the kit that the first screen is drawn with. It weighs on the start; the rest is `laterComponents`. */
export const firstComponents = {
  IonApp,
  IonContent,
  IonRefresher: toolkitElement('ion-refresher', () => import('@ionic/core/components/ion-refresher.js')),
  IonRefresherContent: toolkitElement(
    'ion-refresher-content',
    () => import('@ionic/core/components/ion-refresher-content.js'),
  ),
  // The first screens show many, which would each take the toolkit's element its time.
  IonSkeletonText: UISkeleton,
  ToolkitHeader,
  ScreenContent,
  Slide,
  Slider,
  UIImage,
  ViewStack,
  UIButton,
  UIClickable,
  UIIcon,
  UIIconButton,
  ActionLoader,
  SmallSpinner: UILoader,
  UIBackdrop,
  UILoader,
};

const directives: Record<string, Directive> = {
  'click-outside': clickOutside,
  'safe-html': safeHtml,
  'section-trap': sectionTrap,
  'tab-group-focus': tabGroupFocus,
};

export function installFirstComponents(app: App): void {
  for (const [name, component] of Object.entries(firstComponents)) app.component(name, component);
  for (const [name, directive] of Object.entries(directives)) app.directive(name, directive);
}
