import type { Container } from './Container';
import type { ServiceIdentifier } from './ServiceIdentifier';

export type Class<T = object> = abstract new (...args: any[]) => T;
export type ConcreteClass<T = object> = new (...args: any[]) => T;

/** What a service can be bound and asked for under: an identifier, or its class. */
export type ServiceKey<T> = ServiceIdentifier<T> | Class<T>;

export enum ServiceFactoryType {
  /** A new object for each request. */
  CLASS = 'CLASS',
  /** One object a container, made on the first request. */
  CLASS_SINGLETON = 'CLASS_SINGLETON',
  /** A given object. */
  INSTANCE = 'INSTANCE',
}

export enum InjectMethod {
  /** Looked up each time the property is read. */
  LAZY = 'LAZY',
  /** Looked up and assigned when the object is created. */
  STATIC = 'STATIC',
}

export enum DependencyType {
  /** Must be bound. */
  STANDARD,
  /** Looked up at each read, and null while nothing is bound. */
  OPTIONAL,
}

export interface ServiceDefinition {
  readonly key: ServiceKey<unknown>;
  readonly value: unknown;
  readonly type: ServiceFactoryType;
}

export interface Dependency {
  readonly propertyName: string;
  readonly read: (container: Container) => unknown;
  readonly type: DependencyType;
}

/** A set of bindings; the application's services are declared by a list of these. */
export type ContainerLoader = (container: Container) => void;
