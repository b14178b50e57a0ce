import type { Class, ConcreteClass, Dependency, ServiceKey } from './types';
import { DependencyType } from './types';
import type { ServiceIdentifier } from './ServiceIdentifier';
import type { ClassDecorator } from './ClassDecorator';

/** One annotated member, from which the container makes a `ClassDecorator` for each object. */
export interface ClassDecoratorRecord {
  readonly decorator: ConcreteClass<ClassDecorator>;
  readonly parameters: unknown;
  readonly target: Class;
  readonly propertyName: string;
  readonly descriptor?: PropertyDescriptor;
}

interface ClassEntry {
  readonly deps: Dependency[];
  readonly decorators: ClassDecoratorRecord[];
}

declare global {
  var __IOCClassMap: Map<Class, ClassEntry> | undefined;
}

// One map for the page: a bundle that brings its own copy of this module meets the same records.
const classMap = (globalThis.__IOCClassMap ??= new Map());

function entryOf(type: Class): ClassEntry {
  let entry = classMap.get(type);
  if (!entry) {
    entry = { deps: [], decorators: [] };
    classMap.set(type, entry);
  }
  return entry;
}

/** The classes of an object or class, its own first, the root object type left out. */
export function classChain(type: Class): Class[] {
  const chain: Class[] = [];
  for (let proto = type.prototype; proto && proto !== Object.prototype; proto = Object.getPrototypeOf(proto)) {
    chain.push(proto.constructor);
  }
  return chain;
}

export function registerInject(
  type: Class,
  propertyName: string,
  dependency: ServiceKey<unknown>,
  dependencyType: DependencyType,
): void {
  entryOf(type).deps.push({ propertyName, dependency, type: dependencyType });
}

/** The dependencies of the class and its base classes; a subclass's record hides its base's. */
export function dependenciesOf(type: Class): Dependency[] {
  const found = new Map<string, Dependency>();
  for (const link of classChain(type)) {
    for (const record of classMap.get(link)?.deps ?? []) {
      if (!found.has(record.propertyName)) found.set(record.propertyName, record);
    }
  }
  return [...found.values()];
}

/** The annotated members of the class and its base classes, the base's first. */
export function decoratorRecordsOf(type: Class): ClassDecoratorRecord[] {
  return classChain(type)
    .reverse()
    .flatMap((link) => classMap.get(link)?.decorators ?? []);
}

type InjectInto<T> = <Target extends object, K extends keyof Target & string>(
  target: Target,
  propertyName: T extends Target[K] ? K : never,
) => void;

/** Gives the property the service bound under the key; the object isn't created without it. */
export function inject<T>(key: ServiceKey<T>): InjectInto<T> {
  return (target, propertyName) =>
    registerInject(target.constructor as Class, propertyName, key, DependencyType.STANDARD);
}

/** Like `inject`, but the property reads null while nothing is bound under the key. */
export function injectOptional<T>(key: ServiceIdentifier<T> | Class<T>): InjectInto<T | null> {
  return (target, propertyName) =>
    registerInject(target.constructor as Class, propertyName, key, DependencyType.OPTIONAL);
}

/** Marks a class that the container creates. */
export function injectable(): (type: Class) => void {
  return () => undefined;
}

/**
 * Makes an annotation for a member. For every object that the container sets up, an object of
 * `decorator` is created with the parameters, and destroyed together with it.
 */
export function createClassDecorator<P>(
  decorator: ConcreteClass<ClassDecorator<P>>,
  parameters: P,
  extra?: (target: object, propertyName: string, descriptor?: PropertyDescriptor) => void,
) {
  return (target: object, propertyName: string, descriptor?: PropertyDescriptor): void => {
    const type = target.constructor as Class;
    entryOf(type).decorators.push({
      decorator: decorator as ConcreteClass<ClassDecorator>,
      parameters,
      target: type,
      propertyName,
      descriptor,
    });
    extra?.(target, propertyName, descriptor);
  };
}
