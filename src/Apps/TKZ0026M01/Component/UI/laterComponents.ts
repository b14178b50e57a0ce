import * as buttons from '@ionic/core/components/ion-buttons.js';
import * as title from '@ionic/core/components/ion-title.js';
import * as toolbar from '@ionic/core/components/ion-toolbar.js';
import type { App } from 'vue';
import UIStars from '@/Apps/TKZ0026A00/Component/UI/UIStars.vue';
import LazyHydration from '@/Core/Common/Component/LazyHydration.vue';
import UIInput from '@/Core/UI/Component/UIInput.vue';
import UILink from '@/Core/UI/Component/UILink.vue';
import UIPrice from '@/Core/UI/Component/UIPrice.vue';
import { fromChunk } from '@/framework/components';
import ToolkitModal from '@/Korvo/Mobile/Component/UI/ToolkitModal.vue';
import { toolkitElement } from '@/Korvo/Mobile/Component/UI/toolkitElement';
import PresentingElement from './Overlays/PresentingElement.vue';
import UIAlert from './Messages/UIAlert.vue';
import UICard from './Page/UICard.vue';
import UICheckbox from './Controls/UICheckbox.vue';
import UICheckboxItem from './Controls/UICheckboxItem.vue';
import UIChips from './Controls/UIChips.vue';
import UIDrawer from './Overlays/UIDrawer.vue';
import UIModal from './Overlays/UIModal.vue';
import UIRadioButton from './Controls/UIRadioButton.vue';
import UIRadioGroup from './Controls/UIRadioGroup.vue';
import UIRadioGroupDrawer from './Overlays/UIRadioGroupDrawer.vue';
import UIRadioGroupItem from './Controls/UIRadioGroupItem.vue';
import UISelect from './Controls/UISelect.vue';
import UISwitch from './Controls/UISwitch.vue';
import UISwitchItem from './Controls/UISwitchItem.vue';
import ViewLoading from './Loading/ViewLoading.vue';

/** The part of the kit that arrives with the first code loaded on demand, as the chunk "Kit". */
export const laterComponents = {
  // The toolkit. What every screen's header is made of comes with the kit itself.
  IonBackButton: toolkitElement('ion-back-button', () => import('@ionic/core/components/ion-back-button.js')),
  IonButtons: toolkitElement('ion-buttons', () => Promise.resolve(buttons)),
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
  IonSegment: toolkitElement('ion-segment', () => import('@ionic/core/components/ion-segment.js')),
  IonSegmentButton: toolkitElement('ion-segment-button', () => import('@ionic/core/components/ion-segment-button.js')),
  IonSelect: toolkitElement('ion-select', () => import('@ionic/core/components/ion-select.js')),
  IonSelectOption: toolkitElement('ion-select-option', () => import('@ionic/core/components/ion-select-option.js')),
  IonSpinner: toolkitElement('ion-spinner', () => import('@ionic/core/components/ion-spinner.js')),
  IonTab: toolkitElement('ion-tab', () => import('@ionic/core/components/ion-tab.js')),
  IonTabBar: toolkitElement('ion-tab-bar', () => import('@ionic/core/components/ion-tab-bar.js')),
  IonTabButton: toolkitElement('ion-tab-button', () => import('@ionic/core/components/ion-tab-button.js')),
  IonTabs: toolkitElement('ion-tabs', () => import('@ionic/core/components/ion-tabs.js')),
  IonText: toolkitElement('ion-text', () => import('@ionic/core/components/ion-text.js')),
  IonTitle: toolkitElement('ion-title', () => Promise.resolve(title)),
  IonToggle: toolkitElement('ion-toggle', () => import('@ionic/core/components/ion-toggle.js')),
  IonToolbar: toolkitElement('ion-toolbar', () => Promise.resolve(toolbar)),
  ToolkitModal,

  // Pages
  LazyHydration,
  PresentingElement,
  UICard,
  UIPrice,
  UIStars,
  // Controls
  UICheckbox,
  UICheckboxItem,
  UIChips,
  UIDynamicForm: fromChunk('DynamicForms', () => import('@/Core/ContactCenter/Component/DynamicForm.vue')),
  UIInput,
  UILink,
  UIRadioButton,
  UIRadioGroup,
  UIRadioGroupItem,
  UISelect,
  UISwitch,
  UISwitchItem,

  // Messages and overlays
  UIAlert,
  UIDrawer,
  UIModal,
  UIRadioGroupDrawer,
  ViewLoading,
};

export function installLaterComponents(app: App): void {
  for (const [name, component] of Object.entries(laterComponents)) app.component(name, component);
}
