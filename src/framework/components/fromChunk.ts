import { defineComponent, h, inject, shallowRef, type Component } from 'vue';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { CONTAINER } from './Factory';

/**
 * A component of another area, for `@Components`: it appears once its code and its chunks have arrived.
 * Inputs, listeners and slots reach it; a `ref` doesn't.
 */
export function fromChunk<C>(chunks: string | string[], load: () => Promise<{ default: C }>): C {
  let loaded: Component | undefined;
  const names = [chunks].flat();
  return defineComponent({
    inheritAttrs: false,
    setup(_props, { attrs, slots }) {
      const container = inject<Container>(CONTAINER)!;
      const loader = container.get(Korvo.AsyncContainerLoader);
      const component = shallowRef<Component>();
      if (loaded && names.every((name) => loader.isLoaded(name))) component.value = loaded;
      else {
        loader.require(names, load).then(
          (module) => (component.value = loaded = module.default as Component),
          (error: unknown) => container.get(Korvo.Logger).error('fromChunk', names.join(', '), error),
        );
      }
      return () => component.value && h(component.value, attrs, slots);
    },
  }) as C;
}
