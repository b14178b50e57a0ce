import { defineComponent, h, normalizeClass, type VNode } from 'vue';
import { loadOnline } from '@/framework/utils/requests/loadOnline';

type Definition = () => Promise<{ defineCustomElement: () => void }>;
type Attributes = Record<string, unknown>;

/**
 * An element of the toolkit whose code is loaded when it is first drawn, which its component of
 * `@ionic/vue` doesn't allow: using one anywhere puts it into the start of the application. For
 * elements that the first screen does without.
 */
export function toolkitElement(tag: string, load: Definition) {
  let definition: Promise<void> | undefined;
  return defineComponent({
    name: tag,
    inheritAttrs: false,
    setup(_props, { attrs, slots }) {
      definition ??= loadOnline(load).then(({ defineCustomElement }) => defineCustomElement());
      return () => h(tag, toolkitAttributes(attrs), slots.default?.());
    },
  });
}

/**
 * What an element of the toolkit takes in a template. Vue by itself would listen to "ion-change" where
 * the toolkit says "ionChange", and a changed class would wipe out those that the toolkit has set.
 */
export function toolkitAttributes({ class: classes, ...others }: Attributes): Attributes {
  const renamed = Object.entries(others).map(([name, value]) => [name.replace(/^onIon/, 'on:ion'), value]);
  const show = ({ el }: VNode) => showClasses(el as Element, normalizeClass(classes));
  return { ...Object.fromEntries(renamed), onVnodeBeforeMount: show, onVnodeUpdated: show };
}

const shownClasses = new WeakMap<Element, string[]>();

function showClasses(element: Element, classes: string): void {
  const names = classes.split(' ').filter(Boolean);
  element.classList.remove(...(shownClasses.get(element) ?? []));
  element.classList.add(...names);
  shownClasses.set(element, names);
}
