/**
 * The work behind an annotated member (an event subscription, a cache, a delay).
 * The container makes one for each annotated member of each object and injects its services.
 */
export abstract class ClassDecorator<Options = unknown> {
  options!: Options;
  instance!: object;
  propertyName!: string;

  created(): void {}

  destroyed(): void {}

  /** The annotated method, or undefined when the object has no method of that name. */
  protected get method(): ((...args: unknown[]) => unknown) | undefined {
    const member = (this.instance as Record<string, unknown>)[this.propertyName];
    return typeof member === 'function' ? (member.bind(this.instance) as (...args: unknown[]) => unknown) : undefined;
  }
}
