import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { AdServerRepository } from './AdServerRepository';
import { Content } from './identifiers';
import type { AdServerEntry, AdServerRequest } from './records';

/** The announcements for a zone of a screen. Never fails: without them the screen shows the rest. */
export class AdServerService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Content.AdServerRepository) readonly gAdserverRepository!: AdServerRepository;

  /** In the order that the shop's staff gave them. */
  getAdserverList(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.attempt('getAdserverList', 'Cannot load Adservers', [], async () => {
      const entries = (await this.gAdserverRepository.getAdserverList(request)) ?? [];
      return [...entries].sort((one, other) => one.order - other.order);
    });
  }

  /** Without their content, in the platform's order. */
  getAdserversMeta(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.attempt('getAdserversMeta', 'Cannot load Adservers', [], () =>
      this.gAdserverRepository.getAdserverList({ ...request, endpointType: 'simple' }),
    );
  }

  getAdserverForCategory(request: AdServerRequest, categoryId: number): Promise<AdServerEntry[]> {
    const load = () => this.gAdserverRepository.getAdserverForCategory(request, categoryId);
    return this.attempt('getAdserverForCategory', 'Cannot get Adserver', [], load, 'error');
  }

  getAdserverForSearch(request: AdServerRequest, phrase: string): Promise<AdServerEntry[]> {
    return this.attempt('getAdserverForSearch', 'Cannot load Adserver', [], () =>
      this.gAdserverRepository.getAdserverForSearch(request, phrase),
    );
  }

  getAdserverById(id: number): Promise<AdServerEntry | null> {
    return this.attempt('getAdserverById', 'Cannot load Adserver', null, () =>
      this.gAdserverRepository.getAdserverById(id),
    );
  }

  private async attempt<T>(
    operation: string,
    message: string,
    nothing: T,
    request: () => Promise<T>,
    level: 'warn' | 'error' = 'warn',
  ): Promise<T> {
    try {
      return (await request()) ?? nothing;
    } catch (error) {
      this.gLogger[level](`AdserverService:${operation}`, message, error);
      return nothing;
    }
  }
}
