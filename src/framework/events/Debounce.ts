import { createClassDecorator } from '@/framework/ioc';
import { MethodWrapper, type Method } from './MethodWrapper';

class DebouncedCall extends MethodWrapper<number> {
  private fPause?: ReturnType<typeof setTimeout>;

  protected override call(method: Method, args: unknown[]): void {
    clearTimeout(this.fPause);
    this.fPause = setTimeout(() => method(...args), this.options);
  }
}

/** Of a burst of calls only the last one runs, once no other has come for the given milliseconds. */
export const Debounce = (pause: number) => createClassDecorator(DebouncedCall, pause);
