export { BaseComponent, type ClassComponentHost } from './BaseComponent';
export { CONTAINER, Factory, PROVIDED, type ComponentOf, type FactoryOptions } from './Factory';
export { fromChunk } from './fromChunk';
export {
  Components,
  Emits,
  InjectProvided,
  IOCContext,
  Prop,
  Provide,
  Ref,
  Watch,
  type LocalComponents,
} from './metadata';
export { inject, injectOptional } from '@/framework/ioc';
