import { createClassDecorator, inject, injectOptional } from '@/framework/ioc';
import { Korvo } from '@/framework/identifiers';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { MethodWrapper, type Method } from '@/framework/events/MethodWrapper';

interface AsyncCatchOptions {
  tag: string;
  type: 'warn' | 'error';
}

class FailureReport extends MethodWrapper<AsyncCatchOptions> {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @injectOptional(Korvo.AsyncErrors) readonly gAsyncErrors!: { addError(error: unknown): void } | null;

  protected override call(method: Method, args: unknown[]): unknown {
    const result = method(...args);
    if (!(result instanceof Promise)) throw new Error('@AsyncCatch decorator: only async functions are supported.');
    void this.reportUnlessHandled(result);
    return result;
  }

  private async reportUnlessHandled(result: Promise<unknown>): Promise<void> {
    let isHandled = false;
    // `catch` goes through `then` too; an `await` goes through neither.
    result.then = (...handlers) => {
      isHandled = true;
      return Promise.prototype.then.apply(result, handlers) as never;
    };
    try {
      await result;
    } catch (error) {
      if (isHandled) return;
      this.gAsyncErrors?.addError(error);
      const { tag, type } = this.options;
      this.gLogger[type](tag, 'AsyncCatch intercepted error:', (error as Error | undefined)?.stack ?? error);
    }
  }
}

/**
 * Logs a failure of the asynchronous method, unless the caller deals with it through `then` or
 * `catch`. The caller still sees the failure.
 */
export const AsyncCatch = (options: AsyncCatchOptions) => createClassDecorator(FailureReport, options);
