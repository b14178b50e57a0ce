import type { AppConfig } from '@/framework/config/AppConfig';
import { DeployType, type Stage } from '@/framework/config/FrameworkEnums';
import { MutatorManager } from '@/framework/config/MutatorManager';
import { baseConfig } from './config';
import { registerMutators } from './mutators';

/** The configuration that an application would have on a stage, for whoever switches to it. */
export async function loadConfigForApp({
  appCode,
  stage,
  deploy = DeployType.LOCAL,
}: {
  appCode: string;
  stage: Stage;
  deploy?: DeployType;
}): Promise<AppConfig> {
  if (appCode !== baseConfig.name) throw new Error(`There is no configuration of ${appCode}.`);
  const manager = new MutatorManager();
  manager.setDeployType(deploy);
  manager.setStage(stage);
  manager.use(registerMutators);
  return manager.process(baseConfig);
}
