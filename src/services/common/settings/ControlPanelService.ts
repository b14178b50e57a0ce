import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { ControlPanelRecord, ControlPanelRepository } from './ControlPanelRepository';
import { Common } from '../identifiers';

/**
 * The values that the shop's staff set. A value is fetched when it is first needed and then holds for
 * the rest of the run. All are texts; `null` means that there is none, and the reader has a default.
 */
export class ControlPanelService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.ControlPanelRepository) readonly gControlPanelRepository!: ControlPanelRepository;

  @Reactive() private readonly fValues: Record<string, string | null> = {};

  /** Fetches a value for `getValueSync`. */
  async precache(key: string): Promise<ControlPanelRecord | null> {
    const record = await this.fetchRecord(key);
    if (record && !(key in this.fValues)) this.fValues[key] = record.value;
    return record;
  }

  /** What was fetched before; a screen that shows it is rendered again when the value arrives. */
  getValueSync(key: string): string | null {
    return this.fValues[key] ?? null;
  }

  /** A question that failed is asked once more, since many readers keep the answer for the rest of the run. */
  async getValue(key: string): Promise<string | null> {
    const known = this.getValueSync(key);
    if (known) return known;
    const record = (await this.precache(key)) ?? (await this.precache(key));
    return record?.value ?? null;
  }

  /** True for every number but zero. */
  async getBooleanValue(key: string): Promise<boolean> {
    return Boolean(Number(await this.getValue(key)));
  }

  async updateValue(key: string): Promise<ControlPanelRecord | null> {
    const record = await this.fetchRecord(key);
    if (record) this.fValues[key] = record.value;
    return record;
  }

  private async fetchRecord(key: string): Promise<ControlPanelRecord | null> {
    try {
      const answer = await this.gControlPanelRepository.getControlPanelValue(key);
      return { key, value: answer?.value ?? null };
    } catch (error) {
      const tag = 'ControlPanelService.getControlPanelValue';
      this.gLogger.warn(tag, key, 'Cannot load Control Panel Value', error);
      return null;
    }
  }
}
