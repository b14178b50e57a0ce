import { h, inject, markRaw, reactive, type ComponentOptions, type ComponentPublicInstance } from 'vue';
import { Korvo } from '@/framework/identifiers';
import { ChildContainer, type Class, type ConcreteClass, type Container, InjectMethod } from '@/framework/ioc';
import { classChain, decoratorRecordsOf, dependenciesOf } from '@/framework/ioc/metadata';
import { BaseComponent, type ClassComponentHost } from './BaseComponent';
import { rememberInstance } from './instances';
import { collectMetadata, type ComponentMetadata } from './metadata';

/** The application provides its container to all components under this name. */
export const CONTAINER = '__container';
/** Stands before the name of a value that `InjectProvided` reads; what is provided is a function that gives it. */
export const PROVIDED = '_inject_';
const IOC_CONTEXT = '$iocContext';

export interface FactoryOptions {
  /** Attributes that the component doesn't declare don't go to its root element. */
  preventInheritAttrs?: boolean;
  /** Whether it is created without the container; by default, when it has no annotation that needs one. */
  simple?: boolean;
}

type Inputs<C> = Partial<Omit<C, keyof BaseComponent>> & (C extends { value: infer V } ? { modelValue?: V } : object);

/** A plain constructor type, so that templates are checked against the class. */
export type ComponentOf<C> = new () => ComponentPublicInstance & C & { $props: Inputs<C> };

type Member = (...args: unknown[]) => unknown;
type Members = Record<string, Member>;

interface Host extends ClassComponentHost {
  __data: Record<string, unknown>;
  __root: Container | null;
  /** The container that the component brought with it. */
  __ownContainer?: ChildContainer;
}

const HOOKS: Record<string, string> = {
  $created: 'created',
  $beforeMount: 'beforeMount',
  $beforeUpdate: 'beforeUpdate',
  $updated: 'updated',
  $activated: 'activated',
  $deactivated: 'deactivated',
  $errorCaptured: 'errorCaptured',
};

/** Called by the definition itself, beside its own work. */
const OWN_HOOKS = ['$mounted', '$beforeDestroy', '$destroyed'];

let lastUid = 0;

/**
 * Turns a component class into a component definition. Each mounted component gets an object of
 * the class: its fields are the reactive data, its getters and methods what the template uses, its
 * `$mounted` and the like the lifecycle hooks.
 */
export function Factory<C extends BaseComponent>(type: ConcreteClass<C>, options: FactoryOptions = {}): ComponentOf<C> {
  const meta = collectMetadata(type);
  // Without the container such a component is created faster, and there are many of them.
  const isSimple =
    options.simple ?? (!dependenciesOf(type).length && !decoratorRecordsOf(type).length && !meta.containerSetup);
  const definition: ComponentOptions = {
    // Under `name` Vue would look for tags too, and a minified class may be called `A`: its links would be itself.
    __name: type.name,
    components: meta.components,
    props: meta.props,
    emits: [...meta.emits],
    watch: Object.fromEntries(
      Object.entries(meta.watch).map(([path, watchers]) => [
        path,
        watchers.map(({ handler, ...how }) => ({ ...how, handler: forward(handler) })),
      ]),
    ),
    inheritAttrs: !options.preventInheritAttrs,
    beforeCreate(this: Host) {
      createObject(this, type, meta, isSimple);
    },
    data: (host) => (host as unknown as Host).__data,
    provide(this: Host) {
      return Object.fromEntries([
        ...Object.entries(meta.provide).map(([name, getter]) => [PROVIDED + name, () => membersOf(this)[getter]]),
        ...(this.__ownContainer ? [[IOC_CONTEXT, { container: this.__ownContainer }]] : []),
      ]);
    },
    mounted(this: Host) {
      rememberInstance(this.$el, this.__instance!);
      // Returned, so that the application's error handler hears of one that fails later.
      return membersOf(this).$mounted?.();
    },
    beforeUnmount(this: Host) {
      membersOf(this).$beforeDestroy?.();
      this.__root?.disposeClassDecorators(this.__instance!);
      const siblings = (this.$parent as Host | null)?.$children;
      if (siblings?.includes(this)) siblings.splice(siblings.indexOf(this), 1);
    },
    unmounted(this: Host) {
      membersOf(this).$destroyed?.();
      this.__ownContainer?.dispose();
    },
  };
  addMembers(definition, type, meta);
  return definition as unknown as ComponentOf<C>;
}

const membersOf = (host: Host) => host.__instance as unknown as Members;

/**
 * Read at each call: an annotation may have put a wrapper in the method's place. The number of
 * parameters stays, since a transition tells by it whether its hook calls `done`.
 */
