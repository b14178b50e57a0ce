import { ClassDecorator } from '@/framework/ioc';

export type Method = (...args: unknown[]) => unknown;

/** An annotation that stands between the method of one object and its callers for as long as it lives. */
export abstract class MethodWrapper<Options> extends ClassDecorator<Options> {
  override created(): void {
    const { method } = this;
    if (!method) return;
    Object.defineProperty(this.instance, this.propertyName, {
      value: (...args: unknown[]) => this.call(method, args),
      configurable: true,
      writable: true,
    });
  }

  /** A service that is bound again gets its annotations anew; wrappers must not pile up. */
  override destroyed(): void {
    delete (this.instance as Record<string, unknown>)[this.propertyName];
  }

  protected abstract call(method: Method, args: unknown[]): unknown;
}
