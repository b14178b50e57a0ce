export { ChildContainer } from './ChildContainer';
export { ClassDecorator } from './ClassDecorator';
export { Container, ContainerEvents, describeKey } from './Container';
export { createClassDecorator, inject, injectable, injectOptional } from './metadata';
export { createServiceIdentifier, type ServiceIdentifier } from './ServiceIdentifier';
export * from './types';
