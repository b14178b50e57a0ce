import type { Class } from './types';

/**
 * The work behind an annotated member (an event subscription, a cache, a delay).
 * The container makes one for each annotated member of each object and injects its services.
 */
export abstract class ClassDecorator<Options = unknown, Instance extends object = object> {
  options!: Options;
  instance!: Instance;
  decoratedClass!: Class;
  propertyName!: string;
  descriptor?: PropertyDescriptor;

  created(): void {}

  destroyed(): void {}

  /** The annotated method, or undefined when the object has no method of that name. */
  protected get method(): ((...args: unknown[]) => unknown) | undefined {
    const member = (this.instance as Record<string, unknown>)[this.propertyName];
    return typeof member === 'function' ? (member as (...args: unknown[]) => unknown) : undefined;
  }

  /** Puts a wrapper in place of the object's method, for this object alone. */
  protected replaceMethod(wrapper: (...args: unknown[]) => unknown): void {
    Object.defineProperty(this.instance, this.propertyName, {
      value: wrapper,
      configurable: true,
      writable: true,
      enumerable: false,
    });
  }
}
