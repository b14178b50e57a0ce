import type { App } from 'vue';
import { IonApp, IonContent } from '@ionic/vue';
import UIIcon from '@/Core/UI/Component/UIIcon.vue';
import UILoader from '@/Core/UI/Component/UILoader.vue';
import UISkeleton from '@/Core/UI/Component/UISkeleton.vue';
import { toolkitElement } from '@/Korvo/Mobile/Component/UI/toolkitElement';
import ViewStack from '@/Korvo/Mobile/ViewStack.vue';
import UIButton from './Controls/UIButton.vue';
import PageFrame from './Page/PageFrame.vue';
import ScreenContent from './Page/ScreenContent.vue';

/** The part of the kit that the first frame is drawn with. Every customer waits for it; next are `baseComponents`. */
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
  PageFrame,
  ScreenContent,
  ViewStack,
  UIButton,
  UIIcon,
  UILoader,
};

export function installFirstComponents(app: App): void {
  for (const [name, component] of Object.entries(firstComponents)) app.component(name, component);
}
