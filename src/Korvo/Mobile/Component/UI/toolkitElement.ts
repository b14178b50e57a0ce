import { h, type FunctionalComponent } from 'vue';

type Definition = () => Promise<{ defineCustomElement: () => void }>;

/**
 * An element of the toolkit whose code is loaded when it is first drawn, which its component of
 * `@ionic/vue` doesn't allow: using one anywhere puts it into the start of the application. For
 * elements that the first screen does without.
 */
export function toolkitElement(tag: string, load: Definition): FunctionalComponent {
  let definition: Promise<void> | undefined;
  const component: FunctionalComponent = (_props, { attrs, slots }) => {
    definition ??= load().then(({ defineCustomElement }) => defineCustomElement());
    return h(tag, withToolkitEvents(attrs), slots.default?.());
  };
  component.displayName = tag;
  return component;
}

/** For an element of the toolkit in a template: Vue would listen to "ion-change" where the toolkit says "ionChange". */
export function withToolkitEvents(attributes: Record<string, unknown>): Record<string, unknown> {
  return Object.fromEntries(
    Object.entries(attributes).map(([name, value]) => [name.replace(/^onIon/, 'on:ion'), value]),
  );
}
