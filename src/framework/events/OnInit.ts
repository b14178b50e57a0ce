import { ClassDecorator, createClassDecorator, inject, nameOf } from '@/framework/ioc';
import { Korvo } from '@/framework/identifiers';
import type { FrontLogger } from '@/framework/logging/FrontLogger';

class CallOnInit extends ClassDecorator {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  override created(): void {
    void this.run();
  }

  /** One service that can't start must not keep those after it from starting. */
  private async run(): Promise<void> {
    try {
      await this.method?.();
    } catch (error) {
      this.gLogger.error(`${nameOf(this.instance)}::${this.propertyName}`, error);
    }
  }
}

/** The method runs once the container has set the object up. */
export const OnInit = () => createClassDecorator(CallOnInit, undefined);
