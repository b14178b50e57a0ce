import { inject } from '@/framework/ioc';
import { Common } from '@/services/common/identifiers';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';

/** Whether the shop collects technical events, and what the customer has to agree to for it. */
export class HarvesterConfigService {
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;

  /** Consent groups of the cookie banner. Without any, the group of analytics decides. */
  readonly requiredOneTrustConsents: string[] = [];

  private fLoad?: Promise<unknown>;

  /** On until the control panel says otherwise. */
  get isHarvesterEnabled(): boolean {
    return this.gControlPanelService.getValueSync(ControlPanelKeys.HARVESTER_CONFIG) !== '0';
  }

  /** Once in a run, before the first events leave. */
  async load(): Promise<void> {
    await (this.fLoad ??= this.gControlPanelService.precache(ControlPanelKeys.HARVESTER_CONFIG));
  }
}
