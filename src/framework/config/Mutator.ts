import { deepMerge } from '@/framework/utils/objects/deepMerge';
import type { AppConfig } from './AppConfig';
import { DeployType, Stage } from './FrameworkEnums';

type DeepPartial<T> = T extends object ? { [K in keyof T]?: DeepPartial<T[K]> } : T;

export type ConfigPart = DeepPartial<AppConfig>;

/** What a mutator sets: `default` on every stage, and then the part of the stage itself. */
export type MutatorParts = Partial<Record<'default' | Stage, (mutator: Mutator) => ConfigPart>>;

/** One concern's share of the configuration, as far as it depends on the stage. */
export class Mutator {
  stage: Stage = Stage.PROD;
  deployType: DeployType = DeployType.OFFICIAL;
  /** What it merged last. */
  diff: ConfigPart = {};

  constructor(
    readonly name: string,
    private readonly fParts: MutatorParts,
  ) {}

  get isOfficial(): boolean {
    return this.deployType === DeployType.OFFICIAL;
  }

  get isLocal(): boolean {
    return this.deployType === DeployType.LOCAL;
  }

  setStage(stage: Stage): void {
    this.stage = stage;
  }

  setDeployType(deployType: DeployType): void {
    this.deployType = deployType;
  }

  process(config: AppConfig): AppConfig {
    return this.mergeConfig(config, this.fParts.default?.(this) ?? {}, this.fParts[this.stage]?.(this) ?? {});
  }

  mergeConfig(config: AppConfig, ...parts: ConfigPart[]): AppConfig {
    this.diff = parts.reduce((diff, part) => deepMerge(diff, structuredClone(part)), {});
    return deepMerge(config, this.diff) as AppConfig;
  }
}