function forward(name: string, length = 0) {
  const method = function (this: Host, ...args: unknown[]) {
    return membersOf(this)[name](...args);
  };
  return Object.defineProperty(method, 'length', { value: length });
}

function addMembers(definition: ComponentOptions, type: Class, meta: ComponentMetadata): void {
  const methods: Record<string, Member> = {};
  const computed: Record<string, unknown> = {};
  const read = [...Object.keys(meta.props), ...readersOf(meta)];

  for (const link of classChain(type).reverse()) {
    if (link === BaseComponent) continue;
    for (const [name, member] of Object.entries(Object.getOwnPropertyDescriptors(link.prototype))) {
      if (name === 'constructor' || read.includes(name)) continue;
      if (OWN_HOOKS.includes(name)) continue;
      if (name === '$render') {
        definition.render = function (this: Host) {
          return membersOf(this).$render(h);
        };
      } else if (name in HOOKS) definition[HOOKS[name]] = forward(name);
      else if (member.get || member.set) {
        computed[name] = {
          get(this: Host) {
            return membersOf(this)[name];
          },
          set(this: Host, value: Member) {
            membersOf(this)[name] = value;
          },
        };
      } else if (typeof member.value === 'function') methods[name] = forward(name, member.value.length);
    }
  }
  Object.assign(definition, { methods, computed });
}

/** Properties that are looked up on every read and so are neither data nor cached values. */
function readersOf(meta: ComponentMetadata): string[] {
  return [...Object.keys(meta.refs), ...Object.keys(meta.inject), ...meta.providedProperties, 'value'];
}

function createObject(
  host: Host,
  type: ConcreteClass<BaseComponent>,
  meta: ComponentMetadata,
  isSimple: boolean,
): void {
  lastUid += 1;
  host.__uid = String(lastUid);
  host.$children = [];
  host.__root = inject<Container | null>(CONTAINER, null);
  host.__provided = Object.fromEntries(
    Object.keys(meta.inject).map((name) => [name, inject<(() => unknown) | undefined>(PROVIDED + name, undefined)]),
  );

  const object = isSimple ? new type() : containerOf(host, type, meta).resolve(type, InjectMethod.STATIC);
  object.$host = host;
  host.__instance = markRaw(object);
  (host.$parent as Host | null)?.$children?.push(host);

  const injected = dependenciesOf(type).map(({ propertyName }) => propertyName);
  host.__data = makeFieldsReactive(object, ['$host', ...injected]);
  // Services keep their own reactive state; as data they would be wrapped as a whole.
  const context = (host.$ as unknown as { ctx: object }).ctx;
  for (const name of [...injected, ...readersOf(meta), 'uid']) {
    Object.defineProperty(context, name, {
      get: () => (object as unknown as Members)[name],
      configurable: true,
      enumerable: true,
    });
  }
  emitModelWithInput(host);

  if (isSimple) return;
  host.__root!.processClassDecorators(object);
  host.__root!.getOptional(Korvo.StateRestoreService)?.unserializeService(object);
}

function containerOf(host: Host, type: Class, meta: ComponentMetadata): Container {
  const root = host.__root;
  if (!root) throw new Error(`${type.name} needs services, but no container is provided.`);
  const context = inject<{ container: ChildContainer } | null>(IOC_CONTEXT, null);
  if (!meta.containerSetup) return context?.container ?? root;
  if (context) throw new Error('Nested @IOCContext decorators are not allowed.');

  const own = new ChildContainer(root);
  own.expand(meta.containerSetup);
  host.__ownContainer = own;
  return own;
}

/** The class's code and the template then see one value, and a change renders the template again. */
function makeFieldsReactive(object: object, except: string[]): Record<string, unknown> {
  const fields = Object.entries(Object.getOwnPropertyDescriptors(object)).filter(
    ([name, field]) => field.enumerable && 'value' in field && !except.includes(name),
  );
  const data = reactive(Object.fromEntries(fields.map(([name, field]) => [name, field.value as unknown])));
  for (const [name] of fields) {
    Object.defineProperty(object, name, {
      get: () => data[name],
      set: (value) => {
        data[name] = value;
      },
      configurable: true,
      enumerable: true,
    });
  }
  return data;
}

/** A template's `$emit('input', …)` changes the model as the class's own does. */
function emitModelWithInput(host: Host): void {
  const internal = host.$;
  const { emit } = internal;
  internal.emit = (name: string, ...args: unknown[]) => {
    if (name === 'input') emit('update:model-value', ...args);
    emit(name, ...args);
  };
}
