import { ClassDecorator, createClassDecorator } from '@/framework/ioc';

class CallOnDispose extends ClassDecorator {
  override destroyed(): void {
    void this.method?.();
  }
}

/** The method runs when the container lets go of the object, or its component is removed. */
export const OnDispose = () => createClassDecorator(CallOnDispose, undefined);
