import { Capacitor } from '@capacitor/core';
import { Ondrel } from '@/api/identifiers';
import { responseFields } from '@/api/responseFields';
import { AsyncContainerLoader } from '@/framework/app/AsyncContainerLoader';
import { ComponentConfigService } from '@/framework/components/ComponentConfigService';
import { routeLink } from '@/framework/components/routeLink';
import { STAGES, type AppConfig } from '@/framework/config/AppConfig';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { ConsoleAppender } from '@/framework/logging/ConsoleAppender';
import { FrontLogger } from '@/framework/logging/FrontLogger';
import { LoggerStorage } from '@/framework/logging/LoggerStorage';
import { phoneRule } from '@/framework/masks/phoneRule';
import { deepMerge } from '@/framework/utils/deepMerge';
import { Checkout } from '@/services/checkout/identifiers';
import { Forms } from '@/services/forms/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import texts from '@/texts';
import { installGlobalComponents } from '../Component/UI/installGlobalComponents';
import { chunks } from './chunks';
import { baseConfig } from './config';
import { mutators } from './mutators';
import { installToolkit } from './toolkit';
import { views } from './views';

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

/** Binds all services and gives those that need it what only the application knows. */
export async function configureContainer(): Promise<Container> {
  const container = createContainer();
  const chunkLoader = container.get(Korvo.AsyncContainerLoader);
  chunkLoader.use(chunks);
  await chunkLoader.loadChunk('Global', false);

  configure(container);
  container.get(Ondrel.ApiTransformer).use(responseFields);
  container.get(Korvo.TranslationService).use({ pl: async () => ({ default: texts }) });
  container.get(Forms.ValidationRulesService).addRule('phone', (text) => phoneRule.validate(text));
  container.get(Korvo.MobileAppLinkService).use(MEDIA_LINK_RULES);
  for (const view of views) container.get(Korvo.ViewRegistry).add(...view);
  container.get(Korvo.ComponentConfigService).use((app) => {
    installToolkit(app);
    app.directive('route', routeLink(container.get(Navigation.Router)));
    void installGlobalComponents(app);
  });
  return container;
}

/** The services that load all others, and the logger, so that nothing is created unseen. */
function createContainer(): Container {
  const container = new Container();
  container.bind(Korvo.AsyncContainerLoader, AsyncContainerLoader);
  container.bind(Korvo.ComponentConfigService, ComponentConfigService);
  container.bind(Korvo.Logger, FrontLogger);
  container.bind(Korvo.LoggerStorage, LoggerStorage);
  container.get(Korvo.Logger).configure([new ConsoleAppender(import.meta.env.DEV ? 'debug' : 'warn')]);
  return container;
}

/** The application is always the production one; only payments follow the stage that a developer chose. */
function configure(container: Container): void {
  const configurations = container.get(Korvo.ConfigMutatorService);
  configurations.use(baseConfig, mutators);

  const config: AppConfig = configurations.process('prod');
  if (Capacitor.getPlatform() === 'web') deepMerge(config, window.__KORVO_CONFIG__ ?? {});
  container.get(Korvo.AppService).setConfig(config);

  const chosen = container.get(Ondrel.OndrelRequestStorage).apiEnv?.env;
  const paymentStage = STAGES.find((stage) => stage === chosen) ?? 'prod';
  container.get(Checkout.PaymentService).paymentConfig = configurations.process(paymentStage);
}
