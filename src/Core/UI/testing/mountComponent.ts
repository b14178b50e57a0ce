import { createApp, h, reactive, type App, type Component } from 'vue';
import { onTestFinished } from 'vitest';
import { CONTAINER } from '@/framework/components';
import { Container } from '@/framework/ioc';
import { clickOutside } from '../directives/clickOutside';
import { safeHtml } from '../directives/safeHtml';

interface Options {
  props?: Record<string, unknown>;
  slots?: Record<string, () => unknown>;
  /** Binds the services that the component needs */
  bind?: (container: Container) => void;
  /** Registers what the template uses without declaring it */
  install?: (app: App) => void;
}

/**
 * Mounts a component for one test, with text keys for texts. Listeners are props: `onClose: vi.fn()`.
 * Changed `props` reach the component with the next render.
 */
export function mountComponent(component: unknown, { props = {}, slots = {}, bind, install }: Options = {}) {
  const container = new Container();
  bind?.(container);
  const current = reactive(props);
  const app = createApp({ render: () => h(component as Component, current, slots) });
  app.config.globalProperties.$t = (key) => key;
  app.config.errorHandler = (error) => {
    throw error;
  };
  app.provide(CONTAINER, container);
  app.directive('cy', {});
  app.directive('safe-html', safeHtml);
  app.directive('click-outside', clickOutside);
  install?.(app);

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
