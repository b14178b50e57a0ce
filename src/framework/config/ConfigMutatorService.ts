import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { deepMerge } from '@/framework/utils/deepMerge';
import type { AppConfig, Stage } from './AppConfig';

type DeepPartial<T> = T extends object ? { [K in keyof T]?: DeepPartial<T[K]> } : T;

/** One concern's part of the configuration, as far as it depends on the stage. */
export interface Mutator {
  readonly name: string;
  partFor(stage: Stage): DeepPartial<AppConfig>;
}

/** Builds the configuration of a stage from the base configuration and the mutators. */
export class ConfigMutatorService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  private fBase!: AppConfig;
  private fMutators: readonly Mutator[] = [];

  use(base: AppConfig, mutators: readonly Mutator[]): void {
    this.fBase = base;
    this.fMutators = mutators;
  }

  /** Each call gives a record of its own. */
  process(stage: Stage): AppConfig {
    const names = this.fMutators.map(({ name }) => name).join(', ');
    this.gLogger.debug('ConfigMutatorService', `Process front config with mutators: [${names}]`);
    return this.fMutators.reduce<AppConfig>(
      (config, mutator) => deepMerge(config, mutator.partFor(stage)) as AppConfig,
      structuredClone(this.fBase),
    );
  }
}
