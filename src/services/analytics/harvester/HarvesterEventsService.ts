import { FrontBeforeRenderEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnDispose } from '@/framework/events/OnDispose';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { HarvesterEventQueuedEvent } from '../events';
import { Analytics } from '../identifiers';
import type { HarvesterConfigService } from './HarvesterConfigService';
import type { HarvesterRepository } from './HarvesterRepository';
import type { HarvesterStorage } from './HarvesterStorage';
import type { HarvesterEvent } from './records';

const TAG = 'HarvesterEventsService';
const BATCH_SIZE = 20;
const MOST_RETRIES = 30;
const FLUSH_DELAY = 3000;

/** Queues events on the phone and sends them in batches, until the collector says that it has them. */
export class HarvesterEventsService {
  @inject(Analytics.HarvesterConfigService) readonly gHarvesterConfigService!: HarvesterConfigService;
  @inject(Analytics.HarvesterRepository) readonly gHarvesterRepository!: HarvesterRepository;
  @inject(Analytics.HarvesterStorage) readonly gHarvesterStorage!: HarvesterStorage;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  /** Kinds that are sent until they arrive, however often that fails. */
  readonly excludedEventsFromCleanup: string[] = [];

  private fTimer?: ReturnType<typeof setTimeout>;
  private fFlush: Promise<void> = Promise.resolve();
  private readonly fListeners = new AbortController();

  async send(event: HarvesterEvent): Promise<void> {
    try {
      await this.gHarvesterStorage.isReady;
      await this.gHarvesterStorage.addEvent(event);
      this.queueFlush();
      this.gEvents.publish(HarvesterEventQueuedEvent, { harvesterEvent: event });
    } catch (error) {
      this.gLogger.warn(`${TAG}:send`, 'Cannot send event', error);
    }
  }

  /** Once for a burst of events. */
  queueFlush(): void {
    clearTimeout(this.fTimer);
    this.fTimer = setTimeout(() => void this.flushEvents(), FLUSH_DELAY);
  }

  /** One after another, since two at a time would send the same events. Never fails. */
  flushEvents(): Promise<void> {
    this.fFlush = this.fFlush.then(() => this.sendBatch());
    return this.fFlush;
  }

  async cleanupFailedEvents(): Promise<void> {
    const failed = (await this.gHarvesterStorage.getEntries()).filter(
      ({ retryCount, event }) => retryCount > MOST_RETRIES && !this.excludedEventsFromCleanup.includes(event.eventType),
    );
    if (failed.length === 0) return;
    await this.gHarvesterStorage.removeEvents(failed.map(({ localId }) => localId));
    this.gLogger.warn(TAG, `Cleaned ${failed.length} failed events.`);
  }

  @OnEvent(FrontBeforeRenderEvent)
  onFrontBeforeRender(): void {
    const { signal } = this.fListeners;
    window.addEventListener('beforeunload', () => void this.flushEvents(), { signal });
    window.addEventListener('online', () => void this.flushEvents(), { signal });
  }

  @OnDispose()
  onDispose(): void {
    clearTimeout(this.fTimer);
    this.fListeners.abort();
  }

  private async sendBatch(): Promise<void> {
    // Only what reaches for the collector counts as a try.
    if (!navigator.onLine) return;
    try {
      await this.gHarvesterConfigService.load();
      if (!this.gHarvesterConfigService.isHarvesterEnabled) return;
      await this.gHarvesterStorage.isReady;
      const batch = (await this.gHarvesterStorage.getEntries()).slice(0, BATCH_SIZE);
      if (batch.length === 0) return;

      await Promise.all(
        batch.map((entry) =>
          this.gHarvesterStorage.updateEvent(entry.localId, { ...entry, retryCount: entry.retryCount + 1 }),
        ),
      );
      const answer = await this.gHarvesterRepository.save(batch.map(({ event }) => event));
      await this.gHarvesterStorage.removeEvents(answer?.savedEventIds ?? []);
      await this.cleanupFailedEvents();
    } catch (error) {
      this.gLogger.warn(`${TAG}:saveEvents, cannot send events`, error);
    }
  }
}
