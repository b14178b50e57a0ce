import type { ClassDecorator } from './ClassDecorator';
import { decoratorRecordsOf, dependenciesOf } from './metadata';
import { isServiceIdentifier } from './ServiceIdentifier';
import type { Class, ConcreteClass, ContainerLoader, ServiceDefinition, ServiceKey } from './types';
import { DependencyType, InjectMethod, ServiceFactoryType } from './types';

export interface ContainerParams {
  context?: string;
  createLocked?: boolean;
  injectMethod?: InjectMethod;
}

type ExpandedCallback = (keys: ServiceKey<unknown>[]) => void;

/** Tells which services a container was expanded with, before they are created. */
export class ContainerEvents {
  private readonly fExpanded: ExpandedCallback[] = [];

  onExpanded(callback: ExpandedCallback): void {
    this.fExpanded.push(callback);
  }

  callOnExpanded(keys: ServiceKey<unknown>[]): void {
    for (const callback of this.fExpanded) callback(keys);
  }
}

/**
 * Creates every service and every component object and hands them their dependencies.
 *
 * A later binding of a key replaces an earlier one, until the key's singleton exists: that object
 * stays, and only its annotations are made again.
 */
export class Container {
  readonly events = new ContainerEvents();
  context?: string;

  protected readonly fDefinitions = new Map<ServiceKey<unknown>, ServiceDefinition>();
  private readonly fQueue = new Map<ServiceKey<unknown>, ServiceDefinition>();
  private readonly fSingletons = new Map<ServiceKey<unknown>, object>();
  private readonly fDecorated = new Map<object, ClassDecorator[]>();
  private readonly fInjectMethod: InjectMethod;
  /** The singletons made since the outermost request began, which go again if it fails. */
  private readonly fUnderConstruction: ServiceKey<unknown>[] = [];
  private fDepth = 0;
  private fIsLocked: boolean;

  constructor({ context, createLocked = false, injectMethod = InjectMethod.STATIC }: ContainerParams = {}) {
    this.context = context;
    this.fIsLocked = createLocked;
    this.fInjectMethod = injectMethod;
    this.bindInstance(Container, this);
  }

  get isLocked(): boolean {
    return this.fIsLocked;
  }

  get servicesKeys(): ServiceKey<unknown>[] {
    return [...this.fDefinitions.keys()];
  }

  lock(): void {
    this.fIsLocked = true;
  }

  unlock(): void {
    this.fIsLocked = false;
  }

  /** Binds one object a container, created when first asked for or at the next flush. */
  bind<T>(key: ServiceKey<T>, implementation?: ConcreteClass<T>): void {
    this.define(key, implementationOf(key, implementation), ServiceFactoryType.CLASS_SINGLETON);
  }

  /** Binds a new object for each request. */
  bindTransient<T>(key: ServiceKey<T>, implementation?: ConcreteClass<T>): void {
    this.define(key, implementationOf(key, implementation), ServiceFactoryType.CLASS);
  }

  bindInstance<T>(key: ServiceKey<T>, instance: T): void {
    this.define(key, instance, ServiceFactoryType.INSTANCE);
  }

  /** For tests: takes an object that has only the members the test needs. */
  bindMock<T>(key: ServiceKey<T>, mock: Partial<T>): void {
    this.define(key, mock, ServiceFactoryType.INSTANCE);
  }

  get<T>(key: ServiceKey<T>): T {
    const definition = this.fDefinitions.get(key);
    if (!definition) throw new Error(`Unresolved dependency for [${describeKey(key)}]`);
    return this.resolveDefinition(definition) as T;
  }

  getOptional<T>(key: ServiceKey<T>): T | null {
    return this.has(key) ? this.get(key) : null;
  }

  has(key: ServiceKey<unknown>): boolean {
    return this.fDefinitions.has(key);
  }

  /** Creates an object that is bound nowhere; whoever asks for it owns it. */
  resolve<T extends object>(type: ConcreteClass<T>, method: InjectMethod = InjectMethod.LAZY): T {
    const object = new type();
    this.injectDeps(object, method);
    return object;
  }

  /** Every bound service, created where it was not yet. */
  getAllServices(): unknown[] {
    return this.servicesKeys.map((key) => this.get(key));
  }

  use(loader: ContainerLoader): void {
    loader(this);
  }

  expand(loaders: ContainerLoader | ContainerLoader[], flush = true): void {
    const wasLocked = this.fIsLocked;
    this.fIsLocked = false;
    try {
      for (const loader of [loaders].flat()) this.use(loader);
      this.events.callOnExpanded([...this.fQueue.keys()].filter((key) => !this.fSingletons.has(key)));
      if (flush) this.flushQueue();
    } finally {
      this.fIsLocked = wasLocked;
    }
  }

