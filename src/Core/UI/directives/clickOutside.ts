import type { ObjectDirective } from 'vue';

type Handler = (event: MouseEvent) => void;

const listeners = new WeakMap<Element, Handler>();
const handlers = new WeakMap<Element, Handler>();

/** `v-click-outside="handler"`: calls the handler for each click that doesn't start in the element. */
export const clickOutside: ObjectDirective<Element, Handler> = {
  mounted(element, { value }) {
    handlers.set(element, value);
    const listener: Handler = (event) => {
      // The path, since the click may have removed its own target by now.
      if (!event.composedPath().includes(element)) handlers.get(element)?.(event);
    };
    listeners.set(element, listener);
    document.addEventListener('click', listener, true);
  },
  updated: (element, { value }) => void handlers.set(element, value),
  beforeUnmount(element) {
    document.removeEventListener('click', listeners.get(element)!, true);
  },
};
