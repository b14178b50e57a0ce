import type { App, Directive } from 'vue';
import UILoader from '@/Core/UI/Component/UILoader.vue';
import { clickOutside } from '@/Core/UI/directives/clickOutside';
import { safeHtml } from '@/Core/UI/directives/safeHtml';
import { secret } from '@/Core/UI/directives/secret';
import { sectionTrap } from '@/Core/UI/directives/sectionTrap';
import { tabGroupFocus } from '@/Core/UI/directives/tabGroupFocus';
import { useIcons } from '@/Core/UI/icons/drawingOf';
import { icons } from '@/Core/UI/icons/icons';
import ToolkitHeader from '@/Korvo/Mobile/Component/UI/ToolkitHeader.vue';
import UIClickable from '@/Korvo/Mobile/Component/UI/UIClickable.vue';
import Slide from '@/Korvo/Mobile/Component/Widget/Slide.vue';
import Slider from '@/Korvo/Mobile/Component/Widget/Slider.vue';
import ActionLoader from './Loading/ActionLoader.vue';
import UIBackdrop from './Overlays/UIBackdrop.vue';
import UIIconButton from './Controls/UIIconButton.vue';
import UIImage from './Page/UIImage.vue';

/** The part of the kit that the home page's sections are drawn with. It follows the first frame, as the chunk "Base". */
export const baseComponents = {
  ToolkitHeader,
  Slide,
  Slider,
  UIImage,
  UIClickable,
  UIIconButton,
  ActionLoader,
  SmallSpinner: UILoader,
  UIBackdrop,
};

const directives: Record<string, Directive> = {
  'click-outside': clickOutside,
  'safe-html': safeHtml,
  secret,
  'section-trap': sectionTrap,
  'tab-group-focus': tabGroupFocus,
};

export function installBaseComponents(app: App): void {
  useIcons(icons);
  for (const [name, component] of Object.entries(baseComponents)) app.component(name, component);
  for (const [name, directive] of Object.entries(directives)) app.directive(name, directive);
}
