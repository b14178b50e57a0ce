export { ChildContainer } from './ChildContainer';
export { ClassDecorator } from './ClassDecorator';
export { Container } from './Container';
export { createClassDecorator, inject, injectOptional } from './metadata';
export { nameOf } from './nameOf';
export { createServiceIdentifier, type ServiceIdentifier } from './ServiceIdentifier';
export * from './types';
