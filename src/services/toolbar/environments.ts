import type { AppConfig } from '@/framework/config/AppConfig';
import type { Stage } from '@/framework/config/FrameworkEnums';

/** What only the application's start knows of the stages that developers can switch to. */
export interface ToolbarEnvironments {
  /** An application by its code, with the stages that the build has addresses for. */
  clients: { value: string; stages: Stage[] }[];
  loadConfigForApp: (options: { appCode: string; stage: Stage }) => Promise<AppConfig>;
}
