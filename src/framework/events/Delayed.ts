import { createClassDecorator } from '@/framework/ioc';
import { MethodWrapper, type Method } from './MethodWrapper';

class DelayedCall extends MethodWrapper<number> {
  protected override call(method: Method, args: unknown[]): void {
    setTimeout(() => method(...args), this.options);
  }
}

/** Calls of the method return at once and run after the given milliseconds, never during the call. */
export const Delayed = (timeout = 0) => createClassDecorator(DelayedCall, timeout);
