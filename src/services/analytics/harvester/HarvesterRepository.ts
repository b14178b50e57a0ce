import { ApiErrorType } from '@/api/ApiError';
import { GatewayRepository } from '@/api/gateway/GatewayRepository';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { HarvesterEvent } from './records';

const TAG = 'HarvesterRepository:save';

export class HarvesterRepository extends GatewayRepository {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  protected readonly app = 'harvester';
  protected readonly errorType = ApiErrorType.HARVESTER;

  protected override get baseHeaders(): Record<string, string> {
    return { 'Content-Type': 'application/json' };
  }

  /** The collector's answer, which names what it has stored, or nothing when there is none. Never fails. */
  async save(events: readonly HarvesterEvent[]): Promise<{ savedEventIds?: string[] } | undefined> {
    const { gatewayPath } = this.gAppService.getConfig().gateway.apps.harvester;
    if (!gatewayPath || events.length === 0) return undefined;
    try {
      const { isOk, statusCode, data } = await this.gatewayService.post<{ savedEventIds?: string[] } | null>(
        '/api/events',
        { events },
      );
      if (!isOk) this.gLogger.warn(TAG, `Response status: ${statusCode}`);
      return data ?? undefined;
    } catch (error) {
      this.gLogger.warn(TAG, (error as Error).message);
      return undefined;
    }
  }
}
