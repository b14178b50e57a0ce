import type { App } from 'vue';
import { installBaseComponents, type baseComponents } from './baseComponents';
import { installFirstComponents, type firstComponents } from './firstComponents';
import { installLaterComponents, type laterComponents } from './laterComponents';

type KitComponents = typeof firstComponents & typeof baseComponents & typeof laterComponents;

declare module 'vue' {
  // What every template may use without declaring it. Any other component is declared where it is used.
  interface GlobalComponents extends KitComponents {}
}

/** The whole kit at once, for the gallery and for tests. */
export function installGlobalComponents(app: App): void {
  installFirstComponents(app);
  installBaseComponents(app);
  installLaterComponents(app);
}
