import { vi } from 'vitest';
import { AppService } from '@/framework/app/AppService';
import type { AppConfig } from '@/framework/config/AppConfig';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container, type ContainerLoader } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { coreStorageLoader } from '@/framework/storage/loader';
import { TranslationService } from '@/framework/translation/TranslationService';
import { Ondrel } from './identifiers';
import { apiLoader } from './loader';
import { apiStartLoader } from './startLoader';

const config = {
  appMode: 'mobile',
  websiteId: 4,
  api: { url: 'http://shop.test/api', clientId: 'client', clientCode: 'code', source: 'cart' },
} as AppConfig;

type Platform = (request: Request) => Promise<Response> | Response;

/**
 * For tests: the services of this room, and those of the given loaders, against a platform that
 * answers by the function, such as the sandbox's `fetch`. Nothing has been requested yet.
 */
export function startApi(platform: Platform, ...loaders: ContainerLoader[]) {
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => platform(new Request(url, init)));
  const logger = { debug: vi.fn(), info: vi.fn(), warn: vi.fn(), error: vi.fn() } satisfies Partial<FrontLogger>;

  const container = new Container();
  container.bindMock(Korvo.Logger, logger);
  container.bind(Korvo.Events, Events);
  container.bind(Korvo.AppService, AppService);
  container.bind(Korvo.TranslationService, TranslationService);
  for (const loader of [coreStorageLoader, apiStartLoader, apiLoader, ...loaders]) loader(container);
  container.get(Korvo.AppService).setConfig(config);
  container.flushQueue();
  return {
    container,
    logger,
    events: container.get(Korvo.Events),
    api: container.get(Ondrel.OndrelApiService),
    storage: container.get(Ondrel.OndrelRequestStorage),
  };
}
