import { defineAsyncComponent, type App, type Directive } from 'vue';
import { IonApp, IonButtons, IonContent, IonTitle, IonToolbar } from '@ionic/vue';
import UIStars from '@/Apps/TKZ0026A00/Component/UI/UIStars.vue';
import LazyHydration from '@/Core/Common/Component/LazyHydration.vue';
import UIIcon from '@/Core/UI/Component/UIIcon.vue';
import UIInput from '@/Core/UI/Component/UIInput.vue';
import UILink from '@/Core/UI/Component/UILink.vue';
import UILoader from '@/Core/UI/Component/UILoader.vue';
import UISkeleton from '@/Core/UI/Component/UISkeleton.vue';
import UIPrice from '@/Core/UI/Component/UIPrice.vue';
import { clickOutside } from '@/Core/UI/directives/clickOutside';
import { safeHtml } from '@/Core/UI/directives/safeHtml';
import { sectionTrap } from '@/Core/UI/directives/sectionTrap';
import { tabGroupFocus } from '@/Core/UI/directives/tabGroupFocus';
import ToolkitHeader from '@/Korvo/Mobile/Component/UI/ToolkitHeader.vue';
import ToolkitModal from '@/Korvo/Mobile/Component/UI/ToolkitModal.vue';
import { toolkitElement } from '@/Korvo/Mobile/Component/UI/toolkitElement';
import UIClickable from '@/Korvo/Mobile/Component/UI/UIClickable.vue';
import Slide from '@/Korvo/Mobile/Component/Widget/Slide.vue';
import Slider from '@/Korvo/Mobile/Component/Widget/Slider.vue';
import ViewStack from '@/Korvo/Mobile/ViewStack.vue';
import ActionLoader from './Loading/ActionLoader.vue';
import PresentingElement from './Overlays/PresentingElement.vue';
import ScreenContent from './Page/ScreenContent.vue';
import UIAlert from './Messages/UIAlert.vue';
import UIBackdrop from './Overlays/UIBackdrop.vue';
import UIButton from './Controls/UIButton.vue';
import UICard from './Page/UICard.vue';
import UICheckbox from './Controls/UICheckbox.vue';
import UICheckboxItem from './Controls/UICheckboxItem.vue';
import UIChips from './Controls/UIChips.vue';
import UIDrawer from './Overlays/UIDrawer.vue';
import UIIconButton from './Controls/UIIconButton.vue';
import UIImage from './Page/UIImage.vue';
import UIModal from './Overlays/UIModal.vue';
import UIRadioButton from './Controls/UIRadioButton.vue';
import UIRadioGroup from './Controls/UIRadioGroup.vue';
import UIRadioGroupItem from './Controls/UIRadioGroupItem.vue';
import UISelect from './Controls/UISelect.vue';
import UISwitch from './Controls/UISwitch.vue';
import UISwitchItem from './Controls/UISwitchItem.vue';
import ViewLoading from './Loading/ViewLoading.vue';

/**
 * What every template may use without declaring it. Any other component, also of the toolkit, is
 * declared where it is used.
 */
const components = {
  // The toolkit
  IonApp,
  IonBackButton: toolkitElement('ion-back-button', () => import('@ionic/core/components/ion-back-button.js')),
  IonButtons,
  IonContent,
  IonDatetime: toolkitElement('ion-datetime', () => import('@ionic/core/components/ion-datetime.js')),
  IonDatetimeButton: toolkitElement(
    'ion-datetime-button',
    () => import('@ionic/core/components/ion-datetime-button.js'),
  ),
  IonFooter: toolkitElement('ion-footer', () => import('@ionic/core/components/ion-footer.js')),
  IonInfiniteScroll: toolkitElement(
    'ion-infinite-scroll',
    () => import('@ionic/core/components/ion-infinite-scroll.js'),
  ),
  IonInfiniteScrollContent: toolkitElement(
    'ion-infinite-scroll-content',
    () => import('@ionic/core/components/ion-infinite-scroll-content.js'),
  ),
  IonInput: toolkitElement('ion-input', () => import('@ionic/core/components/ion-input.js')),
  IonItem: toolkitElement('ion-item', () => import('@ionic/core/components/ion-item.js')),
  IonLabel: toolkitElement('ion-label', () => import('@ionic/core/components/ion-label.js')),
  IonList: toolkitElement('ion-list', () => import('@ionic/core/components/ion-list.js')),
  IonRefresher: toolkitElement('ion-refresher', () => import('@ionic/core/components/ion-refresher.js')),
  IonRefresherContent: toolkitElement(
    'ion-refresher-content',
    () => import('@ionic/core/components/ion-refresher-content.js'),
  ),
  IonSegment: toolkitElement('ion-segment', () => import('@ionic/core/components/ion-segment.js')),
  IonSegmentButton: toolkitElement('ion-segment-button', () => import('@ionic/core/components/ion-segment-button.js')),
  IonSelect: toolkitElement('ion-select', () => import('@ionic/core/components/ion-select.js')),
  IonSelectOption: toolkitElement('ion-select-option', () => import('@ionic/core/components/ion-select-option.js')),
  // The first screens show many, which would each take the toolkit's element its time.
  IonSkeletonText: UISkeleton,
  IonSpinner: toolkitElement('ion-spinner', () => import('@ionic/core/components/ion-spinner.js')),
  IonTab: toolkitElement('ion-tab', () => import('@ionic/core/components/ion-tab.js')),
  IonTabBar: toolkitElement('ion-tab-bar', () => import('@ionic/core/components/ion-tab-bar.js')),
  IonTabButton: toolkitElement('ion-tab-button', () => import('@ionic/core/components/ion-tab-button.js')),
  IonTabs: toolkitElement('ion-tabs', () => import('@ionic/core/components/ion-tabs.js')),
  IonText: toolkitElement('ion-text', () => import('@ionic/core/components/ion-text.js')),
  IonTitle,
  IonToggle: toolkitElement('ion-toggle', () => import('@ionic/core/components/ion-toggle.js')),
  IonToolbar,
  ToolkitHeader,
  ToolkitModal,

  // Pages
  LazyHydration,
  PresentingElement,
  ScreenContent,
  Slide,
  Slider,
  UICard,
  UIImage,
  UIPrice,
  UIStars,
  ViewStack,

  // Controls
  UIButton,
  UICheckbox,
  UICheckboxItem,
  UIChips,
  UIClickable,
  UIDynamicForm: defineAsyncComponent(() => import('@/Core/ContactCenter/Component/PendingDynamicForm.vue')),
  UIIcon,
  UIIconButton,
  UIInput,
  UILink,
  UIRadioButton,
  UIRadioGroup,
  UIRadioGroupItem,
  UISelect,
  UISwitch,
  UISwitchItem,

  // Messages and overlays
  ActionLoader,
  SmallSpinner: UILoader,
  UIAlert,
  UIBackdrop,
  UIDrawer,
  UILoader,
  UIModal,
  ViewLoading,
};

const directives: Record<string, Directive> = {
  'click-outside': clickOutside,
  'safe-html': safeHtml,
  'section-trap': sectionTrap,
  'tab-group-focus': tabGroupFocus,
};

type KitComponents = typeof components;

declare module 'vue' {
  // Lets templates be checked against the kit.
  interface GlobalComponents extends KitComponents {}
}

export function installGlobalComponents(app: App): void {
  for (const [name, component] of Object.entries(components)) app.component(name, component);
  for (const [name, directive] of Object.entries(directives)) app.directive(name, directive);
}
