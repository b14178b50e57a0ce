/*
 * Times the calls of an annotated method by opening a log entry, running the method and saving the
 * entry on success, which for a promise means when it fulfils.
 */
import { Korvo } from '@/framework/identifiers';
import { createClassDecorator, inject } from '@/framework/ioc';
import type { PerformanceLog, PerformanceParams } from '@/framework/utils/time/PerformanceLog';
import { MethodWrapper, type Method } from './MethodWrapper';

type Params = PerformanceParams | ((...args: never[]) => PerformanceParams);

class MeasuredMethod extends MethodWrapper<Params> {
  @inject(Korvo.PerformanceLog) readonly gPerformanceLog!: PerformanceLog;

  protected override call(method: Method, args: unknown[]): unknown {
    const { options } = this;
    const entry = this.gPerformanceLog.open(typeof options === 'function' ? options(...(args as never[])) : options);
    // A throw from the method passes straight to the caller, so the entry isn't saved.
    const result = method(...args);
    // The caller gets the original promise, rejection included; the empty handler only keeps the
    // derived one from counting as unhandled.
    if (result instanceof Promise)
      result.then(
        () => entry.save(),
        () => undefined,
      );
    else entry.save();
    return result;
  }
}

/** Notes in the performance log how long each call took that succeeded. A function is given the call's arguments. */
export const LogPerformance = (params: Params) => createClassDecorator(MeasuredMethod, params);
