import { Container, inject } from '@/framework/ioc';
import { statePropertiesOf } from './stateProperties';

/** Values of state properties by their keys. */
export type State = Record<string, unknown>;

/**
 * Collects the state of all services for the developer toolbar. No page brings a saved state along,
 * so none is ever restored.
 */
export class StateRestoreService {
  @inject(Container) readonly gContainer!: Container;

  private fState: State = {};

  /** What was collected last. */
  getRestoredState(): State {
    return this.fState;
  }

  getState(): State {
    const services = this.gContainer.getAllServices() as State[];
    this.fState = Object.fromEntries(
      services.flatMap((service) =>
        statePropertiesOf(service).map(({ serviceKey, propertyName }) => [serviceKey, service[propertyName]]),
      ),
    );
    return this.fState;
  }
}
