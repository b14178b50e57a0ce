import type { Component } from 'vue';
import { createServiceIdentifier } from '@/framework/ioc';
import type { AppRunner } from '@/framework/app/AppRunner';
import type { AppService } from '@/framework/app/AppService';
import type { AsyncContainerLoader } from '@/framework/app/AsyncContainerLoader';
import type { MobileAppLinkService } from '@/framework/app/MobileAppLinkService';
import type { ComponentConfigService } from '@/framework/components/ComponentConfigService';
import type { TestMark } from '@/framework/components/testIdentifier';
import type { ConfigMutatorService } from '@/framework/config/ConfigMutatorService';
import type { CoreEvents } from '@/framework/events/CoreEvents';
import type { Events } from '@/framework/events/Events';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { LoggerStorage } from '@/framework/logging/LoggerStorage';
import type { MaskService } from '@/framework/masks/MaskService';
import type { BackButtonService } from '@/framework/navigation/BackButtonService';
import type { ViewRegistry } from '@/framework/navigation/ViewRegistry';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import type { StateRestoreService } from '@/framework/state/StateRestoreService';
import type { StateUtils } from '@/framework/state/StateUtils';
import type { CacheDriver } from '@/framework/storage/CacheDriver';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import type { HTMLInjector } from '@/framework/storage/HTMLInjector';
import type { SecureStorage } from '@/framework/storage/SecureStorage';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { DeviceDetectorService } from '@/framework/utils/page/DeviceDetectorService';
import type { PerformanceLog } from '@/framework/utils/time/PerformanceLog';

/** The framework's own services. */
export const Korvo = {
  AppRunner: createServiceIdentifier<AppRunner>('Korvo:AppRunner'),
  AppService: createServiceIdentifier<AppService>('Korvo:AppService'),
  /** Bound by a host that collects the failures that nobody handled. */
  AsyncErrors: createServiceIdentifier<{ addError(error: unknown): void }>('Korvo:AsyncErrors'),
  AsyncContainerLoader: createServiceIdentifier<AsyncContainerLoader>('Korvo:AsyncContainerLoader'),
  BackButtonService: createServiceIdentifier<BackButtonService>('Korvo:BackButtonService'),
  CacheDriver: createServiceIdentifier<CacheDriver>('Korvo:CacheDriver'),
  ComponentConfigService: createServiceIdentifier<ComponentConfigService>('Korvo:ComponentConfigService'),
  ConfigMutatorService: createServiceIdentifier<ConfigMutatorService>('Korvo:ConfigMutatorService'),
  CookieStorage: createServiceIdentifier<CookieStorage>('Korvo:CookieStorage'),
  CoreEvents: createServiceIdentifier<CoreEvents>('OvrokCore.Common::Events'),
  DeviceDetectorService: createServiceIdentifier<DeviceDetectorService>('Layout:DeviceDetectorService'),
  Events: createServiceIdentifier<Events>('Korvo:Events'),
  HTMLInjector: createServiceIdentifier<HTMLInjector>('Korvo:HTMLInjector'),
  Logger: createServiceIdentifier<FrontLogger>('Korvo:Logger'),
  LoggerStorage: createServiceIdentifier<LoggerStorage>('Korvo:Logger:Storage'),
  /** The names of the view stacks that every start has. The application binds it. */
  MainViewStacks: createServiceIdentifier<readonly string[]>('Korvo:MainViewStacks'),
  MaskService: createServiceIdentifier<MaskService>('Korvo:MaskService'),
  MobileAppLinkService: createServiceIdentifier<MobileAppLinkService>('Korvo:MobileAppLinkService'),
  PerformanceLog: createServiceIdentifier<PerformanceLog>('Korvo:PerformanceLog'),
  RouterV2: createServiceIdentifier<{ activeComponent: Component | null }>('Router:RouterV2'),
  SecureStorage: createServiceIdentifier<SecureStorage>('Korvo:SecureStorage'),
  StateRestoreService: createServiceIdentifier<StateRestoreService>('Korvo:State.StateRestoreService'),
  StateUtils: createServiceIdentifier<StateUtils>('Korvo:State.StateUtils'),
  /** Bound by a host that collects the elements that are marked for tests. */
  ToolbarCypressService: createServiceIdentifier<{ state: { data: TestMark[] } }>('Korvo:ToolbarCypressService'),
  TranslationService: createServiceIdentifier<TranslationService>('Korvo:TranslationService'),
  UserStorage: createServiceIdentifier<UserStorage>('Korvo:UserStorage'),
  ViewRegistry: createServiceIdentifier<ViewRegistry>('Korvo:ViewRegistry'),
  ViewStackController: createServiceIdentifier<ViewStackController>('Korvo:ViewStackController'),
};
