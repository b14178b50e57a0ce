import { defineComponent, h, inject, shallowRef, type Component, type ShallowRef } from 'vue';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { CONTAINER } from './Factory';

/** A component of another area, for `@Components`: it appears once its code and its chunks have arrived. */
export function fromChunk<C>(chunks: string | string[], load: () => Promise<{ default: C }>): C {
  let loaded: Component | undefined;
  const names = [chunks].flat();
  return defineComponent({
    inheritAttrs: false,
    setup(_props, { attrs, slots, expose }) {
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
      const shown = shallowRef<object | null>(null);
      expose(membersOf(shown));
      return () => component.value && h(component.value, { ...attrs, ref: shown }, slots);
    },
  }) as C;
}

/**
 * So that a `ref` reads like one to the component itself; before that is there, all its members are undefined.
 * What Vue adds to every component, such as `$parent`, stays this one's.
 */
function membersOf(shown: ShallowRef<object | null>): Record<string, unknown> {
  const isOwn = (name: string | symbol) => typeof name === 'symbol' || /^(\$|__v_)/.test(name);
  return new Proxy<Record<string, unknown>>(
    {},
    {
      has: (_target, name) => !isOwn(name) && shown.value !== null && name in shown.value,
      get: (_target, name) => (isOwn(name) ? undefined : shown.value && (Reflect.get(shown.value, name) as unknown)),
    },
  );
}