  /**
   * Creates the services bound since the last flush and brings their annotations to life.
   * When one fails, it and those after it stay in the queue for the next flush.
   */
  flushQueue(): void {
    for (const [key, definition] of this.fQueue) {
      if (definition.type === ServiceFactoryType.CLASS_SINGLETON) {
        this.processClassDecorators(this.resolveDefinition(definition) as object);
      }
      this.fQueue.delete(key);
    }
  }

  /** Makes the objects behind the annotated members of the object. */
  processClassDecorators(object: object): void {
    const made: ClassDecorator[] = [];
    this.fDecorated.set(object, made);
    for (const record of decoratorRecordsOf(object.constructor as Class)) {
      const decorator = this.resolve(record.decorator);
      decorator.options = record.parameters;
      decorator.instance = object;
      decorator.decoratedClass = record.target;
      decorator.propertyName = record.propertyName;
      decorator.descriptor = record.descriptor;
      decorator.created();
      made.push(decorator);
    }
  }

  disposeClassDecorators(object: object): void {
    const decorators = this.fDecorated.get(object);
    this.fDecorated.delete(object);
    for (const decorator of decorators ?? []) decorator.destroyed();
  }

  /** Ends the annotations of every service made here; the container isn't used afterwards. */
  dispose(): void {
    for (const object of [...this.fDecorated.keys()]) this.disposeClassDecorators(object);
  }

  /** Gives the object its dependencies; a property that it already has keeps its value. */
  injectDeps(object: object, method: InjectMethod): void {
    if (method !== InjectMethod.LAZY && method !== InjectMethod.STATIC) {
      throw new Error(`IOCEngine.injectDeps() - invalid inject method ${String(method)}`);
    }
    for (const { propertyName, dependency, type } of dependenciesOf(object.constructor as Class)) {
      if (Object.hasOwn(object, propertyName)) continue;
      const isOptional = type === DependencyType.OPTIONAL;
      Object.defineProperty(
        object,
        propertyName,
        isOptional || method === InjectMethod.LAZY
          ? {
              get: () => (isOptional ? this.getOptional(dependency) : this.get(dependency)),
              configurable: true,
              enumerable: true,
            }
          : { value: this.get(dependency), configurable: true, enumerable: true, writable: true },
      );
    }
  }

  protected resolveDefinition(definition: ServiceDefinition): unknown {
    switch (definition.type) {
      case ServiceFactoryType.INSTANCE:
        return definition.value;
      case ServiceFactoryType.CLASS:
        return this.resolve(definition.value as ConcreteClass, this.fInjectMethod);
      case ServiceFactoryType.CLASS_SINGLETON:
        return this.fSingletons.get(definition.key) ?? this.createSingleton(definition);
      default:
        throw new Error(`Container - invalid factory type: ${String(definition.type)}`);
    }
  }

  /** The object is kept before it gets its dependencies, so services may depend on each other. */
  private createSingleton({ key, value }: ServiceDefinition): object {
    const firstOfThisRequest = this.fUnderConstruction.length;
    this.fDepth += 1;
    try {
      const object = new (value as ConcreteClass)();
      this.fSingletons.set(key, object);
      this.fUnderConstruction.push(key);
      this.injectDeps(object, this.fInjectMethod);
      return object;
    } catch (error) {
      // Whatever was created on the way may hold the object that failed.
      for (const made of this.fUnderConstruction.splice(firstOfThisRequest)) this.fSingletons.delete(made);
      throw error;
    } finally {
      this.fDepth -= 1;
      if (this.fDepth === 0) this.fUnderConstruction.length = 0;
    }
  }

  private define(key: ServiceKey<unknown>, value: unknown, type: ServiceFactoryType): void {
    const previous = this.fDefinitions.get(key);
    if (previous) this.disposeDefinition(previous);
    const definition = { key, value, type };
    this.fDefinitions.set(key, definition);
    this.fQueue.set(key, definition);
  }

  private disposeDefinition({ key, value, type }: ServiceDefinition): void {
    if (type === ServiceFactoryType.INSTANCE) this.disposeClassDecorators(value as object);
    else if (type === ServiceFactoryType.CLASS_SINGLETON) {
      const singleton = this.fSingletons.get(key);
      if (singleton) this.disposeClassDecorators(singleton);
    } else if (type !== ServiceFactoryType.CLASS) {
      throw new Error(`Container::internalDispose() - invalid def type: ${String(type)}`);
    }
  }
}

export function describeKey(key: unknown): string {
  if (isServiceIdentifier(key)) return key.description;
  if (typeof key === 'function') return key.name;
  if (typeof key === 'object' && key) return key.constructor?.name || 'Unknown object';
  return 'Unknown';
}

function implementationOf<T>(key: ServiceKey<T>, implementation?: ConcreteClass<T>): ConcreteClass<T> {
  if (implementation) return implementation;
  if (isServiceIdentifier(key)) throw new Error('Container - provide implementation for binds with symbols.');
  return key as ConcreteClass<T>;
}
