import type { Events } from '@/framework/events/Events';
import { OnInit } from '@/framework/events/OnInit';
import { Korvo } from '@/framework/identifiers';
import { Container, inject } from '@/framework/ioc';
import { StateAJAXLoad, StateHTMLLoad, type StateLoad } from './stateLoads';
import { statePropertiesOf } from './stateProperties';
import type { State, StateUtils } from './StateUtils';

export enum StrategyType {
  HTML = 'HTML',
  AJAX = 'AJAX',
}

export class StateRestoredEvent {
  state!: State;
}

/** Gives the services a state that a host page brought along, and collects theirs for the developer toolbar. */
export class StateRestoreService {
  @inject(Container) readonly gContainer!: Container;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.StateUtils) readonly gStateUtils!: StateUtils;

  private fState: State = {};

  /** The services of chunks get their share when they arrive. */
  @OnInit()
  onInit(): void {
    this.gContainer.events.onExpanded((keys) => {
      if (Object.keys(this.fState).length === 0) return;
      for (const key of keys) this.unserializeService(this.gContainer.get(key) as object);
    });
  }

  getStrategy(): StateLoad {
    const type = document.querySelector('head > meta[name="ssr-state-strategy"]')?.getAttribute('content');
    if (!type) throw new Error('StateRestoreService::getStrategy() - No <meta name="ssr-state-strategy"> tag present.');
    if (type === StrategyType.HTML) return new StateHTMLLoad();
    if (type === StrategyType.AJAX) return new StateAJAXLoad();
    throw new Error(`StateRestoreService::getStrategy() - unknown strategy: ${type}`);
  }

  async restoreState(): Promise<void> {
    this.fState = await this.getStrategy().loadState();
    for (const service of this.gContainer.getAllServices()) this.unserializeService(service as object);
    await this.gEvents.trigger(StateRestoredEvent, { state: this.fState });
  }

  unserializeService(instance: object): void {
    this.gStateUtils.unserializeState(instance, this.fState);
  }

  /** What was restored or collected last. */
  getRestoredState(): State {
    return { ...this.fState };
  }

  getState(): State {
    for (const service of this.gContainer.getAllServices() as State[]) {
      for (const { serviceKey, propertyName } of statePropertiesOf(service))
        this.fState[serviceKey] = service[propertyName];
    }
    return this.getRestoredState();
  }
}
