import { OnInit } from '@/framework/events/OnInit';
import { inject } from '@/framework/ioc';
import { Analytics } from '../identifiers';
import type { HarvesterIndexedDbService } from './HarvesterIndexedDbService';
import type { HarvesterEntry, HarvesterEvent } from './records';

const LIFETIME = 7200 * 60_000;

/** Keeps events on the phone until the collector has them, for five days at most. */
export class HarvesterStorage {
  @inject(Analytics.HarvesterIndexedDbService) readonly gHarvesterIndexedDbService!: HarvesterIndexedDbService;

  private fReady?: Promise<void>;

  /** Completes when the database is open and what has expired is gone. */
  get isReady(): Promise<void> {
    return (this.fReady ??= this.open());
  }

  @OnInit()
  init(): Promise<void> {
    return this.isReady;
  }

  getEntries(): Promise<HarvesterEntry[]> {
    return this.gHarvesterIndexedDbService.getAll();
  }

  /** Fails when the event is there already. */
  addEvent(event: HarvesterEvent): Promise<void> {
    return this.gHarvesterIndexedDbService.add(event.localId, { event, retryCount: 0 });
  }

  updateEvent(localId: string, entry: HarvesterEntry): Promise<void> {
    return this.gHarvesterIndexedDbService.update(localId, entry);
  }

  removeEvent(localId: string): Promise<void> {
    return this.gHarvesterIndexedDbService.remove(localId);
  }

  async removeEvents(localIds: readonly string[]): Promise<void> {
    await Promise.all(localIds.map((localId) => this.removeEvent(localId)));
  }

  private async open(): Promise<void> {
    await this.gHarvesterIndexedDbService.init();
    const oldest = Date.now() - LIFETIME;
    const expired = (await this.getEntries()).filter(({ event }) => Date.parse(event.userTime) <= oldest);
    await this.removeEvents(expired.map(({ localId }) => localId));
  }
}
