import { Capacitor } from '@capacitor/core';
import { Api, Ondrel } from '@/api/identifiers';
import { responseFields } from '@/api/responseFields';
import { AsyncContainerLoader, type ChunkMap } from '@/framework/app/AsyncContainerLoader';
import { ComponentConfigService } from '@/framework/components/ComponentConfigService';
import { DeployType, Stage } from '@/framework/config/FrameworkEnums';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { ConsoleAppender } from '@/framework/logging/ConsoleAppender';
import { FrontLogger } from '@/framework/logging/FrontLogger';
import { LoggerStorage } from '@/framework/logging/LoggerStorage';
import { LogEvent } from '@/framework/logging/records';
import { deepMerge } from '@/framework/utils/objects/deepMerge';
import { dictionaries } from '@/texts';
import { chunks as chunksOfToday } from './chunks';
import { baseConfig } from './config';
import { registerMutators } from './mutators';

declare global {
  interface Window {
    /** Values that a host page puts over those of the build. */
    __KORVO_CONFIG__?: object;
  }
}

/** The shop's media paths, which pages of the shop name without its address. */
const MEDIA_LINK_RULES = [
  { input: '/media/cache/resolve', output: '/media/cache/resolve' },
  { input: '/media/cache/filemanager_original', output: '/media/cache/resolve/filemanager_original' },
  { input: '/files/descriptions', output: '/files/descriptions' },
  { input: '/media', output: '/media' },
];

/** Binds the services of the start and gives those that need it what only the application knows. */
export async function configureServices(chunks: ChunkMap = chunksOfToday): Promise<Container> {
  const container = createContainer();
  const chunkLoader = container.get(Korvo.AsyncContainerLoader);
  chunkLoader.use(chunks);
  await chunkLoader.loadChunk('Global', false);

  configure(container);
  container.get(Ondrel.ApiTransformer).use(responseFields);
  container.get(Korvo.TranslationService).use({ pl: dictionaries });
  container.get(Korvo.MobileAppLinkService).use(MEDIA_LINK_RULES);
  return container;
}

/** The services that load all others, and the logger, so that nothing is created unseen. */
function createContainer(): Container {
  const container = new Container({ context: 'front', createLocked: true });
  container.bind(Korvo.AsyncContainerLoader, AsyncContainerLoader);
  container.bind(Korvo.ComponentConfigService, ComponentConfigService);
  container.bind(Korvo.Logger, FrontLogger);
  container.bind(Korvo.LoggerStorage, LoggerStorage);
  container.get(Korvo.Logger).configure({
    logLevel: baseConfig.deployType === DeployType.OFFICIAL ? 'warn' : 'debug',
    appenders: [{ provider: ConsoleAppender }],
    postLogCallback(entry) {
      container.get(Korvo.LoggerStorage).addLog(entry);
      container.getOptional(Korvo.Events)?.publish(LogEvent, () => ({ tag: entry.tag, args: entry.message }));
    },
  });
  return container;
}

/** The application is always the production one; only payments follow the stage that a developer chose. */
function configure(container: Container): void {
  const configurations = container.get(Korvo.ConfigMutatorService);
  configurations.setDeployType(baseConfig.deployType);
  configurations.use(registerMutators);

  const config = configurations.process(baseConfig);
  if (Capacitor.getPlatform() === 'web') deepMerge(config, window.__KORVO_CONFIG__ ?? {});
  container.get(Korvo.AppService).setConfig(config);

  const chosen = container.get(Ondrel.OndrelRequestStorage).apiEnv?.env;
  configurations.setStage(Object.values(Stage).find((stage) => stage === chosen) ?? Stage.PROD);
  container.bindInstance(Api.PaymentConfig, configurations.process(baseConfig));
}
