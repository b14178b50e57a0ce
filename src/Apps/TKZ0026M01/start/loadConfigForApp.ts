import type { AppConfig } from '@/framework/config/AppConfig';
import { DeployType, type Stage } from '@/framework/config/FrameworkEnums';
import { MutatorManager } from '@/framework/config/MutatorManager';
import { baseConfig } from './config';
import { registerMutators } from './mutators';

interface Application {
  baseConfig: AppConfig;
  registerMutators: (manager: MutatorManager) => void;
}

/** By their codes. The web shop's is loaded when somebody asks for it. */
const APPLICATIONS: Record<string, () => Promise<Application>> = {
  TKZ0026M01: async () => ({ baseConfig, registerMutators }),
  TKZ0026A01: () => import('./webShopConfig'),
};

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
  if (!Object.hasOwn(APPLICATIONS, appCode)) throw new Error(`There is no configuration of ${appCode}.`);
  const application = await APPLICATIONS[appCode]();
  const manager = new MutatorManager();
  manager.setDeployType(deploy);
  manager.setStage(stage);
  manager.use(application.registerMutators);
  return manager.process(application.baseConfig);
}
