import { Stage } from '@/framework/config/FrameworkEnums';
import type { Container } from '@/framework/ioc';
import { Toolbar } from '@/services/toolbar/identifiers';
import { toolbarLoader } from '@/services/toolbar/loader';
import { baseConfig } from './config';
import { loadConfigForApp } from './loadConfigForApp';
import { settingOfStage } from './settings';

/** The developers' toolbar, with the stages that it can switch to. */
export function toolbarAppLoader(container: Container): void {
  container.use(toolbarLoader);
  // Production's address would pass for that of a stage without one.
  const stages = Object.values(Stage).filter((stage) => stage === Stage.PROD || settingOfStage('SHOP_API_URL', stage));
  container.bindInstance(Toolbar.ToolbarEnvironments, {
    clients: [{ value: baseConfig.name, stages }],
    loadConfigForApp,
  });
}
