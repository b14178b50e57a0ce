import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { AppRunner } from './app/AppRunner';
import { AppService } from './app/AppService';
import { MobileAppLinkService } from './app/MobileAppLinkService';
import { ConfigMutatorService } from './config/ConfigMutatorService';
import { Events } from './events/Events';
import { MaskService } from './masks/MaskService';
import { BackButtonService } from './navigation/BackButtonService';
import { ViewRegistry } from './navigation/ViewRegistry';
import { ViewStackController } from './navigation/ViewStackController';
import { StateRestoreService } from './state/StateRestoreService';
import { StateUtils } from './state/StateUtils';
import { TranslationService } from './translation/TranslationService';
import { DeviceDetectorService } from '@/framework/utils/page/DeviceDetectorService';

export function frameworkLoader(container: Container): void {
  container.bind(Korvo.Events, Events);
  container.bind(Korvo.AppService, AppService);
  container.bind(Korvo.ConfigMutatorService, ConfigMutatorService);
  container.bind(Korvo.AppRunner, AppRunner);
  container.bind(Korvo.TranslationService, TranslationService);
  container.bind(Korvo.MaskService, MaskService);
  container.bind(Korvo.StateRestoreService, StateRestoreService);
  container.bind(Korvo.StateUtils, StateUtils);
  container.bind(Korvo.DeviceDetectorService, DeviceDetectorService);
  container.bind(Korvo.MobileAppLinkService, MobileAppLinkService);
  container.bind(Korvo.ViewRegistry, ViewRegistry);
  container.bind(Korvo.ViewStackController, ViewStackController);
  container.bind(Korvo.BackButtonService, BackButtonService);
}
