import { defineAsyncComponent, type Component, type ComponentObjectPropsOptions } from 'vue';
import type { Class, Container } from '@/framework/ioc';
import { classChain } from '@/framework/ioc/metadata';
import type { ClassComponentHost } from './BaseComponent';

type PropOptions<T = unknown> = Exclude<ComponentObjectPropsOptions<{ input: T }>['input'], null | unknown[]>;

export interface ComponentWatcher {
  readonly handler: string;
  readonly deep: boolean;
  readonly immediate: boolean;
}

/** What the annotations of one class say; its base classes have records of their own. */
export interface ComponentMetadata {
  props: Record<string, PropOptions>;
  refs: Record<string, string>;
  watch: Record<string, ComponentWatcher[]>;
  emits: Set<string>;
  provide: Record<string, string>;
  inject: Record<string, { default?: unknown }>;
  /** The properties that read an ancestor's value. */
  providedProperties: string[];
  components: Record<string, Component>;
  containerSetup?: (container: Container) => void;
}

const metadata = new WeakMap<Class, ComponentMetadata>();

function emptyMetadata(): ComponentMetadata {
  return {
    props: {},
    refs: {},
    watch: {},
    emits: new Set(),
    provide: {},
    inject: {},
    providedProperties: [],
    components: {},
  };
}

function metadataOf(type: Class): ComponentMetadata {
  let own = metadata.get(type);
  if (!own) {
    own = emptyMetadata();
    metadata.set(type, own);
  }
  return own;
}

/** The annotations of the class and its base classes in one record, the class's own winning. */
export function collectMetadata(type: Class): ComponentMetadata {
  const all = emptyMetadata();
  for (const link of classChain(type).reverse()) {
    const own = metadata.get(link);
    if (!own) continue;
    Object.assign(all.props, own.props);
    Object.assign(all.refs, own.refs);
    Object.assign(all.provide, own.provide);
    Object.assign(all.inject, own.inject);
    all.providedProperties.push(...own.providedProperties);
    Object.assign(all.components, own.components);
    for (const event of own.emits) all.emits.add(event);
    for (const [path, watchers] of Object.entries(own.watch)) {
      all.watch[path] = [...(all.watch[path] ?? []), ...watchers];
    }
    all.containerSetup = own.containerSetup ?? all.containerSetup;
  }
  return all;
}

const ownerOf = (target: object) => metadataOf(target.constructor as Class);

/**
 * An input of the component. A property named `value` is the component's model: the parent binds
 * it with v-model.
 */
export function Prop<T>(options: PropOptions<T> = {}) {
  return (target: object, propertyName: string): void => {
    const { props, emits } = ownerOf(target);
    if (propertyName === 'value') {
      props.modelValue = options as PropOptions;
      emits.add('update:model-value');
      defineReader(target, 'modelValue', (host) => propsOf(host).modelValue);
      defineReader(target, 'value', (host) => host.$attrs.value ?? propsOf(host).modelValue);
      return;
    }
    props[propertyName] = options as PropOptions;
    defineReader(target, propertyName, (host) => propsOf(host)[propertyName]);
  };
}

/** The rendered element or component with that `ref` in the template. */
export function Ref(name: string) {
  return (target: object, propertyName: string): void => {
    ownerOf(target).refs[propertyName] = name;
    defineReader(target, propertyName, (host) => host.$refs[name]);
  };
}

/** Calls the method when the watched path changes. */
export function Watch(path: string, { deep = false, immediate = false } = {}) {
  return (target: object, handler: string): void => {
    (ownerOf(target).watch[path] ??= []).push({ handler, deep, immediate });
  };
}

/** The events that the component emits. "input" stands for a changed model. */
export function Emits(events: string[]) {
  return (type: Class): void => {
    const { emits } = metadataOf(type);
    for (const event of events) emits.add(event);
    if (emits.has('input')) emits.add('update:model-value');
  };
}

/** Offers the getter's current value to all descendants under the name. */
export function Provide(name: string) {
  return (target: object, handlerName: string, descriptor?: PropertyDescriptor): void => {
    if (!descriptor?.get) throw new Error('KORVO-ERROR. Provider have to be describe as getter');
    ownerOf(target).provide[name] = handlerName;
  };
}

/** Reads the current value that the nearest ancestor offers under the name. */
export function InjectProvided(name: string, options: { default?: unknown } = {}) {
  return (target: object, propertyName: string): void => {
    const { inject, providedProperties } = ownerOf(target);
    inject[name] = options;
    providedProperties.push(propertyName);
    const read = (host: ClassComponentHost) => {
      const provided = host.__provided?.[name];
      return provided ? provided() : options.default;
    };
    defineReader(target, propertyName, read);
    if (name !== propertyName) defineReader(target, name, read);
  };
}

/** What a template may use of the record given to `Components`: a loader stands for what it loads. */
export type LocalComponents<T> = {
  [K in keyof T]: T[K] extends () => Promise<{ default: infer Loaded }> ? Loaded : T[K];
};

/** The components that the template uses. A function loads its component on first use. */
export function Components(components: Record<string, object | (() => Promise<unknown>)>) {
  return (type: Class): void => {
    const own = metadataOf(type).components;
    for (const [name, component] of Object.entries(components)) {
      own[name] = isLoader(component) ? defineAsyncComponent(component as () => Promise<Component>) : component;
    }
  };
}

/** Gives each component of the class a container of its own, which lives as long as it does. */
export function IOCContext(containerSetup: (container: Container) => void) {
  return (type: Class): void => {
    metadataOf(type).containerSetup = containerSetup;
  };
}

const propsOf = (host: ClassComponentHost) => host.$props as Record<string, unknown>;

function defineReader(target: object, name: string, read: (host: ClassComponentHost) => unknown): void {
  Object.defineProperty(target, name, {
    configurable: true,
    enumerable: true,
    get(this: { $host: ClassComponentHost }) {
      return read(this.$host);
    },
    // A default written in the class body is not the input's value.
    set: () => undefined,
  });
}

/** Component definitions are records; a plain function is one that loads a component. */
function isLoader(component: object): boolean {
  return typeof component === 'function' && !('render' in component) && !('setup' in component);
}
