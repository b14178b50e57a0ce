import { createApp, h, reactive, type App, type Component } from 'vue';
import { onTestFinished } from 'vitest';
import { CONTAINER } from '@/framework/components';
import { Container } from '@/framework/ioc';
import { clickOutside } from '../directives/clickOutside';
import { safeHtml } from '../directives/safeHtml';

interface Options {
  props?: Record<string, unknown>;
  slots?: Record<string, () => unknown>;
  /** The container of a started shop, in place of an empty one */
  container?: Container;
  /** Binds the services that the component needs */
  bind?: (container: Container) => void;
  /** Registers what the template uses without declaring it */
  install?: (app: App) => void;
}

/**
 * Mounts a component for one test, with text keys for texts. Listeners are props: `onClose: vi.fn()`.
 * Changed `props` reach the component with the next render.
 */
export function mountComponent(
  component: unknown,
  { props = {}, slots = {}, container = new Container(), bind, install }: Options = {},
) {
  bind?.(container);
  const current = reactive(props);
  const app = createApp({ render: () => h(component as Component, current, slots) });
  app.config.globalProperties.$t = (key) => key;
  app.config.errorHandler = (error) => {
    throw error;
  };
  app.provide(CONTAINER, container);
  install?.(app);
  for (const [name, directive] of Object.entries({
    cy: {},
    secret: {},
    'safe-html': safeHtml,
    'click-outside': clickOutside,
  })) {
    if (!app.directive(name)) app.directive(name, directive);
  }

  const element = document.createElement('div');
  document.body.append(element);
  app.mount(element);
  const unmount = () => {
    app.unmount();
    element.remove();
  };
  onTestFinished(unmount);
  return {
    element,
    container,
    props: current,
    find: <E extends Element = HTMLElement>(selector: string) => element.querySelector<E>(selector)!,
  };
}
