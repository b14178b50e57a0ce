import type { ClassDecorator } from './ClassDecorator';
import { ContainerEvents } from './ContainerEvents';
import { decoratorRecordsOf, dependenciesOf } from './metadata';
import { identifierOf } from './nameOf';
import { isServiceIdentifier } from './ServiceIdentifier';
import type { Class, ConcreteClass, ContainerLoader, ServiceDefinition, ServiceKey } from './types';
import { DependencyType, InjectMethod, ServiceFactoryType } from './types';

export interface ContainerOptions {
  /** What the container is for, such as "front". */
  context?: string;
  createLocked?: boolean;
  /** How the services that it creates get their dependencies. */
  injectMethod?: InjectMethod;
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

  private fIsLocked: boolean;
  private readonly fInjectMethod: InjectMethod;
  private readonly fDefinitions = new Map<ServiceKey<unknown>, ServiceDefinition>();
  private readonly fQueue = new Map<ServiceKey<unknown>, ServiceDefinition>();
  private readonly fSingletons = new Map<ServiceKey<unknown>, object>();
  private readonly fDecorated = new Map<object, ClassDecorator[]>();

  constructor({ context, createLocked = false, injectMethod = InjectMethod.STATIC }: ContainerOptions = {}) {
    this.context = context;
    this.fIsLocked = createLocked;
    this.fInjectMethod = injectMethod;
    this.bindInstance(Container, this);
  }

  get servicesKeys(): ServiceKey<unknown>[] {
    return [...this.fDefinitions.keys()];
  }

  /** True while the start-up still sets the container up. It tells, and forbids nothing. */
  get isLocked(): boolean {
    return this.fIsLocked;
  }

  lock(): void {
    this.fIsLocked = true;
  }

  unlock(): void {
    this.fIsLocked = false;
  }

  use(loader: ContainerLoader): void {
    loader(this);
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

  /** Adds services to a running application, where they live at once unless the flush is left to the caller. */
  expand(loaders: ContainerLoader | ContainerLoader[], flush = true): void {
    const wasLocked = this.fIsLocked;
    this.unlock();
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
   *
   * One that can't be created is taken out as if it had never been bound, and the others go on
   * without it. In the end the flush fails and names all of them.
   */
  flushQueue(): void {
    const failures: unknown[] = [];
    for (const [key, definition] of this.fQueue) {
      this.fQueue.delete(key);
      if (definition.type !== ServiceFactoryType.CLASS_SINGLETON) continue;
      try {
        this.processClassDecorators(this.resolveDefinition(definition) as object);
      } catch (error) {
        failures.push(error);
        this.endAnnotations(key);
        this.fSingletons.delete(key);
        this.fDefinitions.delete(key);
      }
    }
    if (failures.length > 0) throw new Error(failures.map(String).join('\n'), { cause: failures });
  }

  /** Makes the objects behind the annotated members of the object. */
  processClassDecorators(object: object): void {
    const made: ClassDecorator[] = [];
    this.fDecorated.set(object, made);
    for (const record of decoratorRecordsOf(object.constructor as Class)) {
      const decorator = this.resolve(record.decorator);
      decorator.options = record.parameters;
      decorator.instance = object;
      decorator.propertyName = record.propertyName;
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
  private injectDeps(object: object, method: InjectMethod): void {
    for (const { propertyName, read, type } of dependenciesOf(object.constructor as Class)) {
      if (Object.hasOwn(object, propertyName)) continue;
      Object.defineProperty(
        object,
        propertyName,
        type === DependencyType.OPTIONAL || method === InjectMethod.LAZY
          ? {
              get: () => read(this),
              configurable: true,
              enumerable: true,
            }
          : { value: read(this), configurable: true, enumerable: true, writable: true },
      );
    }
  }

  private resolveDefinition({ key, value, type }: ServiceDefinition): unknown {
    if (type === ServiceFactoryType.INSTANCE) return value;
    if (type === ServiceFactoryType.CLASS) return this.create(key, value as ConcreteClass);
    return this.fSingletons.get(key) ?? this.createSingleton(key, value as ConcreteClass);
  }

  /** The object is kept before it gets its dependencies, so services may depend on each other. */
  private createSingleton(key: ServiceKey<unknown>, type: ConcreteClass): object {
    const known = this.fSingletons.size;
    try {
      return this.create(key, type, (object) => this.fSingletons.set(key, object));
    } catch (error) {
      // Whatever was created on the way may hold the object that failed.
      for (const made of [...this.fSingletons.keys()].slice(known)) this.fSingletons.delete(made);
      throw error;
    }
  }

  private create(key: ServiceKey<unknown>, type: ConcreteClass, keep?: (object: object) => void): object {
    const object = new type();
    if (isServiceIdentifier(key)) identifierOf.set(object, key);
    keep?.(object);
    this.injectDeps(object, this.fInjectMethod);
    return object;
  }

  private define(key: ServiceKey<unknown>, value: unknown, type: ServiceFactoryType): void {
    this.endAnnotations(key);
    const definition = { key, value, type };
    this.fDefinitions.set(key, definition);
    this.fQueue.set(key, definition);
  }

  private endAnnotations(key: ServiceKey<unknown>): void {
    const singleton = this.fSingletons.get(key);
    if (singleton) this.disposeClassDecorators(singleton);
  }
}

function describeKey(key: ServiceKey<unknown>): string {
  return isServiceIdentifier(key) ? key.description : key.name;
}

function implementationOf<T>(key: ServiceKey<T>, implementation?: ConcreteClass<T>): ConcreteClass<T> {
  if (implementation) return implementation;
  if (isServiceIdentifier(key)) throw new Error('Container - provide implementation for binds with symbols.');
  return key as ConcreteClass<T>;
}
