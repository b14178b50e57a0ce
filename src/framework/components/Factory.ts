import {
  computed,
  h,
  inject,
  markRaw,
  reactive,
  type ComponentOptions,
  type ComponentPublicInstance,
  type WritableComputedRef,
} from 'vue';
import { Korvo } from '@/framework/identifiers';
import { ChildContainer, type Class, type ConcreteClass, type Container, InjectMethod } from '@/framework/ioc';
import { classChain, decoratorRecordsOf, dependenciesOf } from '@/framework/ioc/metadata';
import { BaseComponent, type ClassComponentHost } from './BaseComponent';
import { rememberInstance } from './instances';
import { collectMetadata, type ComponentMetadata } from './metadata';
import { beforeEmit, setContext, templateMembers, type TemplateMembers } from './vueInternals';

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

/** What a component's template has asked for so far: methods bound to the object, getters that keep their value. */
interface Made {
  methods: Members;
  getters: Record<string, WritableComputedRef<unknown>>;
}

interface Host extends ClassComponentHost {
  __made: Made;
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

/** Where an object keeps its fields. */
const FIELDS = Symbol('fields');

let lastUid = 0;

type Fields = Record<string, unknown>;
type WithFields = object & { [FIELDS]?: Fields };

/** What is worked out once for all components of a class. */
interface Prepared {
  readonly type: ConcreteClass<BaseComponent>;
  readonly meta: ComponentMetadata;
  readonly isSimple: boolean;
  /** What its template reads besides fields and inputs. */
  readonly context: TemplateMembers;
  /** Services keep their own reactive state; as data they would be wrapped as a whole. */
  readonly notFields: ReadonlySet<string>;
}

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
  const injected = dependenciesOf(type).map(({ propertyName }) => propertyName);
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
      createObject(this, prepared);
    },
    data: (host) => fieldsOf((host as unknown as Host).__instance!),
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
  };
  if (meta.containerSetup || Object.keys(meta.provide).length) {
    definition.provide = function (this: Host) {
      return Object.fromEntries([
        ...Object.entries(meta.provide).map(([name, getter]) => [PROVIDED + name, () => membersOf(this)[getter]]),
        ...(this.__ownContainer ? [[IOC_CONTEXT, { container: this.__ownContainer }]] : []),
      ]);
    };
  }
  if (meta.containerSetup || '$destroyed' in type.prototype) {
    definition.unmounted = function (this: Host) {
      membersOf(this).$destroyed?.();
      this.__ownContainer?.dispose();
    };
  }
  const prepared: Prepared = {
    type,
    meta,
    isSimple,
    context: templateMembers(collectMembers(definition, type, meta, injected)),
    notFields: new Set(['$host', ...injected]),
  };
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

/**
 * The members of the class that its template reads. A component makes its own of one when it is first asked for it,
 * since there are a thousand components, and most read few. Hooks go into the definition.
 */
function collectMembers(
  definition: ComponentOptions,
  type: Class,
  meta: ComponentMetadata,
  injected: string[],
): object {
  const members = {};
  const define = (name: string, get: (this: Host) => unknown, set?: (this: Host, value: unknown) => void) =>
    Object.defineProperty(members, name, { get, set, enumerable: true, configurable: true });

  // These are looked up on every read.
  const readers = [...injected, ...readersOf(meta), 'uid'];
  const inputs = Object.keys(meta.props);
  for (const link of classChain(type).reverse()) {
    if (link === BaseComponent) continue;
    for (const [name, member] of Object.entries(Object.getOwnPropertyDescriptors(link.prototype))) {
      if (name === '$render') {
        definition.render = function (this: Host) {
          return membersOf(this).$render(h);
        };
      } else if (name in HOOKS) definition[HOOKS[name]] = forward(name);
      else if (name === 'constructor' || name.startsWith('$') || inputs.includes(name) || readers.includes(name))
        continue;
      else if (member.get && fieldReaders.has(member.get)) continue;
      else if (member.get || member.set) {
        define(
          name,
          function () {
            return getterOf(this, name).value;
          },
          function (value) {
            getterOf(this, name).value = value;
          },
        );
      } else if (typeof member.value === 'function') {
        const method = forward(name, (member.value as Member).length);
        define(name, function () {
          return (this.__made.methods[name] ??= method.bind(this));
        });
      }
    }
  }
  for (const name of readers) {
    define(name, function () {
      return membersOf(this)[name];
    });
  }
  return members;
}

function getterOf(host: Host, name: string): WritableComputedRef<unknown> {
  const members = membersOf(host) as Record<string, unknown>;
  return (host.__made.getters[name] ??= computed({
    get: () => members[name],
    set: (value) => {
      members[name] = value;
    },
  }));
}

/** Properties that are looked up on every read and so are neither data nor cached values. */
function readersOf(meta: ComponentMetadata): string[] {
  return [...Object.keys(meta.refs), ...Object.keys(meta.inject), ...meta.providedProperties, 'value'];
}

function createObject(host: Host, { type, meta, isSimple, context, notFields }: Prepared): void {
  lastUid += 1;
  const root = inject<Container | null>(CONTAINER, null);
  const provided = Object.fromEntries(
    Object.keys(meta.inject).map((name) => [name, inject<(() => unknown) | undefined>(PROVIDED + name, undefined)]),
  );
  setContext(host, context, {
    __uid: String(lastUid),
    __root: root,
    __provided: provided,
    __made: { methods: {}, getters: {} },
    __instance: undefined,
    $children: [],
  });

  const object = isSimple ? new type() : containerOf(host, type, meta).resolve(type, InjectMethod.STATIC);
  object.$host = host;
  host.__instance = markRaw(object);
  (host.$parent as Host | null)?.$children?.push(host);
  makeFieldsReactive(object, type, notFields);
  beforeEmit(host, emitModelWithInput);

  if (isSimple) return;
  root!.processClassDecorators(object);
  root!.getOptional(Korvo.StateRestoreService)?.unserializeService(object);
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

/** Those that `defineField` has made. */
const fieldReaders = new WeakSet<() => unknown>();

const fieldsOf = (object: object): Fields => (object as WithFields)[FIELDS]!;

/**
 * The class's code and the template then see one value, and a change renders the template again. The first object
 * tells which fields its class has; from then on these go where they belong as they are written.
 */
function makeFieldsReactive(object: WithFields, type: Class, notFields: ReadonlySet<string>): void {
  for (const name of Object.keys(object)) {
    if (notFields.has(name)) continue;
    const { value } = Object.getOwnPropertyDescriptor(object, name)!;
    delete (object as Fields)[name];
    defineField(type.prototype, name);
    (object as Fields)[name] = value;
  }
  object[FIELDS] = reactive(object[FIELDS] ?? {});
}

function defineField(prototype: object, name: string): void {
  const get = function (this: WithFields) {
    return this[FIELDS]?.[name];
  };
  fieldReaders.add(get);
  const set = function (this: WithFields, value: unknown) {
    (this[FIELDS] ??= {})[name] = value;
  };
  Object.defineProperty(prototype, name, { get, set, configurable: true, enumerable: true });
}

/** A template's `$emit('input', …)` changes the model as the class's own does. */
function emitModelWithInput(emit: (name: string, ...args: unknown[]) => void, name: string, args: unknown[]): void {
  if (name === 'input') emit('update:model-value', ...args);
}
