import type { AppConfig } from './AppConfig';
import { DeployType, Stage } from './FrameworkEnums';
import type { ConfigPart, Mutator } from './Mutator';

/** Builds the configuration of a stage from the base configuration and the mutators. */
export class MutatorManager {
  stage: Stage = Stage.PROD;
  deployType: DeployType = DeployType.OFFICIAL;
  readonly registeredMutators: Mutator[] = [];

  /** What each mutator merged last, by its name. */
  get frontMutationHistory(): Record<string, ConfigPart> {
    return Object.fromEntries(this.registeredMutators.map(({ name, diff }) => [name, diff]));
  }

  setStage(stage: Stage): void {
    this.stage = stage;
  }

  setDeployType(deployType: DeployType): void {
    this.deployType = deployType;
  }

  use(registerMutators: (manager: MutatorManager) => void): void {
    registerMutators(this);
  }

  /** Of two with one name the first stays. */
  register(mutator: Mutator): void {
    if (!this.registeredMutators.some(({ name }) => name === mutator.name)) this.registeredMutators.push(mutator);
  }

  /** Each call gives a record of its own; the base stays as it is. */
  process(base: AppConfig): AppConfig {
    this.log?.(`Process front config with mutators: [${this.registeredMutators.map(({ name }) => name).join(', ')}]`);
    return this.registeredMutators.reduce((config, mutator) => {
      mutator.setStage(this.stage);
      mutator.setDeployType(this.deployType);
      return mutator.process(config);
    }, structuredClone(base));
  }

  protected log?(message: string): void;
}
