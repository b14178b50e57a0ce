/*
 * Names the services of this folder for injection, so that a class can ask for another without
 * importing its code. The imports are types only and vanish at run time, which lets services that
 * need each other, such as SyneriseUserService and SyneriseSendEventController, refer to one
 * another without a circular import.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { SyneriseEventsService } from './SyneriseEventsService';
import type { SyneriseNotificationsService } from './SyneriseNotificationsService';
import type { SynerisePageViewService } from './SynerisePageViewService';
import type { SyneriseRepository } from './SyneriseRepository';
import type { SyneriseSendEventController } from './SyneriseSendEventController';
import type { SyneriseService } from './SyneriseService';
import type { SyneriseTimingService } from './SyneriseTimingService';
import type { SyneriseUserService } from './SyneriseUserService';

/**
 * Each key here has its binding in `syneriseLoader`. The type argument tells only the compiler
 * what is injected; at run time just the string is left.
 */
export const Synerise = {
  SyneriseEventsService: createServiceIdentifier<SyneriseEventsService>('TKZ0026A00:SyneriseEventsService'),
  SyneriseNotificationsService: createServiceIdentifier<SyneriseNotificationsService>(
    'TKZ0026M01:SyneriseNotificationsService',
  ),
  SynerisePageViewService: createServiceIdentifier<SynerisePageViewService>('TKZ0026A00:SynerisePageViewService'),
  SyneriseRepository: createServiceIdentifier<SyneriseRepository>('Synerise:SyneriseRepository'),
  SyneriseSendEventController: createServiceIdentifier<SyneriseSendEventController>(
    'TKZ0026A00:SyneriseSendEventController',
  ),
  SyneriseService: createServiceIdentifier<SyneriseService>('Synerise:SyneriseService'),
  SyneriseTimingService: createServiceIdentifier<SyneriseTimingService>('Analytics:SyneriseTimingService'),
  SyneriseUserService: createServiceIdentifier<SyneriseUserService>('TKZ0026A00:SyneriseUserService'),
};
