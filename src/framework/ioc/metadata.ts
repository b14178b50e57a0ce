import type { ClassDecorator } from './ClassDecorator';
import type { Container } from './Container';
import { DependencyType, type Class, type ConcreteClass, type Dependency, type ServiceKey } from './types';

/** One annotated member, from which the container makes a `ClassDecorator` for each object. */
export interface ClassDecoratorRecord {
  readonly decorator: ConcreteClass<ClassDecorator>;
  readonly parameters: unknown;
  readonly propertyName: string;
}

/** What the annotations of one class say; its base classes have entries of their own. */
interface ClassEntry {
  readonly deps: Dependency[];
  readonly decorators: ClassDecoratorRecord[];
}

const entries = new WeakMap<Class, ClassEntry>();

function entryOf(target: object): ClassEntry {
  const type = target.constructor as Class;
  const entry = entries.get(type) ?? { deps: [], decorators: [] };
  entries.set(type, entry);
  return entry;
}

/** The class and its base classes, its own first, the root object type left out. */
export function classChain(type: Class): Class[] {
  const chain: Class[] = [];
  for (let proto = type.prototype; proto && proto !== Object.prototype; proto = Object.getPrototypeOf(proto)) {
    chain.push(proto.constructor);
  }
  return chain;
}

/** Annotations are made while a class is defined, so what is worked out for its first object holds for all. */
export function perClass<T>(workOut: (type: Class) => T): (type: Class) => T {
  const known = new WeakMap<Class, T>();
  return (type) => {
    if (!known.has(type)) known.set(type, workOut(type));
    return known.get(type)!;
  };
}

/** The dependencies of the class and its base classes; a subclass's record hides its base's. */
export const dependenciesOf = perClass((type): readonly Dependency[] => {
  const found = new Map<string, Dependency>();
  for (const link of classChain(type)) {
    for (const record of entries.get(link)?.deps ?? []) {
      if (!found.has(record.propertyName)) found.set(record.propertyName, record);
    }
  }
  return [...found.values()];
});

/** The annotated members of the class and its base classes, the base's first. */
export const decoratorRecordsOf = perClass((type): readonly ClassDecoratorRecord[] =>
  classChain(type)
    .reverse()
    .flatMap((link) => entries.get(link)?.decorators ?? []),
);

type InjectInto<T> = <Target extends object, K extends keyof Target & string>(
  target: Target,
  propertyName: [T] extends [Target[K]] ? K : never,
) => void;

/** Gives the property the service bound under the key; the object isn't created without it. */
export function inject<T>(dependency: ServiceKey<T>): InjectInto<T> {
  return injectBy((container) => container.get(dependency));
}

/** Like `inject`, but the property reads null while nothing is bound under the key. */
export function injectOptional<T>(dependency: ServiceKey<T>): InjectInto<T | null> {
  return injectBy((container) => container.getOptional(dependency), DependencyType.OPTIONAL);
}

/** Makes an annotation that gives the property what `read` takes from the container; an optional one at each read. */
export function injectBy<T>(read: (container: Container) => T, type = DependencyType.STANDARD): InjectInto<T> {
  return (target, propertyName) => {
    entryOf(target).deps.push({ propertyName, read, type });
  };
}

/**
 * Makes an annotation for a member. For every object that the container sets up, an object of
 * `decorator` is created with the parameters, and destroyed together with it. `extra` is another
 * annotation that the member gets with this one.
 */
export function createClassDecorator<P>(
  decorator: ConcreteClass<ClassDecorator<P>>,
  parameters: P,
  extra?: (target: object, propertyName: string) => void,
) {
  return (target: object, propertyName: string): void => {
    entryOf(target).decorators.push({
      decorator: decorator as ConcreteClass<ClassDecorator>,
      parameters,
      propertyName,
    });
    extra?.(target, propertyName);
  };
}
